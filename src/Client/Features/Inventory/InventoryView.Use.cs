/*
 * Decides what the button below the item does and sends the requests for it. PrepareUse, called by
 * ShowDetail, finds the pack of an item, sets up the matching panel and keeps it in
 * currentOpenItemView. OnClickUseItem then picks the item, shows that panel or uses a booster. The
 * panels report the chosen amounts to OnClickUseRandomPack and OnClickUseSelectionPack, which send
 * their request through Open.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What the button below an item does: it opens packs, uses boosters, or picks the item for another screen.</summary>
public partial class InventoryView
{
    public OpenRandomItemView openRandomItemView;
    public OpenSelectItemView openSelectItemView;

    /// <summary>
    /// The panel prepared for the chosen item, shown or not; null if the item holds no pack.
    /// ReloadIfOpen asks it whether the player is in the midst of a choice.
    /// </summary>
    private OpenPackView currentOpenItemView;

    public void OnClickUseItem()
    {
        // Comes first: in a picker even an item with a pack is picked and not opened.
        if (IsPicker)
        {
            Pick();
        }
        else if (currentOpenItemView != null)
        {
            currentOpenItemView.SafeActive(true);
            if (openRandomItemView.quantitySelector.IsReachedMin)
            {
                // Who opens a gift needn't say first that it is one.
                openRandomItemView.quantitySelector.Increase();
            }
        }
        else if (itemDetail.item?.itemType == ItemType.Booster)
        {
            OnClickUseBooster();
        }
    }

    public void CloseAllExtraViews()
    {
        openRandomItemView.SafeActive(false);
        openSelectItemView.SafeActive(false);
    }

    public void OnClickUseRandomPack(int quantity)
    {
        if (quantity <= 0)
        {
            return;
        }
        var item = itemDetail.item;
        // An item with a pack of its own is claimed directly; another is turned into a pack by its
        // conversion row.
        Open(item.packId != null
            ? FluxActions.ClaimRandomPack(item.id, quantity)
            : Convert(item, quantity, []));
    }

    public void OnClickUseSelectionPack(Dictionary<string, int> amounts)
    {
        // Choices left at zero are dropped, and with none remaining no request is sent.
        var selections = amounts.Where(amount => amount.Value > 0).Select(amount => (amount.Key, amount.Value)).ToList();
        if (selections.Count == 0)
        {
            return;
        }
        var item = itemDetail.item;
        // One choice uses up one pack: 2 of one thing and 1 of another convert 3 packs.
        Open(item.packId != null
            ? FluxActions.ClaimSelectionPack(item.id, selections)
            : Convert(item, selections.Sum(selection => selection.Value), selections));
    }

    public void OnClickUseBooster()
    {
        var item = itemDetail.item;
        AwaitedRequest.Send(
            FluxActions.ConsumePotion(item.id, 1, null, null),
            () => UIManager.Open(UINames.Home.BoosterSuccess, new BoosterSuccessView.ViewData { item = item }));
    }

    /// <summary>
    /// Counts in packs but sends the number of items: 3 packs at a fromQuantity of 10 take 30. The
    /// row must exist; FindPack has already found it when it offered such an item for opening.
    /// </summary>
    private static FluxAction Convert(ItemInfo item, int packs, List<(string, int)> selections)
    {
        var conversion = FindConversion(item);
        return FluxActions.ConvertItem(item.id, packs * conversion.fromQuantity, null, conversion.toPackId, selections);
    }

    private static ItemConvertInfo FindConversion(ItemInfo item) =>
        Locators.DataSystem.Get<ItemConvertInfos>().FirstOrDefault(row => row.fromId == item.id && !string.IsNullOrEmpty(row.toPackId));

    private void Open(FluxAction request)
    {
        // Show and hide have to use the same key.
        UIManager.ShowLoading(nameof(InventoryView));
        GameServerAPI.Dispatch(request, action =>
        {
            // Hidden before the result is looked at, so the loading screen goes after a failure
            // too.
            UIManager.HideLoading(nameof(InventoryView));
            listCategory.UpdateNotification();
            if (!action.IsSucceed)
            {
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
            }
        });
    }

    private void Pick()
    {
        // Read before the view hides, so a reload in the meantime can't change which item is
        // handed over.
        var picked = itemDetail.userItem;
        HideAfter(() => viewData.onSelect(picked));
    }

    /// <returns>What the button says; null when there is nothing to do with the item.</returns>
    private string PrepareUse(ItemInfo item, int quantity)
    {
        if (item == null)
        {
            return null;
        }
        // The pattern matches only if FindPack gives a value, so null falls through to the booster
        // check.
        if (FindPack(item) is var (pack, ratio))
        {
            var common = HttpConstants.Current.common;
            var isChoice = pack.packType == PackType.Selection;
            currentOpenItemView = isChoice ? openSelectItemView : openRandomItemView;
            // Whole packs only: 25 items at a ratio of 10 give 2. A ratio of 0 gives none instead
            // of a division by zero.
            var packs = ratio == 0 ? 0 : quantity / ratio;
            currentOpenItemView.Setup(item, pack, Math.Min(packs, isChoice ? common.maxOpenSelectionQuantity : common.maxOpenRandomQuantity), quantity, ratio);
            return I2L.open;
        }
        if (item.itemType == ItemType.Booster)
        {
            // Called at once, so the remaining time is there without waiting for the next second.
            UpdateTimerBlessing();
            return I2L.use_mxp_potion;
        }
        return null;
    }

    /// <returns>The pack, and how many of the item it takes.</returns>
    private static (ItemPackInfo Pack, int Ratio)? FindPack(ItemInfo item)
    {
        var packs = Locators.DataSystem.Get<ItemPackInfos>();
        if (!string.IsNullOrEmpty(item.packId))
        {
            // The item is the pack itself, hence a ratio of 1; an id with no pack in the table
            // gives null.
            return packs.Get(item.packId) is { } pack ? (pack, 1) : null;
        }
        return item.category is ItemCategory.Special or ItemCategory.Pack
            && FindConversion(item) is { } conversion
            && packs.Get(conversion.toPackId) is { } converted
            ? (converted, conversion.fromQuantity)
            : null;
    }

    private void UpdateTimerBlessing()
    {
        // The timer calls this for whatever is chosen, so a missing cell and other item types are
        // left alone.
        if (currentView?.item is not { itemType: ItemType.Booster } item)
        {
            return;
        }
        // The item leads to its potion, whose gain is the key of the player's blessing. If either
        // is missing, the time left is below 0 and the plain description is shown.
        var blessing = Locators.DataSystem.Get<UserBlessingData>().Get(Locators.DataSystem.Get<PotionInfos>().Get(item.id)?.gain);
        var left = (blessing?.expiredAt ?? 0) - Time.UtcNow.ToUnixTimeS();
        tmpDescription.SafeText(left <= 0
            ? item.LDesc()
            : $"{item.LDesc()}\n\n<b>{I2L.booster_time_left_in_use.Replace("{duration}", ExtensionUtils.GetTimeLeft(left))}</b>");
    }
}
