/*
 * Extension methods that choose, order and print the entries of an item pack, and look up texts
 * and ids for potions, avatars and borders. Entries can be picked by rate or pack type, narrowed
 * by OfferedNow to those whose time it is, then printed with Quantity or turned into items with
 * ToUserItems. The pack is only read: the lists returned are new, but the entries in them are the
 * pack's own objects.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

public static class ItemPackInfoExt
{
    private const int Always = 100;

    /// <summary>
    /// A rate of exactly 100 belongs here; 99 already falls to GetRandomEntries.
    /// </summary>
    public static List<ItemPackEntry> GetGuaranteedEntries(this ItemPackInfo pack) => pack.entries.FindAll(entry => entry.rate == Always);

    public static List<ItemPackEntry> GetRandomEntries(this ItemPackInfo pack) => pack.entries.FindAll(entry => entry.rate < Always);

    /// <summary>What a player may be told beforehand.</summary>
    public static List<ItemPackEntry> GetDisplayableEntries(this ItemPackInfo pack) =>
        pack.packType == PackType.Random ? pack.GetGuaranteedEntries() : [.. pack.entries];

    /// <summary>Sorted, without those whose time has not come or is over.</summary>
    public static List<ItemPackEntry> OfferedNow(this IEnumerable<ItemPackEntry> entries)
    {
        // Both ends are inclusive, so an entry still counts at the very moment of its endTime.
        var offered = entries.Where(entry => entry.startTime == default || entry.endTime == default || (Time.UtcNow >= entry.startTime && Time.UtcNow <= entry.endTime)).ToList();
        // List.Sort isn't stable, so only the tie-breakers in CompareEntries keep entries with the
        // same displayOrder from swapping places.
        offered.Sort(CompareEntries);
        return offered;
    }

    /// <summary>By the items' places in lists, then by name, then by quantity. Unknown items come last.</summary>
    public static int CompareEntries(ItemPackEntry x, ItemPackEntry y)
    {
        // Unknown items all share int.MaxValue and an empty name, so among themselves only the
        // quantities order them.
        static (int, string) Place(ItemPackEntry entry) =>
            entry.Item() is { } item ? (item.displayOrder, item.LName()) : (int.MaxValue, "");

        var ((orderX, nameX), (orderY, nameY)) = (Place(x), Place(y));
        return orderX != orderY ? orderX.CompareTo(orderY)
            : nameX != nameY ? string.CompareOrdinal(nameX, nameY)
            : (x.minQuantity, x.maxQuantity).CompareTo((y.minQuantity, y.maxQuantity));
    }

    /// <summary>
    /// From 2 to 5 shows both numbers with "~" between them, 3 to 3 shows one number, and 0 to 0
    /// shows nothing.
    /// </summary>
    public static string Quantity(this ItemPackEntry entry) =>
        entry.minQuantity != entry.maxQuantity ? $"{entry.minQuantity.Format()} ~ {entry.maxQuantity.Format()}"
        : entry.minQuantity == 0 ? ""
        : entry.minQuantity.Format();

    /// <summary>The entries as items of the player, each with its least quantity.</summary>
    public static List<UserItem> ToUserItems(this IEnumerable<ItemPackEntry> entries) => entries.Select(ToUserItem).ToList();

    /// <summary>
    /// A null entry gives a null item, so the list from ToUserItems keeps its length and may hold
    /// nulls; UserItemExt.Sum skips them.
    /// </summary>
    public static UserItem ToUserItem(this ItemPackEntry entry) =>
        entry == null ? null : new UserItem { itemID = entry.itemId, quantity = entry.minQuantity };
}

public static class PotionInfoExt
{
    /// <summary>
    /// A text for this very potion wins over the one shared by its gain. With minValue 5 and
    /// maxValue 10, "{min}-{max}" becomes "5-10"; without either text the result is empty.
    /// </summary>
    public static string Value2L(this PotionInfo potion)
    {
        var text = I2L.SafeGet($"Potion/potion_id_{potion.id}_values");
        if (string.IsNullOrEmpty(text))
        {
            text = I2L.SafeGet($"Potion/potion_gain_{potion.gain}_values");
        }
        return string.IsNullOrEmpty(text) ? "" : text.Replace("{min}", $"{potion.minValue}").Replace("{max}", $"{potion.maxValue}");
    }
}

public static class AvatarInfoExt
{
    /// <summary>What follows the first "_" of the item's id.</summary>
    public static string GetIndex(this AvatarInfo avatar) => ItemIndex.Of(avatar);
}

public static class BorderInfoExt
{
    public static string GetIndex(this BorderInfo border) => ItemIndex.Of(border);
}

internal static class ItemIndex
{
    /// <summary>
    /// "avatar_12_b" gives "12_b". Without "_" IndexOf returns -1, the slice starts at 0 and the
    /// whole id comes back.
    /// </summary>
    public static string Of(IItemRef reference) => reference.ItemId[(reference.ItemId.IndexOf('_') + 1)..];
}
