/*
 * Fills the sheet beside the item list for the chosen cell. ShowDetail is the way in, both when
 * the list reports a change and when InventoryView selects a cell itself. It sets currentView,
 * writes the description and warnings, and lets PrepareUse decide what the button offers. Later
 * steps overwrite texts of earlier ones, so their order matters.
 */
using System.Globalization;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>The sheet about the chosen item.</summary>
public partial class InventoryView
{
    public SceneObject panelDetailContent;
    public ItemPortrait itemDetail;
    public Label tmpDescription;
    public UIGrayScale flagGrayscale;
    public Button buttonUseItem;
    public Label txtUseItem;
    public Label txtWarningUsable;
    public Label txtWarningExpire;
    public Label txtWarningSeasonal;
    public SceneObject equipCounts;
    public Label txtEquipped;
    public Label txtUnequipped;
    public SceneObject potentialPoint;
    public Label txtPotentialPoint;

    private void ShowDetail(ItemView cell)
    {
        // Set before the rest, because ShowExpiry and UpdateTimerBlessing read it.
        currentView = cell;
        panelDetailContent.SafeActive(cell != null);
        CloseAllExtraViews();
        // Forgets the pack of the previous item; PrepareUse sets it again if this one can be
        // opened.
        currentOpenItemView = null;
        if (cell == null)
        {
            // itemDetail still holds the last item here, and SelectFirstValidItem uses that to
            // find it again later.
            return;
        }
        var item = cell.item;
        itemDetail.Setup(cell.userItem);
        tmpDescription.SafeText(item?.LDesc());
        SetupWarnings(item);
        // Comes after SetupWarnings, since for charms and runes it replaces the seasonal warning.
        ShowEquipped(cell.userItem);
        // Comes after the description is written, as a running booster adds its time to that text.
        var label = PrepareUse(item, cell.userItem.quantity);
        buttonUseItem.SafeActive(IsPicker || label != null);
        // With no pack prepared, as for a booster, HasPack gives null and the button stays
        // enabled.
        buttonUseItem.SafeInteractable(IsPicker ? item?.IsUsable() == true : currentOpenItemView?.HasPack != false);
        txtUseItem.SafeText(string.IsNullOrEmpty(viewData?.buttonText) ? label : viewData.buttonText);
    }

    private void SetupWarnings(ItemInfo item)
    {
        // An unknown item gives null, which doesn't count as locked.
        var isLocked = item?.IsUsable() == false;
        flagGrayscale.SetGrayscaleForce(isLocked);
        ShowWarning(txtWarningUsable, isLocked ? item.UsableString() : null);
        ShowExpiry();
        ShowWarning(txtWarningSeasonal, item?.seasonal == true ? I2L.resets_when_next_season_starts : null);
    }

    /// <summary>
    /// Also called each second while the view is shown, so the text keeps up with the time.
    /// </summary>
    private void ShowExpiry() => ShowWarning(txtWarningExpire, currentView?.item is { } item && item.CanExpire() ? item.ExpiredString() : null);

    /// <summary>Each warning lies in a row with its icon.</summary>
    private static void ShowWarning(Label label, string text)
    {
        // Null hides the whole row, icon included.
        label.Transform.Parent.SafeActive(text != null);
        label.SafeText(text);
    }

    /// <summary>How many copies of a rune or charm the creatures wear.</summary>
    private void ShowEquipped(UserItem owned)
    {
        var charm = Locators.DataSystem.Get<CharmInfos>().Get(owned.itemID);
        var rune = Locators.DataSystem.Get<RuneInfos>().Get(owned.itemID);
        equipCounts.SafeActive(charm != null || rune != null);
        potentialPoint.SafeActive(charm != null);
        if (charm == null && rune == null)
        {
            return;
        }
        var loadouts = GameServerAPI.MobuConfigs.Items;
        // A loadout may add several copies of a charm, but a rune counts once for each loadout
        // that has it.
        var worn = charm != null ? loadouts.Sum(loadout => loadout.CountCharm(charm.itemId)) : loadouts.Count(loadout => loadout.runes.Contains(rune.itemId));
        txtEquipped.SafeText(worn);
        // With 5 owned and 3 worn, 2 are left; if more are worn than owned, it shows 0.
        txtUnequipped.SafeText(System.Math.Max(0, owned.quantity - worn));
        txtPotentialPoint.SafeText(charm?.potentialPoint.ToString(CultureInfo.InvariantCulture));
        ISeasonRef equipment = charm != null ? charm : rune;
        // Only equipment of the recent season gets the warning; that of no season or of another
        // one hides the row.
        var isOfThisSeason = !equipment.IsNonSeason() && equipment.SeasonId == SeasonService.instance.GetRecentSeason()?.id;
        ShowWarning(txtWarningSeasonal, isOfThisSeason ? I2L.resets_when_next_season_starts : null);
    }
}
