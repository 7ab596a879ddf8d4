using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>An item and how many: what the player has, or a change of it.</summary>
public partial class UserItem : IUserData, IItemRef, IEquatable<UserItem>
{
    public string itemID;
    public int quantity;

    public string Id => itemID;

    public string ItemId => itemID;

    public bool Equals(UserItem other) => other != null && itemID == other.itemID && quantity == other.quantity;

    public override bool Equals(object other) => Equals(other as UserItem);

    public override int GetHashCode() => itemID == null ? quantity : unchecked(itemID.GetHashCode() * 397) ^ quantity;
}

public static class UserItemExt
{
    /// <summary>One entry for each item, however often it comes.</summary>
    public static List<UserItem> Sum(this IEnumerable<UserItem> items) =>
        items.Where(item => item != null).GroupBy(item => item.itemID).Select(same => new UserItem { itemID = same.Key, quantity = same.Sum(item => item.quantity) }).ToList();
}

/// <summary>The player's items.</summary>
public partial class UserItemsData : UserResponseData<UserItem>
{
    /// <summary>Never null: an item that the player does not have comes with a quantity of 0.</summary>
    public UserItem SafeFind(string id) => Find(id) ?? new UserItem { itemID = id };

    public int GetQuantity(string id) => SafeFind(id).quantity;

    public bool HasItem(string id) => GetQuantity(id) > 0;
}

/// <summary>The same as <see cref="UserItem"/>, as the newer calls of the game API write it.</summary>
public class ItemQuantity : IItemRef
{
    public string itemId;
    public int quantity;

    public string ItemId => itemId;

    public ItemQuantity Clone() => new() { itemId = itemId, quantity = quantity };
}

public static class ItemQuantityExt
{
    public static List<UserItem> ToUserItems(this IEnumerable<ItemQuantity> items) =>
        items.Select(item => new UserItem { itemID = item.itemId, quantity = item.quantity }).ToList();

    public static List<ItemQuantity> Clone(this IEnumerable<ItemQuantity> items) => items.Select(item => item.Clone()).ToList();
}

/// <summary>What reaching a level of the player gives.</summary>
public class UserLevelReward : IUserData
{
    public int level;
    public bool isClaimed;
    public string packID;
    public int exp;

    public string Id => level.ToString(CultureInfo.InvariantCulture);
}

public class UserLevelRewardsData : UserResponseData<UserLevelReward>;

/// <summary>Items that are still marked as new.</summary>
public partial class UserNewItemData : PersistentData
{
    public HashSetList<string> itemIds = [];
}

public static partial class LocatorsExtensions
{
    public static UserNewItemData GetUserNewItemData(this DataSystem dataSystem, string key = null) => dataSystem.Get<UserNewItemData>(key);
}

public class UserItem2 : IIdentifiable
{
    public string id;
    public int quantity;

    public string Id => id;
}

public class UserItemData : DataDict<UserItem2>;
