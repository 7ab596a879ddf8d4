/*
 * Leads a direct connection from the url to the battle scene. Connect stores the choices and runs
 * Queue, which waits for the link and sends the start message of the mode. From then on the server
 * sets the pace: OnJsonResponseEvent answers each step with the stored choices, asks for the
 * battle state once the game has started, and hands that state to Open, which preloads and loads
 * the scene. A timeout or a failed reply ends in GiveUp, which destroys the instance.
 */
using System.Collections;
using Engine;
using MobuCore.Singleton;
using UIManagement;

namespace Mobu;

/// <summary>
/// Starts a battle at a battle server whose address is known, without the queue of the game. It answers with choices made
/// before whatever the server asks until the battle begins.
/// </summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, "", false, SceneNames.Splash, SceneNames.CardBattle)]
public sealed class DirectConnectGameServer : VessaSingleton<DirectConnectGameServer>
{
    /// <summary>
    /// Measured with Time.RealNow from the moment Queue asks the link to connect.
    /// </summary>
    private const float LongestWait = 10;

    /// <summary>
    /// Set by Connect before Queue runs, and read only when the server asks for them.
    /// </summary>
    private RPS rps;
    private bool goFirst;

    private static BattleConnector Link => BattleConnector.instance;

    /// <param name="url">Of a websocket.</param>
    public void Connect(string url, GameMode mode, RPS rps, bool goFirst)
    {
        (this.rps, this.goFirst) = (rps, goFirst);
        // The loading is known by the name of the owner. Destroyed hides it by the same name, so
        // the name must not change in between.
        UIManager.ShowLoading(Owner.Name);
        // Otherwise home would lead the player into the same battle.
        MatchMaker.LockChecking();
        var now = Time.UtcNow.ToUnixTimeS();
        // A second call ends the wait of the first; otherwise two routines would each send a start
        // message over the one link.
        StopRoutines();
        Run(Queue(new()
        {
            lastTimeOnline = now,
            playerID = GameServerAPI.LoginState.userID,
            previousState = RemoteStateType.idle,
            state = RemoteStateType.queued,
            data = new() { connection = url, mode = mode.stateMode },
        }));
    }

    protected override void Start()
    {
        // The event is static and would keep calling this object after its end, so the handler is
        // taken off as soon as the object is gone.
        WebSocketConnector.jsonResponseEvent += OnJsonResponseEvent;
        WhenGone(() => WebSocketConnector.jsonResponseEvent -= OnJsonResponseEvent);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        UIManager.HideLoading(Owner.Name);
    }

    private IEnumerator Queue(RemoteStateData state)
    {
        Link.url = state.data.connection;
        Link.Connect();
        var start = Time.RealNow;
        while (!Link.IsConnected())
        {
            // Checked only while there is no connection, so a link that is ready at once sends its
            // message without losing a frame.
            if (Time.RealNow - start > LongestWait)
            {
                GiveUp("The server doesn't answer.");
                // The link is given up here, so the routine must not reach the request below.
                yield break;
            }
            yield return null;
        }
        Link.SendRequest(GetStartMessage(state));
    }

    /// <summary>The oldest modes have a request of their own, which a server that is tried out should know as well.</summary>
    private static RequestJson GetStartMessage(RemoteStateData state) => state.data.mode switch
    {
        QueueModeType.practice => RequestJsons.StartPracticePvP(),
        QueueModeType.ranked => RequestJsons.StartRankedPvP(),
        QueueModeType.tutorial => RequestJsons.StartTutorialPvP(),
        QueueModeType.challenge => RequestJsons.StartChallenge(),
        _ => LoadingController.GetStartMessage(state),
    };

    /// <summary>
    /// A failed reply ends the attempt, whatever step it belongs to, and types without a case are
    /// passed over. The labels come from two enums, since the battle state arrives under the number
    /// of its request and the other steps under numbers of responses.
    /// </summary>
    private void OnJsonResponseEvent(ResponseJson reply)
    {
        if (!reply.success)
        {
            Log.Error($"[sim] Fail to {reply.messageName}");
            GiveUp(reply.error);
            return;
        }
        switch (reply.messageType)
        {
            case (int)RequestMessageType.get_battle_state:
                Run(Open(BattleGameInfo.FromJObject(reply.jData)));
                break;
            case (int)ResponseMessageType.rps_started:
                Answer(reply, RequestJsons.RpsReady());
                break;
            case (int)ResponseMessageType.rps_go:
                Answer(reply, RequestJsons.RpsSelectRps($"{rps}"));
                break;
            case (int)ResponseMessageType.rps_result:
                Log.Info("[sim] rps_result");
                break;
            case (int)ResponseMessageType.choose_order_go:
                Answer(reply, RequestJsons.RpsSelectOrder(goFirst));
                break;
            case (int)ResponseMessageType.game_started:
                Answer(reply, RequestJsons.GetBattleState());
                break;
        }
    }

    private static void Answer(ResponseJson told, RequestJson request)
    {
        Log.Info("[sim] " + told.messageName);
        Link.SendRequest(request);
    }

    private static IEnumerator Open(BattleGameInfo info)
    {
        Log.Info("[sim] get_battle_state success");
        BattleData.instance.liveMode = LiveMode.Live;
        // The battle is preloaded to its end before the views are destroyed and the scene changes.
        yield return LoadingController.PreloadBattle(LoadingController.Prepare(info));
        UIManager.HideAllButSystem(isDestroy: true);
        Main.LoadScene(SceneNames.CardBattle);
    }

    /// <summary>Otherwise it would go on to answer in place of the player.</summary>
    private static void GiveUp(string reason)
    {
        // Ending the instance also hides the loading and removes the event handler. What follows
        // uses static members only, so it doesn't depend on the instance; the unlocking undoes the
        // lock taken in Connect.
        DestroyInstance();
        Link.Disconnect();
        MatchMaker.UnlockChecking();
        UIManager.ShowMessagePopup(I2L.error, reason);
    }
}
