/*
 * Runs the arena screen, with the season's name and remaining time, the player's team and the
 * buttons of the game modes. Created wires the clicks, OnBeforeShow binds the mode buttons before
 * the screen appears, and OnShown starts two checks that run each second. The modes last bound are
 * kept in _openModes, and a difference from the modes open now leads to a new binding. Model reads
 * the season and team data, and View finds the widgets.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The arena: the season, the player's rank and team, and all modes in which players meet.</summary>
public partial class GameLobbyView : BaseUIView
{
    public override Opening Opening => Opening.Screen;

    private View _view;
    private List<GameModeVisual> _openModes = [];

    private View Widgets => _view ??= new View(Get<ComponentLinker>());

    protected override void Created()
    {
        Widgets.BtnBack.AddClickListener(Hide);
        Widgets.BtnGuide.AddClickListener(() => UIManager.Open(UINames.Guide.PVP));
        Widgets.BtnStamina.AddClickListener(() => UIManager.Open(UINames.Guide.Stamina));
        Widgets.BtnBattleLog.AddClickListener(MatchHistoryView.ShowPopupPvP);
        Widgets.BtnLeaderboard.AddClickListener(() => UIManager.Open(UINames.Home.LeaderboardV2));
        // A new day binds the buttons even when the list of open modes is the same.
        SignalHub.On<DayStartSignal>(this, _ => BindGameModes());
    }

    /// <summary>The player may come back with another team.</summary>
    protected override void Enabled()
    {
        Widgets.TeamView.ShowOwn(1.25f);
        var (spirit, isLocked) = Model.GetKavriSpiritInfo();
        Widgets.KavriSpiritView.SetData(spirit, isLocked);
    }

    protected override void OnBeforeShow(object initData) => BindGameModes();

    protected override void OnShown()
    {
        this.RunEachSecond(ShowSeason);
        this.RunEachSecond(CheckGameModes);
    }

    public void OnClickChangeTeam() => UIManager.Open(UINames.Home.MyTeam);

    private void ShowSeason()
    {
        // Without a current season the time is hidden and the name line tells of the previous one.
        var (season, previous) = Model.GetSeasons();
        Widgets.TextSeasonTime.SafeActive(season != null);
        if (season != null)
        {
            Widgets.TextSeasonName.SafeText(season.LName());
            // The cast drops the fraction, so 90.7 seconds left count as 90.
            Widgets.TextSeasonTime.SafeText(SeasonView.LRemainTime((long)(season.endDate - Time.UtcNow).TotalSeconds));
        }
        else if (previous != null)
        {
            Widgets.TextSeasonName.SafeText(I2L.title_off_season.Replace("{season}", previous.LName()));
        }
    }

    /// <summary>
    /// An entry that is null counts as closed, because null == true is false.
    /// </summary>
    private static List<GameModeVisual> FindOpenModes() =>
        HttpConstants.Current.gameModeVisualDictV2.Values.Where(mode => mode?.ShouldShowButton() == true).ToList();

    /// <summary>Modes open and close at any moment, and the next configuration brings others.</summary>
    private void CheckGameModes()
    {
        // Order counts as well as content: [A, B] against [B], or against [B, A], binds again.
        if (!FindOpenModes().SequenceEqual(_openModes))
        {
            BindGameModes();
        }
    }

    private void BindGameModes()
    {
        // Stored along with the binding, so that the next check compares with what the buttons
        // were given and stays quiet until something changes.
        _openModes = FindOpenModes();
        var visuals = HttpConstants.Current.gameModeVisualDictV2;
        // Hidden buttons are searched too, since a button may have switched itself off in an
        // earlier binding and must get the chance to return.
        foreach (var button in Widgets.ScrollViewGameMode.Owner.GetAllBelow<BaseGameModeButton>(inactive: true))
        {
            // A button without an id looks up "", as a dictionary refuses a null key. An id that
            // the configuration lacks gives Init null.
            button.Init(visuals.GetValueOrDefault(button.Id ?? ""));
        }
    }

    /// <summary>The widgets by their places in the template.</summary>
    public sealed class View(ComponentLinker linker)
    {
        /// <summary>
        /// The numbers below are places in the linker, so a widget moved there needs its number
        /// changed here.
        /// </summary>
        public Label TextSeasonName => linker.UnsafeGet<Label>(0);

        public Label TextSeasonTime => linker.UnsafeGet<Label>(1);

        public Button BtnGuide => linker.UnsafeGet<Button>(2);

        public SmoothScrollRect ScrollViewGameMode => linker.UnsafeGet<SmoothScrollRect>(3);

        public Button BtnBack => linker.UnsafeGet<Button>(4);

        public Button BtnBattleLog => linker.UnsafeGet<Button>(5);

        public Button BtnLeaderboard => linker.UnsafeGet<Button>(6);

        public StaminaView StaminaView => linker.UnsafeGet<StaminaView>(7);

        public KavriSpiritView KavriSpiritView => linker.UnsafeGet<KavriSpiritView>(8);

        public TeamAvatarView TeamView => linker.UnsafeGet<TeamAvatarView>(9);

        public Button BtnStamina => linker.UnsafeGet<Button>(10);

        public Button BtnKavriSpirit => linker.UnsafeGet<Button>(11);

        public ButtonRanked BtnRank => linker.UnsafeGet<ButtonRanked>(12);
    }

    public static class Model
    {
        public static (SeasonInfo current, SeasonInfo previous) GetSeasons()
        {
            // Between seasons this is null, and the search for the previous season is given that
            // null.
            var current = SeasonService.instance.GetCurrentSeason();
            return (current, SeasonService.instance.GetPreviousSeason(current));
        }

        /// <summary>
        /// Without an active team the answer is 0 and not locked.
        /// </summary>
        public static (int value, bool locked) GetKavriSpiritInfo() =>
            GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId()) is { } team ? (team.kavriSpirit, team.haveMobuLocked) : (0, false);
    }
}
