/*
 * Lists shops and sells their products to the player. Both product routes start from Offers, which
 * keeps only the products whose turn it is, so nothing else can be bought. Purchase counts lie
 * with the player under Key, next to the start of the period they belong to. Bought reads them,
 * Left turns them into what remains, and a purchase writes them back.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

internal static class Shops
{
    private static readonly string[] platforms = ["pc"];

    private sealed record Order(string? ProductID, int Quantity);

    public static void Map(Routes game)
    {
        game.Open.Get("/shops", call => call.Page(call.Content.Shops.Select(shop => new
        {
            shop.ID,
            shop.Name,
            shop.Icon,
            shop.Banner,
            osDisplays = platforms,
            tabs = shop.Tabs.Select((tab, index) => new { tab.ID, tab.Name, displayOrder = index, osDisplays = platforms, tab.BehaviorWhenEmpty }),
        })));
        game.Get("/users/me/shops/{shop}/tabs/{tab}/products", call => call.Page(Offers(call).Select(product => Reply(call, product))));
        game.Post("/users/me/shops/{shop}/tabs/{tab}/products", call =>
        {
            var order = call.Body<Order>();
            int quantity = Items.Checked(order.Quantity);
            var product = Offers(call).Find(product => product.ID == order.ProductID) ?? throw ApiError.Missing("product");
            // Checked arithmetic makes an overflow throw, before anything is paid, instead of
            // wrapping round to a wrong amount.
            var goods = product.Items.ConvertAll(item => item with { Quantity = checked(item.Quantity * quantity) });
            // A Limit of 0 means no limit, and Left would give 0 then, so it decides only for
            // limited products. Room is checked here for the whole quantity, since Left looks at a
            // single purchase.
            if ((product.Limit > 0 && Left(call, product) < quantity) || !goods.TrueForAll(call.Items.HasRoom))
            {
                throw new ApiError(409020, "ERR_BUY_LIMIT_REACHED", "You can't buy more of this for now.");
            }

            call.Items.Pay(product.Prices.Select(price => price with { Quantity = checked(price.Quantity * quantity) }));
            call.Items.Add(goods);
            call.Me.Purchases[Key(call, product)] = new(product.Every.Start(call.Now).ToUnixTimeSeconds(), Bought(call, product) + quantity);
            Missions.Count(call, Deed.Buy, quantity);
            return new { product = Reply(call, product), userItems = call.Items.Totals };
        });
    }

    /// <summary>What the tab holds today.</summary>
    private static List<ProductRow> Offers(Call call) =>
        call.Content.Shops.Find(shop => shop.ID == call.Route("shop"))?.Tabs.Find(tab => tab.ID == call.Route("tab"))?
            .Products.FindAll(product => product.Every.IsTurn(call.Now, product.Turn, product.Turns)) ?? throw ApiError.Missing("shop");

    /// <summary>
    /// Shop and tab are part of the key, so the same product in two tabs is counted apart.
    /// </summary>
    private static string Key(Call call, ProductRow product) => $"{call.Route("shop")}/{call.Route("tab")}/{product.ID}";

    /// <summary>
    /// A count from another period reads as 0, so nothing has to reset it. With a limit of 5 and 3
    /// bought, 2 remain; once the period's start changes, 5 remain again.
    /// </summary>
    private static int Bought(Call call, ProductRow product) =>
        call.Me.Purchases.TryGetValue(Key(call, product), out var bought) && bought.PeriodStart == product.Every.Start(call.Now).ToUnixTimeSeconds() ? bought.Count : 0;

    /// <summary>Nothing of what the player holds already as often as he can.</summary>
    private static int Left(Call call, ProductRow product) =>
        product.Items.TrueForAll(call.Items.HasRoom) ? Math.Max(0, product.Limit - Bought(call, product)) : 0;

    /// <summary>
    /// Without a limit, remaining is 0 too, so it means something only together with buyLimitType.
    /// The period's end goes into resetTime when Turns is 0, and into endTime when Turns is above
    /// 0.
    /// </summary>
    private static object Reply(Call call, ProductRow product) => new
    {
        product.ID,
        product.Name,
        product.Image,
        product.FrameSize,
        product.Tags,
        displayOrder = Offers(call).IndexOf(product),
        priceType = product.Prices.Count == 0 ? "free" : "game_currency",
        buyLimitType = product.Limit == 0 ? "no_limit" : product.Every switch { Period.Day => "daily", Period.Week => "weekly", _ => "account" },
        buyLimit = product.Limit,
        remaining = Left(call, product),
        resetTime = product.Turns > 0 ? 0 : product.Every.End(call.Now).ToUnixTimeSeconds(),
        product.Prices,
        product.Items,
        startTime = 0,
        endTime = product.Turns == 0 ? 0 : product.Every.End(call.Now).ToUnixTimeSeconds(),
    };
}
