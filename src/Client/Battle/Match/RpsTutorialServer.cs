/*
 * Plays the hand sign stage of the tutorial by a script, between the real connection and the
 * receiver that feeds the views. StartRun puts this component's handler in place of the
 * receiver's, so jsonReceiver must be set before. From then on SendRequest answers the two choices
 * itself and passes other requests on, while OnJsonResponseEvent decides what the receiver hears.
 * WaitForGame ends the script, gives the receiver its subscription back and reports the start of
 * the battle.
 */
using System.Collections;
using Core;
using Engine;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>Hears what the battle's server answers and tells.</summary>
public interface WebSocketJsonReceiver
{
    void OnJsonResponseEvent(ResponseJson response);
}

public interface UIWebSocketJsonReceiver : WebSocketJsonReceiver
{
    void HideAllDialogs();
}

/// <summary>
/// In the lesson against another player the player always wins the hand signs and begins. This stands between the real
/// server, which gets fixed answers, and the views, which get a play of their own.
/// </summary>
public class RpsTutorialServer : Component
{
    private const float ThinkTime = .5f;
    private const float ResultTime = 2.5f;

    [NotInTemplate] public UIWebSocketJsonReceiver jsonReceiver;

    /// <summary>
    /// The server may report the battle before the result has been looked at, so the news is kept
    /// here until WaitForGame asks for it.
    /// </summary>
    private bool gameStarted;

    public void StartRun()
    {
        gameStarted = false;
        WebSocketConnector.jsonResponseEvent += OnJsonResponseEvent;
        WebSocketConnector.jsonResponseEvent -= jsonReceiver.OnJsonResponseEvent;
    }

    public void SendRequest(RequestJson message)
    {
        switch (message.messageType)
        {
            case RequestMessageType.rps_select_order:
                OnSelectOrder();
                break;
            case RequestMessageType.rps_select_rps:
                OnSelectRps(JsonHelper.GetString(message.data, "action", ""));
                break;
            default:
                BattleConnector.instance.SendRequest(message);
                break;
        }
    }

    public void OnJsonResponseEvent(ResponseJson response)
    {
        switch ((ResponseMessageType)response.messageType)
        {
            case ResponseMessageType.rps_started:
                jsonReceiver.OnJsonResponseEvent(response);
                // The choice of order opens right after the start, without waiting for the server
                // to ask.
                Tell(ResponseMessageType.choose_order_go);
                break;
            case ResponseMessageType.choose_order_go:
                // The server's own question isn't passed on, as the receiver has had one already.
                // The answer is to go first, whatever the player picks.
                BattleConnector.instance.SendRequest(RequestJsons.RpsSelectOrder(true));
                break;
            // The news may have got lost; then the next round asks for the battle.
            case ResponseMessageType.game_started or (ResponseMessageType)RequestMessageType.get_battle_state when response.success:
                gameStarted = true;
                break;
        }
    }

    /// <summary>
    /// Does nothing if WaitForGame has already removed the handler.
    /// </summary>
    protected override void Destroyed() => WebSocketConnector.jsonResponseEvent -= OnJsonResponseEvent;

    private void OnSelectOrder() => Runner.RunAfterSeconds(ThinkTime, () => Tell(ResponseMessageType.rps_go), this);

    private void OnSelectRps(string yourChoice)
    {
        // The opponent gets the sign that loses: rock meets scissor, scissor meets paper, and
        // paper or any other text meets rock.
        var result = new RpsResult
        {
            result = "win",
            your_choice = yourChoice,
            opponent_choice = yourChoice switch { "rock" => "scissor", "scissor" => "paper", _ => "rock" },
        };
        Runner.RunAfterSeconds(ThinkTime, () => Tell(ResponseMessageType.rps_result, JObject.FromObject(result, Json.Plain)), this);
        // Starts together with the delay of the answer, so of the 2.5 seconds about 2 are left to
        // look at the result.
        Run(WaitForGame());
    }

    private IEnumerator WaitForGame()
    {
        yield return new WaitSeconds(ResultTime);
        jsonReceiver.HideAllDialogs();
        yield return new WaitUntil(() => gameStarted);
        // The handlers change places before the start is told, so that what the server sends next
        // reaches the receiver directly.
        WebSocketConnector.jsonResponseEvent -= OnJsonResponseEvent;
        WebSocketConnector.jsonResponseEvent += jsonReceiver.OnJsonResponseEvent;
        Tell(ResponseMessageType.game_started);
    }

    /// <summary>
    /// Calls the receiver itself and not the event, so a made-up message doesn't come back to
    /// OnJsonResponseEvent here.
    /// </summary>
    private void Tell(ResponseMessageType type, JObject data = null) =>
        jsonReceiver.OnJsonResponseEvent(new() { json = "", jData = data, success = true, messageType = (int)type });
}
