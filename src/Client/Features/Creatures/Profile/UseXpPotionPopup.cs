/*
 * Lets the player pick a kind and a number of treats, previews the gain and sends the request to
 * feed them to the creature given by Setup. Being enabled, a change of the player's items, or
 * Setup while the popup is active rebuilds the list through RefreshPotion. That picks a view
 * through OnItemClicked, which ends in Refresh. Refresh sets the limits of the selector and tells
 * listeners the least gain. Setup has to come before the popup is shown, as the limits are
 * reckoned from mobuData.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Gives a creature treats, from which it learns. It lies on the profile, which shows how far they would bring it.</summary>
public class UseXpPotionPopup : Component
{
    public QuantityUpDown quantitySelector;
    public Button buttonUse;
    public Label lableValues;

    [InTemplate] private ItemView_Potion _refItemView;

    private readonly List<ItemView_Potion> _itemViews = [];
    private MobuData mobuData;
    private ItemView_Potion currentItem;

    public Listeners OnBeforeShow { get; } = new();

    public Listeners OnShowed { get; } = new();

    public Listeners OnHided { get; } = new();

    /// <summary>With what the chosen ones bring at least.</summary>
    public Listeners<int> OnUsePotionChanged { get; } = new();

    private int Quantity => quantitySelector.Value;

    /// <summary>How much the creature can still learn before it must ascend.</summary>
    private int Room
    {
        get
        {
            // Totals are counted from the first level, so the difference runs from the creature's
            // present point to the end of the gate level. With a gate total of 1000 and 200 to its
            // next level, a level total of 700 and 50 gained since, 1000 + 200 - 700 - 50 leaves
            // 450.
            var (level, gate) = (XPService.GetByLevel(mobuData.xp.currentLevel), XPService.GetGate(mobuData.xp.currentLevel));
            return Math.Max(gate.totalMxp + gate.nextLevelMxp - level.totalMxp - mobuData.xp.currentXP, 0);
        }
    }

    /// <summary>Who gives the same creature more goes on with the same treats.</summary>
    public void Setup(MobuData mobu)
    {
        if (mobu.PackedId != mobuData?.PackedId)
        {
            // Another creature starts without a choice, and RefreshPotion then falls back to the
            // first kind.
            currentItem = null;
        }
        mobuData = mobu;
        // An inactive popup needs no refresh here, because Enabled does it when it opens.
        if (Owner.ActiveInHierarchy)
        {
            RefreshPotion();
        }
    }

    public void Toggle()
    {
        if (!Pointer.IsDoubleClick)
        {
            Owner.Active = !Owner.Active;
        }
    }

    public void OnItemClicked(ItemView_Potion cell)
    {
        _itemViews.ForEach(view => view.SetSelected(view == cell));
        currentItem = cell;
        Refresh();
    }

    public void OnClickUse()
    {
        if (currentItem == null || currentItem.UserItem.quantity < 1 || Quantity < 1)
        {
            return;
        }
        // Reckoned with the least gain, so the warning appears when even the poorest outcome
        // overshoots. Three treats of at least 100 with room for 250 give an excess of 50.
        var excess = GainOf(currentItem).Least * Quantity - Room;
        if (excess <= 0)
        {
            Consume();
            return;
        }
        UIManager.ShowConfirmPopup(I2L.SafeGet("reaching_max_capacity_title"), I2L.SafeGet("excess_mxp_comsumed_text").Replace("{number}", $"{excess}"), true, isYes =>
        {
            if (isYes)
            {
                Consume();
            }
        });
    }

    protected override void Created()
    {
        quantitySelector.ValueChangedEvent.Add(this, Refresh);
        GameServerAPI.On<UserItemsData>(this, (_, _) =>
        {
            if (Owner.ActiveInHierarchy)
            {
                RefreshPotion();
            }
        });
    }

    protected override void Enabled()
    {
        OnBeforeShow.Invoke();
        RefreshPotion();
        OnShowed.Invoke();
    }

    protected override void Disabled() => OnHided.Invoke();

    /// <summary>What a single one brings.</summary>
    private static (int Least, int Most) GainOf(ItemView_Potion cell)
    {
        // The blessing is applied to a single treat; callers multiply by the quantity afterwards.
        var potion = Locators.DataSystem.Get<PotionInfos>().Get(cell.Item.id);
        return (Bless(potion.minValue), Bless(potion.maxValue));

        static int Bless(int experience) => BlessingService.Raise("growth", "mxp", experience);
    }

    /// <summary>All kinds, with those that the player has none of asleep.</summary>
    private void RefreshPotion()
    {
        // Kept by id, because the views are reused and may show another kind after the rebuild.
        var chosen = currentItem?.Item.id;
        var potions = Locators.DataSystem.Get<PotionInfos>()
            .Select(potion => (potion, item: Locators.DataSystem.Get<ItemInfos>().Get(potion.id)))
            .Where(row => row.item is { itemType: ItemType.MxpPotion })
            .ToList();
        Utils.ShowCachedViews(_refItemView, potions, _itemViews, (view, row) =>
        {
            view.Setup(row.item, GameServerAPI.UserItems.Find(row.item.id) ?? new UserItem { itemID = row.item.id }, row.potion);
            // Cached views still carry the handler of the last rebuild, and without this a click
            // would run it several times.
            view.ClickedEvent.RemoveAll();
            view.ClickedEvent.Add(OnItemClicked);
        });
        if (_itemViews.Count > 0)
        {
            OnItemClicked(_itemViews.Find(view => view.Item.id == chosen) ?? _itemViews[0]);
        }
    }

    private void Refresh()
    {
        if (currentItem == null)
        {
            return;
        }
        var gain = GainOf(currentItem);
        // The last one may bring more than it can learn.
        var usable = Math.Min(currentItem.UsableQuantity, (Room + gain.Least - 1) / Math.Max(gain.Least, 1));
        // Usable is the room divided by the least gain, rounded up: room for 250 at 100 each gives
        // (250 + 99) / 100 = 3. The divisor is at least 1, so a gain of zero can't divide by zero.
        quantitySelector.Max = Math.Min(usable, HttpConstants.Current.mxp.maxUsingPotionPerTime);
        // With nothing usable both limits become 0, which leaves the use button off.
        quantitySelector.Min = Math.Min(usable, 1);
        _itemViews.ForEach(view => view.ShowChosen(view == currentItem ? Quantity : 0));
        var (least, most) = (Quantity * gain.Least, Quantity * gain.Most);
        lableValues.SafeText(least == most ? $"+{least}" : $"+{least} - {most}");
        buttonUse.SafeInteractable(Quantity > 0 && currentItem.UserItem.quantity >= Quantity);
        OnUsePotionChanged.Invoke(least);
    }

    /// <summary>
    /// The list isn't rebuilt here; that is left to the handler for UserItemsData.
    /// </summary>
    private void Consume() => AwaitedRequest.Send(
        FluxActions.ConsumePotion(currentItem.Item.id, Quantity, mobuData.id, MobuTypeUtils.GetString(mobuData.mobuType)),
        () => UIManager.ShowMessagePopup(I2L.success, I2L.SafeGet("treats_eaten")));
}
