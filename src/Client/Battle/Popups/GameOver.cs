/*
 * Runs the screen that ends a battle, from the verdict to the way out. OnBeforeShow stores the
 * ViewData on which nearly everything here rests and hides the parts; OnShown then starts the
 * banner, the polling of the player's state and, in a live battle, ShowGains, side by side. The
 * buttons come when ShowGains is through, or sooner if OnClickNext cuts the wait short. Clicks
 * that lead on must pass HearsClicks, which weighs deafSince and oldPointer. The ways out meet in
 * BackToLobby, which invokes onConfirmed.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>Who won, what it brought, and where to go now.</summary>
public partial class GameOver : BaseUIView
{
    /// <summary>Clicks that were meant for the battle, or for what lay here before the buttons, don't count.</summary>
    private const double DeafTime = 1.5;

    /// <summary>Who goes to another place with his hand has looked there, and isn't kept waiting.</summary>
    private const double TimeToLook = .3;

    /// <summary>Pixels by which a hand moves that only clicks.</summary>
    private const float Tremble = 30;
    private const float BannerDelay = .5f;
    private const float StatePause = 4;
    private const double RewardPatience = 10;

    public SceneObject winBanner;
    public SceneObject loseBanner;
    public SceneObject drawBanner;
    public SceneObject glory;
    public SceneObject endReason;
    public Label endReasonText;
    public SceneObject winnerGroup;
    public Label winnerName;
    public UserAvatarView winnerAvatar;
    public SceneObject rewardsPanel;
    public SceneObject rewardTitle;
    public ItemView rewardTemplate;
    public SceneObject tapToContinue;
    public SceneObject buttonsPanel;
    public SceneObject improveTeamPanel;
    public Button nextActionButton;
    public SceneObject shareButton;
    public Label nextActionText;

    /// <summary>Leaves the battle.</summary>
    [NotInTemplate] public Action onConfirmed;

    /// <summary>
    /// Filled by ShowGains and read by ShowButtons, which shows the rewards panel only if one of
    /// these is active.
    /// </summary>
    private readonly List<ItemView> listItemView = [];
    private ViewData viewData;
    /// <summary>
    /// When the deaf time last began: at opening, when the buttons appeared, or at an early press
    /// on the next button.
    /// </summary>
    private double deafSince;
    /// <summary>
    /// Where the pointer was when deafSince was set; HasMoved measures from here.
    /// </summary>
    private Vector2 oldPointer;
    private bool isSynced;

    public sealed class ViewData
    {
        public BattleResult battleResult;
        public BattleController controller;
    }

    private BattleController controller => viewData.controller;

    private BattleState battleState => controller.battleState;

    private string battleType => controller.gameInfo.battleType;

    private static bool IsLive => BattleData.instance.liveMode == LiveMode.Live;

    private bool IsLesson => BattleType.isTutorial(battleType);

    /// <summary>
    /// Compares two places, not the way between them: a hand that returns to where it was counts as
    /// unmoved again.
    /// </summary>
    private bool HasMoved => Vector2.Distance(Input.MousePosition, oldPointer) >= Tremble;

    /// <summary>
    /// Two waits must both be over. If the view opens at 0 and the buttons come at 10, a still hand
    /// is heard from 11.5, one that moved 30 pixels from 10.3. Just after opening, moving doesn't
    /// help: the first 1.5 seconds hold for everyone.
    /// </summary>
    private bool HearsClicks => Time.RealNow - OpenedAt >= DeafTime && Time.RealNow - deafSince >= (HasMoved ? TimeToLook : DeafTime);

    public void OnClickNext()
    {
        if (!HearsClicks)
        {
            return;
        }
        // A lesson skips the buttons altogether: the first click that is heard leaves it.
        if (IsLesson)
        {
            LeaveLesson();
        }
        else if (!buttonsPanel.Active)
        {
            // Who doesn't want to wait for the rewards.
            ShowButtons();
        }
    }

    public void OnClickBackToLobby()
    {
        if (HearsClicks)
        {
            BackToLobby();
        }
    }

    public void OnClickChangeYourTeam() => BackToLobbyAndShowView(UINames.Home.MyTeam);

    public void OnClickEquipYourMobu() => BackToLobbyAndShowView(UINames.Home.RuneCollection);

    public void OnClickCraftRuneCharm() => BackToLobbyAndShowView(UINames.Home.Crafting);

    public void OnShare()
    {
        // Players share their own side of a battle.
        var player = IsLive ? GameServerAPI.LoginState.userID : battleState.Players.Select(player => player.Info.UserId).FirstOrDefault(id => id.isUuid());
        var link = DeeplinkUtils.GenerateLinkReplay(controller.gameInfo.uuid, player);
        Utils.Share(I2L.share_replay_battle_link.Replace("{link}", link), completeMessage: I2L.replay_link_copied);
    }

    protected override void OnBeforeShow(object initData)
    {
        // Has to come first, because controller, battleState, battleType and IsLesson all read
        // through viewData.
        viewData = (ViewData)initData;
        (deafSince, oldPointer) = (Time.RealNow, Input.MousePosition);
        foreach (var part in new[] { winBanner, loseBanner, drawBanner, improveTeamPanel, rewardsPanel, buttonsPanel, rewardTitle, winnerGroup, rankPanel, glory })
        {
            part.SafeActive(false);
        }
        mobuButtons.ForEach(button => button.Active = false);
        nextActionButton.SafeActive(false);
        tapToContinue.SafeActive(false);
        // Nobody keeps a lesson.
        shareButton.SafeActive(!IsLesson);
    }

    protected override void OnShown()
    {
        // Any type but a draw or a win plays the defeat music, None included.
        AudioManager.instance.PlayMusic(viewData.battleResult.type switch
        {
            BattleResultType.Draw => "sfx/draw",
            BattleResultType.Win => "sfx/victory",
            _ => "sfx/defeat",
        });
        ShowEndReason();
        ShowTeam();
        Run(WatchMyState());
        Run(ShowBanner());
        if (IsLive)
        {
            Run(ShowGains());
        }
        else
        {
            // Without a live battle there is no reward to wait for. The panel opens directly, so
            // ShowButtons doesn't run: no new deaf time, no stars, and the creatures don't answer
            // to clicks.
            buttonsPanel.Active = true;
        }
    }

    /// <summary>Who clicks on and on where "End turn" was hasn't looked up yet. After twice the time he has.</summary>
    protected override void Update()
    {
        // A press moves the start of the deaf time forward, but not beyond 1.5 seconds after
        // opening. Opened at 0, a press at 1 keeps a still hand deaf until 2.5, and one at 2 until
        // 3, which is the latest. Max keeps a later start that ShowButtons has set.
        if (!HearsClicks && Input.IsPressed(MouseButton.Left) && Pointer.IsOver(nextActionButton.Owner))
        {
            (deafSince, oldPointer) = (Math.Max(deafSince, Math.Min(Time.RealNow, OpenedAt + DeafTime)), Input.MousePosition);
        }
    }

    protected override void OnHided() => GameServerAPI.Dispatch(FluxActions.GetMyState());

    /// <summary>The creatures have learnt something.</summary>
    protected override void Destroyed()
    {
        // The null check stands first because IsLesson reads through viewData, which is null if
        // the view was never shown.
        if (viewData == null || IsLesson || !IsLive)
        {
            return;
        }
        foreach (var (type, id, user) in battleState.Fighters.Where(fighter => fighter.Info.IsMobu()).Select(fighter => fighter.FighterId.UnpackId()))
        {
            // Fighters of both sides pass through here; only the user's own are fetched again.
            if (user == GameServerAPI.LoginState.userID)
            {
                GameServerAPI.Dispatch(FluxActions.GetMyMobu(type, id));
            }
        }
    }

    /// <summary>
    /// Asks every four seconds and has no end of its own.
    /// </summary>
    private static IEnumerator WatchMyState()
    {
        while (true)
        {
            GameServerAPI.Dispatch(FluxActions.GetMyState());
            yield return new WaitRealSeconds(StatePause);
        }
    }

    /// <summary>A winner who was away for a while is no reason.</summary>
    private void ShowEndReason()
    {
        // Takes the first player who was away or gave up and didn't win. If both hold for him,
        // being away is named.
        var left = battleState.Players.FirstOrDefault(player => (player.Afk || player.Surrendered) && player.Info.UserId != viewData.battleResult.winnerId);
        endReason.SafeActive(left != null);
        // The name is escaped so that tags in it show as plain text.
        endReasonText.SafeText(left == null ? "" : (left.Afk ? I2L.lost_by_afk : I2L.lost_by_surrendered).Replace("{name}", TextTags.Escape(left.Info.Name)));
    }

    private IEnumerator ShowBanner()
    {
        yield return new WaitSeconds(BannerDelay);
        var result = viewData.battleResult;
        // Who watches sees somebody win: a Lose becomes a Win here, and only a draw stays as it
        // is.
        var type = result.isLiveView && result.type != BattleResultType.Draw ? BattleResultType.Win : result.type;
        winBanner.SafeActive(type == BattleResultType.Win);
        glory.SafeActive(type == BattleResultType.Win);
        loseBanner.SafeActive(type == BattleResultType.Lose);
        // None has no banner of its own and shares that of the draw.
        drawBanner.SafeActive(type is BattleResultType.Draw or BattleResultType.None);
        if (type == BattleResultType.Win)
        {
            Cheer();
        }
        if (result.isLiveView && result.type != BattleResultType.Draw)
        {
            AddressBookStateCache.GetProfile(result.winnerId, profile =>
            {
                // The profile may arrive after the view is gone.
                if (!this.IsMissing())
                {
                    winnerGroup.SafeActive(true);
                    // Without a profile the name comes from the battle's own list of players, and
                    // failing that stays empty.
                    winnerName.SafeText(profile?.name ?? battleState.Players.FirstOrDefault(player => player.Info.UserId == result.winnerId)?.Info.Name ?? "");
                    winnerAvatar.OrNull()?.Setup(profile ?? new ProfileData());
                }
            });
        }
        // ShowButtons may have run during the banner's delay, and the hint mustn't come back over
        // the buttons.
        tapToContinue.SafeActive(IsLive && !buttonsPanel.Active);
    }

    /// <summary>
    /// Also syncs, for the player who leaves before ShowGains got that far. If it did, isSynced
    /// makes the second call do nothing.
    /// </summary>
    private void BackToLobby()
    {
        onConfirmed?.Invoke();
        if (IsLive)
        {
            SyncUserDataChanges();
        }
    }

    private void BackToLobbyAndShowView(string view, object initData = null)
    {
        if (HearsClicks)
        {
            // Queued only once the click counts, and before leaving, so that home finds the job.
            HomeJobSystem.AddJob(HomeBoostrap.ShowView(view, initData), HomeJobPriority.ImproveTeam);
            BackToLobby();
        }
    }

    private void LeaveLesson()
    {
        var items = controller.end.GetRewards();
        if (items.Count == 0)
        {
            BackToLobby();
            return;
        }
        // The view hides but the battle isn't left yet: BackToLobby runs when the rewards popup
        // closes.
        Hide();
        RewardsView.ShowPopup(new() { items = items, onHide = BackToLobby });
    }

    private void SyncUserDataChanges()
    {
        if (isSynced)
        {
            return;
        }
        // Set before the requests go out, so they are sent once for each view, whichever caller
        // comes first.
        isSynced = true;
        GameServerAPI.Dispatch(FluxActions.GetPlayerStats());
        UserDataReducer.FetchAllItemsAndMonitor().Watch();
    }
}
