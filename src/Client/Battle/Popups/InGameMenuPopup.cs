/*
 * Runs the battle's menu: surrender, leaving a live view or a replay, sharing a link, and the
 * settings. OnShown fetches the controller from the scene and chooses the visible buttons by live
 * mode and by whether the battle is PvE. Most handlers and the private properties read that
 * controller, so they need OnShown to have run. The player's choices leave as battle events, as
 * calls on other scene objects and as signals.
 */
using System.Linq;
using Core;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>The battle's menu: it slides in from the right with what fits to how the battle is seen.</summary>
public class InGameMenuPopup : BaseUIView
{
    private const float hidePosX = 338;
    private const float showPosX = 0;
    private const float SlideTime = .2f;

    public Button surrenderButton;
    public Button quitLiveViewButton;
    public Button quitReplayButton;
    public Button shareLiveviewButton;
    public Transform menuPnlRect;
    public Label clockTip;

    private BattleController controller;

    private BattleState battleState => controller.battleState;

    private bool IsPve => battleState.PveNodeId.IsSome;

    public void OnSurenderButtonClicked()
    {
        // The warning about the lost reward needs an early surrender in a battle type that
        // ignoreModes doesn't list. Otherwise the text is sought by battle type, with the general
        // question as fallback.
        var message = IsTooEarly() && !HttpConstants.Current.battle.surrenderWarning.ignoreModes.Contains(controller.gameInfo.battleType)
            ? I2L.confirm_surrender_no_reward
            : I2L.SafeGet("confirm_surrender_" + controller.gameInfo.battleType, I2L.confirm_surrender);
        UIManager.ShowConfirmPopup(I2L.warning, message, false, I2L.surrender, isYes =>
        {
            if (isYes)
            {
                BattleEvents.Post(new SurrenderBattle());
                Hide();
            }
        });
        // Sent when the question is put and not when it is answered, so it also goes out if the
        // player then says no.
        SignalHub.Emit(new SurrenderSignal { isPVE = IsPve });
    }

    public void OnQuitLiveViewClick() => controller.end.OnQuitLiveViewConfirm();

    public void OnQuitReplayClick() => Scenes.Find<BattleReplayLayer>()?.OnQuitButtonClicked();

    public void OnShareButtonClick()
    {
        // A watcher shares the first player whose user id is a uuid; otherwise the link leads to
        // the logged-in user.
        var watched = BattleData.instance.liveMode == LiveMode.LiveView
            ? battleState.Players.Select(player => player.Info.UserId).FirstOrDefault(id => id.isUuid())
            : GameServerAPI.LoginState.userID;
        controller.connection.RequestShare();
        Utils.Share(I2L.share_live_battle_link.Replace("{link}", DeeplinkUtils.GenerateLinkLiveView(watched)), completeMessage: I2L.live_view_link_copied);
        SignalHub.Emit(new ShareLiveViewSignal { isPVE = IsPve });
    }

    public void OnSettingsButtonClick() => UIManager.Open(UINames.Home.HomeSetting, new HomeSettingView.ViewData { isInBattle = true });

    /// <summary>
    /// The view itself is hidden only when the slide is complete; hiding it at once would cut the
    /// movement off.
    /// </summary>
    public override void Hide() => Slide(hidePosX).OnComplete(base.Hide);

    protected override void OnShown()
    {
        controller = Scenes.Find<BattleController>();
        // The panel is first put out of sight, so each opening slides from 338 to 0, wherever the
        // last one left it.
        menuPnlRect.AnchoredPosition = menuPnlRect.AnchoredPosition with { X = hidePosX };
        Slide(showPosX);
        var mode = BattleData.instance.liveMode;
        clockTip.SafeActive(controller.HasClock);
        shareLiveviewButton.SafeActive(!IsPve && mode != LiveMode.Replay && HttpConstants.Current.battle.showShareLiveViewButton);
        surrenderButton.SafeActive(mode == LiveMode.Live);
        // During the tutorial the button can be seen but not pressed.
        surrenderButton.SafeInteractable(!Tutorial.BattleTutorialManager.isPlaying);
        quitLiveViewButton.SafeActive(mode == LiveMode.LiveView);
        quitReplayButton.SafeActive(mode == LiveMode.Replay);
    }

    /// <summary>Who leaves a battle that he hardly fought gets nothing for it.</summary>
    private bool IsTooEarly()
    {
        var rules = HttpConstants.Current.battle.surrenderWarning;
        var own = battleState.Players[battleState.myIndex];
        // Summons are left out, so they neither raise nor lower the team's health.
        var team = battleState.Fighters.Where(fighter => fighter.PlayerIndex == battleState.myIndex && !fighter.IsSummon()).ToList();
        // The share of hit points left: 300 of 400 gives 0.75. The lower bound of 1 prevents a
        // division by zero when the team is empty.
        var health = (float)team.Sum(fighter => fighter.Hp) / System.Math.Max(team.Sum(fighter => fighter.MaxHp), 1);
        // Either too few cards were played, or the team is still healthy before turn turnNo. With
        // teamHp at 0.5 and turnNo at 5, a health of 0.75 in turn 3 is early.
        var isEarly = own.TotalCardPlayed < rules.playedCardNo || (health > rules.teamHp && battleState.TurnNumber < rules.turnNo);
        // With alwaysWarn the other tests don't matter. Against a bot an early surrender counts
        // only if vsBot is set.
        return rules.alwaysWarn || (isEarly && (rules.vsBot || !battleState.Players[1 - battleState.myIndex].Info.isBot()));
    }

    private Tween Slide(float to)
    {
        // Ends a slide that is still under way, so that opening and hiding in quick succession
        // don't pull the panel both ways.
        Tweens.Kill(menuPnlRect);
        return menuPnlRect.TweenAnchoredX(to, SlideTime).SetRealTime();
    }
}
