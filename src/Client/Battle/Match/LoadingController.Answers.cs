/*
 * Leads the loading screen from the first answer of the battle's server to the start of the
 * battle. OnJsonResponseEvent splits messages into answers to own requests and pushes, and each
 * kind has its own switch. Pushes open the dialogs for hand game, turn order and boons, whose
 * replies go out through Send, to the real server or the tutorial's. The initial state or log then
 * reaches BeginBattle, which prepares the stage once. A set battleStage therefore means that
 * loading is under way, and later states are ignored.
 */
using System;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

// What the battle's server answers and tells until the battle begins.
public partial class LoadingController
{
    public void OnJsonResponseEvent(ResponseJson reply)
    {
        // Both enums share one number, and this border tells which of them it belongs to.
        if (reply.messageType < (int)RequestMessageType.max)
        {
            OnAnswer((RequestMessageType)reply.messageType, reply);
        }
        else
        {
            OnPush((ResponseMessageType)reply.messageType, reply);
        }
    }

    private void OnAnswer(RequestMessageType type, ResponseJson reply)
    {
        // The order matters: cases for failures come first, so the plain cases of the same types
        // further down see only successes. A "when" holds for the whole "or" pattern before it,
        // not just for its last type.
        switch (type)
        {
            case RequestMessageType.live_view_request when !reply.success:
                // Asking again would not help here, as the friend can't be watched.
                asking?.Stop();
                ShowErrorAndLeave(I2L.invalid_friend_state);
                break;
            // The next round asks again, if the player still has a battle.
            case RequestMessageType.get_battle_state when !reply.success:
                asking?.Stop();
                break;
            case RequestMessageType.start_pve or RequestMessageType.start_mode or RequestMessageType.start_tutorial_pvp
                or RequestMessageType.get_initiate_log when !reply.success:
                BackToHome();
                break;
            case RequestMessageType.start_tutorial_pvp:
                // From here on Send passes the player's moves to this component instead of the
                // link. It gets this controller as its receiver before it starts to run.
                tutorialServer = Add<RpsTutorialServer>();
                tutorialServer.jsonReceiver = this;
                tutorialServer.StartRun();
                break;
            case RequestMessageType.start_pve or RequestMessageType.start_mode:
                cancelable = true;
                break;
            case RequestMessageType.dequeue:
                // A battle may have begun in the same moment: the state tells.
                GameServerAPI.Dispatch(FluxActions.GetMyState());
                break;
            case RequestMessageType.live_view_request:
                // The permission to watch brings no battle yet, so its state is asked for next.
                Link.SendRequest(RequestJsons.GetInitialBattleState());
                break;
            // An answer that comes twice must not begin the battle's messages anew.
            case RequestMessageType.get_battle_state or RequestMessageType.get_initiate_log when battleStage != null:
                // Catches repeats before the two cases below.
                break;
            case RequestMessageType.get_battle_state:
                // Data that gives no battle info is ignored by BeginBattle.
                BeginBattle(BattleGameInfo.FromJObject(reply.jData));
                break;
            case RequestMessageType.get_initiate_log when BattleGameInfo.FromJObject(reply.jData) is { } info:
                // The player named in stateData comes before the viewer stored in the log, which
                // is kept only when that id is null or empty.
                info.viewerId = string.IsNullOrEmpty(stateData?.playerID) ? info.viewerId : stateData.playerID;
                BeginBattle(info);
                break;
        }
    }

