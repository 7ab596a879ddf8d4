/*
 * Checks two ways of loading a list in pages against a small local web server that gives one entry
 * for a page and fails at a chosen offset. The first test follows the item store, with its limits
 * on pages and on open requests, and the second the newer shop call, which must join the pages in
 * order. Answer keeps the counters from which the first test reads how many requests were open
 * together.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>Long lists come in pages, a few at a time, and a lost page costs only itself.</summary>
public sealed class PagingTests : IDisposable
{
    /// <summary>
    /// Requests that are being answered right now. They overlap, so the count is changed through
    /// Interlocked.
    /// </summary>
    private int open;
    private int mostOpen;

    /// <summary>
    /// The constants are static and point to a server that is gone after the test.
    /// </summary>
    public void Dispose() => HttpConstants.Current = null;

    /// <summary>
    /// The task is not awaited, so a delayed page does not keep the others from being served.
    /// </summary>
    private LocalWeb Serve(int total, int failingOffset) => new(context => _ = Answer(context, total, failingOffset));

    /// <summary>
    /// The first page is answered at once, the one at 500 after 25 ms, and from 2900 on the delay
    /// is 1 ms, so pages overtake each other.
    /// </summary>
    private async Task Answer(HttpListenerContext context, int total, int failingOffset)
    {
        mostOpen = Math.Max(mostOpen, Interlocked.Increment(ref open));
        var offset = int.Parse(context.Request.QueryString["offset"]!, CultureInfo.InvariantCulture);
        // Later pages come sooner.
        await Task.Delay(offset == 0 ? 0 : Math.Max(1, 30 - offset / 100));
        Interlocked.Decrement(ref open);
        // The blank between the last two braces is needed, as two together would end a hole in
        // this kind of string.
        var body = $$"""{"_items":[{"id":"p{{offset}}","itemID":"i{{offset}}","quantity":1}],"_metadata":{"total":{{total}},"offset":{{offset}},"limit":100} }""";
        LocalWeb.Answer(context, offset == failingOffset ? 500 : 200, body);
    }

    /// <summary>
    /// The store steps by 500: a total of 1200 gives offsets 0, 500 and 1000. For 30000 it stops
    /// after 40 pages, so the last has the offset 19500.
    /// </summary>
    [Theory]
    [InlineData(500, "0 offset=0")]
    [InlineData(1200, "0 offset=0, 1 offset=500 failed, 2 offset=1000")]
    [InlineData(30000, "0 offset=0, 1 offset=500 failed, 39 offset=19500")]
    public void The_store_asks_for_every_page(int total, string expected)
    {
        using var server = Serve(total, failingOffset: 500);
        using var host = new Host();
        HttpConstants.Current = HttpConstants.CloneBuiltin();
        HttpConstants.Current.tovrenApi = server.Address + "game";
        var pages = Frames.Await(host, FluxActions.GetAllUserItems());
        var found = pages.OrderBy(page => page.Key).Where(page => page.Key < 2 || page.Key == pages.Count - 1)
            .Select(page => $"{page.Key} {page.Value.url.Split('?', '&')[1]}{(page.Value.IsSucceed ? "" : " failed")}");
        Assert.Equal(expected, string.Join(", ", found));
        // No page is asked for twice, and a page that succeeded adds one item: for 1200 that makes
        // 3 requests and 2 items.
        Assert.Equal((pages.Count, pages.Values.Count(page => page.IsSucceed)), (server.Requests.Count, GameServerAPI.UserItems.count));
        Assert.InRange(mostOpen, 1, 10);
    }

    /// <summary>
    /// The step is 100 here, so 450 entries take five pages. The one at 200 fails and is left out,
    /// while the rest keep their order.
    /// </summary>
    [Fact]
    public void The_newer_calls_join_the_pages_in_order()
    {
        using var server = Serve(total: 450, failingOffset: 200);
        using var host = new Host();
        var products = Frames.Await(host, new GameAPIService(server.Address).GetShopProducts("a/b", "t"));
        Assert.Equal(["p0", "p100", "p300", "p400"], products.Select(product => product.id));
        Assert.StartsWith("GET /users/me/shops/a%2Fb/tabs/t/products?offset=0&limit=100", server.Requests.First());
    }
}
