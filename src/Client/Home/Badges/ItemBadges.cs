using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Dark until the player has an inventory, whatever waits in it.</summary>
public class InventoryBadge : NotificationGroupAny
{
    private const string Feature = "feature_inventory";

    protected override void Follow() => UserItemService.instance.OnItemChange.Add(this, CheckIfSeen);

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

    protected override void Follow() => UserItemService.instance.OnItemChange.Add(this, CheckIfSeen);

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

    protected override void Follow() => UserItemService.instance.OnNewItemStatusChanged.Add(this, CheckIfSeen);

    protected override void DoCheckNotify() => Count = UserItemService.instance.HaveNewItem(_category);
}

/// <summary>Runes, charms and stickers that the player has not looked at.</summary>
public class RuneCharmBadge : NotificationBadge
{
    protected override void Follow()
    {
        UserItemService.instance.OnItemChange.Add(this, CheckIfSeen);
        FollowState<UserItemsData>();
    }

    protected override void DoCheckNotify() => Count = new[] { ItemType.Rune, ItemType.Charm, ItemType.Sticker }.Sum(UserItemService.instance.HaveNewItem);
}

/// <summary>Items of a category, or of all, that end within a day.</summary>
public class ExpireItemBadge : NotificationBadge
{
    [InTemplate] private string _category = "";

    public void SetCategory(string category)
    {
        _category = category;
        CheckNotify();
    }

    protected override void Follow() => FollowState<UserItemsData>();

    protected override void DoCheckNotify() => Count = GameServerAPI.UserItems?.Items.Count(item =>
        item.quantity > 0 && item.Item() is { } info && (_category.IsNotOk() || info.category.ToString() == _category) && info.WillExpireSoon()) ?? 0;
}