    private void OnPush(ResponseMessageType type, ResponseJson reply)
    {
        switch (type)
        {
            case ResponseMessageType.connection_duplicated:
                isReplaced = true;
                break;
            // Nobody opens a new line any more.
            case ResponseMessageType.connection_terminated when battleStage != null || BattleData.instance.liveMode == LiveMode.LiveView:
                UIManager.ShowMessagePopup(I2L.notice, I2L.network_error);
                BackToHome();
                break;
            case ResponseMessageType.rps_started:
                // The opponents are set, so the search can't be called off any more.
                cancelable = false;
                // A push without data gives empty lists, for which GetTeams returns the own active
                // team and no opponent.
                rpsData = reply.jData?.ToObject<RpsStartedData>(Json.Plain) ?? new();
                // The server's data doesn't carry the queue mode, so it is taken from the request
                // that queued the player. It stays null if that request held no text.
                rpsData.queueMode = queueAction?.requestData as string;
                rpsTryCount = 0;
                ShowTeams(rpsData.GetTeams());
                // Sent after the teams are shown and the count is reset, as rps_go relies on both
                // rpsData and rpsTryCount.
                Send(RequestJsons.RpsReady());
                break;
            case ResponseMessageType.rps_go:
                // Each rps_go is one more round after rps_started set the count to 0. The third
                // one reaches 3 and is announced as the last draw.
                rpsTryCount++;
                ShowDialog(UINames.Battle.RpsSelectRps, new RpsSelectRpsView.ViewData { rpsData = rpsData, requester = Send, isLastDraw = rpsTryCount == 3 });
                break;
            case ResponseMessageType.rps_result:
                var result = reply.jData?.ToObject<RpsResult>(Json.Plain);
                // The choices are handed over when the view is shown. Without data both are null.
                ShowDialog(UINames.Battle.RpsResult, rpsData, view => (view as RpsResultView)?.Show(result?.your_choice, result?.opponent_choice));
                SignalHub.Emit(new TurnOrderSignal { step = AnalyticEvents.RpsResult, details = result });
                break;
            case ResponseMessageType.choose_order_go:
                // Clears the dialogs of the hand game before the next step opens.
                HideAllDialogs();
                ShowDialog(UINames.Battle.RpsChooseOrder, new RpsChooseOrderView.ViewData { rpsData = rpsData, requester = Send });
                break;
            case ResponseMessageType.game_started:
                HideAllDialogs();
                // The push itself holds no battle; the state asked for here leads to BeginBattle.
                AskForBattle(RequestJsons.GetBattleState());
                break;
            case ResponseMessageType.game_canceled:
                UIManager.ShowMessagePopup(I2L.notice, I2L.game_canceled);
                BackToHome();
                break;
            case ResponseMessageType.game_buff_started:
                ShowDialog(UINames.Battle.ChooseGauntletBuff, new ChooseGauntletBuffView.ViewData
                {
                    buffData = reply.jData?.ToObject<GauntletChooseBuffData>(Json.Plain),
                    requester = Send,
                });
                break;
            // The new offer goes to the boon view only if that is the top popup. Otherwise it is
            // dropped.
            case ResponseMessageType.game_buff_renewed:
                (UIManager.GetTopView(LayerType.Popup) as ChooseGauntletBuffView)?.UpdateRerollBuffs(reply.jData?.ToObject<GauntletChooseBuffData>(Json.Plain));
                break;
        }
    }

    private void Send(RequestJson request)
    {
        // The dialogs get this method as their requester, so they needn't know whether they play
        // against the tutorial.
        if (tutorialServer.IsMissing())
        {
            Link.SendRequest(request);
        }
        else
        {
            tutorialServer.SendRequest(request);
        }
    }

    private void ShowDialog(string name, object data, Action<BaseUIView> onShown = null) => UIManager.Open(name, data, onShown: view =>
    {
        // Remembered for HideAllDialogs before the caller's own step runs.
        dialogs.Add(view);
        onShown?.Invoke(view);
    });

    public void HideAllDialogs()
    {
        // Dialogs that have closed by themselves are skipped. The copy keeps the loop valid should
        // hiding one change the list.
        foreach (var dialog in dialogs.Where(dialog => dialog.IsOpen).ToList())
        {
            dialog.Hide();
        }
        dialogs.Clear();
    }

    private void BeginBattle(BattleGameInfo info)
    {
        // Takes the first usable info only; a second would replace a stage that is already
        // loading.
        if (info != null && battleStage == null)
        {
            battleStage = Prepare(info, pveNode);
            if (BattleData.instance.liveMode == LiveMode.LiveView)
            {
                // A viewer gets no rps_started with the teams, so they are read from the stage.
                ShowTeams(Get2Teams(battleStage));
            }
            Run(FinishLoadBattleData());
        }
    }

    /// <summary>The scene of the battle, when it opens, shows this one.</summary>
    internal static BattleStage Prepare(BattleGameInfo info, PvEBattleStage.NodeData node = null)
    {
        // A PvE battle without a given node, such as one that is resumed or replayed, finds it
        // through its battle state.
        BattleStage stage = BattleType.IsPvE(info.battleType)
            ? new PvEBattleStage(info, node ?? PvEBattleStage.FindNode(info.battleState))
            : new PvPBattleStage(info);
        // Emptied first, so that the new stage is the only one left.
        StageManager.instance.ClearAllStage();
        StageManager.instance.PushStage(stage);
        return stage;
    }
}
