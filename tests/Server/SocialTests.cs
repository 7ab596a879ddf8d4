using System;
using System.Linq;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

public sealed class SocialTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private const string me = "/game/v2/users/me", maple = "11111111-1111-4111-8111-111111111111", sora = "44444444-4444-4444-8444-444444444444", quill = "33333333-3333-4333-8333-333333333333";

    private async Task<Visitor> Later(Visitor visitor, TimeSpan time)
    {
        house.Clock.Ahead += time;
        await visitor.Renew();
        return visitor;
    }

    [Fact]
    public async Task Players_ask_accept_block_and_part()
    {
        var (ann, bo) = (await Visitor.Guest(house.Server, "Ann"), await Visitor.Guest(house.Server, "Bo"));
        await ann.Do($"POST {me}/friends", new { friendID = bo.ID });
        Assert.Equal("ERR_FRIEND_REQUEST_EXISTS", await ann.Refused($"POST {me}/friends", new { friendID = bo.ID }));
        Assert.Equal("ERR_OWN_REQUEST", await ann.Refused($"PUT {me}/friends/{bo.ID}"));
        Assert.Equal("Accepted", (string?)(await bo.Do($"PUT {me}/friends/{ann.ID}"))["friendStatus"]);
        Assert.Contains((await ann.Do($"GET {me}/friends/states?offset=0&limit=100"))["_items"]!, state => (string?)state["playerID"] == bo.ID);

        await bo.Do($"POST {me}/friends/block", new { blockID = ann.ID });
        Assert.Equal("ERR_RESOURCE_NOT_FOUND", await ann.Refused($"GET {me}/friends/{bo.ID}"));
        Assert.Equal("ERR_USER_IS_BLOCKED", await ann.Refused($"POST {me}/friends", new { friendID = bo.ID }));
        Assert.Equal(ann.ID, (string?)(await bo.Do($"GET {me}/friends/block?limit=100&offset=0&userID={ann.ID}"))["_items"]!.Single()["blockedID"]);
        await bo.Do($"DELETE {me}/friends/unblock/{ann.ID}");
        await ann.Do($"POST {me}/friends", new { friendID = bo.ID });
        await bo.Do($"DELETE {me}/friends/friend-requests");
        Assert.Equal("ERR_RESOURCE_NOT_FOUND", await ann.Refused($"DELETE {me}/friends/{bo.ID}"));

        // Who asks back has accepted.
        await ann.Do($"POST {me}/friends", new { friendID = bo.ID });
        Assert.Equal("Accepted", (string?)(await bo.Do($"POST {me}/friends", new { friendID = ann.ID }))["friendStatus"]);
    }

    [Fact]
    public async Task Made_up_players_answer()
    {
        var guest = await Visitor.Guest(house.Server);
        await guest.Do($"POST {me}/friends", new { friendID = sora });
        await guest.Do($"POST {me}/friends", new { friendID = quill });
        await Later(guest, TimeSpan.FromSeconds(10));
        var friends = (await guest.Do($"GET {me}/friends?offset=0&limit=100"))["_items"]!.ToDictionary(entry => entry["firstUserID"]!.ToString() == guest.ID ? entry["secondUserID"]!.ToString() : entry["firstUserID"]!.ToString(), entry => (string)entry["friendStatus"]!);
        Assert.Equal(("Accepted", "Accepted", "Pending"), (friends[maple], friends[sora], friends[quill]));

        int team = (int)(await guest.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;
        await guest.Do($"POST {me}/challenge", new { teamID = team, friendID = maple });
        Assert.Equal("challenging", (string?)(await guest.Do($"GET {me}/states"))["state"]);
        await Later(guest, TimeSpan.FromSeconds(10));
        Assert.Equal("queued", (string?)(await guest.Do($"GET {me}/states"))["state"]);
    }

    [Fact]
    public async Task A_friend_asks_who_has_had_no_battle_for_long()
    {
        var guest = await Visitor.Guest(house.Server);
        int asked = 0;
        for (; (string?)(await guest.Do($"GET {me}/states"))["state"] == "idle"; asked++)
        {
            await Later(guest, TimeSpan.FromSeconds(40));
        }
        Assert.Equal(30, asked);
        int team = (int)(await guest.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;
        await guest.Do($"POST {me}/challenge/confirm", new { teamID = team, isAccept = false });
        Assert.Equal("idle", (string?)(await guest.Do($"GET {me}/states"))["state"]);
        // Who was away comes back to peace.
        await Later(guest, TimeSpan.FromHours(3));
        Assert.Equal("idle", (string?)(await guest.Do($"GET {me}/states"))["state"]);
    }

    [Fact]
    public async Task A_challenge_leads_both_into_the_queue_and_a_push_tells_of_it()
    {
        var (ann, bo) = (await Visitor.Guest(house.Server, "Ann"), await Visitor.Guest(house.Server, "Bo"));
        await ann.Do($"POST {me}/friends", new { friendID = bo.ID });
        await bo.Do($"PUT {me}/friends/{ann.ID}");
        int team = (int)(await ann.Do($"GET {me}/teams"))["_items"]![0]!["id"]!, other = (int)(await bo.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;

        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new(house.Server.Address.Replace("http", "ws") + "/push/socket"), default);
        var grant = await bo.Do("POST /push/communication/v1/private/auth/authorize", new { platform = "tovren", provider = "pushrelay" });
        Assert.Equal("access_denied", (string?)(await Talk(new { token = "guess", channels = grant["channels"] }))["status"]);
        Assert.Equal("connected", (string?)(await Talk(new { token = (string?)grant["token"], channels = grant["channels"] }))["status"]);

        await ann.Do($"POST {me}/challenge", new { teamID = team, friendID = bo.ID });
        Assert.Equal("challenged", (string?)(await Hear())["message"]!["type"]);
        Assert.Equal(ann.ID, (string?)(await bo.Do($"GET {me}/states"))["data"]!["friendID"]);
        Assert.Equal("ERR_PLAYER_IS_BUSY", await bo.Refused($"POST {me}/matches", new { teamID = other, gameMode = "ranked", deviceID = "d" }));
        Assert.Equal("ERR_RESOURCE_NOT_FOUND", await bo.Refused($"POST {me}/challenge/confirm", new { teamID = team, isAccept = true }));
        await bo.Do($"POST {me}/challenge/confirm", new { teamID = other, isAccept = true });
        foreach (var player in new[] { ann, bo })
        {
            var state = await player.Do($"GET {me}/states");
            Assert.Equal(("queued", "challenge"), ((string?)state["state"], (string?)state["data"]!["mode"]));
            Assert.StartsWith("ws://", (string?)state["data"]!["connection"]);
        }

        async Task<JObject> Talk(object message)
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(message)), WebSocketMessageType.Text, true, default);
            return await Hear();
        }

        async Task<JObject> Hear()
        {
            byte[] buffer = new byte[4096];
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(5));
            return JObject.Parse(Encoding.UTF8.GetString(buffer, 0, (await socket.ReceiveAsync(buffer, limit.Token)).Count));
        }
    }

    [Fact]
    public async Task Runs_cost_what_they_say_and_can_be_given_up()
    {
        var guest = await Visitor.Guest(house.Server);
        int team = (int)(await guest.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;
        string stats = $"GET {me}/items/player-stats?withGauntletStats=true&withPveStats=true";

        Assert.Equal("ERR_NO_GAUNTLET", await guest.Refused($"POST {me}/matches", new { teamID = team, gameMode = "gauntlet", deviceID = "d" }));
        Assert.Equal(400, (int)(await guest.Do("POST /game/v2/rpc/users/me/matches/gauntlet", new { teamID = team }))["quantity"]!);
        var running = await guest.Do(stats);
        Assert.Equal(40, (int)running["stamina"]!["remaining"]!);
        Assert.Equal(1, (int)running["gauntletBattleStats"]!["gaunletID"]!);

        // Stamina comes back, also when the clock was ahead and is set right.
        house.Clock.Ahead = TimeSpan.FromHours(-1);
        await guest.Do(stats);
        house.Clock.Ahead = TimeSpan.Zero;
        Assert.Equal(45, (int)(await guest.Do(stats))["stamina"]!["remaining"]!);

        Assert.Equal("ERR_PLACE_NOT_NEXT", await guest.Refused($"POST {me}/matches/pve/tickets", new { teamID = team, nodeID = 2, level = 1, deviceID = "d" }));
        await guest.Do($"POST {me}/matches/pve/tickets", new { teamID = team, nodeID = 1, level = 1, deviceID = "d" });
        Assert.Equal(3, (await guest.Do(stats))["pveBattleStats"]!["joinedTeam"]!["fighters"]!.Count());
        await guest.Do("POST /game/v2/rpc/users/me/matches/pve/delete-current-session");
        Assert.Null((await guest.Do(stats))["pveBattleStats"]);
    }
}
