/*
 * Fills one screen for two uses, told apart by ViewData.preshow: a level already gained, or a look
 * ahead at one to come. OnBeforeShow works from the span between oldLevel and newLevel and gathers
 * its rewards, the rewards of the level after it, and the utility slots and recipes that open
 * within it. The parts for next rewards, slots and recipes are switched off when they are empty.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Celebrates a new crafting level, or shows what the next one brings.</summary>
public class CraftingLevelUpView : BaseUIView
{
    public Label tmpTitle;
    public SceneObject fromTo;
    public Label tmpLevelFrom;
    public Label tmpLevelTo;
    public ListUserItemView currentRewards;
    public SceneObject nextRewardRect;
    public ListUserItemView nextRewards;
    public Label moreSlot;
    public SceneObject recipesRect;
    public RuneCharmRecipeView runeCharmTemplate;
    public ItemRecipeView itemTemplate;

    private readonly List<RuneCharmRecipeView> runeCharmRecipeViews = [];
    private readonly List<ItemRecipeView> itemRecipeViews = [];

    /// <summary>False at the last level.</summary>
    public static bool shouldShowCraftingLevel => CraftingService.GetLevel() < Locators.DataSystem.Get<CraftingExpLevelInfos>().Max(row => row.craftingLevel);

    public class ViewData
    {
        public bool preshow;
        public int oldLevel;
        public int newLevel;

        /// <summary>Without them, what the levels give.</summary>
        public List<UserItem> rewards;
    }

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        tmpTitle.SafeText(data.preshow ? I2L.crafting_levelup_title_one.Replace("{level}", $"{data.newLevel}") : I2L.crafting_levelup_title);
        fromTo.SafeActive(!data.preshow);
        tmpLevelFrom.SafeText(data.oldLevel);
        tmpLevelTo.SafeText(data.newLevel);
        // Starts one above oldLevel, whose own rewards are not part of the step: from 3 to 5, the
        // rewards of 4 and 5 are gathered.
        currentRewards.Setup(data.rewards.IsNullOrEmpty() ? HomeGains.RewardsOfLevels(data.oldLevel + 1, data.newLevel) : data.rewards, selectable: false);
        // Both bounds are the same, so this asks for a single level. An empty result hides the
        // whole section.
        var next = HomeGains.RewardsOfLevels(data.newLevel + 1, data.newLevel + 1);
        nextRewardRect.SafeActive(next.Count > 0);
        nextRewards.Setup(next, selectable: false);
        var slots = Locators.DataSystem.Get<CraftingUtilitySlotInfos>().Count(slot => IsNew(slot.minLevel));
        moreSlot.SafeActive(slots > 0);
        moreSlot.SafeText(I2L.SafeGet("more_utility_slots").Replace("{number}", $"{slots}"));
        var runeCharms = CraftingService.GetRecipeMaterialInfos().FindAll(recipe => IsNew(recipe.craftingLevel));
        var items = Locators.DataSystem.Get<CraftingItemRecipeInfos>().Where(recipe => IsNew(recipe.craftingLevel)).ToList();
        recipesRect.SafeActive(runeCharms.Count + items.Count > 0);
        Utils.ShowCachedViews(runeCharmTemplate, runeCharms, runeCharmRecipeViews, static (cell, recipe) => cell.Setup(recipe));
        Utils.ShowCachedViews(itemTemplate, items, itemRecipeViews, static (cell, recipe) => cell.Setup(recipe));

        // Leaves out the old level and takes in the new one: from 3 to 5, a level of 4 or 5 is
        // new, while 3 and 6 are not.
        bool IsNew(int level) => level > data.oldLevel && level <= data.newLevel;
    }
}
