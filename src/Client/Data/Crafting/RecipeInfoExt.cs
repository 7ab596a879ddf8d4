/*
 * Answers questions about recipes: whether they are open, what they need and whether they cost
 * tokens of the chain. Materials come from the recipe's item pack, and an unknown pack counts as
 * needing nothing. Times are compared in UTC.
 */
using System.Collections.Generic;

namespace Mobu;

public static class CraftingItemRecipeExt
{
    /// <summary>
    /// Strictly later: at the very moment of unlockAt the recipe is still locked.
    /// </summary>
    public static bool IsUnlocked(this CraftingItemRecipeInfo recipe) => Engine.Time.UtcNow > recipe.unlockAt;

    /// <summary>Whether the recipe costs tokens of the chain.</summary>
    public static bool IsNFT(this CraftingItemRecipeInfo recipe) =>
        recipe.ItemPack()?.entries.Find(entry => entry.itemId == ItemIds.Qtl) is { minQuantity: > 0 };
}

public static class RecipeMaterialInfoExt
{
    public static string LName(this RecipeMaterialInfo recipe) => L10N.Text(recipe.liName);

    public static string LDesc(this RecipeMaterialInfo recipe) => L10N.Text(recipe.liDesc);

    /// <summary>Null when the recipe's pack is unknown.</summary>
    public static List<ItemPackEntry> GetRequiredMaterials(this RecipeMaterialInfo recipe) =>
        Locators.DataSystem.Get<ItemPackInfos>().Get(recipe.materialRequired)?.entries;

    /// <summary>
    /// A missing pack and a missing item both give 0. When an item is listed twice, the first entry
    /// counts.
    /// </summary>
    public static int GetRequiredMaterial(this RecipeMaterialInfo recipe, string itemId) =>
        recipe.GetRequiredMaterials()?.Find(entry => entry.itemId == itemId)?.minQuantity ?? 0;

    public static bool IsNft(this RecipeMaterialInfo recipe) => recipe.GetRequiredMaterial(ItemIds.Qtl) > 0;

    public static bool IsUnlocked(this RecipeMaterialInfo recipe) => Engine.Time.UtcNow > recipe.unlockAt;

    /// <summary>
    /// Both ends belong to the period, and unlockAt is not looked at here.
    /// </summary>
    public static bool IsEnable(this RecipeMaterialInfo recipe) => recipe.startTime <= Engine.Time.UtcNow && Engine.Time.UtcNow <= recipe.endTime;
}
