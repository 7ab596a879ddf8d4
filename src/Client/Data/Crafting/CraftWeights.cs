/*
 * Works out the class and type weights of a craft after its utility items are applied. Each Apply
 * that takes slot ids fetches the rows through CraftWeights.Rows and passes them to its overload
 * for rows, which sums them with CraftWeights.Add.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public static class RecipeClassInfoExt
{
    /// <summary>
    /// recipe.all builds a new map on each read, so Add can write into it without changing the
    /// recipe's row.
    /// </summary>
    public static Dictionary<MobuClass, float> Apply(this RecipeClassInfo recipe, IEnumerable<CraftingItemClassInfo> utilities) =>
        CraftWeights.Add(recipe.all, utilities.Select(utility => utility.allClass));

    public static Dictionary<MobuClass, float> Apply(this RecipeClassInfo recipe, IEnumerable<string> utilitySlots) =>
        recipe.Apply(CraftWeights.Rows<CraftingItemClassInfos, CraftingItemClassInfo>(utilitySlots));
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
        // Without utilities the same map goes back as it came, negative weights included.
        var isChanged = false;
        foreach (var utility in utilities)
        {
            isChanged = true;
            foreach (var (key, amount) in utility)
            {
                // The key must already be in the weights, or this throws.
                weights[key] += amount;
            }
        }
        // The floor applies to the sum and not to each step: 5 with -8 and +4 ends at 1, whereas
        // clamping on the way would give 4.
        return isChanged ? weights.ToDictionary(pair => pair.Key, pair => Math.Max(pair.Value, 0)) : weights;
    }

    /// <summary>The rows of the utilities in the slots; unknown ones are left out.</summary>
    public static List<TRow> Rows<TTable, TRow>(IEnumerable<string> utilitySlots)
        where TTable : DataDict<TRow>, new()
        where TRow : class, IIdentifiable =>
        utilitySlots.Select(id => Locators.DataSystem.Get<TTable>().Find(row => row.Id == id)).Where(row => row != null).ToList();
}
