using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Mobu.Server;

/// <summary>What one request does to a player's items. Pay before you give: a payment that can't be made changes nothing.</summary>
internal sealed class ItemChanges(Player player, GameTables tables, long now)
{
    private readonly Dictionary<string, int> before = [];

    public int this[string id] => player.Items.GetValueOrDefault(id);

    public bool HasRoom(Item item) => (long)this[item.ItemID] + item.Quantity <= Most(item.ItemID);

    /// <returns>What was added in truth: a player holds no more of an item than its limit.</returns>
    public int Add(string id, int quantity)
    {
        if (quantity == 0)
        {
            return 0;
        }
        int held = this[id];
        before.TryAdd(id, held);
        // Who holds more than allowed, from the time before the limit, keeps it.
        player.Items[id] = (int)Math.Clamp((long)held + quantity, 0, quantity > 0 ? Math.Max(Most(id), held) : held);
        if (held == 0 && quantity > 0 && tables.Starters.TryGetValue(id, out var starter))
        {
            Starters.Join(player, starter, tables);
        }
        return this[id] - held;
    }

    public void Add(IEnumerable<Item> items)
    {
        foreach (var (id, quantity) in items)
        {
            Add(id, quantity);
        }
    }

    public void Pay(IEnumerable<Item> price)
    {
        var sums = Sum(price);
        if (sums.Any(item => item.Quantity < 0))
        {
            throw ApiError.Invalid("An amount must not be negative.");
        }
        if (sums.Any(item => this[item.ItemID] < item.Quantity))
        {
            throw ApiError.TooPoor;
        }
        foreach (var (id, quantity) in sums)
        {
            Add(id, -quantity);
        }
    }

    public void Pay(string id, int quantity) => Pay([new(id, quantity)]);

    /// <summary>Gives a pack's content: all of its sure entries, and one of each group of the others, by their rates.</summary>
    /// <returns>What the player had room for.</returns>
    public List<Item> Give(string? packID, int times = 1)
    {
        List<Item> given = [];
        if (!string.IsNullOrEmpty(packID) && tables.Packs.TryGetValue(packID, out var pack))
        {
            for (int i = 0; i < times; i++)
            {
                given.AddRange(pack.Draw(now));
            }
        }
        return [.. Sum(given).Select(item => item with { Quantity = Add(item.ItemID, item.Quantity) }).Where(item => item.Quantity > 0)];
    }

    /// <summary>What a pack costs, where a pack is a price.</summary>
    /// <exception cref="InvalidDataException">The tables name no price, which must never mean that something is free.</exception>
    public IEnumerable<Item> Price(string? packID, int times = 1) =>
        tables.Packs.TryGetValue(packID ?? "", out var pack)
            ? pack.Entries.Select(entry => new Item(entry.ItemID, checked(entry.MinQuantity * times)))
            : throw new InvalidDataException($"There is no pack \"{packID}\" to pay with");

    /// <summary>The changed items with their new amounts.</summary>
    public List<Item> Totals => [.. before.Keys.Select(id => new Item(id, this[id]))];

    /// <summary>The same for the newer requests.</summary>
    public List<ItemQuantity> Quantities => [.. before.Keys.Select(id => new ItemQuantity(id, this[id]))];

    /// <summary>The changes themselves; what was spent is negative.</summary>
    public List<Item> Deltas => [.. before.Select(item => new Item(item.Key, this[item.Key] - item.Value)).Where(item => item.Quantity != 0)];

    /// <summary>One entry for each item, in the order in which they come first.</summary>
    public static List<Item> Sum(IEnumerable<Item> items) =>
        [.. items.GroupBy(item => item.ItemID).Select(group => new Item(group.Key, checked(group.Sum(item => item.Quantity))))];

    private int Most(string id) => tables.Items.GetValueOrDefault(id)?.MaxCopies is > -1 and var copies ? copies : int.MaxValue;
}
