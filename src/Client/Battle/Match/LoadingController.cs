using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>
/// Stands between home and a battle: sends what opens the battle, waits for the battle's server, lets the players settle
/// who begins, and fetches what the battle needs. Whatever fails on the way leads back home.
/// </summary>
public partial class LoadingController : Component, UIWebSocketJsonReceiver
{
    // What home hands over: one of these says which way to go.
    public static FluxAction queueAction;
    public static RequestJson startBattle;
    public static RemoteStateData stateData;
    public static BattleStage battleStage;

    private readonly List<BaseUIView> dialogs = [];
    private BaseLoadingView loadingView;
    private PvEBattleStage.NodeData pveNode;
    private ErrorMessage queueError;
    private RpsStartedData rpsData;
    private RpsTutorialServer tutorialServer;
    private int rpsTryCount;
    private bool cancelable;

    private Routine asking;

    /// <summary>Another device plays with this account now.</summary>
    private bool isReplaced;

    /// <summary>The one that is open.</summary>
    private BaseUIView notice;
    private bool isLossTold;

    private static BattleConnector Link => BattleConnector.instance;

    private static bool isPvE => queueAction != null ? queueAction.Type.ToString().Contains("PvE")
        : stateData != null ? stateData.isPvE() || stateData.data.mode?.ToLowerInvariant().Contains(QueueModeType.pve) == true
        : battleStage?.battleInfo?.battleState.PveNodeId.IsSome == true;

    public static void BackToHome()
    {
        Link.Disconnect();
        UIManager.HideAllButSystem(isDestroy: true);
        Main.LoadScene(SceneNames.Home);
    }

    /// <summary>The server's answer leads home.</summary>
    public void CancelQueue()
    {
        if (cancelable && Link.IsConnected())
        {
            cancelable = false;
            Link.SendRequest(RequestJsons.Dequeue());
        }
    }

    protected override void Created()
    {
        Link.Authorized += Begin;
        Link.Lost += TellOfLoss;
        WebSocketConnector.jsonResponseEvent += OnJsonResponseEvent;
        GameServerAPI.RegisterActionResponsedEvent(OnActionResponse);
    }

    protected override void Start()
    {
        UIManager.HideAllButSystem(isDestroy: true);
        Load();
    }

    protected override void Update() => loadingView.OrNull()?.SetCancelable(cancelable);

    protected override void Destroyed()
    {
        if (BattleConnector.UnsafeInstance is { } link)
        {
            link.Authorized -= Begin;
            link.Lost -= TellOfLoss;
        }
        WebSocketConnector.jsonResponseEvent -= OnJsonResponseEvent;
        GameServerAPI.UnregisterActionResponsedEvent(OnActionResponse);
        notice.OrNull()?.Hide();
        (queueAction, startBattle, stateData, battleStage) = (null, null, null, null);
    }

    private void Load()
    {
        ShowLoading();
        Link.Disconnect();
        if (queueAction != null)
        {
            GameServerAPI.Dispatch(queueAction, action =>
            {
                if (this.IsMissing())
                {
                    return;
                }
                if (action.error?.isRefusal() == true)
                {
                    ShowErrorAndLeave(action.error.errorMessage2L);
                    return;
                }
                // Without an answer he may be queued all the same.
                queueError = action.error;
                Run(WatchMyState());
            });
        }
        else if (stateData != null)
        {
            var isOwn = stateData.playerID == GameServerAPI.LoginState.userID;
            ConnectGameServer(stateData);
            if (isOwn)
            {
                Run(WatchMyState());
            }
        }
        else if (battleStage != null)
        {
            Run(FinishLoadBattleData());
        }
        else
        {
            Log.Warning("Battle", "Invalid loading data");
            BackToHome();
        }
    }

    private static IEnumerator WatchMyState()
    {
        while (true)
        {
            GameServerAPI.Dispatch(FluxActions.GetMyState());
            yield return new WaitSeconds(HttpConstants.Current.common.loadStateInQueueInterval);
        }
    }

    private void OnActionResponse(FluxAction action)
    {
        if (action.Type == FluxActions.Type.GetMyState)
        {
            OnMyState(action);
        }
        else if (action == queueAction && action.Type == FluxActions.Type.QueuePvE)
        {
            pveNode = Complete(Json.Plain.Read<PvEBattleStage.NodeData>(Json.Plain.Write(action.data)));
        }
    }

