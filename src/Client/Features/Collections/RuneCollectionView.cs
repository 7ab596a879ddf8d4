/*
 * Fills in for runes what the shared equipment collection leaves open: names, table, cells, popups
 * and what wearing a rune means. The base class decides when these members are used. Cells come in
 * two kinds, upgrade cells and ordinary ones with a foot, and SetupCell connects the buttons of
 * either. What the buttons then do for upgrades is in the other half of this partial class.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

public partial class RuneCollectionView : EquipmentCollectionView<RuneCollectionView, RuneInfo>
{
    protected override string ViewName => UINames.Home.RuneCollection;

    protected override ItemType ItemType => ItemType.Rune;

    protected override string GuideName => UINames.Guide.Rune;

    protected override (string Unlike, string None) EmptyTerms => ("no_runes_found", "no_runes_to_wear");

    /// <summary>
    /// Every read copies the table into a new list, so keep the result when reading it repeatedly.
    /// </summary>
    protected override IReadOnlyList<RuneInfo> Table => [.. Locators.DataSystem.Get<RuneInfos>()];

    protected override IEnumerable<RuneInfo> NewItems => UserItemService.instance.GetNewRuneInfos();

    protected override string[] UnwearableIds => HttpConstants.Current.common.excludeEquipRuneRegexes;

    /// <summary>
    /// True once a rule of this type has upgradable or notUpgradable off. Without such a rule, or
    /// with only readyToUpgrade off, it is false.
    /// </summary>
    protected override bool HidesByUpgrade => Filter.GetRules().Any(rule => rule is RuneFilterByUpgradable and not { upgradable: true, notUpgradable: true });

    protected override void Fill(ScrollViewItem cell, RuneInfo item) => cell.Get<SimpleRuneView>().Setup(item);

    /// <summary>
    /// The switches for owned and unowned are offered only in collection mode.
    /// </summary>
    protected override void OpenFilter() =>
        UIManager.Open(UINames.Home.RuneFilter, new RuneFilterPopup.ViewData { filter = Filter, showOwningGroup = Data.viewMode == ViewMode.Collection });

    protected override void OpenWearers(RuneInfo item, Action<BaseUIView> onHidden) =>
        UIManager.Open(UINames.Home.MobuUnequipRunePopup, new MobuUnequipRunePopup.ViewData { runeInfo = item }, onHidden);

    protected override void ChooseWearers(DataFilter<MobuData> creatures, RuneInfo item) =>
        creatures.GetRuleAndModify<MobuFilterByEquipRune>().runeInfo = item;

    protected override MobuProfileView.ViewData Equip(MobuData creature, RuneInfo item, Action onLast) =>
        new() { mobuData = creature, runeToEquip = item, onLastRuneToEquip = onLast };

    protected override void SetupCell(ScrollViewItem cell)
    {
        if (cell.Get<UpgradeRuneItemView>() is { } upgradeCell)
        {
            // The rune is looked up at the click and not captured here, so the button acts on what
            // the cell shows by then.
            upgradeCell.upgrade.AddClickListener(() => OpenUpgrade(ItemOf(cell)));
            upgradeCell.select.AddClickListener(() => Toggle(upgradeCell, ItemOf(cell)));
            // An upgrade cell gets only these two handlers; the base setup and the foot are for
            // ordinary cells.
            return;
        }
        base.SetupCell(cell);
        FootOf(cell).upgrade.AddClickListener(() => OpenUpgrade(ItemOf(cell)));
    }

    protected override void ShowUpgrade(CollectionFoot foot, RuneInfo item)
    {
        var upgrade = item.GetUpgradeInfo();
        foot.upgrade.SafeActive(MayUpgrade(item));
        if (upgrade != null)
        {
            foot.whenUpgradable.staticText = I2L.SafeGet("upgrade_rune_unlock_at").Replace("{time}", upgrade.unlockAt.ToLocalTime().ToString(CultureInfo.CurrentCulture));
            // The hint is on only until the unlock time. The comparison is made in UTC, while the
            // text above gives the time in the player's zone.
            foot.whenUpgradable.IsEnabled = Time.UtcNow < upgrade.unlockAt;
        }
    }
}
