using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Dark until the player has an inventory, whatever waits in it.</summary>
public class InventoryBadge : NotificationGroupAny
{
    private const string Feature = "feature_inventory";

    protected override void Follow(bool isFollowing) => NewItemBadge.FollowItems(CheckNotify, isFollowing);

    protected override void CheckNotifyInChildren()
    {
        if (GameServerAPI.UserItems?.HasItem(Feature) == true)
        {
            base.CheckNotifyInChildren();
        }
        else
        {
            Count = 0;
        }
    }
}

/// <summary>Items of some types that the player has not looked at.</summary>
public class NewItemBadge : NotificationBadge
{
    [InTemplate] private List<ItemType> _types = [];

    internal static void FollowItems(Action listener, bool isFollowing)
    {
        if (isFollowing)
        {
            UserItemService.instance.OnItemChange += listener;
        }
        else if (UserItemService.InstanceExists)
        {
            UserItemService.instance.OnItemChange -= listener;
        }
    }

    protected override void Follow(bool isFollowing) => FollowItems(CheckNotify, isFollowing);

    protected override void DoCheckNotify() => Count = _types.Sum(UserItemService.instance.HaveNewItem);
}

/// <summary>The same for one type, which the list that holds the mark tells.</summary>
public class CategoryNewItemBadge : NotificationBadge
{
    [InTemplate] private string _category = "";

    /// <summary>What a template can choose from.</summary>
    public static List<string> categories => ["", .. Enum.GetNames<ItemCategory>()];

    public void SetCategory(string category)
    {
        _category = category;
        CheckNotify();
    }

    protected override void Follow(bool isFollowing)
    {
        if (isFollowing)
        {
            UserItemService.instance.OnNewItemStatusChanged.Add(CheckNotify);
        }
        else if (UserItemService.InstanceExists)
        {
            UserItemService.instance.OnNewItemStatusChanged.Remove(CheckNotify);
        }
    }

    protected override void DoCheckNotify() => Count = UserItemService.instance.HaveNewItem(_category);
}
