/*
 * Builds the requests but sends nothing; callers such as LiveBattleProcessor hand the result to
 * BattleConnector. The private helpers at the end nest: Input adds its fields and calls Game, Game
 * calls Client, and Client calls New, which fills the JObject. Each layer puts its own pairs in
 * front, so the outermost field comes first. The public methods choose the layer and supply the
 * rest, including the turn number, which the caller has to know.
 */
#nullable enable
using Core;
using Engine;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>All that is asked of a battle's server. Names, values and their order are the server's.</summary>
public static class RequestJsons
{
    /// <summary>
    /// Goes straight to New, because its module is not the "client_input" that Client would put in
    /// front.
    /// </summary>
    public static RequestJson Authenticate(string clientId, string authToken) =>
        New(RequestMessageType.authenticate, ("module", "authenticate"), ("client_id", clientId), ("access_token", authToken));

    public static RequestJson Ping() => Client(RequestMessageType.ping, ("type", "ping"));

    /// <summary>
    /// The requests that start a battle name the device too, which Ping and Dequeue leave out.
    /// </summary>
    public static RequestJson StartPvE() => Client(RequestMessageType.start_pve, ("type", "start_pve"), Device);

    public static RequestJson StartPracticePvP() => Client(RequestMessageType.start_practice_pvp, ("type", "start_practice_pvp"), Device);

    public static RequestJson StartRankedPvP() => Client(RequestMessageType.start_ranked_pvp, ("type", "start_ranked_pvp"), Device);

    public static RequestJson StartTutorialPvP() => Client(RequestMessageType.start_tutorial_pvp, ("type", "start_tutorial_pvp"), Device);

    public static RequestJson StartChallenge() => Client(RequestMessageType.start_challenge, ("type", "start_challenge"), Device);

    /// <param name="startMessage">As the game mode says.</param>
    public static RequestJson StartMode(string startMessage) => Client(RequestMessageType.start_mode, ("type", startMessage), Device);

    public static RequestJson Dequeue() => Client(RequestMessageType.dequeue, ("type", "dequeue"));

    /// <param name="clientId">Whose battle is watched.</param>
    public static RequestJson RequestLiveView(string clientId) =>
        Client(RequestMessageType.live_view_request, ("type", "live_view"), ("action", "request_view"), ("client_id", clientId));

    public static RequestJson CancelLiveView() => Client(RequestMessageType.live_view_cancel, ("type", "live_view"), ("action", "cancel_view"));

    /// <summary>Whoever gets the link to the battle may watch it.</summary>
    public static RequestJson ShareLiveView() => Client(RequestMessageType.live_view_request, ("type", "live_view"), ("action", "share_view"));

    public static RequestJson GetBattleState() => Game(RequestMessageType.get_battle_state, "get_battle_state", Device);

    public static RequestJson GetInitialBattleState() => Game(RequestMessageType.get_initiate_log, "get_initiate_log", Device);

    /// <summary>
    /// When this is refused, LiveBattleProcessor sends AnimateDone to learn whether the battle
    /// still exists.
    /// </summary>
    public static RequestJson Ready() => Game(RequestMessageType.ready, "ready", Device);

    public static RequestJson GetLogs(int nextMessageIndex, int size) =>
        Game(RequestMessageType.get_action_logs, "get_action_logs", ("from", nextMessageIndex), ("size", size), Device);

    /// <summary>
    /// LiveViewBattleProcessor asks from 0 with a size of 9999, to get the whole battle so far in
    /// one go.
    /// </summary>
    public static RequestJson GetActionLogsForViewer(int nextMessageIndex, int size) =>
        Game(RequestMessageType.get_action_logs_for_viewer, "get_action_logs_for_viewer", ("from", nextMessageIndex), ("size", size), Device);

    /// <summary>
    /// The state is turned into JSON right here, so later changes to the object don't reach the
    /// request. A null state throws.
    /// </summary>
    public static RequestJson UpdateBattleState(object state) =>
        Game(RequestMessageType.update_battle_state, "update_battle_state", ("state", JToken.FromObject(state, Json.Shared)), ("turn_number", 0), Device);

    public static RequestJson RpsReady() => Rps(RequestMessageType.rps_ready, "ready");

    /// <param name="input">The name of the hand sign.</param>
    public static RequestJson RpsSelectRps(string input) => Rps(RequestMessageType.rps_select_rps, input.ToLowerInvariant());

    /// <summary>
    /// Shares its message type with RpsSelectNoPreference; only the action tells the three choices
    /// apart.
    /// </summary>
    public static RequestJson RpsSelectOrder(bool goFirst) => Rps(RequestMessageType.rps_select_order, goFirst ? "go_first" : "go_second");

    public static RequestJson RpsSelectNoPreference() => Rps(RequestMessageType.rps_select_order, "no_preference");

    /// <summary>
    /// The server gets a list even for a single buff: "a" is sent as ["a"].
    /// </summary>
    public static RequestJson ChooseGauntletBuff(string buff) => Buff("choose_game_buffs", ("buffs", new JArray(buff)));

