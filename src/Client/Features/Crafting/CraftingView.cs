/*
 * Lists the recipes in sections and shows the details of the selected one in one of two panels,
 * for runes and charms or for items. Reload is the centre: it redraws the level, rebuilds the
 * sections from FindSections and selects a recipe again. It runs before the view is shown and,
 * while it is open, when item, crafting or login data arrives. Both selection methods go through
 * Mark, which keeps currentRecipeId and the highlight in step.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>All crafts, and the one that the player is about to do.</summary>
public class CraftingView : BaseUIView
{
    public Label tmpCraftingLevel;
    public Label tmpRemainCraftingExp;
    public Slider sliderCraftingExp;
    public Button buttonLevelReward;
    public RecipeSection sectionTemplate;
    public CraftItemDetailView craftItemDetailView;
    public CraftRuneCharmDetailView craftRuneCharmDetailView;

    internal readonly List<RuneCharmRecipeView> runeCharmRecipeViews = [];
    internal readonly List<ItemRecipeView> itemRecipeViews = [];

    private readonly List<RecipeSection> recipeGroups = [];
    /// <summary>
    /// Holds a recipe id for runes and charms but an itemId for items, and outlives a Reload so
    /// that the selection does too.
    /// </summary>
    private string currentRecipeId;

    public override Opening Opening => Opening.Screen;

    public void Reload()
    {
        var level = CraftingService.GetLevel();
        var (progress, need) = CraftingService.GetRemainExp();
        tmpCraftingLevel.SafeText(I2L.crafting_level.Replace("{x}", $"{level}"));
        tmpRemainCraftingExp.SafeText($"{progress}/{need}");
        tmpRemainCraftingExp.SafeActive(need > 0);
        // A need of 0 shows a full bar, which also avoids the division; 30 of 120 gives .25.
        sliderCraftingExp.SafeValue(need == 0 ? 1 : (float)progress / need);
        buttonLevelReward.SafeActive(CraftingLevelUpView.shouldShowCraftingLevel);

        // Emptied before the sections are set up with this view, because the lookups below search
        // these lists for the cell of the current recipe.
        runeCharmRecipeViews.Clear();
        itemRecipeViews.Clear();
        var sections = FindSections(level);
        Utils.ShowCachedViews(sectionTemplate, sections, recipeGroups, (section, content) => section.Setup(content, this));
        // Follows the order of the sections, so the first id, the fallback, belongs to an open
        // recipe if there is one.
        var ids = sections.SelectMany(section => section.RuneCharms.Select(recipe => recipe.id).Concat(section.Items.Select(recipe => recipe.itemId))).ToList();
        if (!ids.Contains(currentRecipeId))
        {
            // The season may have taken its craft along.
            currentRecipeId = ids.FirstOrDefault();
        }
        if (runeCharmRecipeViews.Find(cell => cell.recipeInfo.id == currentRecipeId) is { } runeCharm)
        {
            OnSelectRuneCharmRecipe(runeCharm);
        }
        if (itemRecipeViews.Find(cell => cell.recipeInfo.itemId == currentRecipeId) is { } item)
        {
            OnSelectItemRecipe(item);
        }
    }

    public void OnSelectRuneCharmRecipe(RuneCharmRecipeView cell)
    {
        Mark(cell, cell.recipeInfo.id);
        craftItemDetailView.SafeActive(false);
        craftRuneCharmDetailView.SafeActive(true);
        craftRuneCharmDetailView.Setup(cell.recipeInfo);
    }

    public void OnSelectItemRecipe(ItemRecipeView cell)
    {
        Mark(cell, cell.recipeInfo.itemId);
        craftRuneCharmDetailView.SafeActive(false);
        craftItemDetailView.SafeActive(true);
        craftItemDetailView.Setup(cell.recipeInfo);
    }

    /// <summary>Runes and charms are what the lesson speaks of.</summary>
    [ForTutorials]
    public void ChooseRunesAndCharms()
    {
        // Keeps the player's own choice when a rune or charm is already shown.
        if (!craftRuneCharmDetailView.Owner.Active && runeCharmRecipeViews.FirstOrDefault() is { } first)
        {
            OnSelectRuneCharmRecipe(first);
        }
    }

    public void OnClickMax() => SignalHub.Emit(new CraftMaxClickSignal());

    public void OnClickDisenchant() => UIManager.Open(UINames.Home.Disenchanting);

    public void OnClickUpgrade() =>
        UIManager.Open(UINames.Home.RuneCollection, new RuneCollectionView.ViewData { viewMode = RuneCollectionView.ViewMode.Upgrade });

    public void OnClickGuide() => UIManager.Open(UINames.Guide.Craft);

    public void OnClickLevelRewards()
    {
        if (CraftingLevelUpView.shouldShowCraftingLevel)
        {
            var level = CraftingService.GetLevel();
            UIManager.Open(UINames.Home.CraftingLevelUp, new CraftingLevelUpView.ViewData { preshow = true, oldLevel = level, newLevel = level + 1 });
        }
    }

    protected override void Created()
    {
        GameServerAPI.On<UserItemsData>(this, (_, now) => ReloadIfOpen(now?.count > 0));
        GameServerAPI.On<CraftingStats>(this, (_, now) => ReloadIfOpen(now != null));
        GameServerAPI.On<LoginData>(this, (_, now) => ReloadIfOpen(now != null));
    }

    protected override void OnBeforeShow(object initData) => Reload();

    /// <summary>Crafts for runes and charms by their groups, then those for items, then all that are still closed.</summary>
    private static List<RecipeSection.Content> FindSections(int level)
    {
        // The key true gathers what is open: unlocked and within the level. One failed condition
        // puts a recipe under false.
        var runeCharms = CraftingService.GetRecipeMaterialInfos().ToLookup(recipe => recipe.IsUnlocked() && recipe.craftingLevel <= level);
        var items = Locators.DataSystem.Get<CraftingItemRecipeInfos>().ToLookup(recipe => recipe.IsUnlocked() && recipe.craftingLevel <= level);
        var sections = runeCharms[true].GroupBy(recipe => recipe.group).OrderBy(group => group.Key).Select(group => new RecipeSection.Content([.. group], [])).ToList();
        // Open item recipes form one section without groups. This section and the closed one after
        // it may be empty, and are then removed below.
        sections.Add(new([], [.. items[true]]));
        sections.Add(new([.. runeCharms[false]], [.. items[false]]));
        sections.RemoveAll(section => section.IsEmpty);
        return sections;
    }

    private void ReloadIfOpen(bool hasData)
    {
        // Data that arrives while the view is closed can be passed over, since OnBeforeShow
        // reloads anyway.
        if (hasData && IsOpen)
        {
            Reload();
        }
    }

    private void Mark(RecipeView chosen, string id)
    {
        currentRecipeId = id;
        // Compares with the cell itself in both lists, so choosing an item recipe also clears a
        // marked rune or charm.
        runeCharmRecipeViews.ForEach(cell => cell.SetSelected(cell == chosen));
        itemRecipeViews.ForEach(cell => cell.SetSelected(cell == chosen));
    }
}
