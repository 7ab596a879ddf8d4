/*
 * Shows what a craft makes and costs, and sends the request for it. A subclass stores its recipe
 * and then calls Show, which fills the texts, sets up the quantity selector and draws the
 * materials; the recipe must come first, because the abstract properties read it. Each change of
 * the quantity draws the materials again and decides anew whether the button can be used.
 * OnClickCraft dispatches Request, and on success TellCrafted emits the subclass's signal.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Toast.Core;
using UIManagement;

namespace Mobu;

/// <summary>The sheet of one craft: what it makes, what it takes, and how often to do it.</summary>
public abstract class CraftDetailView : Component
{
    private static readonly Color Lack = Color.Parse("#D9364F");

    private const string Waiting = "craft";

    public Button buttonCraft;
    public Image recipeIcon;
    public Label tmpRecipeName;
    public Label tmpRecipeDesc;
    public QuantityUpDown quantitySelector;
    public SceneObject scholarLockIcon;

    /// <summary>There with its row while the player's crafting level is too low.</summary>
    public Label neededLevel;
    public MaterialView materialTemplate;
    public ResourceView resourceTemplate;

    private readonly List<MaterialView> materialViews = [];
    private readonly List<ResourceView> resourceViews = [];

    protected abstract int Level { get; }

    protected abstract bool IsUnlocked { get; }

    protected abstract bool TakesTokens { get; }

    protected abstract IEnumerable<ItemPackEntry> Materials { get; }

    /// <summary>What comes on top of the materials, for a single craft.</summary>
    protected virtual IEnumerable<string> Helpers => [];

    /// <summary>
    /// Built on each read, from the recipe and the quantity of that moment.
    /// </summary>
    protected abstract FluxAction Request { get; }

    protected int Quantity => quantitySelector.Value;

    protected bool NeedsLevel => CraftingService.GetLevel() < Level;

    public void OnClickCraft()
    {
        // ShowMaterials disables the button for this as well, but the method is public and can be
        // called without it.
        if (NeedsLevel)
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.invalid_input);
            return;
        }
        // A failure unlocks the toasts below; after a success they are still locked when
        // TellCrafted emits its signal.
        ToastManager.Lock();
        UIManager.ShowLoading(Waiting);
        GameServerAPI.Dispatch(Request, action =>
        {
            UIManager.HideLoading(Waiting);
            if (action.IsSucceed)
            {
                TellCrafted();
                return;
            }
            ToastManager.Unlock();
            UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
        });
    }

    /// <summary>
    /// ShowMaterials is virtual, so the event reaches a subclass's override too.
    /// </summary>
    protected override void Created() => quantitySelector.ValueChangedEvent.Add(ShowMaterials);

    protected abstract void TellCrafted();

    protected void Show(string image, string name, string description)
    {
        recipeIcon.SetSpriteFromMasterAssetDB(image);
        tmpRecipeName.SafeText(name);
        tmpRecipeDesc.SafeText(description);
        scholarLockIcon.SafeActive(TakesTokens && CraftingService.IsScholar);
        neededLevel.Transform.Parent.SafeActive(NeedsLevel);
        neededLevel.SafeText(I2L.crafting_level.Replace("{x}", $"{Level}"));
        ShowQuantitySelector();
        ShowMaterials();
    }

    /// <summary>The player may ask for more than he can pay, to see what is missing.</summary>
    protected void ShowQuantitySelector()
    {
        // Payable is how many crafts the owned items pay for: the smallest of owned divided by
        // needed, rounded down. With 10 of a material that takes 3, and 5 of a helper that lies in
        // two slots, that is the smaller of 3 and 2, so 2. Entries that need none are left out, as
        // they would divide by zero, and int.MaxValue keeps Min from throwing when there is
        // nothing to pay.
        quantitySelector.Payable = Materials.Where(entry => entry.minQuantity > 0).Select(entry => Owned(entry.itemId) / entry.minQuantity)
            .Concat(Helpers.CountBy(id => id).Select(helper => Owned(helper.Key) / helper.Value))
            .Append(int.MaxValue).Min();
        // The upper end is the configured maximum and not Payable; the present quantity is passed
        // on, so a refresh doesn't start again from 1.
        quantitySelector.Setup(Quantity, 1, HttpConstants.Current.common.craftRuneMaxQuantity);
    }

    protected virtual void ShowMaterials()
    {
        var spent = Materials.Select(entry => new MaterialView.MaterialItem { itemID = entry.itemId, quantity = entry.minQuantity * Quantity }).ToList();
        Utils.ShowCachedViews(materialTemplate, spent, materialViews, static (cell, item) => ShowMaterial(cell, item));
        // Joined only after the material cells are drawn, so helpers appear in the resource rows
        // and count for the shortage check, but get no material cell here. The same helper in two
        // slots at quantity 3 adds 6.
        spent.AddRange(Helpers.CountBy(id => id).Select(helper => new MaterialView.MaterialItem { itemID = helper.Key, quantity = helper.Value * Quantity }));
        Utils.ShowCachedViews(resourceTemplate, spent, resourceViews, static (cell, item) => cell.Setup(item.itemID, Owned(item.itemID), Owned(item.itemID) - item.quantity));
        buttonCraft.SafeInteractable(IsUnlocked && !NeedsLevel && Quantity > 0 && !spent.Exists(IsShort) && !(TakesTokens && CraftingService.IsScholar));
    }

    /// <param name="slots">As many hold the same, and each takes its own.</param>
    protected static void ShowMaterial(MaterialView cell, MaterialView.MaterialItem item, int slots = 1)
    {
        cell.Setup(item);
        // With quantity 2 and the same helper in 3 slots, 6 are needed; if 5 are owned, each of
        // the three cells turns to the Lack colour, not just the last.
        cell.SetQuantityColor(Owned(item.itemID) < item.quantity * slots ? Lack : Color.Parse("#241A4A"));
    }

    protected static int Owned(string itemId) => GameServerAPI.UserItems.GetQuantity(itemId);

    private static bool IsShort(MaterialView.MaterialItem item) => Owned(item.itemID) < item.quantity;
}

/// <summary>A craft that makes one certain item.</summary>
public class CraftItemDetailView : CraftDetailView
{
    private CraftingItemRecipeInfo recipeInfo;

    protected override int Level => recipeInfo.craftingLevel;

    protected override bool IsUnlocked => recipeInfo.IsUnlocked();

    protected override bool TakesTokens => recipeInfo.IsNFT();

    /// <summary>
    /// A recipe without an item pack counts as one that takes nothing.
    /// </summary>
    protected override IEnumerable<ItemPackEntry> Materials => recipeInfo.ItemPack()?.entries ?? [];

    protected override FluxAction Request => FluxActions.CraftItem(recipeInfo.itemId, Quantity);

    public void Setup(CraftingItemRecipeInfo recipe)
    {
        recipeInfo = recipe;
        var item = recipe.Item();
        Show(item?.image, item?.LName(), item?.LDesc());
    }

    protected override void TellCrafted() => Core.SignalHub.Emit(new ItemCraftSignal { item = recipeInfo.Item(), quantity = Quantity });
}
