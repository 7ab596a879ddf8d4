/*
 * Buys, reloads and shows the offers of one shop with a logged-in client, and checks without a
 * server how products are packed into slots. Load and the local Buy turn the callbacks of
 * ShopService into plain calls by running frames until the callback has come. The tests work on
 * the product objects that ShopService holds, so a change to one is seen by the service.
 * Server.Troubles makes chosen paths fail and is shared by the class through its fixture.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.Shopping;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>The shop against the real server, and how it fills its shelves.</summary>
public sealed class ShopTests(RealServerHouse house) : IClassFixture<RealServerHouse>, IDisposable
{
    private const string Shop = "tovrens_minishop", Today = "mini_shop_daily";

    /// <summary>
    /// xUnit creates and disposes an instance for each test while the house lives on, so a trouble
    /// set by a test that failed halfway doesn't reach the next.
    /// </summary>
    public void Dispose() => house.Server.Troubles.Clear();

    [Fact]
    public void A_purchase_takes_its_price_once_and_a_refused_one_nothing()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Load(client);
        var tab = ShopService.instance.shopsData.Find(Shop).tabs.Find(tab => tab.id == Today)!;
        Assert.True(ShopUtility.HasNotification(tab));

        var shards = tab.products.Find(product => product.id == "daily_moonshard")!;
        var (gold, owned) = (Quantity("gold"), Quantity("moonshard"));
        Assert.Null(Buy(shards, 2));
        // Two at 200 gold bring 5 shards each, and one of the three allowed is left. The product
        // found before the purchase is read again, so its count must be updated in place.
        Assert.Equal((gold - 400, owned + 10, 1), (Quantity("gold"), Quantity("moonshard"), shards.remaining));
        // Two are asked for and one is left; the whole order is refused, not cut down to one.
        Assert.Equal("ERR_BUY_LIMIT_REACHED", Buy(shards, 2));

        var harvest = tab.products.Find(product => product.id == "lantern_harvest")!;
        Assert.Equal(ErrorMessage.ERR_INSUFFICIENT_BALANCE, Buy(harvest, 1));
        // Neither refusal may touch gold, shards or the number left of either product.
        Assert.Equal((gold - 400, owned + 10, 1, 1), (Quantity("gold"), Quantity("moonshard"), shards.remaining, harvest.remaining));

        // The purchase is made, or it isn't; the player hears which, also when the answer is lost.
        house.Server.Troubles.LoseAnswers("/products");
        // The order went through although its answer was lost, so it has to be reported as a
        // success: 200 more gold gone and 5 more shards.
        Assert.Null(Buy(shards, 1));
        // Here the order itself doesn't get through, so Buy must report an error and the balance
        // stays at 600 gold spent.
        house.Server.Troubles.Cut("/products");
        var gift = tab.products.Find(product => product.id == "daily_gift")!;
        gift.prices = [new() { itemID = "gold" }];
        Assert.NotNull(Buy(gift, 1));
        house.Server.Troubles.Clear();
        Assert.Equal((gold - 600, owned + 15), (Quantity("gold"), Quantity("moonshard")));
        house.Server.Troubles.LoseAnswers("/users/me/");
        // The player's own data can't be read now, so the client can't say whether the order went
        // through and has to admit it.
        Assert.Equal("PURCHASE_UNKNOWN", Buy(gift, 1));
        house.Server.Troubles.Clear();
        // The gift brings gold. Once answers get through again, the balance must rise without
        // another call from here.
        Frames.RunUntil(client.Host, () => Quantity("gold") > gold - 600);
        // Nobody waits for ever because the shop says something else than expected.
        house.Server.Troubles.TalkNonsense("/products", "[]");
        Assert.Null(Buy(gift, 1));

        // Gives null for a purchase that succeeded, otherwise the error's status. The nullable
        // answer tells "no callback yet" from a refusal, and success must come without an error
        // just as failure must come with one.
        string? Buy(Product product, int quantity)
        {
            (bool Succeeded, ErrorMessage Error)? answer = null;
            ShopService.instance.BuyProduct(Shop, Today, product.id, quantity, (succeeded, error) => answer = (succeeded, error));
            Frames.RunUntil(client.Host, () => answer != null);
            client.Settle();
            Assert.Equal(answer!.Value.Succeeded, answer.Value.Error == null);
            return answer.Value.Error?.errorStatus;
        }
    }

    [Fact]
    public void A_double_click_on_a_product_buys_nothing()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Load(client);
        var shards = ShopService.instance.shopsData.Find(Shop).tabs.Find(tab => tab.id == Today)!.products.Find(product => product.id == "daily_moonshard")!;
        OpenSheet();
        client.Host.Step();
        // The sheet is opened once only to learn where Buy lies. The pointer is moved there, from
        // the button's own space through the world to the screen, and stays there after the sheet
        // is hidden.
        var buy = UIManager.instance.Owner.GetAllBelow<ShopDetailView>().Single().Owner.GetAllBelow<Button>().Single(button => button.Owner.Name == "Buy");
        Input.Script(new MouseMoved(buy.GetAbove<Canvas>()!.WorldToScreen(buy.Transform.PointToWorld(buy.Transform.Rect.Center))));
        UIManager.GetCurrentView().Hide();
        // The first click falls where Buy will be; the sheet then opens under the pointer, and the
        // second click of the pair lands on the button.
        Click();
        OpenSheet();
        client.Host.Step();
        // The click right after opening must send nothing. After a further second the same click
        // buys, which shows that the button was hit both times.
        foreach (var bought in (int[])[0, 1])
        {
            Click();
            client.Settle();
            Assert.Equal(bought, client.Count("POST"));
            client.Host.Step(1);
        }

        void OpenSheet() => UIManager.Open(UINames.Home.ShopDetailView, new ShopDetailView.ViewData { product = shards });

        // Press and release are both queued before the step, so they reach the client within one
        // frame.
        void Click()
        {
            Input.Script(new MouseDown());
            Input.Script(new MouseUp());
            client.Host.Step();
        }
    }

    [Fact]
    public void Offers_are_asked_for_again_once_they_have_changed()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Time.Provider = house.Clock;
        try
        {
            Load(client);
            var product = ShopService.instance.shopsData.Find(Shop).tabs.Find(tab => tab.id == Today)!.products[0];
            (product.startTime, product.endTime, product.resetTime) = (default, Time.UtcNow.AddHours(-1), default);
            // An offer that ended an hour ago, with no reset to come, gives no reason to ask
            // again.
            Assert.False(ShopService.instance.IsOutdated);
            // The player's clock runs ahead of the shop's.
            product.resetTime = product.endTime;
            Assert.False(ShopService.instance.IsOutdated);
            house.Clock.Ahead = TimeSpan.FromMinutes(2);
            Assert.True(ShopService.instance.IsOutdated);
            (product.endTime, product.resetTime) = (Time.UtcNow.AddSeconds(-1), default);
            // This end is one second old and so falls after the loading, which lies two minutes
            // back on this clock; the earlier end of an hour ago lay before it.
            Assert.True(ShopService.instance.IsOutdated);

            // A bad moment of the network doesn't empty the shelves.
            product.endTime = default;
            house.Server.Troubles.Cut("/products");
            Load(client);
            // A failed load still calls back, keeps the products it had and leaves the shop
            // outdated, so that it will be asked for again.
            Assert.Contains(product, ShopService.instance.shopsData.Find(Shop).tabs.Find(tab => tab.id == Today)!.products);
            Assert.True(ShopService.instance.IsOutdated);
        }
        finally
        {
            (house.Clock.Ahead, Time.Provider) = (default, TimeProvider.System);
        }
    }

    [Fact]
    public void The_shelves_are_filled_anew_also_below_another_screen()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        Load(client);
        UIManager.Open(UINames.Home.Shop, Shop);
        var before = Shown();
        Assert.Contains("150|3", before);
        UIManager.Open(UINames.Home.MissionHub);
        // The shop is reloaded while the mission hub covers it; once uncovered it must show the
        // same labels, not empty or doubled shelves.
        Load(client);
        UIManager.Hide(UINames.Home.MissionHub, LayerType.Panel);
        Assert.Equal(before, Shown());

        string Shown()
        {
            // One frame passes before the labels are read, so changes due on the next frame are
            // seen too.
            client.Host.Step();
            return string.Join('|', UIManager.GetTopView(LayerType.Panel).Owner.GetAllBelow<ShopItemView>().SelectMany(item => item.Owner.GetAllBelow<Label>()).Select(label => label.Text));
        }
    }

    /// <summary>r is one room, w two side by side, h two on top of each other, b all four. A slot shows its rooms by columns.</summary>
    [Theory]
    [InlineData("rrrrr", "0123 4...")]
    [InlineData("rw", "0... 1.1.")]
    [InlineData("ww", "0101")]
    [InlineData("rhr", "0211")]
    [InlineData("br", "0000 1...")]
    [InlineData("hwr", "00.. 121.")]
    public void Products_share_slots(string sizes, string expected)
    {
        var frames = new Dictionary<char, string> { ['r'] = "regular", ['w'] = "feature_compact", ['h'] = "feature_normal", ['b'] = "feature_big" };
        List<ShopView.SlotData> slots = [];
        foreach (var (size, index) in sizes.Select((size, index) => (size, index)))
        {
            var product = new Product { id = $"{index}", frameSize = frames[size] };
            // A refusal means that none of the slots so far takes the product; an empty slot is
            // then added, and that one has to take it.
            if (!ShopView.AssignToSlot(product, slots))
            {
                slots.Add(new());
                Assert.True(ShopView.AssignToSlot(product, slots));
            }
        }
        // In "rhr" the tall product 1 fills the right column, and product 2 goes back to the room
        // below product 0. In "hwr" the last product joins the second slot, although the first
        // still has two rooms free.
        Assert.Equal(expected, string.Join(' ', slots.Select(slot => string.Concat(slot.rooms.Select(room => room?.Product.id ?? ".")))));
    }

    /// <summary>
    /// Returns once the callback has come, which it does after a failed load as well.
    /// </summary>
    private static void Load(RunningClient client)
    {
        var isLoaded = false;
        ShopService.instance.Load(() => isLoaded = true);
        Frames.RunUntil(client.Host, () => isLoaded);
    }

    private static int Quantity(string item) => GameServerAPI.UserItems.GetQuantity(item);
}
