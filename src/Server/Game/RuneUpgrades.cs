/*
 * Turns copies of runes, plus materials, into a chance of a better rune, for one batch or for many
 * at once. Both routes end in Upgrade, which matches each batch to a recipe through RecipeOf,
 * checks what the player has, pays, and only then rolls for success. The mass route first lets
 * Split cut its groups into batches. One batch that fits no recipe refuses the whole request
 * before anything is paid.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Makes a better rune of several copies.</summary>
internal static class RuneUpgrades
{
    private sealed record Batch(List<Item>? Items);
    private sealed record Batches(List<Batch>? Items);

    public static void Map(Routes game)
    {
        game.Post("/rpc/users/me/runes/upgrade", call =>
        {
            var made = Upgrade(call, [call.Body<Batch>()]);
            return new { isSuccess = made.Count > 0, deltaItems = call.Items.Deltas };
        });
        game.Post("/rpc/users/me/runes/mass-upgrade", call =>
        {
            // The client sends an empty group for a selection that makes no rune.
            var batches = (call.Body<Batches>().Items ?? []).SelectMany(batch => Split(call, batch.Items ?? [])).ToList();
            var made = Upgrade(call, batches);
            // A rune may come out of one upgrade while older copies of it go into another: the player hears of both.
            var spent = ItemChanges.Sum(call.Items.Deltas.Concat(made.Select(item => item with { Quantity = -item.Quantity })));
            // If three copies of a rune go in and one comes out, the net is -2; without the made
            // one it is -3, and the answer lists -3 and +1.
            return new { deltaItems = spent.Where(item => item.Quantity != 0).Concat(made) };
        });
    }

    /// <summary>A group may hold the copies of several upgrades, one after the other.</summary>
    private static IEnumerable<Batch> Split(Call call, List<Item> copies)
    {
        List<Item> next = [];
        foreach (var copy in copies)
        {
            next.Add(copy);
            string id = call.Tables.Runes.GetValueOrDefault(copy.ItemID)?.UpgradeRefID ?? "";
            // The latest copy's recipe sets the size. With 3 copies required, six entries of one
            // make two batches, but entries of 2 and 2 make one batch of 4, which RecipeOf
            // refuses.
            if (next.Sum(item => (long)item.Quantity) >= (call.Tables.RuneUpgrades.GetValueOrDefault(id)?.CopyRequired ?? 0))
            {
                yield return new(next);
                next = [];
            }
        }
        // Leftover copies go on as a short batch, so that RecipeOf refuses them instead of their
        // being dropped silently.
        if (next.Count > 0)
        {
            yield return new(next);
        }
    }

    /// <returns>The runes that came out.</returns>
    private static List<Item> Upgrade(Call call, List<Batch> batches)
    {
        if (batches.Count == 0)
        {
            throw ApiError.Unfit("ERR_NOTHING_CHOSEN", "You chose nothing.");
        }
        var recipes = batches.ConvertAll(batch => RecipeOf(call, batch.Items ?? []));
        // Summed over the batches, so that two of them can't count on the same copy. Items isn't
        // null here: RecipeOf has refused such a batch.
        var copies = ItemChanges.Sum(batches.SelectMany(batch => batch.Items!));
        if (copies.Exists(copy => call.Items[copy.ItemID] - Loadouts.Worn(call.Me, copy.ItemID) < copy.Quantity))
        {
            throw new ApiError(400040, "ERR_ITEM_NOT_AVAILABLE", "You don't have enough copies that no creature wears.");
        }

        var price = recipes.SelectMany(recipe => call.Items.Price(recipe.MaterialRequired)).ToList();
        if (call.Me.Roles.Contains("scholar") && (price.Exists(item => item.ItemID == "qtl") || copies.Exists(copy => call.Tables.Items.GetValueOrDefault(copy.ItemID)?.IsNft == true)))
        {
            throw new ApiError(403020, "ERR_SCHOLAR_NOT_ALLOWED", "Scholars can't make this upgrade.");
        }
        call.Items.Pay(copies.Concat(price));
        // Each recipe rolls on its own after payment, so a failure still costs the copies.
        // NextDouble stays below 1: a rate of 100 always succeeds, a rate of 0 never.
        var made = ItemChanges.Sum(recipes.FindAll(recipe => Random.Shared.NextDouble() * 100 < recipe.SuccessRate).Select(recipe => new Item(recipe.UpgradeToID, 1)));
        call.Items.Add(made);
        return made;
    }

    private static RuneUpgradeRow RecipeOf(Call call, List<Item> copies)
    {
        var recipes = copies.Select(copy => call.Tables.Runes.GetValueOrDefault(copy.ItemID)?.UpgradeRefID).Distinct().ToList();
        // The copies must share exactly one recipe. Refusing quantities below 1 keeps 5 and -2
        // from passing as 3.
        if (recipes is not [{ } id] || !call.Tables.RuneUpgrades.TryGetValue(id, out var recipe)
            || copies.Exists(copy => copy.Quantity < 1) || copies.Sum(copy => (long)copy.Quantity) != recipe.CopyRequired)
        {
            throw ApiError.Unfit("ERR_RUNES_MAKE_NO_UPGRADE", "These runes make no upgrade.");
        }
        return recipe.UnlockAt <= call.Seconds ? recipe : throw ApiError.NotNow("ERR_UPGRADE_NOT_OPEN", "This upgrade isn't open yet.");
    }
}
