/*
 * Crafts items on one route: an order with a RecipeID is drawn, any other makes the item it names.
 * Both ways check that the recipe is open, take the materials and end in Finish, which adds the
 * items and the experience and gives the rewards of levels reached. The level is never stored
 * here: LevelOf works it out from how much of the experience item the player holds. The draws
 * themselves are left to CraftingDraw, which also moves the player's pity.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Turns materials into items: sure ones, or runes and charms that are drawn.</summary>
internal static class Crafting
{
    private const string experience = "crafting_exp";
    private const int experienceForOne = 10;

    private sealed record Order(string? ItemID, string? RecipeID, int Quantity, List<string>? UtilitySlots);
    private sealed record Pity(int ID, int Points);

    public static void Map(Routes game)
    {
        game.Get("/users/me/crafting/stats", call => new { pities = call.Me.Pities.Select(pity => new Pity(pity.Key, pity.Value)) });
        game.Post("/users/me/items/craft", call =>
        {
            var order = call.Body<Order>();
            // Comes first, since both ways multiply prices by this number and the drawn one hands
            // it to Enumerable.Range, which throws on a negative count.
            Items.Checked(order.Quantity);
            return order.RecipeID != null ? CraftDrawn(call, order) : CraftSure(call, order);
        });
    }

    public static int LevelOf(Player player, GameTables tables)
    {
        int held = player.Items.GetValueOrDefault(experience);
        // Takes the highest threshold that is reached: with rows at 0, 100 and 300, holding 250
        // gives the level of the row at 100. Below all of them the level is 1.
        return tables.CraftingLevels.OrderByDescending(row => row.CraftingExp).FirstOrDefault(row => row.CraftingExp <= held)?.CraftingLevel ?? 1;
    }

    private static object CraftSure(Call call, Order order)
    {
        var recipe = call.Tables.ItemRecipes.FirstOrDefault(row => row.ItemID == order.ItemID) ?? throw ApiError.Missing("recipe");
        CheckOpen(call, recipe.CraftingLevel, recipe.UnlockAt);
        call.Items.Pay(call.Items.Price(recipe.MaterialRequired, order.Quantity));
        return Finish(call, [new(recipe.ItemID, order.Quantity)], null);
    }

    private static object CraftDrawn(Call call, Order order)
    {
        if (!call.Tables.Recipes.TryGetValue(order.RecipeID!, out var recipe))
        {
            throw ApiError.Missing("recipe");
        }
        CheckOpen(call, recipe.CraftingLevel, recipe.UnlockAt);
        // An EndTime of zero or less means that the offer has no end.
        if (call.Seconds < recipe.StartTime || (recipe.EndTime > 0 && call.Seconds > recipe.EndTime))
        {
            throw ApiError.NotNow("ERR_RECIPE_NOT_ON_OFFER", "This recipe isn't on offer.");
        }

        // Empty slots are dropped before counting, so they don't use up the player's slots.
        var utilities = (order.UtilitySlots ?? []).Where(id => !string.IsNullOrEmpty(id)).ToList();
        int slots = call.Tables.UtilitySlots.Count(row => row.MinLevel <= LevelOf(call.Me, call.Tables) && row.UnlockAt <= call.Seconds);
        // The same id may stand twice; it then takes two slots, is paid for twice and shifts the
        // weights twice.
        if (utilities.Count > slots || utilities.Exists(id => !recipe.AllowedUtilityItems.Contains(id)))
        {
            throw ApiError.Unfit("ERR_ADDITION_DOES_NOT_FIT", "This recipe doesn't take these utility items.");
        }

        // Each utility item costs one copy for each draw: an order of 3 with two different ones
        // takes 3 of both.
        call.Items.Pay(call.Items.Price(recipe.MaterialRequired, order.Quantity).Concat(utilities.Select(id => new Item(id, order.Quantity))));
        var draw = new CraftingDraw(call, recipe, utilities);
        // A draw that finds no item gives null, which OfType drops, so fewer items than ordered
        // may come out.
        var made = ItemChanges.Sum(Enumerable.Range(0, order.Quantity).Select(_ => draw.Next()).OfType<string>().Select(id => new Item(id, 1)));
        // Read after the draws, so that the reply tells the points as they now stand.
        int pity = draw.PityID;
        return Finish(call, made, pity > 0 ? new Pity(pity, call.Me.Pities.GetValueOrDefault(pity)) : null);
    }

    private static void CheckOpen(Call call, int level, long unlockAt)
    {
        if (LevelOf(call.Me, call.Tables) < level || call.Seconds <= unlockAt)
        {
            throw ApiError.NotNow("ERR_RECIPE_NOT_OPEN", "This recipe isn't open yet.");
        }
    }

    private static object Finish(Call call, List<Item> made, Pity? pity)
    {
        call.Items.Add(made);
        int before = LevelOf(call.Me, call.Tables);
        call.Items.Add(experience, experienceForOne * made.Sum(item => item.Quantity));
        int after = LevelOf(call.Me, call.Tables);
        // Passing several levels at once brings the reward of each: from 2 to 4, those of 3 and 4.
        // ToList gives them now; otherwise that would wait until Sum reads them, after the reply
        // has taken Totals.
        var rewards = call.Tables.CraftingLevels.Where(row => row.CraftingLevel > before && row.CraftingLevel <= after).SelectMany(row => call.Items.Give(row.Reward)).ToList();
        Missions.Count(call, Deed.Craft, made.Sum(item => item.Quantity));
        return new { userItems = call.Items.Totals, deltaCraftingItems = made, deltaCraftingLevelUpItems = ItemChanges.Sum(rewards), pity };
    }
}
