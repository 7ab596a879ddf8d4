/*
 * Runs a searchable collection of equipment that also serves for picking an item. Created wires
 * the widgets once; each opening replaces Data, sets up mode and class tabs, then sorts the items
 * and sets the rules of the filter. Applying the filter raises OnChange, which leads to ReloadUI
 * and the cells. Handlers therefore change a rule and apply, and don't redraw by themselves.
 * Changes of the player's items repeat the opening steps with the same Data, while changes of
 * wearers only run the rules again.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Core.UIScrollView;
using Engine;
using Mobu.UITransition;
using UIManagement;

namespace Mobu;

/// <summary>All runes or all charms, those of the player first. Creatures pick theirs here as well.</summary>
public abstract partial class EquipmentCollectionView<TView, T> : BaseUIView
    where TView : EquipmentCollectionView<TView, T>
    where T : class, IEquipment
{
    private const string OtherContent = "transition_content_only";

    public ComponentLinker widgets;
    public Label emptyText;

    /// <summary>
    /// Stands outside the filter: it hides no item, but Display asks it whether the equip button
    /// may appear.
    /// </summary>
    private readonly FilterByExcludeRegexes<T> _excludeEquipRule = new();
    private Widgets _view;
    private ClassToggleControls _classes;

    /// <summary>
    /// Collection offers wearing and shows what is new, Equip narrows the list to free or worn
    /// copies, and Upgrade does neither.
    /// </summary>
    public enum ViewMode
    {
        Collection,
        Equip,
        Upgrade,
    }

    public override Opening Opening => Opening.Screen;

    /// <summary>Only copies that nobody wears; otherwise those that somebody does.</summary>
    public Toggle ToggleUnequip => View.ToggleUnequip;

    protected virtual string CellType => "cell";

    protected abstract string ViewName { get; }

    protected abstract ItemType ItemType { get; }

    protected abstract string GuideName { get; }

    /// <summary>Why there is nothing: nothing is as the player wishes, or he has nothing to put on.</summary>
    protected abstract (string Unlike, string None) EmptyTerms { get; }

    protected abstract IReadOnlyList<T> Table { get; }

    protected abstract IEnumerable<T> NewItems { get; }

    /// <summary>Patterns of ids that no creature can put on any more.</summary>
    protected abstract string[] UnwearableIds { get; }

    /// <summary>
    /// Never null, so the filter can be reached before the first opening.
    /// </summary>
    protected ViewData Data { get; private set; } = new();

    protected static bool IsEsport => ClientData.CommonData is { IsEsportMode: true };

    /// <summary>The player doesn't want to see some for how they can be upgraded.</summary>
    protected virtual bool HidesByUpgrade => false;

    /// <summary>
    /// Belongs to the current Data and changes with it, so handlers must read it when they run and
    /// not keep it.
    /// </summary>
    protected DataFilter<T> Filter => Data.dataFilter;

    protected ScrollView Cells => View.ScrollView;

    /// <summary>
    /// Made at the first use, so widgets must be set by then.
    /// </summary>
    private Widgets View => _view ??= new(widgets);

    protected abstract void Fill(ScrollViewItem cell, T item);

    protected abstract void OpenFilter();

    protected abstract void OpenWearers(T item, Action<BaseUIView> onHidden);

    /// <summary>Creatures that could wear it.</summary>
    protected abstract void ChooseWearers(DataFilter<MobuData> creatures, T item);

    /// <summary>The creature's own screen puts it on.</summary>
    protected abstract MobuProfileView.ViewData Equip(MobuData creature, T item, Action onLast);

    protected override void Created()
    {
        View.BtnClose.AddClickListener(Hide);
        View.BtnGuide.AddClickListener(() => UIManager.Open(GuideName));
        View.BtnFilter.AddClickListener(OpenFilter);
        View.InputSearch.Changed.Add(text => Change<FilterByKeyword<T>>(rule => rule.keyword = text));
        View.DropdownSeason.onToggleSeasonChange = () =>
        {
            Change<FilterBySeason<T>>(rule => rule.seasonId = View.DropdownSeason.currentSeason);
            Play(OtherContent);
        };
        // The rules are swapped before the single Apply, so the cells are redrawn once.
        View.ToggleUnequip.Changed.Add(_ =>
        {
            ChooseCopies();
            Filter.Apply();
            Play(OtherContent);
        });
        // The constructor chooses the tab of all classes without notifying, so this callback can't
        // run before _classes is assigned.
        _classes = new(View.PoolClass, tab =>
        {
            ChooseClass(tab);
            Filter.Apply();
            Play(OtherContent);
        });
        Cells.FuncItemType = _ => CellType;
        Cells.ActionItemCreate = SetupCell;
        Cells.ActionItemDisplay = Display;
        // The cast needs each subclass to name itself as TView, as CharmCollectionView does.
        // Without onSelect a click does nothing.
        Cells.ActionItemSelection = cell => Data.onSelect?.Invoke((TView)this, ItemOf(cell));
        GameServerAPI.On<UserItemsData>(this, (_, _) => OnItemChanged());
        UserItemService.instance.OnItemChange.Add(this, OnItemChanged);
        GameServerAPI.On<MobuConfigsData>(this, (_, _) => OnWearersChanged());
    }

    protected override void OnBeforeShow(object initData)
    {
        HomeCentreView.collectionView = ViewName;
        // A different object means a new opening, not a refresh. Picking then starts with all
        // seasons, so a season chosen earlier hides nothing, while a refresh keeps what the player
        // has set.
        if (initData != Data && initData is ViewData { viewMode: ViewMode.Equip })
        {
            View.DropdownSeason.currentSeason = SeasonDropdown.AllSeasons;
        }
        // Without data the view opens as a plain collection, the first ViewMode.
        Data = initData as ViewData ?? new();
        _excludeEquipRule.excludeRegexes = UnwearableIds;
        // The order matters: ChooseItems reads the toggle set by ShowMode and the tab settled by
        // ShowClasses.
        ShowMode();
        ShowClasses();
        ChooseItems();
        Play(Data.transitionInName);
    }

    /// <summary>
    /// Repeated so that the time left keeps counting down while the view is open.
    /// </summary>
    protected override void OnShown() => this.RunEachSecond(ShowSeasonEnd);

    /// <summary>The player has seen what was new.</summary>
    protected override void OnBeforeHide()
    {
        if (Data.viewMode == ViewMode.Collection)
        {
            UserItemService.instance.RemoveNewItem(ItemType);
        }
    }

    private void Play(string transition) => Owner.GetBelow<UITransitionController>()?.TriggerTransition(transition);

    private void OnItemChanged()
    {
        if (IsOpen)
        {
            // Goes through the whole opening again, since ownership decides the order and new
            // items the badges.
            OnBeforeShow(Data);
        }
    }

    /// <summary>A copy may have become free, or the last one worn.</summary>
    private void OnWearersChanged()
    {
        if (IsOpen)
        {
            // The items stay the same; setting them again makes the rules run anew, and through
            // OnChange the cells follow.
            Filter.SetItems(Filter.BasedItems);
        }
    }

    private void ShowMode()
    {
        var isCollection = Data.viewMode == ViewMode.Collection;
        // Each opening starts with free copies. Quiet, because the handler would apply the filter
        // before ChooseItems has prepared it.
        View.ToggleUnequip.SetQuietly(true);
        View.TfToggleUnequip.SafeActive(Data.showToggleUnequip);
        View.TfEquipTitle.SafeActive(Data.viewMode == ViewMode.Equip);
        View.TfCollectionTitle.SafeActive(isCollection);
        View.TabCollection.SafeActive(isCollection);
        // The keyword lives in the filter, so the field shows what a refresh kept or the opener
        // put there.
        View.InputSearch.SetQuietly(Filter.EnsureRule<FilterByKeyword<T>>().keyword ?? "");
    }

    private void ShowClasses()
    {
        // Outside Collection mode the empty list sets the counts on all tabs to zero.
        var news = Data.viewMode == ViewMode.Collection ? NewItems.ToList() : [];
        _classes.GetControl(ClassToggleControl.kAllId).SetNotiCount(news.Count);
        // Each value of MobuClass needs a tab, so GameDefines.MobuClasses must cover them all
        // except None, which has its own.
        foreach (var mobuClass in Enum.GetValues<MobuClass>())
        {
            var tab = _classes.GetControl((int)mobuClass);
            tab.TfRoot.Active = Data.filterClasses.Count == 0 || Data.filterClasses.Contains(mobuClass);
            tab.SetNotiCount(news.Count(item => item.Class == mobuClass));
        }
        // A kept tab may just have been hidden by filterClasses; staying on it would filter by a
        // class that the player can't see chosen.
        if (!Data.keepSelectedClass || !_classes.GetActiveControl().TfRoot.Active)
        {
            _classes.SetActiveControl(ClassToggleControl.kAllId, false);
        }
    }

    private void ChooseItems()
    {
        // Items from the opener, or from the last opening with this filter, come before the table.
        // Owned ones lead, then the lower displayOrder; in esport mode only displayOrder counts.
        // Nothing is applied yet, as the rules follow.
        Filter.SetItems([.. (Filter.BasedItems ?? Table)
            .OrderByDescending(item => !IsEsport && GameServerAPI.UserItems.HasItem(item.ItemId))
            .ThenBy(item => item.Item().displayOrder)], apply: false);
        Filter.GetRuleAndModify<FilterBySeason<T>>().seasonId = View.DropdownSeason.currentSeason;
        if (Data.viewMode == ViewMode.Collection)
        {
            Filter.EnsureRule<FilterByCollectionDisplay<T>>();
        }
        // In esport mode copies aren't counted, so neither rule about them is set.
        if (Data.viewMode == ViewMode.Equip && !IsEsport)
        {
            ChooseCopies();
        }
        ChooseClass(_classes.GetActiveControl());
        // A refresh comes here with the same filter. Without the removal ReloadUI would be added
        // again and run several times for each change.
        Filter.OnChange.Remove(ReloadUI);
        Filter.OnChange.Add(ReloadUI);
        Filter.Apply();
    }

    /// <summary>
    /// Keeps just one of the two rules, as both together would demand a free and a worn copy at
    /// once. The caller applies the filter.
    /// </summary>
    private void ChooseCopies()
    {
        if (View.ToggleUnequip.IsOn)
        {
            Filter.RemoveRule<FilterByEquipping<T>>();
            Filter.EnsureRule<FilterByAvailable<T>>();
        }
        else
        {
            Filter.RemoveRule<FilterByAvailable<T>>();
            Filter.EnsureRule<FilterByEquipping<T>>();
        }
    }

    /// <summary>
    /// Only sets the rule; the callers apply it. The tab of all classes has the id -1, which stands
    /// for no class to compare with, hence isAll.
    /// </summary>
    private void ChooseClass(ClassToggleControl tab)
    {
        var rule = Filter.GetRuleAndModify<FilterByClass<T>>();
        (rule.isAll, rule.@class) = (tab.Id == ClassToggleControl.kAllId, tab.Class);
    }

    /// <summary>
    /// For a change of one rule alone. Where several change, they are set first and applied
    /// together.
    /// </summary>
    private void Change<TRule>(Action<TRule> change)
        where TRule : DataFilterRule<T>, new()
    {
        change(Filter.GetRuleAndModify<TRule>());
        Filter.Apply();
    }

    protected void ShowCells() => Cells.Rebuild(RebuildType.All);

    /// <summary>
    /// Runs after each filter change, and also when the screens for equipping and unequipping
    /// close.
    /// </summary>
    private void ReloadUI()
    {
        Cells.Show(Filter);
        // Only rules that are an IFilterToggle can light the dot; the others are passed over.
        var isFiltered = Filter.GetRules().Any(rule => rule is IFilterToggle { IsDirty: true });
        View.ImgFilterNoti.SafeActive(isFiltered);
        View.Empty.SafeActive(Filter.Count == 0);
        // Any narrowing by the player makes an empty list his doing. For charms, a chosen season
        // gives "no_charms_found", while nothing chosen gives "no_charms_to_wear".
        var isChoosy = isFiltered || HidesByUpgrade || View.DropdownSeason.currentSeason != SeasonDropdown.AllSeasons || View.InputSearch.Text.Length > 0 || _classes.GetActiveControl().Id != ClassToggleControl.kAllId;
        emptyText.SafeText(I2L.SafeGet(Data.emptyTerm ?? (isChoosy ? EmptyTerms.Unlike : EmptyTerms.None)));
        ShowSeasonEnd();
    }

    private void ShowSeasonEnd()
    {
        var (season, recent) = (View.DropdownSeason.currentSeason, SeasonService.instance.GetRecentSeason());
        // The warning concerns the recent season, so it shows when that one or all seasons are
        // chosen.
        View.TfEndSeasonWarning.SafeActive(recent != null && (season == SeasonDropdown.AllSeasons || season == recent.id));
        if (recent != null)
        {
            View.TfEndSeasonWarning.GetBelow<Label>(inactive: true).SafeText(I2L.SafeGet("collection_season_ends")
                .Replace("{season}", recent.LShortName())
                .Replace("{time}", ExtensionUtils.GetTimeLeft(recent.endDate)));
        }
        // With a recent season of id 5, choosing 3 shows the notice and choosing 5 doesn't.
        // Negative values never do, nor does a missing recent season, since comparing with null is
        // false.
        View.TfExpiredRuneCharm.SafeActive(season >= 0 && season < recent?.id);
    }

    public class ViewData
    {
        public ViewMode viewMode;

        /// <summary>The opener may put items and rules into it. The screen adds its own.</summary>
        public DataFilter<T> dataFilter = new();

        /// <summary>None for all classes.</summary>
        public List<MobuClass> filterClasses = [];
        /// <summary>
        /// Gets the view as well, because choosing doesn't close it; the callback decides when to
        /// hide.
        /// </summary>
        public Action<TView, T> onSelect;
        public string transitionInName = "transition_in";
        /// <summary>
        /// Read in Equip mode only; the other modes show the quantity regardless.
        /// </summary>
        public bool showQuantity = true;
        public bool showToggleUnequip;
        /// <summary>
        /// When false, each opening and each refresh goes back to the tab of all classes.
        /// </summary>
        public bool keepSelectedClass = true;

        /// <summary>Why there may be nothing to choose, if not for the player's wishes.</summary>
        public string emptyTerm;
    }

    /// <summary>By their places in the template.</summary>
    private sealed class Widgets(ComponentLinker linker)
    {
        /// <summary>
        /// The lookups run once, when View is first read. Number and type must match the template,
        /// which the compiler can't check.
        /// </summary>
        public Button BtnClose { get; } = linker.UnsafeGet<Button>(0);

        public Button BtnFilter { get; } = linker.UnsafeGet<Button>(1);

        public Button BtnGuide { get; } = linker.UnsafeGet<Button>(2);

        public ScrollView ScrollView { get; } = linker.UnsafeGet<ScrollView>(3);

        public SceneObject Empty { get; } = linker.UnsafeGet<SceneObject>(4);

        public SeasonDropdown DropdownSeason { get; } = linker.UnsafeGet<SeasonDropdown>(5);

        public InputField InputSearch { get; } = linker.UnsafeGet<InputField>(6);

        public SceneObject ImgFilterNoti { get; } = linker.UnsafeGet<SceneObject>(7);

        public SceneObject TabCollection { get; } = linker.UnsafeGet<SceneObject>(8);

        public SceneObject TfEndSeasonWarning { get; } = linker.UnsafeGet<SceneObject>(9);

        public SceneObject TfExpiredRuneCharm { get; } = linker.UnsafeGet<SceneObject>(10);

        public SceneObject TfEquipTitle { get; } = linker.UnsafeGet<SceneObject>(11);

        public SceneObject TfCollectionTitle { get; } = linker.UnsafeGet<SceneObject>(12);

        public SceneObject TfToggleUnequip { get; } = linker.UnsafeGet<SceneObject>(13);

        public Toggle ToggleUnequip { get; } = linker.UnsafeGet<Toggle>(14);

        public VormBehaviourPool PoolClass { get; } = linker.UnsafeGet<VormBehaviourPool>(15);
    }
}
