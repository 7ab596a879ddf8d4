/*
 * Builds the actions that enter a battle, handle a friend's challenge, read the state and
 * statistics of players, and look up past battles. The queue methods go through Queue, which posts
 * the team and device to the game server and keeps the mode on the action. The history methods go
 * through History, which uses the separate battle log address and gives a Nothing action when none
 * is configured. Building an action sends nothing by itself; the caller dispatches it. The login's
 * user id is read while the action is built, so build it after login and not ahead of time.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>The way into a battle, the player's state on the server, and battles of the past.</summary>
public static partial class FluxActions
{
    /// <summary>
    /// Posts to the same tickets address as QueueTutorialPvE; the body tells them apart, here by
    /// level, there by chapterID and isForerunner.
    /// </summary>
    public static FluxAction QueuePvE(int nodeID, int level, int teamID) =>
        Queue(Type.QueuePvE, "/users/me/matches/pve/tickets", new { teamID, nodeID, level, deviceID = Platform.DeviceId }, "pve");

    /// <summary>
    /// Passes no mode to Queue, so requestData stays null, whereas QueuePvE leaves "pve" there.
    /// </summary>
    public static FluxAction QueueTutorialPvE(int nodeID, int chapterID, int teamID) =>
        Queue(Type.QueueTutorialPvE, "/users/me/matches/pve/tickets", new { teamID, nodeID, chapterID, isForerunner = true, deviceID = Platform.DeviceId });

    /// <summary>
    /// The server gets gameMode "practice", but requestData stays null. Only ranked, QueueMode and
    /// QueuePvE put a mode on the action.
    /// </summary>
    public static FluxAction QueuePracticePvP(int teamID) =>
        Queue(Type.QueuePracticePvP, "/users/me/matches", new { teamID, gameMode = "practice", deviceID = Platform.DeviceId });

    public static FluxAction QueueRankedPvP(int teamID) =>
        Queue(Type.QueueRankedPvP, "/users/me/matches", new { teamID, gameMode = "ranked", deviceID = Platform.DeviceId }, "ranked");

    public static FluxAction QueueTutorialPvP(int teamID) =>
        Queue(Type.QueueTutorialPvP, "/users/me/matches", new { teamID, gameMode = "tutorial", isForerunner = true, deviceID = Platform.DeviceId });

    /// <summary>
    /// The mode is used twice: as gameMode in the body and as requestData on the action.
    /// QueueMode("ranked", 7) therefore sends the same body as QueueRankedPvP(7), under another
    /// type.
    /// </summary>
    public static FluxAction QueueMode(string mode, int teamID) =>
        Queue(Type.QueueMode, "/users/me/matches", new { teamID, gameMode = mode, deviceID = Platform.DeviceId }, mode);

    public static FluxAction StartGauntletSession(int teamID) =>
        Request(Type.StartGauntletSession, HttpMethod.Post, Game + "/rpc/users/me/matches/gauntlet", new { teamID })
            .Changes(Belongings.Statistics | Belongings.Items);

    public static FluxAction AbandonPVE() => Request(Type.AbandonPvE, HttpMethod.Post, Game + "/rpc/users/me/matches/pve/delete-current-session")
        .Changes(Belongings.Statistics);

    public static FluxAction ChallengeFriend(int teamID, string friendID) =>
        Request(Type.ChallengeFriend, HttpMethod.Post, Game + "/users/me/challenge", new { teamID, friendID });

    /// <summary>
    /// Serves both answers: isAccept false refuses, and teamID is sent in either case.
    /// </summary>
    public static FluxAction ConfirmChallenge(bool isAccept, int teamID) =>
        Request(Type.ConfirmChallenge, HttpMethod.Post, Game + "/users/me/challenge/confirm", new { teamID, isAccept });

    /// <summary>
    /// Takes no id, because the address itself means the challenge of the logged-in player.
    /// </summary>
    public static FluxAction CancelChallenge() => Request(Type.CancelChallenge, HttpMethod.Delete, Game + "/users/me/challenge");

    public static FluxAction GetMyState() => Request(Type.GetMyState, HttpMethod.Get, Game + "/users/me/states");

    /// <summary>
    /// Signed with the HMAC keys and the access token as it stands when the action is built, unlike
    /// GetMyState, which goes through Request.
    /// </summary>
    public static FluxAction GetUserState(string userID) => SignedRequest(Type.GetUserState, HttpMethod.Get, $"{Game}/users/{Escape(userID)}/states");

    public static FluxAction GetPlayerStats() => Request(
        Type.GetPlayerStats, HttpMethod.Get, Game + "/users/me/items/player-stats?withGauntletStats=true&withHauntedStats=true&withPveStats=true")
        .Tells(Belongings.Statistics);

    public static FluxAction GetPvEProgression() => Request(Type.GetPvEProgression, HttpMethod.Get, Game + "/users/me/pve-progression");

    public static FluxAction GetMyPvPHistory(int page, int limit) => PageOfHistory(Type.GetMyPvPHistory, "pvp", GameServerAPI.LoginState.userID, page, limit);

    public static FluxAction GetMyPvEHistory(int page = 1, int limit = 20) => PageOfHistory(Type.GetMyPvEHistory, "pve", GameServerAPI.LoginState.userID, page, limit);

    public static FluxAction GetUserPvPHistory(string userId, int page = 1, int limit = 20) => PageOfHistory(Type.GetUserPvPHistory, "pvp", userId, page, limit);

    public static FluxAction GetUserPvEHistory(string userId, int page = 1, int limit = 20) => PageOfHistory(Type.GetUserPvEHistory, "pve", userId, page, limit);

    /// <summary>
    /// The battle id alone selects the record; no client_id is sent, so the battle may be
    /// anybody's.
    /// </summary>
    public static FluxAction GetUserPvPHistoryBattle(string battleUuid) =>
        History(Type.GetUserPvPHistoryBattle, address => $"{address}?type=pvp&battle_uuid={Escape(battleUuid)}");

    /// <summary>
    /// Uses the same type as the paged GetUserPvPHistory, so code that looks at the type sees both
    /// alike, and switching that type off covers both. The position is an offset from 0, not a page
    /// from 1.
    /// </summary>
    public static FluxAction GetHistoryPvP_v2(string userId, int offset = 0, int limit = 20) => PartOfHistory(Type.GetUserPvPHistory, "pvp", userId, offset, limit);

    public static FluxAction GetHistoryPvE_v2(string userId, int offset = 0, int limit = 20) => PartOfHistory(Type.GetUserPvEHistory, "pve", userId, offset, limit);

    /// <summary>
    /// Goes through the method for any user, so the action has the type GetUserPvPHistory and not
    /// GetMyPvPHistory.
    /// </summary>
    public static FluxAction GetMyHistoryPvP_v2(int offset, int limit) => GetHistoryPvP_v2(GameServerAPI.LoginState.userID, offset, limit);

    public static FluxAction GetMyHistoryPvE_v2(int offset, int limit) => GetHistoryPvE_v2(GameServerAPI.LoginState.userID, offset, limit);

    /// <summary>The server learns of stories and tutorials by itself.</summary>
    public static FluxAction CompleteStory(string storyId) => Nothing();

    public static FluxAction CompleteTutorial(string itemIdNotTutorialId) => Nothing();

    /// <param name="mode">Comes back as the mode of the dialog that decides who begins.</param>
    private static FluxAction Queue(Type type, string path, object data, string mode = null)
    {
        var action = Request(type, HttpMethod.Post, Game + path, data);
        // Stands beside data and not in it, so the body is the same with or without a mode.
        action.requestData = mode;
        return action;
    }

    /// <summary>
    /// The address is only put together when History calls the lambda. Escape turns a null userId
    /// into an empty client_id instead of throwing.
    /// </summary>
    private static FluxAction PageOfHistory(Type type, string kind, string userId, int page, int limit) =>
        History(type, address => $"{address}?type={kind}&client_id={Escape(userId)}&page={page}&limit={limit}");

    /// <summary>
    /// Only a "/v1/" with both slashes is replaced: "/v1/logs" becomes "/v2/logs", while an address
    /// that ends in "/v1" stays as it is.
    /// </summary>
    private static FluxAction PartOfHistory(Type type, string kind, string userId, int offset, int limit) => History(type, address =>
        $"{address.Replace("/v1/", "/v2/", StringComparison.Ordinal)}?type={kind}&client_id={Escape(userId)}&offset={offset}&limit={limit}");

    private static FluxAction History(Type type, Func<string, string> toUrl)
    {
        var address = HttpConstants.Current.battleLogsUrl;
        // toUrl runs only with a real address, so PartOfHistory can call Replace without a null
        // check. Without an address the action has the type Nothing, not the type that was asked
        // for.
        return string.IsNullOrEmpty(address) ? Nothing() : Request(type, HttpMethod.Get, toUrl(address));
    }
}
