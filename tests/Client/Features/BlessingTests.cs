using System.Linq;
using Core;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class BlessingTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Oil_lights_a_lantern()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        HttpConstants.Current.common.enableBlessings = true;
        client.Wait(Locators.GameAPIService.GetBlessingInfos());
        Assert.True(BlessingService.shouldShowButton);
        Runner.StartCoroutine(HomeBoostrap.JobShowBlessings());
        client.Settle();
        var dialog = (BlessingsDialog)UIManager.GetTopView(LayerType.Popup);
        var coins = dialog.Owner.GetAllBelow<BlessingView>().First();
        Assert.Equal((true, false, false), (coins.buttonBuy.Owner.Active, coins.buttonUse.Owner.Active, coins.timeLeft.Active));

        client.Do(FluxActions.UnlockOneItemForTest("booster_coins", 1));
        Frames.RunUntil(client.Host, () => coins.CanBeLit);
        coins.OnClickUse();
        Frames.RunUntil(client.Host, () => GameServerAPI.UserItems.GetQuantity("booster_coins") == 0);
        Assert.Equal(1, client.Wait(Locators.GameAPIService.GetUserBlessingData()).Get("coins").stack);
    }
}
