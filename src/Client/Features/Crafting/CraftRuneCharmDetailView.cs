/*
 * Runs the sheet of a craft whose outcome is drawn by chance, with slots for helper items.
 * utilitySlots holds the chosen ids; the base class reads them through Helpers for the cost and
 * through Request when crafting, and the odds are worked out from them. A click on a filled slot
 * takes its helper out, and a click on an open one offers the inventory. After a change to
 * utilitySlots the quantity selector and the materials must be redrawn, by Refresh or by Show.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A craft that makes some rune or charm. Helpers in its slots shift the chances.</summary>
public class CraftRuneCharmDetailView : CraftDetailView
{
    public MaterialView utilityTemplate;
    public CraftOddsView odds;
    public Label unlockInTxt;

    /// <summary>One for each filled slot.</summary>
    private readonly List<string> utilitySlots = [];
    private readonly List<MaterialView> utilityViews = [];
    private RecipeMaterialInfo recipeInfo;

    protected override int Level => recipeInfo.craftingLevel;

    protected override bool IsUnlocked => recipeInfo.IsUnlocked();

    protected override bool TakesTokens => recipeInfo.IsNft();

    protected override IEnumerable<ItemPackEntry> Materials => recipeInfo.GetRequiredMaterials() ?? [];

    protected override IEnumerable<string> Helpers => utilitySlots;

    protected override FluxAction Request => FluxActions.CraftRuneCharm(recipeInfo.id, Quantity, utilitySlots);

    public void Setup(RecipeMaterialInfo recipe)
    {
        recipeInfo = recipe;
        // Helpers stay in their slots when the next recipe allows them too. A recipe without a
        // list allows none, as null isn't true either. Must run before Show, which already counts
        // the helpers.
        utilitySlots.RemoveAll(id => recipe.allowedUtilityItems?.Contains(id) != true);
        Show(recipe.image, recipe.LName(), recipe.LDesc());
    }

    /// <summary>Where a double click has taken one out, the next helper lies now, or none.</summary>
    public void OnClickMaterial(ItemView cell)
    {
        var material = ((MaterialView)cell).material;
        if (Pointer.IsDoubleClick)
        {
            return;
        }
        // An item id marks a filled slot. Remove takes out the first equal id, and it doesn't
        // matter which, since equal helpers are alike.
        if (material.itemID != null)
        {
            utilitySlots.Remove(material.itemID);
            Refresh();
        }
        else if (!material.levelLocked)
        {
            OnAddSlots();
        }
    }

    protected override void TellCrafted() => SignalHub.Emit(new CraftRuneClickSignal());

    protected override void Update()
    {
        // Zero hides the countdown before a recipe is set, and while the level is too low, when
        // the base class shows the needed level instead.
        var left = recipeInfo == null || NeedsLevel ? 0 : CraftingService.GetSecondsToUnlockRecipe(recipeInfo);
        unlockInTxt.SafeActive(left > 0);
        if (left > 0)
        {
            unlockInTxt.SafeText(I2L.recipe_unlocks_in.Replace("{time}", ExtensionUtils.GetTimeLeft(left)));
        }
    }

    protected override void ShowMaterials()
    {
        base.ShowMaterials();
        odds.Show(recipeInfo, utilitySlots);
        // Helpers fill the slots from the first on, and the rest follow in order of id: with 3
        // slots and 1 helper, the second and third slot are drawn as empty or locked.
        var slots = utilitySlots.Select(id => new MaterialView.MaterialItem { itemID = id, quantity = Quantity })
            .Concat(Locators.DataSystem.Get<CraftingUtilitySlotInfos>().OrderBy(slot => slot.id).Skip(utilitySlots.Count).Select(EmptySlot)).ToList();
        Utils.ShowCachedViews(utilityTemplate, slots, utilityViews, (cell, slot) =>
        {
            // Tells how many slots share this helper, so that the colour reflects their joint
            // need. For an empty slot the count is 0.
            ShowMaterial(cell, slot, utilitySlots.Count(id => id == slot.itemID));
            // The cells are reused on each redraw; without this, handlers would pile up and one
            // click would run OnClickMaterial several times.
            cell.OnClicked.RemoveAll();
            cell.OnClicked.Add(OnClickMaterial);
        });
    }

    /// <summary>
    /// The level is checked before the time, so a slot locked by both tells of the level. The last
    /// case has neither id nor lock, which OnClickMaterial takes as open for a helper.
    /// </summary>
    private static MaterialView.MaterialItem EmptySlot(CraftingUtilitySlotInfo slot) =>
        CraftingService.GetLevel() < slot.minLevel ? new() { levelLocked = true, unlock = I2L.SafeGet("level_needed").Replace("{x}", slot.minLevel.Format()) }
        : slot.unlockAt > Time.UtcNow ? new() { levelLocked = true, unlockTime = slot.unlockAt }
        : new();

    /// <summary>
    /// A set, so that an item listed in more than one table is offered once.
    /// </summary>
    private static HashSet<string> GetItemMaterialIds()
    {
        var data = Locators.DataSystem;
        return
        [
            .. data.Get<CraftingItemTypeInfos>().Select(row => row.Id),
            .. data.Get<CraftingItemRarityInfos>().Select(row => row.Id),
            .. data.Get<CraftingItemClassInfos>().Select(row => row.Id),
        ];
    }

    private void OnAddSlots()
    {
        // What the slots already take is subtracted: with 5 owned and quantity 2, one filled slot
        // leaves 3 on offer and two leave 1; a third would make it -1, and the item is left out.
        var offered = GetItemMaterialIds().Where(id => recipeInfo.allowedUtilityItems?.Contains(id) == true)
            .Select(id => new UserItem { itemID = id, quantity = Owned(id) - (utilitySlots.Count(slot => slot == id) * Quantity) })
            .Where(item => item.quantity > 0).ToList();
        if (offered.Count == 0)
        {
            UIManager.ShowMessagePopup(I2L.notice, I2L.content_notice_out_of_material);
            return;
        }
        UIManager.Open(UINames.Home.Inventory, new InventoryView.ViewData
        {
            items = () => offered,
            onSelect = item =>
            {
                utilitySlots.Add(item.itemID);
                Refresh();
            },
            buttonText = I2L.select,
            title = I2L.add_utility,
        });
    }

    private void Refresh()
    {
        // Comes first because the helpers change how many crafts can be paid for.
        ShowQuantitySelector();
        ShowMaterials();
    }
}
