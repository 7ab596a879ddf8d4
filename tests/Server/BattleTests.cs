/*
 * Plays battles against a running server, by HTTP for tickets, teams and results and by a socket
 * for the battle itself. Arrive makes a guest and the BattleVisitor that plays for him. The usual
 * path is Queue, Hear of game_started, Load the state, Ready, then Fight or Watch until there is a
 * winner, and at last a look at rewards, history or state. The tests share one house, so whoever
 * changes its clock, host or patience sets them back, and after a Restart a visitor must be Moved
 * to the new server.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Mobu.Rules;
using Mobu.Tests.Rules;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

public sealed class BattleTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private const string me = "/game/v2/users/me";

    /// <summary>
    /// Both halves belong to one guest: the Visitor asks by HTTP, the BattleVisitor holds the line
    /// of the battle. The caller has to dispose the second one, which is why the tests keep it with
    /// await using, even where they need it no further.
    /// </summary>
    private async Task<(Visitor, BattleVisitor)> Arrive(string name = "Rookie")
    {
        var visitor = await Visitor.Guest(house.Server, name);
        return (visitor, new(house.Server, visitor));
    }

    /// <summary>Up to the first turn, which is that of the first one.</summary>
    private static async Task BeginRanked(BattleVisitor first, BattleVisitor second)
    {
        // Both queue at the same time so that they meet each other. A player who queues alone gets
        // a battle as well, but against the computer.
        await Task.WhenAll(first.Queue("ranked", "start_ranked_pvp"), second.Queue("ranked", "start_ranked_pvp"));
        // Rock beats scissor, so it is the first one who hears choose_order_go and may choose. By
        // choosing to go first he gets side 0, and callers rely on the second one being
        // Players[1].
        await Task.WhenAll(first.Order("rock"), second.Order("scissor"));
        await first.Hear("choose_order_go");
        await first.Do(17, new { module = "client_input", type = "rps_input", action = "go_first" });
        await Task.WhenAll(first.Hear("game_started"), second.Hear("game_started"));
        // Each step waits for both players before the next one begins: both have loaded the state
        // before either says that he is ready.
        await Task.WhenAll(first.Load(), second.Load());
        await Task.WhenAll(first.Ready(), second.Ready());
    }

    private static object View(JToken? player) => new { module = "client_input", type = "live_view", action = "request_view", client_id = player };

    /// <summary>
    /// The tests meet three answers here: "queued" before a battle begins, "in_game_pvp" during
    /// one, and "idle" when nothing holds the player any more.
    /// </summary>
    private static async Task<string?> StateOf(Visitor visitor) => (string?)(await visitor.Do($"GET {me}/states"))["state"];

    [Fact]
    public async Task A_battle_against_the_computer_is_fought_to_its_end_and_found_again()
    {
        var (visitor, player) = await Arrive();
        await using var _ = player;
        // Of the team only this one can learn.
        var learner = (await visitor.Do($"POST /game/v2/rpc/users/{visitor.ID}/cheats/mobus", new { genes = new[] { "0x000000000000020000000000C0000000000000000800400200000000080040020000000008004002000000000800400200000000080040020000000008004002" } }))["mobus"]!.Single();
        // The learner stands beside two starters, which gain no experience. So the whole mxp of
        // the reward must turn up at this one fighter, and the test can compare the two numbers
        // directly.
        await visitor.Do($"PUT {me}/teams/{await TeamOf(visitor)}", new { fighters = new object[] { new { id = learner["id"], mobuType = "kavri", position = 0 }, new { id = 1, mobuType = "starter", position = 1 }, new { id = 2, mobuType = "starter", position = 2 } } });
        await player.Queue("ranked", "start_ranked_pvp");
        await player.Hear("game_started");
        Assert.Equal("in_game_pvp", await StateOf(visitor));
        await player.Load();
        await player.Ready();
        await player.Fight();

        // Whoever hears of the end can act on it at once.
        var found = (await visitor.Do($"GET /gateway/tovren/battle-history?type=pvp&client_id={visitor.ID}&offset=0&limit=20"))["_items"]!.Single();
        // Asked without waiting or trying again: by the time the player has seen the winner, the
        // server must have written the history and let go of the player.
        Assert.Equal("idle", await StateOf(visitor));
        int winner = (int)player.Battle!.State.Winner.ValueOrDefault;
        Assert.Equal(winner, (int)found["gameData"]!["winner"]!);
        var letters = (await visitor.Do($"GET {me}/mails?limit=100&offset=0"))["_items"]!.Select(mail => (string?)mail["title"]);
        // A draw brings neither of the two letters, so there is nothing to look for then.
        if (winner != Battle.Draw)
        {
            Assert.Contains(winner == player.Side ? "Mail/first_win.title" : "Mail/first_loss.title", letters);
        }
        Assert.Contains((await visitor.Do($"GET {me}/missions"))["_items"]![0]!["quests"]!, quest => (string?)quest["questID"] == "daily_2" && (int)quest["count"]! == 1);
        // The reward is told three times, and the three must agree: in the push to the player, in
        // the history under the index of his side, and in the experience and stars that HTTP
        // reports afterwards.
        var reward = (await player.Hear("reward_items"))["data"]!;
        Assert.NotEmpty(reward["items"]!);
        Assert.Equal(reward["items"], found["rewardMeta"]!["rewards"]![player.Side]!["items"]);
        var learned = (await visitor.Do($"GET {me}/fighters/{learner["id"]}?mobuType=kavri"))["xp"]!;
        // One comparison checks two things: the learner's total equals the mxp of the reward, and
        // that number is above zero. Without the second part, 0 and 0 would pass.
        Assert.Equal(((int)reward["mxp"]!, true), ((int)learned["totalGained"]!, (int)reward["mxp"]! > 0));
        Assert.Equal((int)reward["ranked_data"]!["new_vstar"]!, (int)(await visitor.Do($"GET /game/v2/leaderboards?userID={visitor.ID}"))["_items"]!.First(row => (string?)row["userID"] == visitor.ID)["vstar"]!);
    }

    [Fact]
    public async Task Who_closes_the_server_in_a_battle_for_his_rank_has_lost_it_and_nobody_else()
    {
        // Only the first case costs anything. The host of a ranked battle finds one entry in his
        // history, a ranked player who is not the host finds none, and neither does a host who was
        // just practising.
        foreach (var (mode, isHost) in new[] { ("ranked", true), ("ranked", false), ("practice", true) })
        {
            var (visitor, player) = await Arrive();
            await using var _ = player;
            // Host names the visitor to whom the server belongs; null means that none of the
            // players here is the one who closes it. It must be set before the restart, which
            // plays the closing.
            house.Host = isHost ? visitor : null;
            await player.Queue(mode, $"start_{mode}_pvp");
            await player.Hear("game_started");
            await player.Load();
            await player.Ready();
            await player.Watch();
            await house.Restart();
            // The old visitor still talks to the server that was closed, so he is moved to the new
            // one before he asks for anything.
            visitor = visitor.Moved(house.Server);
            var found = (await visitor.Do($"GET /gateway/tovren/battle-history?type=pvp&client_id={visitor.ID}&offset=0&limit=20"))["_items"]!;
            Assert.Equal(mode == "ranked" && isHost ? 1 : 0, found.Count());
            Assert.Equal("idle", await StateOf(visitor));
        }
    }

    [Fact]
    public async Task Who_closes_the_server_in_a_ranked_battle_leaves_the_win_to_his_friend()
    {
        var (visitor, first) = await Arrive();
        var (friend, second) = await Arrive();
        await using var a = first;
        await using var b = second;
        house.Host = visitor;
        await BeginRanked(first, second);
        await Task.WhenAll(first.Watch(), second.Watch());
        // The side is noted before the restart, while the battle is still at hand, because the
        // history names the winner by side and not by player.
        int side = second.Side;
        await house.Restart();
        // The house outlives this test, so the host is taken back before others use it.
        house.Host = null;
        friend = friend.Moved(house.Server);
        var found = (await friend.Do($"GET /gateway/tovren/battle-history?type=pvp&client_id={friend.ID}&offset=0&limit=20"))["_items"]!;
        // Single also proves that the closed battle was entered once and not twice, as it might be
        // if both players' ends wrote it.
        Assert.Equal(side, (int)Assert.Single(found)!["gameData"]!["winner"]!);
    }

    [Fact]
    public async Task The_battle_of_a_made_up_friend_goes_on_before_who_watches_it()
    {
        // A very short patience makes the battle run fast enough to be watched to its end. The
        // restart puts the new value to use, and the last lines of the test do the same with the
        // usual .1.
        house.BattlePatience = .01;
        await house.Restart();
        var (visitor, watcher) = await Arrive();
        await using var _ = watcher;
        var friend = (await visitor.Do($"GET {me}/friends/states"))["_items"]!.First(state => (string?)state["state"] == "in_game_pvp");
        Assert.StartsWith("ws://", (string?)friend["data"]!["connection"]);
        await watcher.Connect();
        // The order matters for a viewer: first he asks for the view, then he loads the start by
        // get_initiate_log, and then he asks for the actions from number 0. After that Watch takes
        // in what comes until there is a winner.
        await watcher.Do(10, View(friend["playerID"]));
        await watcher.Load("get_initiate_log");
        await watcher.Do(28, new { module = "client_input", type = "game_input", action = "get_action_logs_for_viewer", from = 0, size = 9999 });
        while (!watcher.Battle!.State.Winner.IsSome)
        {
            await watcher.Watch();
        }
        // Watching is no battle of his own, so the visitor counts as idle.
        Assert.Equal("idle", await StateOf(visitor));
        house.BattlePatience = .1;
        await house.Restart();
    }

    [Fact]
    public async Task Who_closed_the_window_before_a_battle_sees_the_next_one_that_he_asks_for()
    {
        var (stranger, player) = await Arrive();
        var (visitor, watcher) = await Arrive();
        await using var a = player;
        await using var b = watcher;
        // The friend is one whom the server made up and who is fighting already, so there is a
        // second battle to watch besides that of the stranger.
        var friend = (await visitor.Do($"GET {me}/friends/states"))["_items"]!.First(state => (string?)state["state"] == "in_game_pvp")["playerID"];
        await player.Queue("practice", "start_practice_pvp");
        await player.Hear("game_started");
        // The view has to be shared first, as a player may not watch a stranger otherwise.
        await player.Do(10, new { module = "client_input", type = "live_view", action = "share_view" });
        await watcher.Connect();
        await watcher.Do(10, View(stranger.ID));
        // The line breaks after the first view was granted but before its battle was loaded. The
        // wish for the friend's battle must then win over the older one, which the user id of the
        // loaded side shows.
        watcher.Break();
        await watcher.Connect();
        await watcher.Do(10, View(friend));
        await watcher.Load("get_initiate_log");
        Assert.Equal((string?)friend, watcher.Battle!.State.Players[watcher.Side].Info.UserId);
        // The other battle goes on without him, and its player knows.
        await player.Load();
        await player.Ready();
        Assert.Equal(visitor.ID, (string?)(await player.Hear("viewer_left"))["data"]!["id"]);
    }

    [Fact]
    public async Task A_broken_connection_resumes_in_place()
    {
        var (_, player) = await Arrive();
        await using var end = player;
        await player.Queue("practice", "start_practice_pvp");
        // The line breaks before the player has heard of the game. He connects anew and sends his
        // start again, which must lead to the same battle and not be refused as a second one.
        player.Break();
        await player.Connect();
        await player.Do(8, new { module = "client_input", type = "start_practice_pvp", device_id = "d" });
        await player.Hear("game_started");
        await player.Load();
        await player.Ready();
        // Up to four times the player fights until at least five more numbers have come, loses the
        // line and asks for the log from the next number he lacks. A gap or a repeated entry would
        // make his copy differ at the end.
        for (int i = 0; i < 4 && !player.Battle!.State.Winner.IsSome; i++)
        {
            uint next = player.Next;
            await player.Fight(until: () => player.Next >= next + 5);
            player.Break();
            await player.Connect();
            await player.Do(27, new { module = "client_input", type = "game_input", action = "get_action_logs", from = player.Next, size = 9999 });
        }
        await player.Fight();
        // This text comes from the state that was built entry by entry across the breaks. It is
        // taken before Load, which brings the state afresh from the server, and the two must be
        // equal.
        string seen = Seen.In(player.Battle!.State);
        await player.Load();
        Assert.Equal(Seen.In(player.Battle.State), seen);
    }

    [Fact]
    public async Task What_is_not_allowed_is_refused_and_changes_nothing()
    {
        var (visitor, player) = await Arrive();
        var (stranger, other) = await Arrive();
        await using var end = player;
        await player.Connect();
        // The token is the visitor's own but the id is the stranger's, so the two do not fit
        // together.
        Assert.False((bool)(await player.Ask(1, new { module = "authenticate", client_id = stranger.ID, access_token = visitor.Token }))["success"]!);
        // The player is connected but has queued for nothing, so there is no battle to start.
        Assert.False((bool)(await player.Ask(8, new { module = "client_input", type = "start_practice_pvp" }))["success"]!);

        await player.Queue("practice", "start_practice_pvp");
        await player.Hear("game_started");
        await player.Load();
        await player.Ready();
        // The test needs his own turn and a card in his hand; otherwise the inputs below could be
        // refused for the wrong reason.
        await player.Fight(until: () => player.Battle!.State.TurnPlayerIndex == player.Side && player.Battle.State.Players[player.Side].CardsInHandSize > 0);
        string before = Seen.In(player.Battle!.State);
        var hand = player.Battle.State.PlayerSecrets[player.Side].FighterSecrets.Values.SelectMany(fighter => fighter.NewCardsInHand.Keys).ToList();
        // Any card that the state knows but that is not in his hand.
        uint foreign = player.Battle.State.CardDict.Keys.Except(hand).First();
        uint turn = player.Battle.State.TurnNumber;
        // Each wish breaks one rule: a card that is not his, a negative number, one too large for
        // 32 bits, text, or no card at all. Then, with a good card, a fighter number far out of
        // range, too many targets, text in place of a list, and a turn that has not come yet.
        foreach (object nonsense in new object[]
        {
            new { card_id = foreign }, new { card_id = -1 }, new { card_id = 99999999999 }, new { card_id = "x" }, new { },
            new { card_id = hand[0], target_fighter_indices = new[] { 4000000000 } }, new { card_id = hand[0], target_fighter_indices = new[] { 0, 1, 2, 3, 4, 5 } },
            new { card_id = hand[0], target_fighter_indices = "all" }, new { card_id = hand[0], turn_number = turn + 1 },
        })
        {
            Assert.False((bool)(await player.Input("play_card", nonsense))["success"]!, $"{nonsense}");
        }
        // One good card does not carry the foreign one along: the tribute is refused as a whole.
        Assert.False((bool)(await player.Input("lunar_tribute", new { card_ids = new[] { hand[0], foreign } }))["success"]!);
        Assert.False((bool)(await player.Input("end_turn", new { turn_number = turn - 1 }))["success"]!);
        // These go out as raw text, since they are no proper requests: empty, cut off, of the
        // wrong shape, with wrong types, and 100,000 opened brackets, which would exhaust a reader
        // that calls itself for each level. No answer is awaited.
        foreach (string nonsense in new[] { "", "{", "[]", "null", """{"id":1}""", """{"data":{},"id":"x"}""", """{"data":{"type":"game_input","action":{"a":[1]}},"id":5}""", new('[', 100_000) })
        {
            await player.Send(nonsense);
        }
        // Loading afresh shows two things: the line still works after all this, and the server's
        // state is the one from before.
        await player.Load();
        Assert.Equal(before, Seen.In(player.Battle.State));

        await other.Connect();
        // 9 << 20 is 9,437,184 characters, more than the server takes in one message, so it closes
        // the line. That is why the other visitor sends it and not the player whose battle is
        // being compared.
        await other.Send(new(' ', 9 << 20));
        await other.Until(() => other.Closed == System.Net.WebSockets.WebSocketCloseStatus.MessageTooBig);
    }

    [Fact]
    public async Task Friends_challenge_each_other_and_a_third_one_watches()
    {
        var (ann, first) = await Arrive("Ann");
        var (bob, second) = await Arrive("Bob");
        var (cleo, third) = await Arrive("Cleo");
        await using var a = first;
        await using var b = second;
        await using var c = third;
        // Ann asks and the friend accepts; both steps are needed before she can challenge Bob.
        foreach (var friend in new[] { bob, cleo })
        {
            await ann.Do($"POST {me}/friends", new { friendID = friend.ID });
            await friend.Do($"PUT {me}/friends/{ann.ID}");
        }
        await ann.Do($"POST {me}/challenge", new { teamID = await TeamOf(ann), friendID = bob.ID });
        await bob.Do($"POST {me}/challenge/confirm", new { teamID = await TeamOf(bob), isAccept = true });
        foreach (var player in new[] { first, second })
        {
            await player.Connect();
            await player.Do(8, new { module = "client_input", type = "start_challenge", device_id = "d" });
        }

        // Ann wins the choice with rock and then goes second, so she has side 1 and Bob side 0.
        // The rest of the test counts on this.
        await Task.WhenAll(first.Order("rock"), second.Order("scissor"));
        Assert.Equal("win", (string?)(await first.Hear("rps_result"))["data"]!["result"]);
        // The queue may last longer than it does for somebody who never came here.
        house.Clock.Ahead = TimeSpan.FromMinutes(1);
        Assert.Equal("queued", await StateOf(ann));
        // Set back at once, so that the jump of a minute touches nothing but the question before
        // it.
        house.Clock.Ahead = TimeSpan.Zero;
        await first.Hear("choose_order_go");
        await first.Do(17, new { module = "client_input", type = "rps_input", action = "go_second" });
        foreach (var player in new[] { first, second })
        {
            await player.Hear("game_started");
            await player.Load();
        }
        Assert.Equal((1, 0), (first.Side, second.Side));
        await Task.WhenAll(first.Ready(), second.Ready());

        await third.Connect();
        // Being a friend is not enough: Bob's battle can be watched only after he has shared it.
        // His sharing then also opens the view from Ann's side, and the side that Cleo loads is
        // the one she asked for last.
        Assert.False((bool)(await third.Ask(10, View(bob.ID)))["success"]!);
        await second.Do(10, new { module = "client_input", type = "live_view", action = "share_view" });
        await third.Do(10, View(bob.ID));
        await third.Do(10, View(ann.ID));
        await third.Load("get_initiate_log");
        Assert.Equal(first.Side, third.Side);
        await third.Do(28, new { module = "client_input", type = "game_input", action = "get_action_logs_for_viewer", from = 0, size = 9999 });
        await second.Input("direct_message", new { data = "SGk=" });
        var said = (await first.Hear("direct_message"))["data"]!;
        Assert.Equal(bob.ID, (string?)said["sender"]);
        // Who comes back hears what he missed, and knows by its number what he has heard already.
        first.Break();
        // Sent while Ann's line is broken, so she can learn of it only by asking for the log.
        await second.Input("direct_message", new { data = "Qnll" });
        await first.Connect();
        await first.Do(27, new { module = "client_input", type = "game_input", action = "get_action_logs", from = first.Next, size = 9999 });
        // The earlier message comes once more and then the missed one. The first is equal to what
        // she heard before in all its data, its number included, so a client can drop it.
        Assert.Equal(said, (await first.Hear("direct_message"))["data"]);
        Assert.Equal("Qnll", (string?)(await first.Hear("direct_message"))["data"]!["data"]);
        // From here on Ann's words must not reach Bob. Her input is sent all the same, and the
        // count of Bob's messages below shows that it did not arrive.
        await bob.Do($"POST {me}/friends/block", new { blockID = ann.ID });
        await first.Input("direct_message", new { data = "SGk=" });
        // Words that follow each other too fast to be read are kept from the other one's screen.
        int count = 2;
        // Bob has sent two messages already, so the count starts there. The loop ends at the first
        // refusal, or at 10 if none comes, and so a count other than 10 proves that the server
        // stopped him.
        while (count < 10 && (bool)(await second.Input("direct_message", new { data = "SGk=" }))["success"]!)
        {
            count++;
        }
        Assert.NotEqual(10, count);
        // His own words came back to him, and none of her whom he has blocked.
        Assert.Equal(count, second.Pushes("direct_message"));

        // Both have to play at the same time, since each waits for the other's turns.
        await Task.WhenAll(first.Fight(until: () => first.Next > 12), second.Fight(until: () => second.Next > 12));
        // Bob gives up on side 0, so the winner must be side 1 for both players and for the
        // viewer.
        await second.Input("surrender");
        foreach (var player in new[] { first, second, third })
        {
            while (!player.Battle!.State.Winner.IsSome)
            {
                await player.Watch();
            }
            Assert.Equal(1u, player.Battle.State.Winner.ValueOrDefault);
        }
        Assert.Equal("idle", await StateOf(cleo));
        // Each knows his own hand alone; who watches knows both.
        Assert.Equal([1, 1, 2], new[] { first, second, third }.Select(player => player.Battle!.State.PlayerSecrets.Count(secret => secret.NewDrawPile.Count + secret.FighterSecrets.Count > 0)));
    }

    [Fact]
    public async Task An_adventure_goes_on_with_its_wounds_and_boons()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        // Asks the server anew at each call, so that the run is seen as it stands at that moment.
        async Task<JToken> Run() => (await visitor.Do($"GET {me}/items/player-stats?withPveStats=true"))["pveBattleStats"]!;
        var reward = await WinLantern(visitor, player);
        Assert.True((int)reward["mxp"]! > 0);
        Assert.Equal(1, (int)(await Run())["pveStage"]!);
        var offer = (await player.Hear("game_buff_started"))["data"]!["game_buff_candidates"]!;
        Assert.Equal(3, offer.Count());
        // The boon goes to the fighter with the least health, named by id and type.
        var hurt = (await Run())["joinedTeam"]!["fighters"]!.MinBy(fighter => (int)fighter["hp"]!)!;
        await player.Do(18, new { module = "client_input", type = "game_buff_input", action = "choose_game_buffs", buffs = new[] { offer[0] }, mobu_id = hurt["mobu_id"], mobu_type = hurt["mobu_type"] });
        (int, int)[] left = [.. (await Run())["joinedTeam"]!["fighters"]!.Select(fighter => ((int)fighter["hp"]!, (int)fighter["stats"]!["hp"]!)).Where(health => health.Item1 > 0)];
        // The health noted just before this was read after the choice, as a boon may change it.
        // Fallen fighters are left out there, and the next battle must begin with just the others
        // and with the same numbers.
        Assert.Single((await Run())["buffs"]!);

        await player.Queue("pve", "start_pve", node: 2);
        await player.Hear("game_started");
        await player.Load();
        Assert.Equal(left, player.Battle!.State.Fighters.Where(fighter => fighter.PlayerIndex == 0).Select(fighter => ((int)fighter.Hp, (int)fighter.MaxHp)));
        await player.Input("surrender");
        await player.Hear("reward_items");
        // A lost battle ends the adventure, so nothing of the run is left.
        Assert.Null((await visitor.Do($"GET {me}/items/player-stats?withPveStats=true"))["pveBattleStats"]);
    }

    [Fact]
    public async Task Who_loses_the_line_at_the_end_of_a_lantern_still_hears_of_its_boons()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        await WinLantern(visitor, player);
        var offer = await player.Hear("game_buff_started");
        player.Break();
        await player.Connect();
        await player.Do(27, new { module = "client_input", type = "game_input", action = "get_action_logs", from = player.Next, size = 9999, device_id = "d" });
        // The offer is compared as text, so the boons and their order must be the same and not
        // drawn again.
        Assert.Equal($"{offer}", $"{await player.Hear("game_buff_started")}");
    }

    [Fact]
    public async Task Who_closes_the_game_at_the_choice_of_a_boon_still_gets_one()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        await WinLantern(visitor, player);
        await player.Hear("game_buff_started");
        await house.Restart();
        // He chose nothing before the restart, yet the run has exactly one boon: the server has
        // picked for him.
        Assert.Single((await visitor.Moved(house.Server).Do($"GET {me}/items/player-stats?withPveStats=true"))["pveBattleStats"]!["buffs"]!);
    }

    [Fact]
    public async Task A_gauntlet_begins_with_boons()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        // The cheat provides the stardust before the match is asked for.
        await visitor.Cheat("stardust", 1);
        await visitor.Do("POST /game/v2/rpc/users/me/matches/gauntlet", new { teamID = await TeamOf(visitor) });
        await player.Queue("gauntlet", "start_gauntlet");
        await player.Hear("game_buff_started");
        object reroll = new { module = "client_input", type = "game_buff_input", action = "reroll_game_buffs" };
        // The offer can be renewed once; the second wish is refused. From here on the renewed
        // offer counts and not the first one.
        await player.Do(18, reroll);
        Assert.False((bool)(await player.Ask(18, reroll))["success"]!);
        var offer = (await player.Hear("game_buff_renewed"))["data"]!["game_buff_candidates"]!;

        // Who comes back finds teams and choice as they were.
        player.Break();
        await player.Connect();
        // The teams are heard after the new connection and once more after the start is repeated.
        // Both must be the same text, and the offer must be the renewed one, so coming back is no
        // way to get another draw.
        var teams = await player.Hear("rps_started");
        await player.Do(8, new { module = "client_input", type = "start_gauntlet", device_id = "d" });
        Assert.Equal($"{teams}", $"{await player.Hear("rps_started")}");
        Assert.Equal($"{offer}", $"{(await player.Hear("game_buff_started"))["data"]!["game_buff_candidates"]}");
        await player.Do(18, new { module = "client_input", type = "game_buff_input", action = "choose_game_buffs", buffs = new[] { offer[0] } });
        await player.Hear("game_started");
        await player.Load();
        await player.Input("surrender");
        await player.Hear("reward_items");
        Assert.Equal(1, (int)(await visitor.Do($"GET {me}/items/player-stats?withGauntletStats=true"))["gauntletBattleStats"]!["totalLose"]!);
    }

    [Fact]
    public async Task The_first_nights_in_the_haunted_house_bring_twice_as_much()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        await player.Queue("haunted", "start_haunted");
        await player.Hear("game_started");
        await player.Load();
        await player.Ready();
        await player.Fight();
        int gold = (int)(await player.Hear("reward_items"))["data"]!["items"]!.Single(item => (string?)item["itemID"] == "gold")["quantity"]!;
        // The gold is twice 25, 12 or 8, so 50, 24 or 16, because the test does not steer how the
        // battle ends.
        Assert.Contains(gold, new[] { 2 * 25, 2 * 12, 2 * 8 });
        // One of the nights with a bonus is used up now and two are left.
        Assert.Equal(2, (int)(await visitor.Do($"GET {me}/items/player-stats?withHauntedStats=true"))["hauntedBattleStats"]!["remainingBonusBattle"]!);
    }

    [Fact]
    public async Task A_sandbox_battle_can_be_changed_and_no_other()
    {
        foreach (string mode in new[] { "practice", "sandbox" })
        {
            var (_, player) = await Arrive();
            await using var end = player;
            await player.Queue(mode, "start_" + mode);
            await player.Hear("game_started");
            await player.Load();
            // Taken once and read after each edit below, so the replay has to change this same
            // object and not put another in its place.
            var state = player.Battle!.State;
            int side = player.Side;
            // Sends a wish and tells whether it was granted. Only a granted one is followed by
            // Watch, which waits for the changes to arrive; after a refusal there is nothing to
            // wait for.
            async Task<bool> edit(object wish)
            {
                bool isGranted = (bool)(await player.Ask(20, new { module = "client_input", type = "game_input", action = "update_battle_state", state = wish }))["success"]!;
                if (isGranted)
                {
                    await player.Watch();
                }
                return isGranted;
            }

            Assert.Equal(mode == "sandbox", await edit(new
            {
                players = new[] { new { player_index = side, energy = 9, energy_per_turn = 6 } },
                fighters = new[] { new { fighter_index = 4, max_hp = 40, hp = 7, shield = 3 } },
                cards = new[] { new { player_index = side, tool_code = "Goo" } },
            }));
            // For practice the refusal was all there was to see.
            if (mode != "sandbox")
            {
                continue;
            }
            Assert.Equal((9, 6, 7u, 40u, 3u), (state.Players[side].Energy, state.Players[side].EnergyPerTurn, state.Fighters[4].Hp, state.Fighters[4].MaxHp, state.Fighters[4].Shield));
            // The card that was just given is the only one in the hand that comes from a tool;
            // Single fails if there were none or two.
            uint goo = state.PlayerSecrets[side].FighterSecrets.Values.SelectMany(hand => hand.NewCardsInHand.Keys).Single(id => state.CardDict[id].Info.Source.ToolVariant != null);

            // Five stacks with a maximum of two: the server has to cut them down to 2. The
            // countdown is handed in, so that one status can have one and the other none.
            object poison(object time, params int[] fighters) => new { info = new { status_code = "Poison" }, affected_fighter_indices = fighters, stacks = 5, max_stacks = 2, duration = new { type = "turns", turns = 4 }, countdown = time };
            Assert.True(await edit(new { statuses = new[] { poison(new { type = "turns", turns = 3 }, 4) }, player_secrets = new[] { new { player_index = side, discard_pile = new[] { goo }, statuses = new[] { poison(new { }, 5) } } } }));
            // New statuses are put at the end of their lists, the public one in the state and the
            // hidden one in the secrets of the player.
            var (coming, secret) = (state.Statuses[^1], state.PlayerSecrets[side].Statuses[^1]);
            Assert.Equal((2u, 3, 2u), (coming.Stacks, coming.Countdown.ValueOrDefault!.TurnsVariant!.NumTurn, secret.Stacks));
            // The same wish moved the tool from the hand to the discard pile.
            Assert.True(state.Players[side].NewDiscardPile.ContainsKey(goo));

            // The status goes over to somebody else.
            Assert.True(await edit(new { statuses = new[] { new { status_id = coming.Info.Id, affected_fighter_indices = new[] { 3 }, stacks = 1 } } }));
            // The old entry stays in the list with 0 stacks, and a new one with 1 stack stands
            // after it for the other fighter.
            Assert.Equal([0u, 1u], state.Statuses.Where(status => status.Info.CodeString == "Poison").Select(status => status.Stacks));

            // The two cards are taken from the front of the keys. After the wish they must stand
            // at the far end, the first one last of all, which is why the check reads the keys
            // backwards.
            var wanted = state.PlayerSecrets[side].NewDrawPile.Keys.Take(2).ToList();
            Assert.True(await edit(new { draw_orders = wanted, fighters = new[] { new { fighter_code = "Clover", character_class = "Plant", player_index = side, position = 5, max_hp = 50, hp = 50 } } }));
            Assert.Equal(wanted, state.PlayerSecrets[side].NewDrawPile.Keys.Reverse().Take(2));
            // The battle began with six fighters, numbers 0 to 5, so the new one is number 6.
            Assert.Equal(("Clover", 5, 50u), (state.Fighters[6].Info.FighterCode, state.Fighters[6].Position, state.Fighters[6].Hp));

            // One wish that makes no sense spoils the others.
            Assert.False(await edit(new { players = new[] { new { player_index = side, energy = 1 } }, fighters = new[] { new { fighter_code = "Nobody", player_index = side, position = 1, hp = 1 } } }));
            // There is no fighter 77, and a wish without a code makes no new one.
            Assert.False(await edit(new { fighters = new[] { new { fighter_index = 77, hp = 1 } } }));
            await player.Input("surrender");
            await player.Watch();
            // The energy of 1 came together with a fighter that does not exist, so neither was
            // carried out and the 9 from the first wish stands.
            Assert.Equal(9, state.Players[side].Energy);
        }
    }

    [Fact]
    public async Task Only_developers_find_a_sandbox_watch_strangers_and_fight_without_a_ticket()
    {
        foreach (var audience in new[] { Audience.Players, Audience.Developers, Audience.Tests })
        {
            // The audience is changed within the restart, so that the new server starts with it.
            // Each round needs new guests for that server.
            await house.Restart(() => house.IsFor = audience);
            var visitor = await Visitor.Guest(house.Server);
            var settings = (await visitor.Do("GET /content/config/production-android-store.json"))["env"]!;
            // Sandbox and cheats are offered in the settings to developers alone, yet the server
            // takes a sandbox match for the tests too. Players are refused even if they ask for it
            // without having found it.
            Assert.Equal(audience == Audience.Developers, settings["gameModeVisualDictV2"]!["sandbox"] != null);
            Assert.Equal(audience == Audience.Developers, (bool?)settings["common"]!["enableCheatCommands"] == true);
            Assert.Equal(audience != Audience.Players, await visitor.Refused($"POST {me}/matches", new { gameMode = "sandbox", teamID = await TeamOf(visitor) }) == "");

            var (stranger, fighter) = await Arrive();
            var (_, watcher) = await Arrive();
            await using var end = fighter;
            await using var ends = watcher;
            await fighter.Queue("practice", "start_practice_pvp");
            await fighter.Hear("game_started");
            await watcher.Connect();
            // The stranger has not shared his view, so only developers may watch him. In the same
            // way only they may start a battle for which they have not queued.
            Assert.Equal(audience == Audience.Developers, (bool)(await watcher.Ask(10, View(stranger.ID)))["success"]!);
            Assert.Equal(audience == Audience.Developers, (bool)(await watcher.Ask(8, new { module = "client_input", type = "start_practice_pvp" }))["success"]!);
        }
    }

    [Fact]
    public async Task Who_stays_silent_loses_and_is_not_led_back()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        await player.Queue("blitz", "start_blitz_pvp");
        await player.Hear("game_started");
        await player.Load();
        await player.Ready();
        player.Break();
        // Asks up to 100 times with pauses of 200 ms, so for about 20 seconds, until the server
        // has ended the battle of the silent player.
        for (int i = 0; i < 100 && await StateOf(visitor) != "idle"; i++)
        {
            await Task.Delay(200);
        }
        Assert.Equal("idle", await StateOf(visitor));
        await player.Connect();
        await player.Load();
        // The sides are 0 and 1, so one minus his own is the other's. The finished battle can
        // still be loaded, but he is not counted as being in it.
        Assert.Equal((uint)(1 - player.Side), player.Battle!.State.Winner.ValueOrDefault);
        // What it brought was told to nobody.
        await player.Do(27, new { module = "client_input", type = "game_input", action = "get_action_logs", from = player.Next, size = 9999 });
        await player.Hear("reward_items");
    }

    [Theory]
    [InlineData("practice")]
    [InlineData("ranked")]
    public async Task Who_leaves_before_the_battle_begins_loses_where_a_rank_is_at_stake(string mode)
    {
        var (there, first) = await Arrive();
        var (away, second) = await Arrive();
        await using var a = first;
        await using var b = second;
        await Task.WhenAll(first.Queue(mode, $"start_{mode}_pvp"), second.Queue(mode, $"start_{mode}_pvp"));
        await Task.WhenAll(first.Order("rock"), second.Order("scissor"));
        await first.Hear("game_started");
        await first.Load();
        await first.Ready();
        // The second one goes before he has loaded or said that he is ready, so the battle has its
        // players but has not begun.
        second.Break();
        // With a rank at stake the one who stayed wins and is rewarded. In practice the game is
        // called off, and the one who left can no longer say that he is ready when he comes back.
        if (mode == "ranked")
        {
            await first.Watch();
            Assert.Equal((uint)first.Side, first.Battle!.State.Winner.ValueOrDefault);
            Assert.NotEmpty((await first.Hear("reward_items"))["data"]!["items"]!);
        }
        else
        {
            await first.Hear("game_canceled");
            await second.Connect();
            Assert.False((bool)(await second.Ask(21, new { module = "client_input", type = "game_input", action = "ready" }))["success"]!);
        }
        Assert.Equal(("idle", "idle"), (await StateOf(there), await StateOf(away)));
    }

    [Fact]
    public async Task Who_has_lost_his_line_gets_short_turns_until_he_is_back()
    {
        var (_, first) = await Arrive();
        var (_, second) = await Arrive();
        await using var a = first;
        await using var b = second;
        await BeginRanked(first, second);
        second.Break();
        // The second player is side 1 here. The first one plays on until the state marks the other
        // as absent, and after the return he plays until the mark is gone.
        await first.Fight(until: () => first.Battle!.State.Players[1].Afk);
        await second.Connect();
        await second.Load();
        await first.Fight(until: () => !first.Battle!.State.Players[1].Afk);
        // Being away for a while must not have decided the battle.
        Assert.False(first.Battle!.State.Winner.IsSome);
    }

    [Fact]
    public async Task Many_lines_at_once_begin_one_battle_and_the_queue_lets_no_changed_team_pass()
    {
        var (visitor, player) = await Arrive();
        // Twelve lines of the same guest share one ticket, so at most one battle may come of it.
        var lines = Enumerable.Range(0, 12).Select(_ => new BattleVisitor(house.Server, visitor)).ToList();
        var team = await TeamOf(visitor);
        object ticket = new { teamID = team, gameMode = "practice", deviceID = "d" }, start = new { module = "client_input", type = "start_practice_pvp", device_id = "d" };
        await visitor.Do($"POST {me}/matches", ticket);
        foreach (var line in lines)
        {
            await line.Connect();
        }
        // All at once, so that the starts compete with each other at the server.
        await Task.WhenAll(lines.Select(line => line.Do(8, start)));
        await lines[^1].Hear("game_started");
        await lines[^1].Load();
        await lines[^1].Input("surrender");
        await lines[^1].Hear("reward_items");
        // Gives a second battle, if there were one, the time to make itself heard.
        await Task.Delay(500);
        // Pushes counts what has come and was not yet heard. The one game_started was heard above,
        // so none is left on any line, while the one rps_started is still waiting.
        Assert.Equal((1, 0), (lines.Sum(line => line.Pushes("rps_started")), lines.Sum(line => line.Pushes("game_started"))));

        await visitor.Do($"POST {me}/matches", ticket);
        // The team is emptied while its ticket waits, so the start must be refused and the ticket
        // given up, which leaves the visitor idle.
        await visitor.Do($"PUT {me}/teams/{team}", new { fighters = Array.Empty<object>() });
        await player.Connect();
        Assert.False((bool)(await player.Ask(8, start))["success"]!);
        Assert.Equal("idle", await StateOf(visitor));
        // These lines are not held by await using, so they are closed here.
        foreach (var line in lines.Append(player))
        {
            await line.DisposeAsync();
        }
    }

    [Fact]
    public async Task The_first_lesson_gives_its_pack_once_also_to_who_skips_it()
    {
        var (visitor, player) = await Arrive();
        await using var end = player;
        // The same lesson twice, each time given up at once: the first brings 5 gems, the second
        // none. A sum over no items is 0, so the second round needs no case of its own.
        foreach (int gems in new[] { 5, 0 })
        {
            await visitor.Do($"POST {me}/matches/pve/tickets", new { teamID = await TeamOf(visitor), nodeID = 1, chapterID = 1, deviceID = "d" });
            await player.Connect();
            await player.Do(8, new { module = "client_input", type = "start_pve", device_id = "d" });
            await player.Hear("game_started");
            await player.Load();
            await player.Input("surrender");
            var items = (await player.Hear("reward_items"))["data"]!["items"]!;
            Assert.Equal(gems, items.Where(item => (string?)item["itemID"] == "gem").Sum(item => (int)item["quantity"]!));
        }
    }

    /// <summary>
    /// The first team in the list of the guest, which he has without having made it.
    /// </summary>
    private static async Task<JToken> TeamOf(Visitor visitor) => (await visitor.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;

    /// <summary>The first of the adventure. Whoever plays any card now and then loses even that one.</summary>
    private static async Task<JToken> WinLantern(Visitor visitor, BattleVisitor player)
    {
        // A rune for the first fighter makes a win more likely, but not certain.
        var strong = (await visitor.Do($"GET {me}/fighters"))["_items"]![0]!;
        await visitor.Do($"POST {me}/fighters/{strong["id"]}/configs?mobuType=starter", new { runes = new[] { "rune_neutral_defensive_1" } });
        // Tries until the battle is won. The player has side 0 in the adventure, so any other
        // winner, a draw included, leads to a new ticket and a new battle, and only the reward of
        // the won one is returned.
        while (true)
        {
            await player.Queue("pve", "start_pve", node: 1);
            await player.Hear("game_started");
            await player.Load();
            await player.Ready();
            await player.Fight();
            var reward = (await player.Hear("reward_items"))["data"]!;
            if (player.Battle!.State.Winner.ValueOrDefault == 0)
            {
                return reward;
            }
        }
    }
}
