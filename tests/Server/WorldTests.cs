using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Threading.Tasks;
using Mobu.Server;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

/// <summary>What the players have must never get lost, nor into the hands of strangers.</summary>
public sealed class WorldTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private const string me = "/game/v2/users/me";

    [Fact]
    public async Task Only_one_server_uses_a_world()
    {
        var guest = await Visitor.Guest(house.Server);
        await Assert.ThrowsAsync<WorldInUseException>(() => house.Open());
        await house.Restart();
        await guest.Moved(house.Server).Do($"GET {me}/teams");
    }

    [Fact]
    public async Task Its_port_is_the_usual_one_unless_somebody_else_has_it()
    {
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        string usual = $"http://{other.LocalEndpoint}";
        house.Port = ((IPEndPoint)other.LocalEndpoint).Port;
        await house.Restart();
        Assert.NotEqual(usual, house.Server.Address);
        await Visitor.Guest(house.Server);
        await house.Restart(other.Stop);
        Assert.Equal(usual, house.Server.Address);
        house.Port = 0;
    }

    [Theory]
    [InlineData("""{"players":{""")]
    [InlineData("""{"players":{"somebody":null}}""")]
    public async Task A_damaged_world_gives_way_to_the_one_before_it(string damaged)
    {
        var guest = await Visitor.Guest(house.Server);
        await house.Restart();
        await guest.Moved(house.Server).Do($"PATCH {me}/profiles?withRanking=true", new { name = "Later" });
        await house.Restart(() => File.WriteAllText(house.WorldFile, damaged));
        Assert.Equal("Rookie", (string?)(await guest.Moved(house.Server).Do($"GET {me}/profiles?withRanking=true"))["name"]);
    }

    [Fact]
    public async Task A_run_ends_when_one_of_its_creatures_is_gone()
    {
        var guest = await Visitor.Guest(house.Server);
        int team = (int)(await guest.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;
        await guest.Do($"POST {me}/matches/pve/tickets", new { teamID = team, nodeID = 1, level = 1, deviceID = "d" });
        await house.Restart(() =>
        {
            var world = JObject.Parse(File.ReadAllText(house.WorldFile));
            world["players"]![guest.ID]!["roguelike"]!["fighters"]![0]!["id"] = 123456;
            File.WriteAllText(house.WorldFile, world.ToString());
        });
        guest = guest.Moved(house.Server);
        Assert.Null((await guest.Do($"GET {me}/items/player-stats?withPveStats=true"))["pveBattleStats"]);
    }

    [Fact]
    public async Task A_request_nested_too_deeply_is_refused_and_the_world_stays_readable()
    {
        var guest = await Visitor.Guest(house.Server);
        string Setting(int depth) => $$"""{"setting":{{string.Concat(Enumerable.Repeat("""{"a":""", depth))}}1{{new string('}', depth)}}}""";
        Assert.Equal("ERR_INVALID_REQUEST_ARGUMENT", await guest.Refused($"POST {me}/settings", Setting(61)));
        await guest.Do($"POST {me}/settings", Setting(31));
        await house.Restart();
        await guest.Moved(house.Server).Do($"GET {me}/settings");
    }

    [Fact]
    public async Task A_world_that_cannot_be_saved_is_told_once()
    {
        int told = 0;
        house.Server.SavingFailed += () => told++;
        await house.Server.SaveAsync();
        string obstacle = house.WorldFile + ".new";
        Directory.CreateDirectory(obstacle);
        await house.Server.SaveAsync();
        await house.Server.SaveAsync();
        Assert.Equal(1, told);
        File.Delete(house.WorldFile);
        Directory.Delete(obstacle);
        // It is saved by itself as soon as it can be.
        for (int i = 0; i < 200 && !File.Exists(house.WorldFile); i++)
        {
            await Task.Delay(100);
        }
        Assert.True(File.Exists(house.WorldFile));
    }

    [Theory]
    [InlineData("127.0.0.1:{port}", null, HttpStatusCode.OK)]
    [InlineData("localhost:{port}", "http://localhost:{port}", HttpStatusCode.OK)]
    [InlineData("127.0.0.1:{port}", "https://evil.example", HttpStatusCode.Forbidden)]
    [InlineData("127.0.0.1:{port}", "null", HttpStatusCode.Forbidden)]
    [InlineData("evil.example:{port}", null, HttpStatusCode.Forbidden)]
    public async Task Web_pages_of_others_are_refused(string host, string? origin, HttpStatusCode status)
    {
        string port = new Uri(house.Server.Address).Port.ToString(CultureInfo.InvariantCulture);
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(System.Net.Http.HttpMethod.Post, house.Server.Address + "/game/v2/rpc/users/create-guest");
        request.Headers.Host = host.Replace("{port}", port);
        if (origin != null)
        {
            request.Headers.Add("Origin", origin.Replace("{port}", port));
        }
        Assert.Equal(status, (await http.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task Passwords_are_compared_side_by_side()
    {
        if (Environment.ProcessorCount < 4)
        {
            return;
        }
        var visitor = new Visitor(house.Server);
        var login = new { email = "side@example.com", password = "aa" };
        await visitor.Do("POST /account/v2/public/auth/register", login);

        async Task<double> Time(int logins)
        {
            var watch = Stopwatch.StartNew();
            await Task.WhenAll(Enumerable.Range(0, logins).Select(_ => visitor.Refused("POST /account/v2/public/auth/login", login)));
            return watch.Elapsed.TotalSeconds;
        }
        // The machine may be busy with other things: the quickest of some rounds counts.
        double one = double.MaxValue, four = double.MaxValue;
        for (int round = 0; round < 20 && four >= one * 3; round++)
        {
            (one, four) = (Math.Min(one, await Time(1)), Math.Min(four, await Time(4)));
        }
        Assert.True(four < one * 3, $"One login takes {one:0.000} s, four take {four:0.000} s.");
    }
}
