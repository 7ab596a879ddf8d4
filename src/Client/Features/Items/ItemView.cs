using Engine;

namespace Mobu;

/// <summary>The cell that shows an item everywhere outside battles.</summary>
public partial class ItemView : Component, IItemView
{
    public ItemInfo item;
    public Image imageIcon;

    public ItemInfo Item => item;

    public virtual void Setup(ItemInfo info)
    {
        item = info;
        this.SetItemIcon(imageIcon);
    }
}
