/*
 * Follows blessings through dialog, home button and server, and compares the idle rewards that the
 * client shows with those that the server pays. Both tests let the client read its time from
 * house.Clock, so that one change of Ahead moves client and server together. The clock belongs to
 * the shared house and Time.Provider is static, so both are put back in a finally block.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class BlessingTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Oil_lights_a_lantern_until_its_time_is_over()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Core.Runner.InitRunner();
        Locator<AssetDB>.Set(new());
        HttpConstants.Current.common.enableBlessings = true;
        client.Wait(Locators.GameAPIService.GetBlessingInfos());
        Assert.True(BlessingService.shouldShowButton);
        Runner.StartCoroutine(HomeBoostrap.JobShowBlessings());
        client.Settle();
        var dialog = (BlessingsDialog)UIManager.GetTopView(LayerType.Popup);
        var coins = dialog.Owner.GetAllBelow<BlessingView>().First();
        // Without oil the view offers only buying; neither the button for use nor a remaining time
        // is shown.
        Assert.Equal((true, false, false), (coins.buttonBuy.Owner.Active, coins.buttonUse.Owner.Active, coins.timeLeft.Active));

        client.Do(FluxActions.UnlockOneItemForTest("booster_coins", 1));
        // The dialog is already open when the oil is granted, so the click has to wait until its
        // view has noticed the new stock.
        Frames.RunUntil(client.Host, () => coins.CanBeLit);
        coins.OnClickUse();
        Frames.RunUntil(client.Host, () => GameServerAPI.UserItems.GetQuantity("booster_coins") == 0);
        // Asks the server what is lit, since the shrinking stock alone doesn't show that a
        // blessing came of it.
        var lit = client.Wait(Locators.GameAPIService.GetUserBlessingData()).Get("coins");
        Assert.Equal(1, lit.stack);

        // Behind the dialog.
        var home = new SceneObject("Lanterns") { Active = false }.Add<BlessingsButton>();
        (home.tmpQuantity, home.grayScale) = (home.Owner.Add<Label>(), home.Owner.Add<UIGrayScale>());
        // The object was created inactive so that the label and the gray scale are in place before
        // the button wakes up.
        home.Owner.Active = true;
        Frames.RunUntil(client.Host, () => coins.timeLeft.Active);
        Assert.Equal((false, "1"), (coins.tmpInvalidCondition.Active, home.tmpQuantity.Text));
        Time.Provider = house.Clock;
        try
        {
            // Two days outlast the single portion. Dialog and home button must both notice this by
            // themselves, without another request from the test.
            house.Clock.Ahead = TimeSpan.FromDays(2);
            Frames.RunUntil(client.Host, () => coins.tmpInvalidCondition.Active);
            Assert.Equal((false, "0"), (coins.timeLeft.Active, home.tmpQuantity.Text));
        }
        finally
        {
            (house.Clock.Ahead, Time.Provider) = (default, TimeProvider.System);
        }
    }

    [Fact]
    public void Creatures_bring_home_what_their_screen_shows_also_under_a_blessing()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Time.Provider = house.Clock;
        try
        {
            client.Do(FluxActions.UnlockOneItemForTest("booster_finds", 2));
            // Five hours pass before the oil is used, so the rewards cover a time without the
            // blessing, and client and server must agree on how much of it counts.
            house.Clock.Ahead = TimeSpan.FromHours(5);
            client.Do(FluxActions.ConsumePotion("booster_finds", 2, null, null));
            // The client works out the rewards by itself and needs the blessings on offer, the
            // player's own ones and the current stats for it.
            client.Wait(Task.WhenAll(Locators.GameAPIService.GetBlessingInfos(), Locators.GameAPIService.GetUserBlessingData(), GameServerAPI.DispatchAsync(FluxActions.GetPlayerStats())));
            var shown = AfkRewardsService.instance.GetRewards();
            var before = shown.ConvertAll(find => GameServerAPI.UserItems.GetQuantity(find.ItemId));
            client.Do(FluxActions.ClaimAfkReward());
            // Compares the growth of each stock with the quantity shown at the same index; before
            // was taken from the same list, so the order matches.
            Assert.Equal(shown.Select(find => find.Quantity), shown.Select((find, i) => GameServerAPI.UserItems.GetQuantity(find.ItemId) - before[i]));
        }
        finally
        {
            (house.Clock.Ahead, Time.Provider) = (default, TimeProvider.System);
        }
    }
}
