using System.Collections.Generic;
using System.Linq;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>What screens ask about an item of the player: whether it is new, whether he has it, whether its time is over.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public class UserItemService : VessaSingleton<UserItemService>
{
    /// <summary>The first load of the items marks nothing as new; every change after it does.</summary>
    public bool checkChange;

    /// <summary>Once for a change that brought something new, and when the player has looked at it.</summary>
    public Listeners OnItemChange { get; } = new();

    /// <summary>For each single mark.</summary>
    public Listeners OnNewItemStatusChanged { get; } = new();

    private static RuneInfos Runes => Locators.DataSystem.Get<RuneInfos>();

    private static CharmInfos Charms => Locators.DataSystem.Get<CharmInfos>();

    public int HaveNewItem(ItemType type) => HaveNewItem(type.ToString());

    public int HaveNewItem(string typeName) => Marks(typeName).itemIds.Count;

    public bool IsNew(ItemType type, string itemId) => Marks(type.ToString()).itemIds.Contains(itemId);

    public bool IsNew(RuneInfo rune) => IsNew(ItemType.Rune, rune.itemId);

    public bool IsNew(CharmInfo charm) => IsNew(ItemType.Charm, charm.itemId);

    /// <summary>In the order in which they came.</summary>
    public List<RuneInfo> GetNewRuneInfos() => RowsOf(ItemType.Rune, Runes);

    public List<CharmInfo> GetNewCharmInfos() => RowsOf(ItemType.Charm, Charms);

    /// <summary>The player has looked at them.</summary>
    public void RemoveNewItem(ItemType type)
    {
        var marks = Marks(type.ToString());
        if (marks.itemIds.Count > 0)
        {
            marks.itemIds.Clear();
            marks.MarkDirty();
            OnNewItemStatusChanged.Invoke();
            OnItemChange.Invoke();
        }
    }

    public bool IsOwned(string itemId) => GameServerAPI.UserItems.HasItem(itemId);

    public UserItem GetOwnedItemIfHave(string itemId) => GameServerAPI.UserItems.Find(itemId);

    public bool HasAnyRuneCharmFrom(SeasonInfo season) => GameServerAPI.UserItems.Items.Any(item =>
        season != null && (Charms.Get(item.itemID)?.Season() == season || Runes.Get(item.itemID)?.Season() == season));

    /// <summary>Runes and charms of a season that is over can't be used any more.</summary>
    public bool IsItemExpired(string itemId) => IsRuneExpired(itemId) || IsCharmExpired(itemId);

    public bool IsRuneExpired(string itemId) => IsOver(Runes.Get(itemId));

    public bool IsCharmExpired(string itemId) => IsOver(Charms.Get(itemId));

    protected override void InitManager() => GameServerAPI.On<UserItemsData>(this, OnItemsChanged);

    private static UserNewItemData Marks(string typeName) => Locators.DataSystem.GetUserNewItemData(typeName);

    private static List<T> RowsOf<T>(ItemType type, DataDict<T> table)
        where T : class, IIdentifiable =>
        Marks(type.ToString()).itemIds.Select(table.Get).Where(row => row != null).ToList();

    /// <summary>Between two seasons the equipment of the last one still counts.</summary>
    private static bool IsOver(ISeasonRef equipment) =>
        equipment != null && !equipment.IsNonSeason() && equipment.Season()?.endDate < SeasonService.instance.GetRecentSeason()?.startDate;

    /// <summary>The collection that shows the item as new; null for an item that none does.</summary>
    private static ItemType? CollectionOf(ItemInfo item)
    {
        var data = Locators.DataSystem;
        return item.category switch
        {
            ItemCategory.Cosmetic when data.Get<AvatarInfos>().Has(item.id) => ItemType.Avatar,
            ItemCategory.Cosmetic when data.Get<BorderInfos>().Has(item.id) => ItemType.Border,
            ItemCategory.Cosmetic when data.Get<StickerInfos>().Has(item.id) => ItemType.Sticker,
            ItemCategory.Pack => ItemType.Pack,
            _ when IsDisplayed(Runes.Get(item.id)) => ItemType.Rune,
            _ when IsDisplayed(Charms.Get(item.id)) => ItemType.Charm,
            _ => null,
        };
    }

    /// <summary>The equipment of coming seasons is not shown yet.</summary>
    private static bool IsDisplayed(ISeasonRef equipment) =>
        equipment != null && (equipment.IsNonSeason() || SeasonService.instance.GetDisplaySeasonIds().Contains(equipment.SeasonId));

    private void OnItemsChanged(UserItemsData old, UserItemsData now)
    {
        if (!checkChange || old == null || now == null)
        {
            return;
        }
        var hasNew = false;
        foreach (var item in now.Items)
        {
            var before = old.GetQuantity(item.itemID);
            if (before > 0 || item.quantity == 0 || item.quantity == before)
            {
                continue;
            }
            if (item.Item() is { } info && CollectionOf(info) is { } type)
            {
                Mark(type, item.itemID);
                hasNew = true;
            }
        }
        if (hasNew)
        {
            OnItemChange.Invoke();
        }
    }

    private void Mark(ItemType type, string itemId)
    {
        var marks = Marks(type.ToString());
        marks.itemIds.Add(itemId);
        marks.MarkDirty();
        OnNewItemStatusChanged.Invoke();
    }
}
