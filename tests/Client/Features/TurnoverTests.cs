/*
 * Claims whatever a running client is offered at chosen hours and compares the claims with an
 * expected list, once per time zone. The theory moves the house's clock around midnight UTC; Take
 * then asks the server for gift, roll call, shop and quests in a fixed order and claims what is
 * open. The time zone, Time.Provider, the clock and the check-in locator outlive the test case, so
 * the finally block puts them back.
 */
using System;
using System.Collections.Generic;
using Core;
using Engine;
using Home.Rewards;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>What comes again each day and week, for players at both ends of the earth.</summary>
public sealed class TurnoverTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>
    /// The names stand in the order in which Take claims, since its result is compared as one
    /// string.
    /// </summary>
    private const string All = "login gift, roll call, daily offer, weekly offer, daily quest";

    [Theory]
    [InlineData("Pacific/Pago_Pago")]
    [InlineData("Pacific/Kiritimati")]
    public void Days_and_weeks_begin_at_the_same_moment_for_all(string zone)
    {
        var home = Environment.GetEnvironmentVariable("TZ");
        SetZone(zone);
        Time.Provider = house.Clock;
        try
        {
            // Half an hour before a week begins.
            var now = DateTime.UtcNow;
            // Leads to 23:30 UTC on a Sunday. On a Wednesday (3) the inner part gives 2 and the
            // days to Monday are 5, plus 7 makes 12; on a Monday it is 0 plus 7, so the moment
            // always lies ahead.
            house.Clock.Ahead = now.Date.AddDays((7 - ((int)now.DayOfWeek + 6) % 7) % 7 + 7).AddMinutes(-30) - now;
            using var client = new RunningClient(house.Server).LogIn().LoadGame();
            Locator<MobuCheckinSystem>.Set(new());
            client.Do(FluxActions.UnlockAllItemsForTest());
            string Next(double hours)
            {
                house.Clock.Ahead += TimeSpan.FromHours(hours);
                return Take(client);
            }

            Assert.Equal(All, Next(0));
            // From 23:30 the steps lead to 23:54, still in the old week, and then to 00:06 on
            // Monday, when the weekly offer is open again.
            Assert.Equal("", Next(.4));
            Assert.Equal(All, Next(.2));
            for (var day = 1; day < 7; day++)
            {
                // From 00:06, 23.3 hours lead to 23:24 of the same day and 0.7 more to 00:06 of
                // the next. The six rounds end on Sunday, so the weekly offer stays closed.
                Assert.Equal("", Next(23.3));
                Assert.Equal("login gift, roll call, daily offer, daily quest", Next(.7));
            }
            Assert.Equal(All, Next(24));
        }
        finally
        {
            (house.Clock.Ahead, Time.Provider) = (default, TimeProvider.System);
            Locator<MobuCheckinSystem>.Set(null!);
            SetZone(home);
        }
    }

    private static void SetZone(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        // TimeZoneInfo keeps the local zone once it is read, so without this the new TZ could go
        // unnoticed.
        TimeZoneInfo.ClearCachedData();
    }

    /// <summary>Takes all that the client offers now, and tells what it was.</summary>
    private static string Take(RunningClient client)
    {
        List<string> taken = [];
        var api = Locators.GameAPIService;
        Locators.DataSystem.Set(client.Do(FluxActions.GetListDailyReward()).Reply<DailyLoginInfo>(Json.Shared));
        var progress = Routines.Run(DailyEventService.GetUserDataDaily());
        Frames.RunUntil(client.Host, () => progress.IsDone);
        if (DailyEventService.GetDailyEventAvailable() is { } login)
        {
            client.Do(FluxActions.ClaimDailyReward(login.items.Find(day => day.status == DailyRewardState.Claimable)!.id, login.eventId));
            taken.Add("login gift");
        }

        client.Wait(api.GetMobuCheckin(1));
        var checkins = Locator<MobuCheckinSystem>.Instance;
        if (checkins.GetEventData(1).Exists(day => MobuCheckinSystem.GetStatus(day, 0) == DailyRewardState.Claimable))
        {
            var mobu = GameServerAPI.MobusData.Items[0];
            Assert.NotNull(client.Wait(api.MobuCheckin(mobu.id, MobuTypeUtils.GetString(mobu.mobuType), "Starter", 1)));
            taken.Add("roll call");
        }

        if (ShopService.instance.IsOutdated)
        {
            var isLoaded = false;
            ShopService.instance.Load(() => isLoaded = true);
            Frames.RunUntil(client.Host, () => isLoaded);
        }
        foreach (var (tab, product, name) in new[] { ("mini_shop_daily", "daily_gift", "daily offer"), ("mini_shop_check_in", "potion_small", "weekly offer") })
        {
            var offer = ShopService.instance.shopsData.Items[0].tabs.Find(shelf => shelf.id == tab)!.products.Find(offer => offer.id == product)!;
            // Fewer left than the limit means that it was already bought in this period.
            if (offer.remaining < offer.buyLimit)
            {
                continue;
            }
            // Stays null until the callback comes, so a refused purchase ends the wait and fails
            // the assertion at once.
            bool? isBought = null;
            ShopService.instance.BuyProduct(offer.shopID, offer.tabID, offer.id, 1, (succeeded, _) => isBought = succeeded);
            Frames.RunUntil(client.Host, () => isBought != null);
            Assert.True(isBought);
            taken.Add(name);
        }

        client.Wait(new GetMissionListJob().StartAsync());
        if (Locators.DataSystem.Get<UserMissionData>().Get("daily").HasAnyClaimableMissionRewards())
        {
            client.Wait(api.ClaimAllMissionReward("daily"));
            taken.Add("daily quest");
        }
        return string.Join(", ", taken);
    }
}
