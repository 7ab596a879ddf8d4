/*
 * Fills one grid with rune and charm crafts and another with item crafts, and hides a grid that
 * has none. Cells are reused from one Setup to the next. Clicks go to the CraftingView, which also
 * gets the cells added to its own two lists. Setup only adds to those lists, so emptying them
 * before a refill is up to the caller.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Crafts that belong together.</summary>
public class RecipeSection : Component
{
    public SceneObject runeCharmGrid;
    public RuneCharmRecipeView runeCharmTemplate;
    public SceneObject itemGrid;
    public ItemRecipeView itemTemplate;

    private readonly List<RuneCharmRecipeView> runeCharmViews = [];
    private readonly List<ItemRecipeView> itemViews = [];

    public sealed record Content(List<RecipeMaterialInfo> RuneCharms, List<CraftingItemRecipeInfo> Items)
    {
        public bool IsEmpty => RuneCharms.Count + Items.Count == 0;
    }

    public void Setup(Content content, CraftingView view)
    {
        runeCharmGrid.SafeActive(content.RuneCharms.Count > 0);
        itemGrid.SafeActive(content.Items.Count > 0);
        Utils.ShowCachedViews(runeCharmTemplate, content.RuneCharms, runeCharmViews, (cell, recipe) =>
        {
            cell.Setup(recipe);
            // A reused cell still has its listener from the last Setup, and a second one would
            // report a click twice.
            cell.onSelect.RemoveAll();
            cell.onSelect.Add(view.OnSelectRuneCharmRecipe);
            view.runeCharmRecipeViews.Add(cell);
        });
        Utils.ShowCachedViews(itemTemplate, content.Items, itemViews, (cell, recipe) =>
        {
            cell.Setup(recipe);
            cell.onSelect.RemoveAll();
            cell.onSelect.Add(view.OnSelectItemRecipe);
            view.itemRecipeViews.Add(cell);
        });
    }
}
