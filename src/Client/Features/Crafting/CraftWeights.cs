/*
 * Works out the weights of a craft: a recipe's base weights by class, rarity or type, plus what
 * the utilities in its slots add. The Apply overloads that take slot ids turn them into table rows
 * through CraftWeights.Rows and pass those to the overload that takes rows; the sum is made in
 * CraftWeights.Add. Rarity also takes in the player's pity points.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public static class RecipeClassInfoExt
{
    public static Dictionary<MobuClass, float> Apply(this RecipeClassInfo recipe, IEnumerable<CraftingItemClassInfo> utilities) =>
        CraftWeights.Add(recipe.all, utilities.Select(utility => utility.allClass));

    /// <summary>
    /// An id that sits in two slots yields its row twice, so its amounts count twice.
    /// </summary>
    public static Dictionary<MobuClass, float> Apply(this RecipeClassInfo recipe, IEnumerable<string> utilitySlots) =>
        recipe.Apply(CraftWeights.Rows<CraftingItemClassInfos, CraftingItemClassInfo>(utilitySlots));
}

public static class RecipeRarityInfoExt
{
    public static Dictionary<Rarity, float> Apply(this RecipeRarityInfo recipe, IEnumerable<CraftingItemRarityInfo> utilities) =>
        recipe.Apply(utilities, GameServerAPI.CraftingStats.pities);

    public static Dictionary<Rarity, float> Apply(this RecipeRarityInfo recipe, IEnumerable<string> utilitySlots) =>
        recipe.Apply(CraftWeights.Rows<CraftingItemRarityInfos, CraftingItemRarityInfo>(utilitySlots));

    /// <summary>The player's bad luck shifts the weights, and each utility does. None falls below 0.</summary>
    public static Dictionary<Rarity, float> Apply(this RecipeRarityInfo recipe, IEnumerable<CraftingItemRarityInfo> utilities, List<UserPity> pities)
    {
        // Both ends of a pity band count, so a band from 10 to 19 holds 10 and 19 points. Luck
        // stays null when the player has no entry for this pity or no band fits the points.
        var luck = pities.Find(pity => pity.id == recipe.pityId) is { } own
            ? Locators.DataSystem.Get<CraftingPityInfos>().Find(row =>
                row.pityId == recipe.pityId && row.pityPointFrom <= own.points && own.points <= row.pityPointTo)
            : null;
        // Without luck an empty dictionary takes its place, so Add meets at least one entry and
        // cuts the weights at 0 even when no utility is used.
        return CraftWeights.Add(recipe.allRarity, [luck?.allRarity ?? [], .. utilities.Select(utility => utility.allRarity)]);
    }
}

public static class RecipeTypeInfoExt
{
    public static Dictionary<string, float> Apply(this RecipeTypeInfo recipe, IEnumerable<CraftingItemTypeInfo> utilities) =>
        CraftWeights.Add(recipe.all, utilities.Select(utility => utility.all));

    public static Dictionary<string, float> Apply(this RecipeTypeInfo recipe, IEnumerable<string> utilitySlots) =>
        recipe.Apply(CraftWeights.Rows<CraftingItemTypeInfos, CraftingItemTypeInfo>(utilitySlots));
}

internal static class CraftWeights
{
    /// <summary>The weights with what each utility adds. None falls below 0 once there is a utility.</summary>
    public static Dictionary<TKey, float> Add<TKey>(Dictionary<TKey, float> weights, IEnumerable<Dictionary<TKey, float>> utilities)
    {
        var isChanged = false;
        foreach (var utility in utilities)
        {
            isChanged = true;
            foreach (var (key, amount) in utility)
            {
                weights[key] += amount;
            }
        }
        // A weight of 10 with -15 added ends at 0, not -5. When there was nothing to add, the
        // given dictionary itself comes back, uncut.
        return isChanged ? weights.ToDictionary(pair => pair.Key, pair => Math.Max(pair.Value, 0)) : weights;
    }

    /// <summary>The rows of the utilities in the slots; unknown ones are left out.</summary>
    public static List<TRow> Rows<TTable, TRow>(IEnumerable<string> utilitySlots)
        where TTable : DataDict<TRow>, new()
        where TRow : class, IIdentifiable =>
        utilitySlots.Select(id => Locators.DataSystem.Get<TTable>().Find(row => row.Id == id)).Where(row => row != null).ToList();
}
