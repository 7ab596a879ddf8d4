/*
 * Feeds canned replies through GameServerAPI.Dispatch and checks the player states that result.
 * Each test begins with Start, which installs a host and small data tables and logs in as `Me`;
 * Reply then wraps a response in an action and dispatches it. The states live in static members,
 * so the order of replies within a test matters: later ones build on what earlier ones left. Only
 * the paging test needs a web server, a local one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Core;
using Engine;
using Xunit;
using static Mobu.FluxActions.Type;

namespace Mobu.Tests.Net;

/// <summary>How replies change the player's states.</summary>
public sealed class ReducerTests : IDisposable
{
    /// <summary>
    /// Becomes the logged-in user in Start. It ends the packed mobu ids, as in `starter_5_` plus
    /// this value, and decides which side of a friend entry is the other person.
    /// </summary>
    private const string Me = "11111111-1111-1111-1111-111111111111";

    /// <summary>
    /// Just enough rows for the tests: 60 exp, for example, lies between the thresholds 50 and 90
    /// and so gives level 3.
    /// </summary>
    private static readonly string Tables =
        """
        [
          { "$type": "Mobu.ItemInfos", "_items": [ { "id": "gold" }, { "id": "feature_x" } ] },
          { "$type": "Mobu.FeatureInfos", "_items": [ { "itemId": "feature_x", "unlockNotify": true } ] },
          { "$type": "Mobu.ExpLevelInfos", "_items": [ { "level": 1, "exp": 0 }, { "level": 2, "exp": 10 }, { "level": 3, "exp": 50 }, { "level": 4, "exp": 90 } ] },
          { "$type": "Mobu.CraftingExpLevelInfos", "_items": [ { "craftingLevel": 1 }, { "craftingLevel": 2, "craftingExp": 5 }, { "craftingLevel": 3, "craftingExp": 9 } ] }
        ]
        """;

    /// <summary>
    /// xUnit creates a new instance for each test and disposes it afterwards, so the static locator
    /// does not carry one test's tables into the next.
    /// </summary>
    public void Dispose() => Locator<DataSystem>.Set(null!);

    /// <summary>
    /// The caller must dispose the host. The login comes last and gives later replies the user they
    /// belong to.
    /// </summary>
    private static Host Start()
    {
        var host = new Host();
        var data = new DataSystem();
        Locator<DataSystem>.Set(data);
        GameDataReader.Apply(GameDataReader.Read(Encoding.UTF8.GetBytes(Tables)), data);
        Reply(LoginByEmail, $$"""{"userID":"{{Me}}","accessToken":"a"}""");
        return host;
    }

    /// <summary>Lets an action go through the store as if a service had answered it.</summary>
    private static FluxAction Reply(FluxActions.Type type, string? response, params (string Key, object Value)[] entries)
    {
        // The entries are the request's own parameters, needed where the reply does not repeat
        // them, such as `teamID` on a deletion. A null response carries no error, and its effect
        // depends on the action: DeleteTeam then changes nothing, while Unfriend still removes the
        // friend.
        var action = new FluxAction((int)type, entries.ToDictionary(entry => entry.Key, entry => entry.Value)) { response = response };
        GameServerAPI.Dispatch(action);
        return action;
    }

    /// <summary>
    /// Keeps the order of the items, so comparisons check position as well as content.
    /// </summary>
    private static string Ids<T>(UserResponseData<T> state)
        where T : class, IUserData => string.Join(' ', state.Items.Select(record => record.Id));

    [Fact]
    public void Pages_and_single_records_find_their_place()
    {
        using var host = Start();
        var changes = new List<string>();
        GameServerAPI.RegisterStateChangeEvent<UserItemsData>((before, after) => changes.Add($"{before.count}->{after.count}"));
        Reply(GetUserItems, """{"_items":[{"itemID":"a","quantity":1},{"itemID":"b","quantity":2},{"itemID":"c","quantity":3}]}""");
        // A record that comes again leaves its old place and joins the end: a b c plus b d gives a
        // c b d. The null reply after it raises no change event, hence two entries.
        Reply(GetUserItems, """{"_items":[{"itemID":"b","quantity":9},{"itemID":"d","quantity":4}]}""");
        Reply(GetUserItems, null);
        Assert.Equal(("a c b d", 9, 0, false), (Ids(GameServerAPI.UserItems), GameServerAPI.UserItems.GetQuantity("b"), GameServerAPI.UserItems.GetQuantity("x"), GameServerAPI.UserItems.HasItem("x")));
        Assert.Equal(["0->3", "3->4"], changes);

        Reply(GetMyTeams, """{"_items":[{"id":1,"name":"old","fighters":[null,{"id":5,"mobuType":"starter","genes":"0x0"}]},{"id":2}]}""");
        Reply(GetMyTeams, """{"_items":[{"id":2},{"id":3}]}""");
        // An updated team stays in its place, unlike records from a page. Its fighter carries no
        // user id, so the packed id takes the logged-in user's.
        Reply(UpdateTeam, """{"id":1,"name":"new","fighters":[{"id":5,"mobuType":"starter","genes":"0x0"}]}""");
        Assert.Equal(("1 2 3", "new", $"starter_5_{Me}"), (Ids(GameServerAPI.TeamsState), GameServerAPI.TeamsState.Items[0].name, GameServerAPI.TeamsState.Items[0].fighters[0].PackedId));

        Reply(GetMyMobus, $$"""{"_items":[{"id":5,"userID":"{{Me}}","name":"A"},{"id":6,"userID":"{{Me}}"}]}""");
        var teams = 0;
        // Equal `before` and `after` mean that the state object is the same and only something
        // inside it changed. Here that is the fighter's name, refreshed when mobu 5 arrives alone.
        GameServerAPI.RegisterStateChangeEvent<TeamsData>((before, after) => teams += before == after ? 1 : 0);
        Reply(GetMyMobu, $$"""{"id":5,"userID":"{{Me}}","name":"B"}""");
        Assert.Equal(($"starter_6_{Me} starter_5_{Me}", "B", 1), (Ids(GameServerAPI.MobusData), GameServerAPI.TeamsState.Items[0].fighters[0].name, teams));

        // The config is found by its mobu's packed id, not by its own id 8, and a part without a
        // charm is dropped.
        Reply(GetMyMobuConfigs, $$"""{"_items":[{"id":8,"mobuID":5,"userID":"{{Me}}","charmPoints":{"Eyes":null,"Tail":{"charm":"c"} } }]}""");
        Assert.Equal([PartType.Tail], GameServerAPI.MobuConfigs.Find($"starter_5_{Me}").charmPoints.Keys);
    }

    [Fact]
    public void A_setting_that_does_not_fit_costs_no_other()
    {
        using var host = Start();
        // An array where an object belongs creates no settings at all.
        Reply(GetClientData, "[1]");
        Assert.Null(ClientData.CommonData);
        // Each value is read by itself. The object for `currentTeam` becomes 0, "two" drops out of
        // the list, null becomes an empty list and "none" gives a progression with tutorial 1,
        // while `esportMode` survives.
        Reply(GetClientData, """{"setting":{"common":{"currentTeam":{"x":1},"favTeams":[1,"two",3],"cardFilterParam":7,"favMobus":null,"esportMode":true},"progression":"none"}}""");
        var common = ClientData.CommonData!;
        Assert.Equal((0, "1 3", true, 0, 1), (common.currentTeam, string.Join(' ', common.favTeams), common.esportMode, common.favMobus.Count, ClientData.Progression.tutorial));

        // A service may only nod.
        var sent = FluxActions.SetClientData(GameServerAPI.ClientData);
        (sent.url, sent.response) = (null, "{}");
        // The reply holds no setting, so the present data must stay, down to the same instance.
        GameServerAPI.Dispatch(sent);
        Assert.Same(common, ClientData.CommonData);
        Assert.NotNull(common.cardFilterParam);
    }

    [Fact]
    public void Who_has_no_settings_on_the_server_begins_with_new_ones()
    {
        using var host = Start();
        // A failed request must not be taken for a player without settings, so nothing is created.
        GameServerAPI.Dispatch(new FluxAction((int)GetClientData) { error = ErrorMessage.ServerErrorMessage(500, "") });
        Assert.Null(ClientData.CommonData);
        // An empty reply without an error does create new settings, but only when there are none:
        // the later empty replies leave team 3 selected.
        Reply(GetClientData, "");
        ClientData.CommonData!.currentTeam = 3;
        Reply(GetClientData, "");
        Reply(SetClientData, "");
        Assert.Equal(3, ClientData.CommonData.currentTeam);
    }

    [Fact]
    public void A_deleted_team_gives_its_place_to_the_next_one()
    {
        using var host = Start();
        Reply(GetClientData, """{"setting":{"common":{"currentTeam":1,"favTeams":[1,2]}}}""");
        // Team 2 follows the deleted one but is passed over because of its name, so team 3 becomes
        // the current one.
        Reply(GetMyTeams, """{"_items":[{"id":1},{"id":2,"name":"#Roguelike"},{"id":3}]}""");
        Reply(DeleteTeam, "{}", ("teamID", 1));
        Assert.Equal(("2 3", 3, 3), (Ids(GameServerAPI.TeamsState), ClientData.CommonData.currentTeam, ClientData.CommonData.GetActiveTeamId()));
        Assert.Equal([2], ClientData.CommonData.favTeams);
        Reply(DeleteTeam, null, ("teamID", 2));
        Assert.Equal("2 3", Ids(GameServerAPI.TeamsState));
    }

    [Fact]
    public void Mails_and_level_rewards_ask_for_the_next_page_once()
    {
        using var host = Start();
        // Claims a further page but has a limit of 0. Following it would add requests, and the
        // test expects exactly two.
        using var server = new LocalWeb(context => LocalWeb.Answer(context, 200, """{"_items":[],"_metadata":{"hasNext":true,"limit":0}}"""));
        // The address is changed on a clone, and Current is reset before the asserts so that a
        // failing one cannot leave this server set for other tests.
        HttpConstants.Current = HttpConstants.CloneBuiltin();
        HttpConstants.Current.tovrenApi = server.Address + "game";
        var now = DateTime.UtcNow.ToUnixTimeS();
        // Mail 2 expires at this very second and already counts as expired. The next offset is
        // offset plus limit: 0 + 20 here, and 20 + 20 for the level rewards below.
        Reply(GetMails, $$"""{"_items":[{"id":1,"expiresAt":{{now + 100}} },{"id":2,"expiresAt":{{now}} }],"_metadata":{"offset":0,"limit":20,"hasNext":true} }""");
        Reply(GetUserLevelRewards, """{"_items":[{"level":2}],"_metadata":{"offset":20,"limit":20,"hasNext":true}}""");
        var isIdle = false;
        DataStore.eventAllWorkDone += () => isIdle = true;
        Frames.RunUntil(host, () => isIdle);
        HttpConstants.Current = null;
        // Sorted because the two requests may arrive in either order.
        Assert.Equal(["GET /game/users/me/levels/reward?offset=40&limit=20", "GET /game/users/me/mails?limit=20&offset=20"], server.Requests.Order());
        Assert.Equal(("1", "2"), (Ids(GameServerAPI.UserMails), Ids(GameServerAPI.UserLevelRewards)));
    }

    [Fact]
    public void Friends_come_and_go()
    {
        using var host = Start();
        string Friends() => string.Join(' ', GameServerAPI.FriendsState.Items.Select(entry => entry.friendId));
        // The sender is placed first, so the friend is sometimes the first user and sometimes the
        // second; the state has to pick whichever is not `Me`.
        string Entry(string other, string from, string status) =>
            $$"""{"firstUserID":"{{(from == "me" ? Me : other)}}","secondUserID":"{{(from == "me" ? other : Me)}}","fromUserID":"{{(from == "me" ? Me : other)}}","friendStatus":"{{status}}","createdAt":"2024-01-02T03:04:05Z"}""";
        var list = $$"""{"_items":[{{Entry("a", "me", "Pending")}},{{Entry("b", "them", "Pending")}},{{Entry("c", "them", "Accepted")}},{{Entry("d", "me", "Accepted")}}]}""";
        Reply(GetFriends, list);
        Reply(AcceptFriend, Entry("c", "them", "Accepted"));
        Assert.Equal("c a b d", Friends());
        // Removes only b, who asked the player; the player's own pending request to a stays.
        Reply(RejectAllFriendRequests, "{}");
        Assert.Equal("c a d", Friends());
        Reply(Unfriend, null, ("friendID", "d"));
        Reply(BlockUser, "{}", ("userID", "a"));
        Assert.Equal("c", Friends());
        // With an error set, the friend must stay, although the action names one just as the
        // successful call did.
        GameServerAPI.Dispatch(new FluxAction((int)Unfriend) { ["friendID"] = "c", error = new() });
        Assert.Equal("c", Friends());
    }

    [Fact]
    public void Everybody_who_is_seen_is_remembered()
    {
        using var host = Start();
        Reply(GetProfile, """{"userID":"x","name":"Old","rank":"Challenger","tier":3}""");
        // Within one reply the first record for a user wins, and a record without a user id is
        // skipped. The newly seen y comes before x in the book.
        Reply(GetLeaderboard, """{"_items":[{"userID":"y","name":"First","vstar":7},{"userID":"y","name":"Second"},{"name":"Nobody"}]}""");
        var book = GameServerAPI.AddressBookState;
        Assert.Equal(["y", "x"], book.items.Keys);
        // The reply gave x tier 3 together with the rank Challenger, and it is stored as 0.
        Assert.Equal(("First", 0), (book.GetProfile("y").name, book.GetProfile("x").tier));
        // The time comes from the local clock in Unix seconds, so a few seconds of slack are
        // allowed.
        Assert.InRange(DateTime.UtcNow.ToUnixTimeS() - book.GetProfile("y").lastUpdate, 0, 5);
        Assert.Equal(["x", "y"], AddressBookStateCache.QuerySuggestFriends().Order());
        // The event is named by the request, not by the reply: without request data nothing is
        // stored, and with "e" the entry is filed under "e" although the reply says "other".
        Reply(GetUserDailyReward, """{"eventId":"other","_items":[{"id":"1","status":1}]}""").requestData = null;
        Assert.Empty(GameServerAPI.DailyEventData.userDailyEventDatas);
        GameServerAPI.Dispatch(new FluxAction((int)GetUserDailyReward) { requestData = "e", response = """{"eventId":"other","_items":[{"id":"1","status":1}]}""" });
        Assert.Equal(("e", DailyRewardState.Claimable), (GameServerAPI.DailyEventData.userDailyEventDatas["e"].eventId, GameServerAPI.DailyEventData.userDailyEventDatas["e"].items[0].status));
    }

    [Fact]
    public void Any_reply_can_change_what_the_player_has()
    {
        using var host = Start();
        Reply(GetUserItems, """{"_items":[{"itemID":"gold","quantity":3},{"itemID":"wood","quantity":3},{"itemID":"exp","quantity":5}]}""");
        Reply(GetCraftingStats, """{"pities":[{"id":1,"points":7},{"id":2,"points":3}]}""");
        var gains = new List<string>();
        Action<RewardItemAddSignal> listener = signal => gains.Add(string.Join(' ', signal.items.Select(item => $"{item.itemID}+{item.quantity}")));
        SignalHub.Bind(listener);

        // Amounts come both at the top level and in `userData`, applied in that order: gold goes
        // 3, 4, 8. One signal reports the net gains, gold 5 and exp 55, and leaves out wood, which
        // fell from 3 to 1.
        Reply(BuyProduct, """{"userItems":[{"itemID":"wood","quantity":1},{"itemID":"gem","quantity":2},{"itemID":"gold","quantity":4}],"userData":{"userItems":[{"itemID":"gold","quantity":8},{"itemID":"exp","quantity":60}],"pities":[{"id":1,"points":10}],"userMails":null}}""");
        Assert.Equal("wood gem gold exp", Ids(GameServerAPI.UserItems));
        Assert.Equal("gem+2 gold+5 exp+55", gains.Single());
        // Pities merge by id: 1 is replaced and 2, absent from the reply, is kept.
        Assert.Equal(["1:10", "2:3"], GameServerAPI.CraftingStats.pities.Select(pity => $"{pity.id}:{pity.points}"));
        Assert.Equal(3, GameServerAPI.ProfileState.level);

        // Gold falls from 8 to 1, so the signal is still sent but lists no items. The pity with id
        // 0 is not kept, as the ids below show.
        Reply(CraftRuneCharm, """{"pity":{"id":0,"points":9},"userItems":[{"itemID":"gold","quantity":1}]}""");
        Assert.Equal(["gem+2 gold+5 exp+55", ""], gains);
        Reply(CraftRuneCharm, """{"pity":{"id":2,"points":9}}""");
        Assert.Equal([1, 2], GameServerAPI.CraftingStats.pities.Select(pity => pity.id));
        Reply(GetPlayerStats, """{"lastClaimedAfk":5,"stamina":{"total":3}}""");
        // The number is taken out of the text, giving 77. The empty object after it keeps that
        // value, and stamina is untouched by both claims.
        Reply(ClaimAfkReward, """{"lastClaimed":"at 77"}""");
        Reply(ClaimAfkReward, "{}");
        Assert.Equal((77, 3), (GameServerAPI.PlayerStats.lastClaimedAfk, GameServerAPI.PlayerStats.stamina.total));
        SignalHub.UnBind(listener);
    }
}
