using System.Collections.Generic;

namespace Mobu;

/// <summary>Writes quantities into the player's items, in place and without announcing it.</summary>
public partial class InventorySystem
{
    public void SetItem(ItemQuantity itemQuantity) => Find(itemQuantity.itemId).quantity = itemQuantity.quantity;

    public void AddItem(ItemQuantity itemQuantity) => Find(itemQuantity.itemId).quantity += itemQuantity.quantity;

    public void SetItems(List<ItemQuantity> itemQuantities) => itemQuantities?.ForEach(SetItem);

    public void AddItems(List<ItemQuantity> itemQuantities) => itemQuantities?.ForEach(AddItem);

    public int GetQuantity(string itemId) => GameServerAPI.UserItems.GetQuantity(itemId);

    /// <returns>By how much each quantity changed.</returns>
    public List<ItemQuantity> SetAndGetChanges(List<ItemQuantity> itemQuantities)
    {
        var changes = new List<ItemQuantity>();
        foreach (var item in itemQuantities ?? [])
        {
            changes.Add(new() { itemId = item.itemId, quantity = item.quantity - GetQuantity(item.itemId) });
            SetItem(item);
        }
        return changes;
    }

    /// <summary>The player's record of the item; a new one with nothing of it when there was none.</summary>
    private static UserItem Find(string itemId)
    {
        var items = GameServerAPI.UserItems;
        var item = items.SafeFind(itemId);
        items.Add(item);
        return item;
    }
}
