using Engine;

namespace Mobu;

/// <summary>The cell of something to wear or to show, such as an avatar.</summary>
public partial class CosmeticView : Component, IItemView
{
    public object data;

    public ItemInfo Item => (data as IItemRef)?.Item();
}
