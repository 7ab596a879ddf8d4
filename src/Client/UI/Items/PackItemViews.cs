using System;
using Engine;

namespace Mobu;

/// <summary>Something that a pack offers.</summary>
public class PackItemView : ItemView
{
    public SceneObject selectedObj;

    public void SetSelected(bool isSelected) => selectedObj.SafeActive(isSelected);
}

/// <summary>Something that the player has chosen from a pack.</summary>
public class PackItemSelectedView : ItemView
{
    public Label txtQuantity;

    /// <summary>Gets the item's id.</summary>
    public Action<string> OnRemoveItem;

    public void SetSelectedQuantity(int quantity) => txtQuantity.SafeText($"{quantity}x");

    public void ListenerClickRemoveItem() => OnRemoveItem?.Invoke(item?.id);
}

/// <summary>Only remembers an item for others that look for one here.</summary>
public class RefItemView : Component
{
    [NotInTemplate]
    public ItemInfo Item { get; set; }
}
