/*
 * Adds the upgrade mode to the rune collection: its own cells, a switch for choosing several runes
 * and a bar that upgrades them together. The selection lives in massUpgrade; cells only show it
 * and must be redrawn when it changes in bulk. A click on a cell changes one rune through Toggle,
 * while the bar's events select, clear or upgrade many. UpgradeAll turns the selection into
 * copies, asks in a confirm popup and runs the upgrades only after a yes.
 */
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Opened from the crafting table, the runes wait to be upgraded, one by one or many at once.</summary>
public partial class RuneCollectionView
{
    public SceneObject upgrades;
    public Toggle severalAtOnce;
    public MassUpgradeControl massUpgrade;

    protected override string CellType => IsUpgrade ? "upgrade_cell" : base.CellType;

    private bool IsUpgrade => Data.viewMode == ViewMode.Upgrade;

    protected override void Created()
    {
        base.Created();
        severalAtOnce.Changed.Add(_ => ShowBar());
        massUpgrade.SelectSuitableEvent.Add(() =>
        {
            // Only runes that pass the current filter are selected. ToList finishes the query
            // before the first Select.
            Filter.FilteredItems.Where(RuneInfoExt.IsReadyToQuickUpgrade).ToList().ForEach(massUpgrade.Select);
            ShowCells();
        });
        massUpgrade.DeselectAllEvent.Add(DeselectAll);
        massUpgrade.UpgradeAllEvent.Add(UpgradeAll);
    }

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        upgrades.Active = IsUpgrade;
        // Set quietly, so the bar is brought in line by the explicit ShowBar below, after the old
        // selection is gone.
        severalAtOnce.SetQuietly(false);
        DeselectAll();
        ShowBar();
    }

    protected override void Display(ScrollViewItem cell)
    {
        // Cells without this view are ordinary collection cells and are left to the base class.
        if (cell.Get<UpgradeRuneItemView>() is not { } view)
        {
            base.Display(cell);
            return;
        }
        var rune = ItemOf(cell);
        Fill(cell, rune);
        view.Show(rune, MayUpgrade(rune) && !IsEsport, severalAtOnce.IsOn);
        view.ShowSelected(massUpgrade.SelectedRunes.Contains(rune));
    }

    private static bool MayUpgrade(RuneInfo rune) =>
        HttpConstants.Current.common.enableUpgradeButtonInRuneView && rune.CanUpgrade() && !rune.IsBlockingScholar();

    private static void OpenUpgrade(RuneInfo rune) => UIManager.Open(UINames.Home.RuneUpgrade, new RuneUpgradeView.ViewData { runeInfo = rune });

    /// <summary>The runes end above it.</summary>
    private void ShowBar()
    {
        massUpgrade.SafeActive(severalAtOnce.IsOn);
        // Lifts the lower edge of the list's parent by the height of the bar, or back to 0, so
        // that the bar covers no runes.
        Cells.Transform.Parent.OffsetMin = new(0, severalAtOnce.IsOn ? massUpgrade.Transform.Size.Y : 0);
        ShowCells();
    }

    private void Toggle(UpgradeRuneItemView cell, RuneInfo rune)
    {
        if (massUpgrade.SelectedRunes.Contains(rune))
        {
            massUpgrade.Deselect(rune);
        }
        else
        {
            massUpgrade.Select(rune);
        }
        cell.ShowSelected(massUpgrade.SelectedRunes.Contains(rune));
    }

    private void DeselectAll()
    {
        // Works on a copy of the list, so Deselect may remove from SelectedRunes during the loop.
        massUpgrade.SelectedRunes.ToList().ForEach(massUpgrade.Deselect);
        ShowCells();
    }

    /// <summary>Each chosen rune as often as its free copies allow.</summary>
    private async void UpgradeAll()
    {
        var runes = massUpgrade.SelectedRunes.FindAll(rune => rune.GetQuickUpgrades() > 0);
        // Set only for a single kind of rune; null makes the popup ask in general terms.
        var only = runes.Count == 1 ? runes[0] : null;
        // One entry per upgrade, not per rune. A rune that needs 3 copies and allows 2 quick
        // upgrades gives two entries of 3, so the question shows 6 copies used and 2 runes made.
        var copies = runes
            .SelectMany(rune => Enumerable.Repeat(new UserItem { itemID = rune.itemId, quantity = rune.GetUpgradeInfo().copyRequired }, rune.GetQuickUpgrades()))
            .ToList();
        var question = new RuneUpgradeConfirmPopup.ViewData
        {
            fromRuneInfo = only,
            upgradeInfo = only?.GetUpgradeInfo(),
            successRate = runes.Min(rune => rune.GetUpgradeInfo().successRate),
            fromQuantity = copies.Sum(copy => copy.quantity),
            toQuantity = copies.Count,
            requiredMaterials = massUpgrade.Cost,
        };
        UIManager.Open(UINames.Home.RuneUpgradeConfirm, question);
        if (await question.WaitForResult())
        {
            await RuneUpgrades.Run([copies], false, HideAndDestroy);
        }
    }
}