    private void OnMyState(FluxAction action)
    {
        // A battle that is known already needs no word of the server any more, and one that goes on elsewhere isn't taken back.
        if (battleStage != null || isReplaced)
        {
            return;
        }
        if (!action.IsSucceed)
        {
            ShowErrorAndLeave(action.error.errorMessage2L);
            return;
        }
        stateData = Json.TryRead<RemoteStateData>(action.response);
        if (stateData.isInGame() || stateData.isInQueue() || stateData?.state == RemoteStateType.viewing)
        {
            queueError = null;
            ConnectGameServer(stateData);
            // The news that it has begun may have got lost. Or the players still settle who begins.
            if (stateData.isInGame() && Link.IsConnected() && asking is not { IsDone: false })
            {
                Link.SendRequest(RequestJsons.GetBattleState());
            }
        }
        else if (queueError != null)
        {
            ShowErrorAndLeave(queueError.errorMessage2L);
        }
        else
        {
            BackToHome();
        }
    }

    /// <summary>Its answer counts only as long as the battle hasn't begun.</summary>
    private void ShowErrorAndLeave(string error) => Tell(error, false, () =>
    {
        if (!this.IsMissing())
        {
            BackToHome();
        }
    });

    /// <summary>Once, until the line is back.</summary>
    private void TellOfLoss()
    {
        if (isLossTold)
        {
            return;
        }
        isLossTold = true;
        if (stateData == null || stateData.playerID == GameServerAPI.LoginState.userID)
        {
            Tell(I2L.check_your_connection, true, null);
        }
        else
        {
            // Nobody asks whether the friend still fights, so the line may never come back.
            ShowErrorAndLeave(I2L.check_your_connection);
        }
    }

    private void Tell(string text, bool closable, Action onClosed)
    {
        if (notice == null)
        {
            notice = UIManager.ShowMessagePopup(I2L.error, text, closable, onClosed);
            notice.SetOnHidden(_ => notice = null);
        }
    }

    private void ConnectGameServer(RemoteStateData state)
    {
        var isOwn = state.playerID == GameServerAPI.LoginState.userID;
        BattleData.instance.liveMode = state.state == RemoteStateType.viewing || !isOwn ? LiveMode.LiveView : LiveMode.Live;
        // Who is queued may still have no server. The next round tells of it.
        if (!string.IsNullOrEmpty(state.data?.connection) && !Link.IsConnecting() && !Link.IsConnected())
        {
            Link.url = state.data.connection;
            Link.Connect();
        }
    }

    /// <summary>Also when the line was lost and is back: the server then tells again what it waits for.</summary>
    private void Begin()
    {
        isLossTold = false;
        notice.OrNull()?.Hide();
        // The hand signs of a lesson go on without the server.
        if (battleStage != null || !tutorialServer.IsMissing() && dialogs.Count > 0)
        {
            return;
        }
        var state = stateData;
        if (state.isInGame() || state.state == RemoteStateType.viewing)
        {
            AskForBattle(!state.isInGame() ? RequestJsons.GetInitialBattleState()
                : state.playerID == GameServerAPI.LoginState.userID ? RequestJsons.GetBattleState()
                : RequestJsons.RequestLiveView(state.playerID));
            return;
        }
        var first = startBattle ?? GetStartMessage(state);
        if (first == null)
        {
            Log.Error("Battle", "Null start request json");
            BackToHome();
            return;
        }
        Link.SendRequest(first);
    }

    /// <summary>Again until an answer tells of a battle that can be opened.</summary>
    private void AskForBattle(RequestJson request)
    {
        asking?.Stop();
        asking = Run(Link.Ask(request, () => battleStage != null, () => ShowErrorAndLeave(I2L.check_your_connection)));
    }

    internal static RequestJson GetStartMessage(RemoteStateData state) =>
        HttpConstants.Current.gameModeDictV2.TryGetValue(state.data.mode ?? "", out var mode) ? RequestJsons.StartMode(mode.startMessage) : null;

    /// <summary>What the map knows of a place.</summary>
    private static PvEBattleStage.NodeData Complete(PvEBattleStage.NodeData node)
    {
        if (Locators.DataSystem.Get<ChimeraNodeInfos>().FirstOrDefault(row => row.level == node.level && row.nodeId == node.nodeID) is { } row)
        {
            (node.background, node.music) = (row.background, row.music);
        }
        return node;
    }
}
