/*
 * Supplies the shared equipment collection with what is particular to charms: their table, texts,
 * popups and the way to hand one to a creature. The base view keeps the control and calls these
 * members while it sets up, filters and draws.
 */
using System;
using System.Collections.Generic;
using Core;
using UIManagement;

namespace Mobu;

public class CharmCollectionView : EquipmentCollectionView<CharmCollectionView, CharmInfo>
{
    protected override string ViewName => UINames.Home.CharmCollection;

    protected override ItemType ItemType => ItemType.Charm;

    protected override string GuideName => UINames.Guide.Charm;

    protected override (string Unlike, string None) EmptyTerms => ("no_charms_found", "no_charms_to_wear");

    /// <summary>
    /// Read only when the filter has no items yet; an opener's own items take precedence.
    /// </summary>
    protected override IReadOnlyList<CharmInfo> Table => [.. Locators.DataSystem.Get<CharmInfos>()];

    protected override IEnumerable<CharmInfo> NewItems => UserItemService.instance.GetNewCharmInfos();

    protected override string[] UnwearableIds => HttpConstants.Current.common.excludeEquipCharmRegexes;

    protected override void Fill(ScrollViewItem cell, CharmInfo item) => cell.Get<SimpleCharmView>().Setup(item);

    protected override void OpenFilter() =>
        UIManager.Open(UINames.Home.CharmFilter, new CharmFilterPopup.ViewData { filter = Filter, showOwningGroup = Data.viewMode == ViewMode.Collection });

    protected override void OpenWearers(CharmInfo item, Action<BaseUIView> onHidden) =>
        UIManager.Open(UINames.Home.MobuUnequipCharmPopup, new MobuUnequipCharmPopup.ViewData { charmInfo = item }, onHidden);

    /// <summary>
    /// Sets just the charm; ChooseWearer adds the delegation rule and the creatures afterwards.
    /// </summary>
    protected override void ChooseWearers(DataFilter<MobuData> creatures, CharmInfo item) =>
        creatures.GetRuleAndModify<MobuFilterByEquipCharm>().charmInfo = item;

    /// <summary>
    /// The profile gets the callback that hides the list of creatures once the last copy is used.
    /// </summary>
    protected override MobuProfileView.ViewData Equip(MobuData creature, CharmInfo item, Action onLast) =>
        new() { mobuData = creature, charmToEquip = item, onLastCharmToEquip = onLast };
}
