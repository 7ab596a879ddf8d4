/*
 * Draws one item at a time for a recipe: Next draws kind, class and rarity apart from each other,
 * then picks evenly among the craftable items in use that match. Draw adds the shifts of the
 * utility items to the recipe's weights and chooses in proportion. The rarity is also shifted by
 * the player's pity, whose points are written back after each draw, so one draw of an order bears
 * on the next.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Draws runes and charms by a recipe's weights. Utility items shift them, and so does the pity that grows with each miss.</summary>
internal sealed class CraftingDraw(Call call, RecipeRow recipe, List<string> utilities)
{
    private readonly RecipeRarityRow? rarities = call.Tables.RecipeRarities.GetValueOrDefault(recipe.ID);

    public int PityID => rarities?.PityID ?? 0;

    /// <returns>The id of a rune or charm; none when no such item exists.</returns>
    public string? Next()
    {
        var tables = call.Tables;
        bool isRune = Draw(tables.RecipeKinds.GetValueOrDefault(recipe.ID)?.All, Shifts(tables.UtilityKinds, row => row.All));
        var group = Draw(tables.RecipeClasses.GetValueOrDefault(recipe.ID)?.All, Shifts(tables.UtilityClasses, row => row.All));
        var rarity = DrawRarity();

        var candidates = isRune
            ? tables.Runes.Values.Where(row => row.Craftable).Select(row => (ID: row.ItemID, row.Class))
            : tables.Charms.Values.Where(row => row.Craftable).Select(row => (ID: row.ItemID, row.Class));
        var fitting = candidates
            .Where(row => tables.Items.TryGetValue(row.ID, out var item) && item.Rarity == rarity && item.IsInUse(call.Seconds))
            .ToList();
        // Kind and rarity are binding, but the class is only preferred: when no fitting item has
        // it, all fitting ones stay in the draw.
        var ofClass = fitting.FindAll(row => row.Class == group);
        if (ofClass.Count > 0)
        {
            fitting = ofClass;
        }
        return fitting.Count == 0 ? null : fitting[Random.Shared.Next(fitting.Count)].ID;
    }

    private Rarity DrawRarity()
    {
        var pity = call.Tables.Pities.FirstOrDefault(row => row.PityID == PityID && row.PityPointFrom <= Points && Points <= row.PityPointTo);
        var rarity = Draw(rarities?.All, Shifts(call.Tables.UtilityRarities, row => row.All).Concat(pity?.All ?? []));
        if (PityID > 0)
        {
            // The points go back to 0 once the rarity is at least the expected one, and grow by 1
            // otherwise, also when no pity row covers them. This happens even if Next then finds
            // no item.
            call.Me.Pities[PityID] = pity != null && rarity >= pity.ExpectedRarity ? 0 : Points + 1;
        }
        return rarity;
    }

    private int Points => call.Me.Pities.GetValueOrDefault(PityID);

    private IEnumerable<(T, float)> Shifts<TRow, T>(IReadOnlyDictionary<string, TRow> rows, Func<TRow, IEnumerable<(T, float)>> weights) =>
        utilities.Where(rows.ContainsKey).SelectMany(id => weights(rows[id]));

    private static T Draw<T>(IEnumerable<(T, float)>? weights, IEnumerable<(T, float)> shifts)
    {
        // Shifts may be negative, but no weight falls below 0: weights of 70 and 30 with shifts of
        // -40 and +10 become 30 and 40.
        var sums = (weights ?? []).Concat(shifts).GroupBy(weight => weight.Item1).Select(group => (group.Key, Weight: Math.Max(0, group.Sum(weight => weight.Item2)))).ToList();
        double luck = Random.Shared.NextDouble() * sums.Sum(sum => sum.Weight);
        // The first weight that takes luck below zero wins: of 30 and 40, a luck of 35 leaves 5,
        // then -35, so the second is drawn. A weight of 0 is never drawn, and with no weight at
        // all the result is the type's default, which for the kind means a charm.
        return sums.FirstOrDefault(sum => (luck -= sum.Weight) < 0).Key!;
    }
}
