using Engine;

namespace Mobu;

/// <summary>The cell that shows an item everywhere outside battles.</summary>
public partial class ItemView : Component, IItemView
{
    public ItemInfo item;

    public ItemInfo Item => item;
}
