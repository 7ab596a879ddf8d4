/*
 * Checks what the server gives out besides ordinary game records: configuration, archive, web
 * pages, shared links, and answers spoilt on purpose. The tests talk to one running server, held
 * by the ServerHouse that the class shares, through a common HttpClient, a web socket or a
 * Visitor. Troubles and Host are switches on that shared house, so a test that sets them puts them
 * back at its end, or the next one would meet them.
 */
using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Http;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

using HttpMethod = System.Net.Http.HttpMethod;

public sealed class ContentTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private static readonly HttpClient http = new();

    private Task<HttpResponseMessage> Ask(HttpMethod method, string path) => http.SendAsync(new(method, house.Server.Address + path));

    [Fact]
    public async Task The_configuration_leads_here_and_tells_of_bad_days()
    {
        const string first = "/content/legacy/tovren/config/production-android-store.json?v=1", second = "/content/config/production-android-store.json?v=1";
        async Task<JObject> Read(string path) => JObject.Parse(await (await Ask(HttpMethod.Get, path)).Content.ReadAsStringAsync());

        var calm = await Read(first);
        Assert.Equal(house.Server.Address + "/game/v2", (string?)calm.SelectToken("env.tovrenApi"));
        // An absent member reads as null here, while a JSON null would be a token of its own, so
        // "qj" has to be left out entirely.
        Assert.Equal((1474, null), ((int)calm.SelectToken("linux.rver")!, calm["qj"]));

        var now = DateTimeOffset.UtcNow;
        house.Server.Troubles.Maintenance = (now, now.AddHours(1), "Back soon");
        house.Server.Troubles.Build = (1500, 1490);
        // With 1 set, the longer path answers 404 while the shorter one still serves the
        // configuration, now with the notice and the build numbers: 1500 as cver and 1490 as rver.
        house.Server.Troubles.EmptyConfigurationFolders = 1;
        Assert.Equal(HttpStatusCode.NotFound, (await Ask(HttpMethod.Get, first)).StatusCode);
        var bad = await Read(second);
        Assert.Equal((1490, 1500, "Back soon"), ((int)bad["linux"]!["rver"]!, (int)bad["linux"]!["cver"]!, (string?)bad["qj"]!["message"]));
        house.Server.Troubles.Clear();
    }

    [Fact]
    public async Task The_archive_has_a_tag_and_nothing_else_gets_out()
    {
        var head = await Ask(HttpMethod.Head, "/content/remote/game1.data?v=1");
        var whole = await Ask(HttpMethod.Get, "/content/remote/game1.data?v=1");
        Assert.Equal(head.Headers.ETag, whole.Headers.ETag);
        // Two missing tags would also pass as equal, so the tag itself must be there.
        Assert.NotNull(head.Headers.ETag);
        Assert.Equal(head.Content.Headers.ContentLength, (await whole.Content.ReadAsByteArrayAsync()).Length);
        // The slashes stay encoded because the client would resolve a plain "../" itself, and the
        // server would never see it.
        Assert.Equal(HttpStatusCode.NotFound, (await Ask(HttpMethod.Get, "/content/..%2fdata%2fworld.json")).StatusCode);
    }

    /// <summary>
    /// The query's language wins over the browser's, so "es" beats "ja". An unfilled {language}
    /// falls back to the browser's first choice, and the unknown "xx" to English.
    /// </summary>
    [Theory]
    [InlineData("/web/help?lang=es", "ja", "<h1>Ayuda")]
    [InlineData("/web/terms?lang={language}", "pt-BR,en;q=0.5", "<h1>Termos")]
    [InlineData("/web/no-such-page", "xx", "<h1>This page lives elsewhere")]
    public async Task Pages_speak_the_games_language_or_the_browsers(string path, string browser, string title)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, house.Server.Address + path);
        request.Headers.Add("Accept-Language", browser);
        string page = await (await http.SendAsync(request)).Content.ReadAsStringAsync();
        Assert.Contains(title, page, StringComparison.Ordinal);
        // The piece before the first heading is cut off, so what remains counts the headings:
        // exactly one.
        Assert.Single(page.Split("<h1>")[1..]);
    }

    [Fact]
    public async Task A_shared_link_opens_where_its_sender_is_not()
    {
        var (host, guest) = (await Visitor.Guest(house.Server, "Ann"), await Visitor.Guest(house.Server, "Bo"));
        house.Host = host;
        var (atHost, buffer) = (new List<string>(), new byte[1000]);
        house.Server.LinkFollowed += atHost.Add;
        async Task<string> Follow(Visitor sender)
        {
            string link = house.Server.Address + "/content/tovren.html?f=lv&q=" + sender.ID;
            (await http.PostAsync(link, null)).EnsureSuccessStatusCode();
            return link;
        }

        string alone = await Follow(host);
        using var window = new ClientWebSocket();
        await window.ConnectAsync(new(house.Server.Address.Replace("http", "ws", StringComparison.Ordinal) + "/links"), default);
        await window.SendAsync("ping"u8.ToArray(), WebSocketMessageType.Text, true, default);
        // Waiting for the empty answer to the ping makes sure that the server knows this window
        // before the next links are followed.
        Assert.Equal(0, (await window.ReceiveAsync(buffer, default)).Count);
        string fromGuest = await Follow(guest), fromHost = await Follow(host);
        // The guest's link was posted first, so had it also gone to the window, it would arrive
        // here in place of the host's.
        int length = (await window.ReceiveAsync(buffer, default)).Count;
        house.Host = null;
        Assert.Equal(fromHost, Encoding.UTF8.GetString(buffer, 0, length));
        Assert.Equal([alone, fromGuest], atHost);
    }

    [Fact]
    public async Task A_service_can_be_slow_failing_and_mad()
    {
        var guest = await Visitor.Guest(house.Server);
        const string teams = "GET /game/v2/users/me/teams";
        house.Server.Troubles.Fail("/teams", 503);
        Assert.Equal("ERR_OUT_OF_ORDER", await guest.Refused(teams));
        house.Server.Troubles.TalkNonsense("/game/");
        await Assert.ThrowsAnyAsync<Newtonsoft.Json.JsonException>(() => guest.Do("GET /game/v2/users/me/items"));
        house.Server.Troubles.Clear();

        house.Server.Troubles.Slow("/teams", TimeSpan.FromSeconds(60));
        var waiting = guest.Do(teams);
        // The delayed request is left running while this one finishes, which shows that slowness
        // holds up only the matching path.
        await guest.Do("GET /game/v2/users/me/items");
        Assert.False(waiting.IsCompleted);
        house.Server.Troubles.Clear();
    }
}