    /// <summary>
    /// Has the same action as ChooseGauntletBuff; the two fields about the mobu make the
    /// difference.
    /// </summary>
    public static RequestJson ChooseRoguelikeBuff(string buffId, long mobuId, string mobuType) =>
        Buff("choose_game_buffs", ("buffs", new JArray(buffId)), ("mobu_id", mobuId), ("mobu_type", mobuType));

    public static RequestJson RerollGauntletBuff() => Buff("reroll_game_buffs");

    public static RequestJson Surrender(uint turn) => Input(RequestMessageType.surrender, "surrender", ("turn_number", turn));

    /// <summary>The game is closed in the middle of the battle.</summary>
    public static RequestJson Quit(uint turn) => Input(RequestMessageType.surrender, "surrender", ("turn_number", turn), ("reason", "quit"));

    public static RequestJson EndTurn(uint turn) => Input(RequestMessageType.end_turn, "end_turn", ("turn_number", turn));

    /// <summary>
    /// Also serves as a probe: after a reconnect LiveBattleProcessor sends it and takes a refusal
    /// to mean that the battle is over.
    /// </summary>
    public static RequestJson AnimateDone(uint turn) => Input(RequestMessageType.animate_done, "animate_done", ("turn_number", turn));

    public static RequestJson BreakAfk(uint turn) => Input(RequestMessageType.break_afk, "break_afk", ("turn_number", turn));

    /// <summary>
    /// The type says cast_card but the input says "play_card". The fighters go out twice, under two
    /// names, so a change to one list must reach the other. JArray takes over the elements:
    /// fighters 2 and 5 become [2,5], and an empty array becomes [].
    /// </summary>
    public static RequestJson CastCard(int cardUniqueId, uint turn, int[] fighters, int[] positions) => Input(
        RequestMessageType.cast_card, "play_card", ("card_id", cardUniqueId), ("turn_number", turn),
        ("target_indices", new JArray(fighters)), ("target_fighter_indices", new JArray(fighters)), ("target_positions", new JArray(positions)));

    public static RequestJson SelectCardTarget(uint cardId, uint[] cards, uint turn) =>
        Input(RequestMessageType.select_card_target, "select_card_target", ("turn_number", turn), ("target_cards", new JArray(cards)), ("card_id", cardId));

    /// <summary>
    /// The input is "cancel_card_play", with its words in another order than in the type. Making
    /// them match would change what is sent.
    /// </summary>
    public static RequestJson CancelPlayCard(uint cardId, uint turn) =>
        Input(RequestMessageType.cancel_play_card, "cancel_card_play", ("turn_number", turn), ("card_id", cardId));

    public static RequestJson LunarTribute(uint[] cards, uint turn) =>
        Input(RequestMessageType.lunar_tribute, "lunar_tribute", ("card_ids", new JArray(cards)), ("turn_number", turn));

    /// <summary>
    /// The text goes out as it is given; putting it into the form that DirectMessage.Read expects
    /// is up to the caller.
    /// </summary>
    public static RequestJson DirectMessage(string data, uint turn) =>
        Input(RequestMessageType.direct_message, "direct_message", ("turn_number", turn), ("data", data));

    private static (string, JToken) Device => ("device_id", Platform.DeviceId);

    private static RequestJson Client(RequestMessageType type, params (string, JToken)[] data) => New(type, [("module", "client_input"), .. data]);

    private static RequestJson Game(RequestMessageType type, string action, params (string, JToken)[] data) =>
        Client(type, [("type", "game_input"), ("action", action), .. data]);

    /// <summary>
    /// EndTurn(3), for example, yields module "client_input", type "game_input", action
    /// "player_input", input "end_turn", turn_number 3 and last the device_id. Device is added
    /// here, so callers must not pass it themselves.
    /// </summary>
    private static RequestJson Input(RequestMessageType type, string input, params (string, JToken)[] data) =>
        Game(type, "player_input", [("input", input), .. data, Device]);

    private static RequestJson Rps(RequestMessageType type, string action) => Client(type, ("type", "rps_input"), ("action", action), Device);

    /// <summary>
    /// Device stands before the further fields here, while Input puts it after them. Choosing and
    /// rerolling share one message type, and LiveBattleProcessor hides the roguelike choice when a
    /// response of that type arrives that no callback is waiting for.
    /// </summary>
    private static RequestJson Buff(string action, params (string, JToken)[] data) =>
        Client(RequestMessageType.game_buff_input, [("type", "game_buff_input"), ("action", action), Device, .. data]);

    /// <summary>
    /// The message type is kept beside the data, not in it; RequestingJson later works it into the
    /// number of the request.
    /// </summary>
    private static RequestJson New(RequestMessageType type, params (string Key, JToken Value)[] data)
    {
        var request = new RequestJson(type);
        foreach (var (key, value) in data)
        {
            // JObject keeps the order of insertion, so the order of the pairs is the order sent. A
            // key given twice doesn't throw: the later value replaces the earlier one in its
            // place.
            request.data[key] = value;
        }
        return request;
    }
}
