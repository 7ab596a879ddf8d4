using Engine;
using Mobu;

namespace MissionUI.Common;

/// <summary>The icon of a mission's reward.</summary>
public partial class ItemView_Mission : Component, IItemView
{
    /// <summary>Null when no item has its id.</summary>
    public ItemInfo Item { get; private set; }
}
