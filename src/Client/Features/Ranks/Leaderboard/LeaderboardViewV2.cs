/*
 * Runs the leaderboard screen, whose tabs take turns with one set of widgets. Created hands the
 * widgets to all handlers and picks the first tab; from then on each opening and each click goes
 * through Reload, which hides the old handler and shows the new one. While the screen is shown,
 * the open handler is ticked each second. Closing the screen or starting a new day tells all
 * handlers, not just the open one, to drop what they loaded.
 */
using System.Collections.Generic;
using Core;
using Engine;
using Mobu.Leaderboard;
using UIManagement;

namespace Mobu;

/// <summary>Who stands where, and what the places bring. Each tab fills the same widgets in its own way.</summary>
public class LeaderboardViewV2 : BaseUIView
{
    /// <summary>
    /// Reload looks the handler up by the tab's type, so a new type needs an entry here or its tab
    /// throws. The handlers live as long as the view and keep their state between tabs.
    /// </summary>
    private readonly Dictionary<LeaderboardType, BaseUIHandler> uiHandlers = new()
    {
        [LeaderboardType.Season] = new SeasonUIHandler(),
        [LeaderboardType.OffSeason] = new OffSeasonUIHandler(),
        [LeaderboardType.Collectible] = new CollectibleUIHandler(),
        [LeaderboardType.FirstTime] = new FirstTimeUIHandler(),
    };

    private View view;
    private List<LeaderboardTab> tabs;
    private LeaderboardType selectedType = LeaderboardType.Season;
    /// <summary>
    /// Null until the first Reload, which is why that method checks it before hiding.
    /// </summary>
    private BaseUIHandler handler;

    public override Opening Opening => Opening.Screen;

    public void OnCloseClicked() => Hide();

    protected override void Created()
    {
        view = new View(Get<ComponentLinker>());
        // Handlers read their widgets from the view given here, so this has to come before any
        // OnShown.
        uiHandlers.Values.ForEach(each => each.SetupUI(view));
        view.btnClose.AddClickListener(OnCloseClicked);
        tabs = [view.tabSeason, view.tabFirstTime, view.tabOffSeason, view.tabCollectible];
        tabs.ForEach(tab => tab.OnClick = OnTabClicked);
        SignalHub.On<DayStartSignal>(this, _ => StartDay());

        view.tabCollectible.SafeActive(HttpConstants.Current.leaderboard.enableCollectible);
        var isOffSeason = SeasonService.instance.IsOffSeason();
        view.tabOffSeason.SafeActive(isOffSeason);
        if (isOffSeason)
        {
            selectedType = LeaderboardType.OffSeason;
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        UpdateTabTexts();
        Reload();
    }

    /// <summary>
    /// Reads the handler anew at each tick, so a change of tab needs no new timer.
    /// </summary>
    protected override void OnShown() => this.RunEachSecond(() => handler.ShowTimeLeft());

    protected override void OnHided()
    {
        base.OnHided();
        uiHandlers.Values.ForEach(each => each.OnClosed());
    }

    /// <summary>Perhaps another season has begun, with rankings of its own.</summary>
    private void StartDay()
    {
        // OnClosed goes first, so that old rankings and late answers are dropped before SetupUI
        // chooses a starting state for the new day.
        uiHandlers.Values.ForEach(each =>
        {
            each.OnClosed();
            each.SetupUI(view);
        });
        // A closed screen needs no more, as OnBeforeShow fills it at the next opening.
        if (IsOpen)
        {
            OnBeforeShow(null);
        }
    }

    private void UpdateTabTexts()
    {
        view.tabSeason.text.SafeText(I2L.season_leaderboard);
        view.tabFirstTime.text.SafeText(I2L.season_first_time_reward);
        view.tabCollectible.text.SafeText(I2L.collectible_leaderboard);
        view.tabOffSeason.text.SafeText(I2L.title_off_season.Replace("{season}", SeasonService.instance.GetRecentSeason()?.LName()));
    }

    private void Reload()
    {
        tabs.ForEach(tab => tab.SetSelected(tab.type == selectedType));
        // Hiding comes before showing because both write to the same widgets; the other way round,
        // the old tab would switch off what the new one has just shown. When the same type is
        // chosen again, its handler is hidden and shown anew.
        handler?.OnHidden();
        handler = uiHandlers[selectedType];
        handler.OnShown();
    }

    private void OnTabClicked(LeaderboardTab tab)
    {
        selectedType = tab.type;
        Reload();
    }

    /// <summary>
    /// Finds each widget by its position in the linker. The numbers must match the order of the
    /// linker's entries, so a widget put in between shifts those after it.
    /// </summary>
    public sealed class View(ComponentLinker linker)
    {
        public Button btnClose => linker.UnsafeGet<Button>(0);

        public LeaderboardTab tabFirstTime => linker.UnsafeGet<LeaderboardTab>(1);

        public LeaderboardTab tabSeason => linker.UnsafeGet<LeaderboardTab>(2);

        public LeaderboardTab tabOffSeason => linker.UnsafeGet<LeaderboardTab>(3);

        public LeaderboardTab tabCollectible => linker.UnsafeGet<LeaderboardTab>(4);

        public Label txtInfo => linker.UnsafeGet<Label>(5);

        public ScrollView scrollviewReward => linker.UnsafeGet<ScrollView>(6);

        public ScrollView scrollViewLeaderboard => linker.UnsafeGet<ScrollView>(7);

        public SceneObject imgLoading => linker.UnsafeGet<SceneObject>(8);

        public LeaderboardEntry yourEntry => linker.UnsafeGet<LeaderboardEntry>(9);

        public CollectibleLeaderboardEntry yourEntryCollectible => linker.UnsafeGet<CollectibleLeaderboardEntry>(10);

        public Label txtNoLeaderboard => linker.UnsafeGet<Label>(11);

        public Dropdown dropdownEra => linker.UnsafeGet<Dropdown>(12);
    }
}
