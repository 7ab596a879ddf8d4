/*
 * Takes runes and charms apart in one order. Take checks each entry and only notes what is given
 * and gained, so a refusal at any entry comes before the player's items are touched; payment and
 * gains follow once all entries have passed. What a copy brings comes from the pack of the
 * matching disenchant row, cut by Share according to how many seasons the item is behind.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Turns runes and charms back into materials, less for those of past seasons.</summary>
internal static class Disenchanting
{
    /// <summary>By how many seasons an item is behind; the last holds for all older ones.</summary>
    private static readonly float[] shares = [1, 0.1f, 0.05f];

    private sealed record Order(List<ItemQuantity>? Charms, List<ItemQuantity>? Runes);

    public static void Map(Routes game) => game.Post("/users/me/items/disenchant", call =>
    {
        var order = call.Body<Order>();
        List<Item> gained = [], given = [];
        foreach (var (id, quantity) in order.Runes ?? [])
        {
            if (!call.Tables.Runes.TryGetValue(id, out var rune) || !rune.Disenchantable)
            {
                throw Refused;
            }
            Take(id, quantity, rune.SeasonID, row: call.Tables.RuneDisenchants.FirstOrDefault(row => row.Tier == rune.Tier && row.Rarity == RarityOf(call, id)));
        }
        foreach (var (id, quantity) in order.Charms ?? [])
        {
            if (!call.Tables.Charms.TryGetValue(id, out var charm) || !charm.Disenchantable)
            {
                throw Refused;
            }
            Take(id, quantity, charm.SeasonID, row: call.Tables.CharmDisenchants.FirstOrDefault(row => row.Rarity == RarityOf(call, id)));
        }
        if (given.Count == 0)
        {
            throw ApiError.Unfit("ERR_NOTHING_CHOSEN", "You chose nothing.");
        }

        call.Items.Pay(given);
        call.Items.Add(ItemChanges.Sum(gained));
        Missions.Count(call, Deed.Disenchant, given.Sum(item => item.Quantity));
        return new { userItems = call.Items.Totals };

        void Take(string id, int quantity, int season, DisenchantRow? row)
        {
            int taken = given.Where(item => item.ItemID == id).Sum(item => item.Quantity);
            // Nothing is paid until the end, so copies named earlier in the same order must be
            // taken off too. With 5 held and 2 worn, a first entry of 2 passes, but a second of 2
            // finds only 1 left and is refused.
            if (call.Items[id] - Loadouts.Worn(call.Me, id) - taken < Items.Checked(quantity))
            {
                throw new ApiError(400040, "ERR_ITEM_NOT_AVAILABLE", "You don't have enough copies that no creature wears.");
            }
            given.Add(new(id, quantity));
            // The copies are noted as given by now, so without a row or pack they go and bring
            // nothing.
            if (row == null || !call.Tables.Packs.TryGetValue(row.Result, out var pack))
            {
                return;
            }
            float share = Share(call, season);
            bool isOfChain = call.Tables.Items.GetValueOrDefault(id)?.IsNft == true;
            // Only entries with a Rate of exactly 100 count, and "qtl" only for items marked
            // IsNft. The share is rounded down for one copy and then multiplied: 3 copies at 0.1
            // of 25 bring 2 each, so 6 and not 7.
            gained.AddRange(pack.Entries
                .Where(entry => entry.Rate == 100 && (isOfChain || entry.ItemID != "qtl"))
                .Select(entry => new Item(entry.ItemID, quantity * (int)MathF.Floor(share * entry.MinQuantity))));
        }
    });

    /// <summary>
    /// As text, because the disenchant rows are compared by text; null for an item that isn't in
    /// the table.
    /// </summary>
    private static string? RarityOf(Call call, string id) => call.Tables.Items.GetValueOrDefault(id)?.Rarity.ToString();

    private static float Share(Call call, int season)
    {
        var seasons = call.Tables.Seasons.ToList();
        int now = seasons.FindIndex(row => row.StartDate <= call.Seconds && call.Seconds <= row.EndDate);
        if (now < 0)
        {
            // Between two seasons the last one that ended counts as the present one. This and the
            // subtraction below rely on the table running from old to new.
            now = seasons.FindLastIndex(row => row.EndDate < call.Seconds);
        }
        // Before the first season, and for items with a negative season, nothing is cut.
        if (now < 0 || season < 0)
        {
            return 1;
        }
        int behind = now - seasons.FindIndex(row => row.ID == season);
        // One season behind gives 0.1; three behind is held to the last index, 2, and gives 0.05.
        // Items of the present season or a later one keep the full share.
        return behind <= 0 ? 1 : shares[Math.Min(behind, shares.Length - 1)];
    }

    private static ApiError Refused => ApiError.Unfit("ERR_NOT_TO_BE_TAKEN_APART", "This rune or charm can't be disenchanted.");
}
