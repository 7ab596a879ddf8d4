/*
 * Pins down the requests that the FluxActions creators make, as text and against a running server.
 * CreateAll builds one list of actions; the first test turns it into lines with Describe and
 * compares them by position with the Requests table, the second sends the actions one after
 * another. The third test covers the opposite case, creators that must give an action without an
 * address and calls that are switched off. Both users of CreateAll log in first, since requests
 * carry the player's id and tokens from GameServerAPI.LoginState. A new creator needs a call in
 * CreateAll and a line at the same place in the table.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>Every request that the store can make, as the services expect it, and that the server knows it.</summary>
public sealed class CreatorTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>
    /// The id passed wherever a creator needs another player; Describe writes it as OTHER. It
    /// doesn't have to reach the request: GetMobu(0, 1, Other) is expected as
    /// game/fighters/1?mobuType=starter, without the id.
    /// </summary>
    private const string Other = "0b7e9c1a-6a54-4c11-9d3e-0d1f0a5b7c21";

    // Type, authorisation, method, address, body. "ME" is the player's id, "DEVICE" this machine's.
    private const string Requests = """
        LoginByEmail none POST account/public/auth/login {"email":"ann@example.com","password":"961249c2c5814e84f84ce3901fa673f696bb878009106fd5e77252c660803129"} x-captcha:c, then saves
        LoginAnonymous none POST game/rpc/users/create-guest x-device:DEVICE, then saves
        AnonymousLinkEmail token POST game/users/me/link-with {"name":"Ann","email":"ann@example.com","password":"961249c2c5814e84f84ce3901fa673f696bb878009106fd5e77252c660803129","service":"email"}, then saves
        RefreshToken none POST account/public/auth/token/refresh {"refreshToken":"REFRESH"} x-device:DEVICE, then saves
        Verify2FA token:mfa POST account/public/users/me/settings/2fa/verify {"passCode":"123"}, then saves
        RegisterByEmailV2 none POST account/public/auth/register {"email":"ann@example.com","password":"961249c2c5814e84f84ce3901fa673f696bb878009106fd5e77252c660803129"}, then saves
        VerifyEmail none POST account/public/auth/verify-otp {"email":"ann@example.com","otp":"123"}
        RequestVerifyEmail none POST account/public/auth/resend-verify-register-email {"email":"ann@example.com"}
        GetQJProfile token GET account/private/profiles/me
        GetQJProfile token:try GET account/private/profiles/me
        CreateProfile token POST game/users/me/profiles?withRanking=true {"name":"Ann"}
        UpdateName token PATCH game/users/me/profiles?withRanking=true {"name":"Ann"}
        UpdateAvatar token PATCH game/users/me/profiles?withRanking=true {"avatar":"0;0"}
        GetMyProfile signatureHmac:ACCESS GET game/users/me/profiles?withRanking=true
        GetProfileBadge none POST graphql {"query":"query QueryBadge($ownerFilter: BadgeOwnerFilter) { badges(ownerFilter: $ownerFilter) { results { id description obtainedAt imageUrl name } } }","variables":{"ownerFilter":{"obtained":true,"owner":"0x1","unobtained":false}}}
        GetClientData token GET game/users/me/settings
        SetClientData token POST game/users/me/settings {"setting":{"progression":{"tutorial":2}},"_lastUpdate":0,"forceChanges":false}
        PushRelayAuthorize token POST push/private/auth/authorize {"platform":"tovren","provider":"pushrelay"}
        PushRelayRefreshToken token POST push/private/auth/refresh {"platform":"tovren","provider":"pushrelay"}
        PushRelayPublishMessage token POST push/private/message {"message":{"msg":{"a":1}},"platform":"tovren","provider":"pushrelay"}
        GetMyMobus token GET game/users/me/fighters?mobuType=starter&offset=0&limit=100
        GetMyMobus token GET game/users/me/fighters?mobuType=kavri&offset=0&limit=100&equipments=rune&equipments=nothing&mobuClasses=Beast&mobuClasses=Dusk
        GetMyMobus token GET game/users/me/fighters?mobuType=kavri&offset=5&limit=10&pureness=4&name=a%26b%20c&equipments=charm&cards=beast-back-02&ids=7&ids=9
        GetMyMobu token GET game/users/me/fighters/1?mobuType=starter
        GetMobu none GET game/fighters/1?mobuType=starter
        GetMyMobuConfigs token GET game/users/me/fighters/configs?offset=0&limit=100
        GetMyMobuConfig token GET game/users/me/fighters/1/configs?mobuType=starter
        UpsertMobuConfig token POST game/users/me/fighters/1/configs?mobuType=starter {"id":0,"charmPoints":{"Eyes":{"charm":"","points":{}}},"runes":[],"mobuID":1,"mobuType":"starter","isCurrent":true}
        CreateTeam token POST game/users/me/teams {"name":"A","fighters":[{"id":2,"mobuType":"starter","position":1},{"id":98,"mobuType":"kavri","position":0}]}
        UpdateTeam token PUT game/users/me/teams/77 {"name":"A","fighters":[{"id":2,"mobuType":"starter","position":1},{"id":98,"mobuType":"kavri","position":0}]}
        GetMyTeams token GET game/users/me/teams?limit=100&offset=0
        GetMyTeam token GET game/users/me/teams/77
        DeleteTeam token DELETE game/users/me/teams/77 [teamID=77]
        UpgradePartMobu token PUT game/users/me/starter-mobus {"mobuID":1,"partType":"eyes"}
        AwakenMobu token PUT game/users/me/starter-mobus {"mobuID":1}
        GetMilestoneMobu token GET game/users/me/starter-mobus/1/milestone
        ClaimMilestoneMobu token POST game/rpc/users/me/starter-mobus/1/claim-upgrade-milestone
        QueuePvE token POST game/users/me/matches/pve/tickets {"teamID":3,"nodeID":1,"level":2,"deviceID":"DEVICE"} (pve)
        QueueTutorialPvE token POST game/users/me/matches/pve/tickets {"teamID":3,"nodeID":1,"chapterID":2,"isForerunner":true,"deviceID":"DEVICE"}
        QueuePracticePvP token POST game/users/me/matches {"teamID":3,"gameMode":"practice","deviceID":"DEVICE"}
        QueueRankedPvP token POST game/users/me/matches {"teamID":3,"gameMode":"ranked","deviceID":"DEVICE"} (ranked)
        QueueTutorialPvP token POST game/users/me/matches {"teamID":3,"gameMode":"tutorial","isForerunner":true,"deviceID":"DEVICE"}
        QueueMode token POST game/users/me/matches {"teamID":3,"gameMode":"blitz","deviceID":"DEVICE"} (blitz)
        StartGauntletSession token POST game/rpc/users/me/matches/gauntlet {"teamID":3}
        AbandonPvE token POST game/rpc/users/me/matches/pve/delete-current-session
        ChallengeFriend token POST game/users/me/challenge {"teamID":3,"friendID":"OTHER"}
        ConfirmChallenge token POST game/users/me/challenge/confirm {"teamID":3,"isAccept":false}
        CancelChallenge token DELETE game/users/me/challenge
        GetMyState token GET game/users/me/states
        GetUserState signatureHmac:ACCESS GET game/users/OTHER/states
        GetPlayerStats token GET game/users/me/items/player-stats?withGauntletStats=true&withHauntedStats=true&withPveStats=true
        GetPvEProgression token GET game/users/me/pve-progression
        GetMyPvPHistory token GET logs/v1/?type=pvp&client_id=ME&page=1&limit=20
        GetMyPvEHistory token GET logs/v1/?type=pve&client_id=ME&page=1&limit=20
        GetUserPvPHistory token GET logs/v1/?type=pvp&client_id=OTHER&page=1&limit=20
        GetUserPvEHistory token GET logs/v1/?type=pve&client_id=OTHER&page=1&limit=20
        GetUserPvPHistoryBattle token GET logs/v1/?type=pvp&battle_uuid=b-1
        GetUserPvPHistory token GET logs/v2/?type=pvp&client_id=OTHER&offset=0&limit=20
        GetUserPvEHistory token GET logs/v2/?type=pve&client_id=OTHER&offset=0&limit=20
        GetUserPvPHistory token GET logs/v2/?type=pvp&client_id=ME&offset=20&limit=10
        GetUserPvEHistory token GET logs/v2/?type=pve&client_id=ME&offset=20&limit=10
        GetUserItems token GET game/users/me/items?offset=0&limit=500
        GetUserItems token GET game/users/me/items?limit=100&itemIDs=gold&itemIDs=gem
        CraftItem token POST game/users/me/items/craft {"itemID":"wood","quantity":1}
        CraftRuneCharm token POST game/users/me/items/craft {"recipeID":"r1","quantity":2,"utilitySlots":["u"]}
        Disenchant token POST game/users/me/items/disenchant {"charms":[{"itemId":"c1","quantity":1}],"runes":[{"itemId":"r1","quantity":2}]}
        GetCraftingStats token GET game/users/me/crafting/stats
        GetUserDailyReward token GET game/users/me/events/welcome (welcome)
        GetListDailyReward token GET game/events?limit=1&offset=0
        ClaimDailyReward token POST game/users/me/events/welcome/rewards {"id":"1"} (welcome)
        ReclaimDailyReward token POST game/rpc/events/reclaim {"eventID":"welcome","date":5} (welcome)
        GetUserLevelRewards token GET game/users/me/levels/reward?offset=0&limit=100
        ClaimUserLevelRewards token POST game/users/me/levels/reward
        ClaimUserLevelRewards token POST game/users/me/levels/reward {"level":3}
        ConsumePotion token POST game/rpc/users/me/items/consume-potion {"itemID":"p","potionID":"p","quantity":1,"mobuID":1,"mobuType":"starter"}
        ConsumePotion token POST game/rpc/users/me/items/consume-potion {"itemID":"p","potionID":"p","quantity":1}
        ClaimAfkReward token POST game/users/me/items/claim-afk-reward
        ClaimMilestoneReward token POST game/users/me/items/claim-milestone-reward {"chapterID":1,"milestone":2}
        ClaimSelectionPack token POST game/rpc/users/me/items/box/claim-selection-pack {"items":[{"id":"a","quantity":1}]}
        ClaimRandomPack token POST game/rpc/users/me/items/box/claim-random-pack {"quantity":1}
        ConvertItem token POST game/rpc/users/me/convert-items {"fromItemID":"a","toPackID":"p","fromQuantity":2,"selectedItems":[{"id":"b","quantity":1}]}
        GetShops none GET game/shops?offset=0&limit=100
        GetMyProducts token GET game/users/me/shops/s/tabs/t/products?limit=100&offset=0
        BuyProduct token POST game/users/me/shops/s/tabs/t/products {"productID":"p","quantity":1}
        UnlockAllItemsForTest token POST game/rpc/users/ME/cheats/unlock-item {"quantity":20}
        UnlockAllItemsForTest token POST game/rpc/users/ME/cheats/unlock-item {"quantity":20,"seasonID":1}
        UnlockAllItemsForTest token POST game/rpc/users/ME/cheats/unlock-item {"quantity":1,"itemIDs":["gold"]}
        UnlockAllNodesForTest token POST game/rpc/users/ME/cheats/unlock-pve
        SearchUser none GET game/users/profiles?keyword=a%26b&offset=0&limit=100
        GetProfile none GET game/users/OTHER/profiles?withRanking=true
        GetFriends token GET game/users/me/friends?offset=0&limit=100
        GetFriendsWithState token GET game/users/me/friends/states?offset=0&limit=100
        GetFriend token GET game/users/me/friends/OTHER
        AddFriend token POST game/users/me/friends {"friendID":"OTHER"}
        AcceptFriend token PUT game/users/me/friends/OTHER
        Unfriend token DELETE game/users/me/friends/OTHER [friendID=OTHER]
        RejectFriend token DELETE game/users/me/friends/OTHER [friendID=OTHER]
        RejectAllFriendRequests token DELETE game/users/me/friends/friend-requests
        GetBlockedUsers token GET game/users/me/friends/block?limit=100&offset=0
        GetBlockedUser token GET game/users/me/friends/block?limit=100&offset=0&userID=OTHER
        BlockUser token POST game/users/me/friends/block {"blockID":"OTHER"} [userID=OTHER]
        UnblockUser token DELETE game/users/me/friends/unblock/OTHER [userID=OTHER]
        GetMails token GET game/users/me/mails?limit=100&offset=0
        ReadMails token PUT game/users/me/mails {"ids":[12],"isRead":true}
        DeleteMails token DELETE game/users/me/mails {"ids":[12]}
        ClaimMails token PATCH game/users/me/mails/rewards {"ids":[12]}
        GetNews token GET news/news?limit=50&offset=0&lang=none
        LogOut token POST account/private/auth/logout
        """;

    /// <summary>
    /// Makes the actions anew for the test that calls it, in the order of the Requests table,
    /// because the two are paired by position. Call it after LogIn: without a login RefreshToken
    /// and LogOut give actions that have no address, as the last test shows, and their lines would
    /// not match.
    /// </summary>
    private static List<FluxAction> CreateAll()
    {
        // One team serves CreateTeam and UpdateTeam. Its id 77 goes into the address of the update
        // and is in neither body, so the line for CreateTeam has no 77 at all. The first fighter
        // sets no mobuType and is expected as "starter", the default, while the second one shows
        // that another type and a position of 0 are written out too.
        var team = new TeamData { id = 77, name = "A", fighters = [new() { id = 2, position = 1 }, new() { id = 98, mobuType = MobuType.kavri }] };
        // Sets nothing but one charm slot, so the expected body also shows what is filled in
        // around it: an id of 0, no runes, and a mobuID of 1 with the type starter, which match
        // the key "starter_1_me" given to UpsertMobuConfig.
        var config = new MobuConfig { charmPoints = { [PartType.Eyes] = new() { charm = "" } } };
        return
        [
            FluxActions.LoginByEmail(" Ann@Example.com ", "aa", "c"), FluxActions.LoginAnonymous(), FluxActions.AnonymousLinkEmail(" Ann ", "ANN@example.com", "aa"),
            FluxActions.RefreshToken(), FluxActions.Verirfy2FA("123", "mfa"), FluxActions.RegisterStep1("Ann@example.com", "aa"),
            FluxActions.RegisterStep2("Ann@example.com", "123"), FluxActions.ResendVerifyEmail(" Ann@example.com"), FluxActions.GetQJProfile(),
            FluxActions.VerifyAccessToken("try"), FluxActions.CreateProfile("Ann"), FluxActions.UpdateName("Ann"), FluxActions.UpdateAvatar("0;0"),
            FluxActions.GetMyProfile(), FluxActions.GetProfileBadges("0x1"), FluxActions.GetClientData(),
            FluxActions.SetClientData(new() { data = new() { common = null, delegation = null, progression = new() { tutorial = 2 } } }),
            FluxActions.PushRelayAuthorize(), FluxActions.PushRelayRefresh(), FluxActions.PushRelayPublishMessage(new { a = 1 }),
            FluxActions.GetMyMobus(MobuType.starter), FluxActions.GetMyMobus(MobuType.kavri, 0, 100, 0, "", true, false, true, null, [MobuClass.Beast, MobuClass.Dusk]),
            FluxActions.GetMyMobus("kavri", 5, 10, 4, "a&b c", hasCharm: true, cards: ["beast-back-02"], ids: [7, 9]), FluxActions.GetMyMobu("starter", 1),
            FluxActions.GetMobu(0, 1, Other), FluxActions.GetMyMobuConfigs(), FluxActions.GetMyMobuConfig("starter_1_me"),
            FluxActions.UpsertMobuConfig("starter_1_me", config), FluxActions.CreateTeam(team), FluxActions.UpdateTeam(team), FluxActions.GetMyTeams(),
            FluxActions.GetMyTeam(77), FluxActions.DeleteTeam(77), FluxActions.UpgradePartMobu(1, PartType.Eyes), FluxActions.AwakenMobu(1),
            FluxActions.GetMilestoneMobu(1), FluxActions.ClaimMilestoneMobu(1), FluxActions.QueuePvE(1, 2, 3), FluxActions.QueueTutorialPvE(1, 2, 3),
            FluxActions.QueuePracticePvP(3), FluxActions.QueueRankedPvP(3), FluxActions.QueueTutorialPvP(3), FluxActions.QueueMode("blitz", 3),
            FluxActions.StartGauntletSession(3), FluxActions.AbandonPVE(), FluxActions.ChallengeFriend(3, Other), FluxActions.ConfirmChallenge(false, 3),
            FluxActions.CancelChallenge(), FluxActions.GetMyState(), FluxActions.GetUserState(Other), FluxActions.GetPlayerStats(), FluxActions.GetPvEProgression(),
            FluxActions.GetMyPvPHistory(1, 20), FluxActions.GetMyPvEHistory(), FluxActions.GetUserPvPHistory(Other), FluxActions.GetUserPvEHistory(Other),
            FluxActions.GetUserPvPHistoryBattle("b-1"), FluxActions.GetHistoryPvP_v2(Other), FluxActions.GetHistoryPvE_v2(Other),
            FluxActions.GetMyHistoryPvP_v2(20, 10), FluxActions.GetMyHistoryPvE_v2(20, 10), FluxActions.GetUserItems(), FluxActions.GetUserItems(["gold", "gem"]),
            FluxActions.CraftItem("wood", 1), FluxActions.CraftRuneCharm("r1", 2, ["u"]), FluxActions.Disenchant(new() { ["c1"] = 1 }, new() { ["r1"] = 2 }),
            FluxActions.GetCraftingStats(), FluxActions.GetUserDailyReward("welcome"), FluxActions.GetListDailyReward(), FluxActions.ClaimDailyReward("1", "welcome"),
            FluxActions.ReclaimDailyReward(5, "welcome"), FluxActions.GetUserLevelRewards(), FluxActions.ClaimUserLevelRewards(), FluxActions.ClaimUserLevelRewards(3),
            FluxActions.ConsumePotion("p", 1, 1, "starter"), FluxActions.ConsumePotion("p", 1, null, null), FluxActions.ClaimAfkReward(),
            FluxActions.ClaimMilestoneReward(1, 2), FluxActions.ClaimSelectionPack("box", [("a", 1)]), FluxActions.ClaimRandomPack("box", 1),
            FluxActions.ConvertItem("a", 2, "not sent", "p", [("b", 1)]), FluxActions.GetShops(), FluxActions.GetMyProducts("s", "t"),
            FluxActions.BuyProduct("s", "t", "p", 1), FluxActions.UnlockAllItemsForTest(), FluxActions.UnlockAllItemsOfSeason(1),
            FluxActions.UnlockOneItemForTest("gold", 1), FluxActions.UnlockAllNodesForTest(), FluxActions.SearchUser("a&b"), FluxActions.GetProfile(Other),
            FluxActions.GetFriends(), FluxActions.GetFriendsWithState(), FluxActions.GetFriend(Other), FluxActions.AddFriend(Other), FluxActions.AccceptFriend(Other),
            FluxActions.Unfriend(Other), FluxActions.RejectFriend(Other), FluxActions.RejectAllFriendRequests(), FluxActions.GetBlockedUsers(),
            FluxActions.GetBlockedUser(Other), FluxActions.BlockUser(Other), FluxActions.UnblockUser(Other), FluxActions.GetMails(), FluxActions.ReadMails([-5, 12]),
            FluxActions.DeleteMails([12, -5]), FluxActions.ClaimMails([12]), FluxActions.GetNews(), FluxActions.LogOut(),
        ];
    }

    /// <summary>
    /// Compares text and sends none of the created actions, so an address or a body may name things
    /// that the server doesn't have, such as team 77. What the server makes of the same actions is
    /// left to the next test.
    /// </summary>
    [Fact]
    public void Every_creator_makes_the_request_that_its_service_expects()
    {
        // The login has to be complete before the addresses are replaced below, because it still
        // talks to the server. It also supplies the id and the tokens that Describe looks for.
        using var client = new RunningClient(house.Server).LogIn();
        // Short names take the place of the real base addresses, so that a line shows which
        // service a creator picks: "game" gives game/users/me/teams, "push" gives
        // push/private/message. They must be in place before CreateAll runs. The battle logs get a
        // v1 address alone, and the lines with logs/v2/ show that the v2 creators work theirs out
        // from it.
        var env = HttpConstants.Current;
        (env.accountApi2, env.tovrenApi, env.cmsUrl, env.pushrelay.serviceUrl, env.graphQLUrl, env.battleLogsUrl) = ("account", "game", "news", "push", "graphql", "logs/v1/");
        // Describing has to happen while the player is logged in, as it swaps his id and tokens
        // for fixed words.
        var made = CreateAll().ConvertAll(Describe);
        // Zip stops at the shorter side, so this compares what both sides have, and Assert.All
        // reports the pairs that differ together instead of stopping at the first. A call left out
        // in the middle shifts the rest and makes all the later pairs that differ fail with it;
        // look at the first one. The table is cut at '\n', so the source has to keep plain line
        // feeds, or the lines would end in a carriage return.
        Assert.All(Requests.Split('\n').Zip(made), pair => Assert.Equal(pair.First, pair.Second));
        // Catches what Zip drops: a creator added at the end without a line, or a line without a
        // creator, would pass the comparison above.
        Assert.Equal(Requests.Split('\n').Length, made.Count);
    }

    /// <summary>
    /// Sends the same actions to the server and collects those that it fails to understand. A
    /// refusal for reasons of the game is fine here, since the arguments name teams, friends and
    /// products that need not exist; the test is about addresses, bodies and signatures.
    /// </summary>
    [Fact]
    public void The_server_knows_every_request()
    {
        // Here the requests do go out, so the client keeps the addresses that it starts with and
        // none are replaced.
        using var client = new RunningClient(house.Server).LogIn();
        // GetRemoteConfig has no line in the table and is added for this test; actions without an
        // address are passed over. LogOut is the last entry of CreateAll, so the requests that
        // need a token are sent before it. An answer counts as unknown if its message is one of
        // the two texts, if its code is 0 or from 500 to 999, or if the signature was refused. A
        // code such as 401002 is outside that range and passes, and so does an answer without an
        // error.
        var unknown = CreateAll().Append(FluxActions.GetRemoteConfig()).Where(action => action.url != null).Select(client.Send)
            .Where(done => done.error is { errorMessage: "There is no such page." or "Invalid JSON format" } or { errorCode: 0 or >= 500 and < 1000 } or { errorStatus: "ERR_INVALID_SIGNATURE" })
            .Select(done => $"{done.Type} {done.url}: {done.error.errorMessage}");
        // The query is lazy, so the sending starts here, with the client still alive. On a failure
        // the strings name type, address and message of each request that was not understood.
        Assert.Empty(unknown);
    }

    /// <summary>
    /// Three ways to send nothing: the creator lacks what it needs, its input holds nothing to
    /// send, or the call is switched off in the settings. The client must get through all of them
    /// without one answer from the server.
    /// </summary>
    [Fact]
    public void Where_nothing_can_be_sent_nothing_is()
    {
        // There is no LogIn on purpose: without tokens RefreshToken and LogOut have nothing to
        // work with.
        using var client = new RunningClient(house.Server);
        // Fetched after the client is made, so that the changes below apply to the settings that
        // this client runs with.
        var env = HttpConstants.Current;
        // Set before the actions are made, because the two history creators in the list have to
        // find it like this and give up.
        env.battleLogsUrl = "";
        // The mail calls show the edge of a rule seen in CreateAll: there -5 is dropped beside 12,
        // here it is the sole id, and an empty list of ids is not worth a request.
        FluxAction[] actions =
        [
            FluxActions.RefreshToken(), FluxActions.LogOut(), FluxActions.GetProfileBadges("0x1"), FluxActions.GetUserPvEHistory("a"), FluxActions.GetMyHistoryPvE_v2(0, 1),
            FluxActions.ReadMails([-5]), FluxActions.DeleteMails([-5]), FluxActions.CompleteStory("a"), FluxActions.CompleteTutorial("a"),
        ];
        // A creator with nothing to send still returns an action, not null. It is known by the
        // type 0 together with a missing address, and code that handles actions has to expect that
        // pair.
        Assert.All(actions, action => Assert.Equal((0, null), (action.actionType, action.url)));
        // GetShops suits this check because it needs no authorisation, as its line in the table
        // says, so the missing login can't be what stops it.
        env.featureSetting.disableAPIs.Add(FluxActions.Type.GetShops);
        // The two ways of dispatching report a switched-off call differently: a single one comes
        // back as an action of type 0, while a list counts as done and gives true, so that whoever
        // waits for it can go on.
        Assert.Equal((0, true), (client.Send(FluxActions.GetShops()).actionType, client.Wait(GameServerAPI.DispatchListAsync(FluxActions.GetShops()))));
        // Nobody must believe that he has bought something.
        env.featureSetting.disableAPIs.Add(FluxActions.Type.BuyProduct);
        // The true that a list gives for a switched-off call must not carry over to a purchase
        // sent alone; its IsSucceed has to stay false.
        Assert.False(client.Send(FluxActions.BuyProduct("a", "b", "c", 1)).IsSucceed);
        // The results above could also come from requests that were sent and refused. That no
        // answer was recorded since the client was made rules this out, for the switched-off calls
        // too.
        Assert.Empty(client.Answered);
    }

    /// <summary>
    /// Writes an action as one line of the table: type, authorisation, method and address, then
    /// body, header, request data and the action's own entries if there are any. DeleteTeam(77) has
    /// no body, header or request data but one entry, and becomes "DeleteTeam token DELETE
    /// game/users/me/teams/77 [teamID=77]". It needs a logged-in player with an id and both tokens,
    /// because string.Replace throws when the text to look for is null or empty.
    /// </summary>
    private static string Describe(FluxAction action)
    {
        // A token that belongs to the action itself follows a colon. VerifyAccessToken("try")
        // gives "token:try", while GetQJProfile() gives plain "token".
        var auth = $"{action.auth.auth}{(string.IsNullOrEmpty(action.auth.token) ? "" : ":" + action.auth.token)}";
        // The order here is the order of the columns, and a null word leaves no gap. The body is
        // compared as written text, so the order of its properties counts. Single() allows one
        // extra header: a creator that sets two, or an empty set, makes the test throw. Brackets
        // tell the last two apart, round for requestData as in "(pve)", square for the entries
        // that the action holds as a collection.
        string?[] words =
        [
            $"{action.Type}", auth, action.method.ToString().ToUpperInvariant(), action.url,
            action.data == null ? null : Json.Shared.Write(action.data),
            action.extraHeaders?.Select(header => $"{header.Key}:{header.Value}").Single(),
            action.requestData == null ? null : $"({action.requestData})",
            action.Count == 0 ? null : $"[{string.Join(',', action.Select(entry => $"{entry.Key}={entry.Value}"))}]",
        ];
        // Looks one step ahead in the chain of follow-up actions. The six creators that log in,
        // link, refresh, verify by 2FA or register must be followed by PersistData, or the tokens
        // they bring would not be kept.
        var line = string.Join(' ', words.Where(word => word != null)) + (action.next?.Type == FluxActions.Type.PersistData ? ", then saves" : "");
        // Read at the time of describing, so it has to be the same login that the actions were
        // made with.
        var login = GameServerAPI.LoginState;
        // What differs from run to run gives way to fixed words, which keeps the table constant:
        // client_id= followed by the player's id becomes client_id=ME, and the signature's token
        // becomes signatureHmac:ACCESS.
        return line.Replace(Platform.DeviceId, "DEVICE").Replace(login.userID, "ME").Replace(login.accessToken, "ACCESS").Replace(login.refreshToken, "REFRESH").Replace(Other, "OTHER");
    }
}
