using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Tovren.State;
using UIManagement;
using UIManagement.Helper;

namespace Mobu;

/// <summary>The end of a battle, and every way out of it.</summary>
public partial class BattleEnd : Component
{
    private const double LongestDrain = 15;

    /// <summary>Seconds until the result has been seen. Nobody can leave it earlier.</summary>
    private const float ResultTime = 1.2f;

    [NotInTemplate] public BattleController controller;

    private bool quitting;
    private bool isAsking;

    public bool isGameOver { get; private set; }

    /// <summary>None until the server tells.</summary>
    public EndBattleData.Data reward => controller.connection.OrNull()?.battleReward;

    private BattleState battleState => controller.battleState;

    /// <summary>The state names a winner, and nothing is left to play.</summary>
    public void OnGameOver()
    {
        if (isGameOver)
        {
            return;
        }
        isGameOver = true;
        controller.clock.Speed = 1;
        BattleEvents.Post(new ShowingGameOver());
        // Whatever the player was looking at, and the questions whether to go: he may give up and close the window, too.
        UIManager.HideAll(LayerType.Panel);
        UIManager.HideAll(LayerType.Popup);
        Scenes.FindAll<SystemConfirmPopup>().ForEach(question => question.Hide());
        controller.hud.clockView.OrNull()?.Restart(0, 0);
        var result = Judge();
        if (StageManager.instance.GetStageAs<BattleStage>() is { } stage)
        {
            stage.result = result.type;
        }
        if (BattleData.instance.liveMode == LiveMode.Live)
        {
            SignalHub.Emit(new MatchEndedSignal { battleInfo = controller.gameInfo });
        }
        controller.views.HideUI();
        Runner.RunAfterSeconds(ResultTime, RankRewards.CheckRankUp, this);
        ShowResult(result);
    }

    /// <summary>What the player gained, as it is shown.</summary>
    public List<UserItem> GetRewards()
    {
        var items = reward?.items ?? [];
        return HttpConstants.Current.common.enableNewRewardLogic
            ? items
            // Older servers tell what he has now.
            : [.. items.Select(item => new UserItem { itemID = item.itemID, quantity = item.quantity - GameServerAPI.UserItems.GetQuantity(item.itemID) }).Where(item => item.quantity > 0)];
    }

    /// <summary>The first call counts.</summary>
    public void QuitToHome(float delay, bool waitForAllActions)
    {
        if (!quitting)
        {
            quitting = true;
            Run(Quit(delay, waitForAllActions));
        }
    }

    /// <summary>A spectator asks whether he may go.</summary>
    public void OnQuitLiveViewConfirm() => UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_quit_live_view, false, I2L.quit_live_view, isYes =>
    {
        if (isYes)
        {
            (controller.connection as LiveViewBattleProcessor)?.RequestCancelViewBattle();
        }
    });

    protected override void Enabled() => Host.MayClose = AskBeforeClosing;

    protected override void Disabled() => Host.MayClose = null;

    /// <summary>The own server closes with the window, and nobody can come back to the battle. Who closes it twice means it.</summary>
    private bool AskBeforeClosing()
    {
        if (isAsking || isGameOver || !controller.isBuilt || !controller.rules.Plays || Utils.GetArg("server", out _)
            || controller.gameInfo.battleType is not (BattleType.ranked_pvp or BattleType.ranked_pvb or BattleType.tournament or BattleType.gauntlet))
        {
            return true;
        }
        isAsking = true;
        UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_surrender, false, I2L.surrender, isYes =>
        {
            isAsking = false;
            if (isYes)
            {
                Host.Quit();
            }
        });
        return false;
    }

    private BattleResult Judge()
    {
        var winner = battleState.Winner.IsSome ? (int)battleState.Winner.ValueOrDefault : 0;
        var type = winner == controller.mainViewTeam ? BattleResultType.Win : winner == 1 - controller.mainViewTeam ? BattleResultType.Lose : BattleResultType.Draw;
        var winnerId = battleState.Players.SafeGet(winner)?.Info.UserId ?? "";
        return new() { type = type, winnerId = winnerId, isLiveView = BattleData.instance.liveMode == LiveMode.LiveView };
    }

    private void ShowResult(BattleResult result)
    {
        if (controller.gameInfo.battleType == BattleType.tutorial_pve)
        {
            QuitToHome(0, false);
            return;
        }
        if (controller.gameInfo.battleType == BattleType.pve)
        {
            GameOverPvE(result);
            return;
        }
        var isLesson = BattleType.isTutorial(controller.gameInfo.battleType);
        UIManager.Show(
            UINames.Dialog.GameOver,
            onShownCompleted: view => (view as GameOver)!.onConfirmed = () => QuitToHome(0, false),
            initData: new GameOver.ViewData { battleResult = result, controller = controller },
            faderAlpha: isLesson ? .001f : .8f);
    }

    /// <summary>What still plays comes to its end, unless it takes too long; then the line is closed and home comes.</summary>
    private IEnumerator Quit(float delay, bool waitForAllActions)
    {
        UIManager.ShowLoading("quiting");
        var pending = controller.connection.pendingActions;
        if (!waitForAllActions)
        {
            pending.Clear();
        }
        var start = Time.RealNow;
        while ((controller.playback.IsBusy || (pending.Count > 0 && !isGameOver)) && Time.RealNow - start < LongestDrain)
        {
            yield return null;
        }
        BattleConnector.instance.Disconnect();
        yield return new WaitRealSeconds(delay);
        UIManager.HideLoading("quiting");
        StageManager.instance.PushStage(new HomeStage());
        Main.LoadScene(SceneNames.Transitioning);
    }
}
