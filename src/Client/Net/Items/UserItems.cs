namespace Mobu;

/// <summary>How many of an item the player has.</summary>
public partial class UserItem : IUserData, IItemRef
{
    public string itemID;
    public int quantity;

    public string Id => itemID;

    public string ItemId => itemID;
}

public partial class UserItemsData : UserResponseData<UserItem>
{
    /// <summary>Never null: an item that the player does not have comes with a quantity of 0.</summary>
    public UserItem SafeFind(string id) => Find(id) ?? new UserItem { itemID = id };

    public int GetQuantity(string id) => SafeFind(id).quantity;

    public bool HasItem(string id) => GetQuantity(id) > 0;
}

/// <summary>Writes item quantities into the player's items.</summary>
public partial class InventorySystem
{
}
