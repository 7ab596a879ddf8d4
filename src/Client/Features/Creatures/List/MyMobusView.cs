/*
 * Shows the player's creatures in one of two lists, narrowed by the opener's rules, a search, a
 * filter popup and a switch for starters that can grow. Refresh brings the current creatures into
 * the filters, and Rebuild shows the result; changes of the data run both, while the player's own
 * choices need only Rebuild. The rules live in the filter of the opener's ViewData, and a cell
 * finds its creature there by index. A second filter only counts the starters that can grow.
 * Clicks go to the opener's onSelectMobu, and the season warning is renewed each second.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Mobu.UITransition;
using UIManagement;

namespace Mobu;

/// <summary>All creatures of the player, as cells or with their cards. Whoever opens it says what a click does.</summary>
public partial class MyMobusView : BaseUIView
{
    private const string CellType = "mobu";
    private const string SwitchTransition = "transition_switch";

    /// <summary>
    /// Static, so the form that the player chose outlasts this instance and holds for the next one
    /// too.
    /// </summary>
    private static ViewType sViewType;

    /// <summary>Tells about the creature below the pointer.</summary>
    public MobuDetailController detail;
    public SceneObject empty;

    /// <summary>
    /// Apart from the main filter, so that counting doesn't change what the list shows.
    /// </summary>
    private readonly DataFilter<MobuData> upgradableStarterFilter = new();
    private Widgets _view;
    private ViewData _data = new();
    private FilterData _filterData;
    private List<DataFilterRule<MobuData>> _openersRules = [];
    /// <summary>
    /// Kept as an id and not as an object, so that it can be found again among creatures that were
    /// loaded anew.
    /// </summary>
    private string _looked;

    public enum ShowMode
    {
        Collection,
        Selection,
    }

    public enum ViewType
    {
        Compact,
        Detail,
    }

    public override Opening Opening => Opening.Screen;

    public ViewData GetViewData => _data;

    /// <summary>
    /// Made on first use, so each method may go through View without caring who came first.
    /// </summary>
    private Widgets View => _view ??= new(Get<ComponentLinker>());

    private ScrollView ScrollView => sViewType == ViewType.Detail ? View.ScrollViewDetail : View.ScrollViewCompact;

    protected override void Created()
    {
        View.BtnClose.AddClickListener(Hide);
        View.BtnFilter.AddClickListener(OpenFilter);
        View.BtnGuide.AddClickListener(() => UIManager.Open(UINames.Guide.Mobu));
        View.BtnFilterUpgrade.AddClickListener(ToggleUpgradable);
        View.BtnToggleView.AddClickListener(SwitchView);
        View.BtnSync.AddClickListener(Sync);
        View.BtnHideWarning.AddClickListener(HideWarning);
        View.InputSearch.Changed.Add(Search);
        // Both lists are wired here, though only one is seen at a time, so that SwitchView needs
        // no more than a Rebuild.
        foreach (var list in new[] { View.ScrollViewCompact, View.ScrollViewDetail })
        {
            list.FuncItemType = _ => CellType;
            list.ActionItemCreate = item => item.SafeGetComponent<HoverEventReceiver>().OnEnter = _ => Reach(item, LookAt);
            list.ActionItemDisplay = Display;
            list.ActionItemSelection = item => Reach(item, creature => _data.onSelectMobu?.Invoke(this, creature));
        }
        GameServerAPI.On<MobusData>(this, (_, _) => OnCreaturesChanged());
        GameServerAPI.On<MobuConfigsData>(this, (_, _) => OnCreaturesChanged());
        // What they need to grow.
        GameServerAPI.On<UserItemsData>(this, (_, _) => OnCreaturesChanged());
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = initData as ViewData ?? new();
        // Copied before the screen puts its own rules into the same filter. Refresh counts by this
        // copy, so that neither the search nor the player's filter changes the number on the
        // button.
        _openersRules = [.. _data.filter.GetRules()];
        // The object stays for later openings, but the mark on the filter button has to start
        // anew.
        _filterData ??= new();
        _filterData.isFiltering = false;
        View.TitleCollection.SafeActive(_data.showMode == ShowMode.Collection);
        View.TitleSelection.SafeActive(_data.showMode == ShowMode.Selection);
        // Emptied quietly, since Search would add a keyword rule and rebuild before Refresh has
        // given the filter its items.
        View.InputSearch.SetQuietly("");
        Refresh();
        View.ImgFilterNoti.SafeActive(false);
        View.BtnSync.SafeActive(_data.showSyncButton && !string.IsNullOrEmpty(GameServerAPI.LoginState?.payload?.kavriAddress));
        ShowViewIcon();
        Rebuild();
    }

    protected override void OnShown() => this.RunEachSecond(UpdateWarning);

    /// <summary>
    /// Null when the index lies beyond the filtered list, as when 5 creatures are left and the cell
    /// still has index 7.
    /// </summary>
    private MobuData CreatureOf(ScrollViewItem item) => _data.filter.FilteredItems.ElementAtOrDefault(item.Index);

    /// <summary>Nothing happens on a cell whose creature a filter has just taken away.</summary>
    private void Reach(ScrollViewItem item, Action<MobuData> then)
    {
        if (CreatureOf(item) is { } creature)
        {
            then(creature);
        }
    }

    private void Display(ScrollViewItem item)
    {
        if (sViewType == ViewType.Detail)
        {
            item.Get<MobuWithCardsView>().Setup(CreatureOf(item));
        }
        else
        {
            item.Get<MobuCellView>().Setup(CreatureOf(item));
        }
    }

    private void OnCreaturesChanged()
    {
        // A closed screen ignores the news, because OnBeforeShow does the same work when it opens
        // again.
        if (IsOpen)
        {
            Refresh();
            Rebuild();
        }
    }

    /// <summary>The filters keep the order of the list.</summary>
    private void Refresh()
    {
        // Sorted first, because both filters take over the order they are given.
        GameServerAPI.MobusData.SortMobuList();
        _data.filter.SetItems(GameServerAPI.MobusData.Items);
        // Of those that the opener offers.
        upgradableStarterFilter.SetItems(GameServerAPI.MobusData.Items.Where(creature => _openersRules.TrueForAll(rule => rule.IsMatch(creature))).ToList());
        // The number depends on the items just set, so it has to come after them.
        ShowUpgradable();
    }

    private void Rebuild()
    {
        var (creatures, isDetail) = (_data.filter.FilteredItems, sViewType == ViewType.Detail);
        View.ScrollViewCompact.SafeActive(!isDetail);
        View.ScrollViewDetail.SafeActive(isDetail);
        ScrollView.Show(_data.filter);
        // Decides whose fault an empty list is. If the player has searched, filtered or switched
        // on the starters, he reads that the filter found nothing; otherwise nobodyText speaks, or
        // the same filter text when the opener gave none. A search of blanks alone doesn't count.
        var isNarrowed = View.InputSearch.Text.Trim().Length > 0 || _filterData.isFiltering || _data.isFilterUpgradableMobus;
        View.TextInfo.SafeText(isNarrowed ? I2L.mobu_filter_empty : _data.nobodyText ?? I2L.mobu_filter_empty);
        empty.SafeActive(creatures.Count == 0);
        // The detail panel belongs to the compact form, and it needs at least one creature to tell
        // about.
        detail.SafeActive(!isDetail && creatures.Count > 0);
        if (creatures.Count > 0)
        {
            ShowDetail();
        }
    }

    private void LookAt(MobuData creature)
    {
        // Noted in either form, so that the panel shows this creature when the player switches
        // back to the compact one.
        _looked = creature.PackedId;
        ShowDetail();
    }

    /// <summary>Of the one that the player looked at last, as long as it is there.</summary>
    private void ShowDetail()
    {
        if (sViewType == ViewType.Compact)
        {
            var creatures = _data.filter.FilteredItems;
            // Falls back to the first creature when the last one looked at is filtered out or none
            // was. The list mustn't be empty here: Rebuild checks its count, and LookAt is only
            // reached with a creature of the list.
            detail.OrNull()?.SetInfo((creatures.FirstOrDefault(creature => creature.PackedId == _looked) ?? creatures[0]).PackedId);
        }
    }

    private void Search(string text)
    {
        _data.filter.GetRuleAndModify<MobuFilterByKeyword>().keyword = text.Trim();
        _data.filter.Apply();
        Rebuild();
    }

    private void ShowUpgradable()
    {
        upgradableStarterFilter.GetRuleAndModify<MobuFilterByUpgradableStarter>();
        // Counts only what the opener's rules let through. If 10 creatures pass them and 3 of
        // these are starters that can grow, the button says 3 whatever the player has typed.
        var count = upgradableStarterFilter.Apply().Count;
        View.TextFilterUpgrade.SafeText(count.ToString(CultureInfo.InvariantCulture));
        // While it is on, it has to be there to be switched off.
        View.BtnFilterUpgrade.SafeActive((count >= 1 || _data.isFilterUpgradableMobus) && _data.showFilterUpgradable);
        View.ImgFilterUpgrade.SafeColor(_data.isFilterUpgradableMobus ? new(.6f, .6f, .6f, 1) : Color.White);
    }

    private void ToggleUpgradable()
    {
        _data.isFilterUpgradableMobus = !_data.isFilterUpgradableMobus;
        // After the flip, since the button's colour and its being there depend on the flag.
        // Switched off with a count of 0, the button goes away.
        ShowUpgradable();
        _data.filter.GetRuleAndModify<MobuFilterByUpgradableStarter>().Enable = _data.isFilterUpgradableMobus;
        _data.filter.Apply();
        Rebuild();
    }

    private void OpenFilter()
    {
        _filterData.dataFilter = _data.filter;
        // The popup works on this very filter and FilterData. This class only ever sets
        // isFiltering to false, so a true that is read here comes from the popup.
        UIManager.Open(UINames.Home.MobusFilter, _filterData, _ =>
        {
            Rebuild();
            View.ImgFilterNoti.SafeActive(_filterData.isFiltering);
        });
    }

    private void ShowViewIcon() =>
        View.ImgToggleIcon.SafeSprite(Locators.AssetDB.Get<Sprite>(sViewType == ViewType.Compact ? "icons/grid" : "icons/setting"));

    private void SwitchView()
    {
        sViewType = sViewType == ViewType.Compact ? ViewType.Detail : ViewType.Compact;
        ShowViewIcon();
        Rebuild();
        Get<UITransitionController>().OrNull()?.TriggerTransition(SwitchTransition);
    }

    /// <summary>Loads all creatures anew, with what they wear.</summary>
    private async void Sync()
    {
        View.BtnSync.Interactable = false;
        // ToList copies the lists, so that the old entries are still at hand whatever the load
        // does to the stores.
        var (creatures, configs) = (GameServerAPI.MobusData.Items.ToList(), GameServerAPI.MobuConfigs.Items.ToList());
        var worn = Locators.DataSystem.Get<UserMobuAccessoryData>();
        try
        {
            // Taken out before the load, and put back below when the load reports failure.
            Locators.DataSystem.Remove<UserMobuAccessoryData>();
            if (!await MobusLoader.LoadAll(showLoading: true))
            {
                // What didn't come stays as it was.
                creatures.ForEach(creature => GameServerAPI.MobusData.Add(creature));
                configs.ForEach(config => GameServerAPI.MobuConfigs.Add(config));
                Locators.DataSystem.Set(worn);
            }
        }
        finally
        {
            // The screen may be gone after the wait. If it isn't, the button works again even when
            // the load has thrown.
            if (!this.IsMissing())
            {
                View.BtnSync.Interactable = true;
                OnCreaturesChanged();
            }
        }
    }

    public class ViewData
    {
        /// <summary>The opener may put rules into it. The screen adds its own.</summary>
        public DataFilter<MobuData> filter = new();
        public bool isFilterUpgradableMobus;
        public bool showSyncButton = true;
        public bool showFilterUpgradable = true;
        public ShowMode showMode;

        /// <summary>Said when the opener's rules alone leave nobody.</summary>
        public string nobodyText;
        public Action<MyMobusView, MobuData> onSelectMobu;
    }

    public class FilterData
    {
        public DataFilter<MobuData> dataFilter;

        /// <summary>Something is hidden by what the player chose.</summary>
        public bool isFiltering;
    }
}
