/*
 * Plays through daily check-ins, daily logins and level gains with a logged-in client. The screens
 * are opened through UIManager, their day cells are pressed directly, and frames run until the
 * client's state has caught up. The clock, the server's troubles and several Locator entries are
 * shared beyond a single test, so the tests that change them reset them in finally blocks. Within
 * the check-in test each day builds on the ones before, so its steps can't change places.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Home.Rewards;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>What the player gets each day, against the real server with a clock that runs ahead.</summary>
public sealed class RewardTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Each_day_is_taken_once_and_a_missed_one_for_a_fee()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        // From here on the client reads the house's clock, so raising Ahead moves its days on.
        Time.Provider = house.Clock;
        try
        {
            Open(DailyRewards.ShowMode.MobuCheckin);
            Assert.Equal(1, Take(DailyRewardState.Claimable));
            Assert.Equal((5, 1), Points);
            // The cell taken a moment ago must no longer be on offer.
            Assert.Equal(0, Take(DailyRewardState.Claimable));

            house.Clock.Ahead += TimeSpan.FromDays(2);
            Open(DailyRewards.ShowMode.MobuCheckin);
            var gems = GameServerAPI.UserItems.GetQuantity("gem");
            // What a missed day brings may be a surprise.
            var rewards = Locators.DataSystem.Get<MobuCheckinRewardInfos>().ToDictionary(row => row, row => row.reclaimRewardPack);
            // With the packs emptied, the missed day brings only its points, and the gem count
            // below shows the fee of 5 alone. The old packs are kept in the dictionary and put
            // back, since the rows belong to the loaded data.
            rewards.Keys.ToList().ForEach(row => row.reclaimRewardPack = "");
            Assert.Equal(1, Take(DailyRewardState.Missed));
            rewards.Keys.ToList().ForEach(row => row.reclaimRewardPack = rewards[row]);
            // A day taken late gives the same points as one taken in time: 5 and 1 on top of 5 and
            // 1.
            Assert.Equal((10, 2), Points);
            Assert.Equal(gems - 5, GameServerAPI.UserItems.GetQuantity("gem"));

            // Nobody pays for a gift that he can't carry, or uses the day up for it.
            client.Do(FluxActions.UnlockOneItemForTest(ItemIds.CheckinPointBasic, 300));
            client.Do(FluxActions.UnlockOneItemForTest(ItemIds.CheckinPointElite, 100));
            house.Clock.Ahead += TimeSpan.FromDays(1);
            Open(DailyRewards.ShowMode.MobuCheckin);
            // Both states are on the screen now: days 1 and 2 are taken, day 3 went by untaken and
            // counts as missed, and day 4 is today.
            foreach (var state in new[] { DailyRewardState.Missed, DailyRewardState.Claimable })
            {
                var day = Scenes.FindAll<RewardDayView>().Find(day => day.Data?.State == state)!;
                day.OnClickClaim();
                client.Settle();
                Assert.IsAssignableFrom<CommonMessagePopup>(UIManager.GetTopView(LayerType.Sytem));
                // The message is cleared away, so the second round can't pass on the message of
                // the first.
                UIManager.HideAll(LayerType.Sytem);
                Assert.Equal(state, day.Data.State);
            }
            // The refused claim of the missed day must not have cost its fee.
            Assert.Equal(gems - 5, GameServerAPI.UserItems.GetQuantity("gem"));

            Open(DailyRewards.ShowMode.DailyLogin);
            Assert.Equal("moonshard", DailyEventService.GetConfigDailyDataByEventId(DailyEventService.GetDailyEventAvailable().eventId).items[1].items[0].itemID);
            Assert.Equal(1, Take(DailyRewardState.Claimable));
            Assert.Null(DailyEventService.GetDailyEventAvailable());

            // The first week is over, and the next gifts come on the open screen.
            house.Clock.Ahead += TimeSpan.FromDays(4);
            // 2 + 1 + 4 days make a full week since the start. Only the data is fetched here,
            // without Open, so the screen that is already up has to show the new gifts by itself.
            BeginDay();
            Assert.Equal(1, Take(DailyRewardState.Claimable));
        }
        finally
        {
            // Time.Provider and the Locators are static and the house serves the whole class, so a
            // clock left ahead would change the days of the tests that follow.
            Time.Provider = TimeProvider.System;
            house.Clock.Ahead = default;
            Locator<AssetDB>.Set(null!);
            Locator<MobuCheckinSystem>.Set(null!);
        }

        // Screens are closed first and a new MobuCheckinSystem is filled before the popup opens,
        // so the cells are built from the current day's answers and not from those of the day
        // before.
        void Open(DailyRewards.ShowMode mode)
        {
            UIManager.HideAll();
            BeginDay();
            Locator<MobuCheckinSystem>.Set(new());
            client.Wait(Locators.GameAPIService.GetMobuCheckin(1));
            UIManager.Open(UINames.Home.DailyRewards, mode);
            client.Settle();
        }

        // The list of daily rewards is stored before the routine for the player's own progress
        // runs; the method returns once that routine is done.
        void BeginDay()
        {
            Locators.DataSystem.Set(client.Do(FluxActions.GetListDailyReward()).Reply<DailyLoginInfo>(Json.Shared));
            var progress = Routines.Run(DailyEventService.GetUserDataDaily());
            Frames.RunUntil(client.Host, () => progress.IsDone);
        }

        // Presses each cell in that state, and says how many there were.
        int Take(DailyRewardState state)
        {
            var days = Scenes.FindAll<RewardDayView>().FindAll(day => day.Data?.State == state);
            foreach (var day in days)
            {
                // Counted before the press, so the wait below can tell this claim's request from
                // earlier ones.
                var sent = client.Count("PUT") + client.Count("POST");
                // The claim is called directly and not through the button, so the button's own
                // state has to be checked apart.
                Assert.True(day.Owner.GetBelow<Button>()!.IsInteractable);
                day.OnClickClaim();
                // The condition also acts: on each frame it presses the last button of a resource
                // warning, if one is on top, and so agrees to pay. It ends only when a request was
                // sent and the cell reads as claimed.
                Frames.RunUntil(client.Host, () =>
                {
                    (UIManager.GetTopView(LayerType.Sytem) as ResourceWarningPopup)?.Owner.GetAllBelow<ButtonText>()[^1].Get<Button>()!.Click.Invoke();
                    return client.Count("PUT") + client.Count("POST") > sent && day.Data.State == DailyRewardState.Claimed;
                });
                client.Settle();
            }
            return days.Count;
        }
    }

    [Fact]
    public void A_gift_counts_as_taken_also_when_the_answer_is_lost()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        Locators.DataSystem.Set(client.Do(FluxActions.GetListDailyReward()).Reply<DailyLoginInfo>(Json.Shared));
        UIManager.Open(UINames.Home.DailyRewards, DailyRewards.ShowMode.DailyLogin);
        RewardDayView? today = null;
        // The cells appear some frames after the popup, so the search is repeated and its result
        // kept.
        Frames.RunUntil(client.Host, () => (today = Scenes.FindAll<RewardDayView>().Find(day => day.Data?.State == DailyRewardState.Claimable)) != null);
        // Set only after the cells have loaded, so it is the claim whose answer gets lost.
        house.Server.Troubles.LoseAnswers("/rewards");
        try
        {
            today!.OnClickClaim();
            Frames.RunUntil(client.Host, () => today.Data.State == DailyRewardState.Claimed);
        }
        finally
        {
            house.Server.Troubles.Clear();
        }
    }

    [Fact]
    public void The_way_to_the_rewards_appears_also_when_they_come_after_home()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<MobuCheckinSystem>.Set(new());
        var button = new SceneObject("Rewards").Add<Button>().Owner.Add<ButtonOpenDailyRewards>();
        try
        {
            // The button has to hide first while there are no events; otherwise its being active
            // below would prove nothing.
            Frames.RunUntil(client.Host, () => !button.Owner.Active);
            client.Wait(InitMobuCheckinJob.LoadEvents());
            Assert.True(button.Owner.Active);
        }
        finally
        {
            Locator<MobuCheckinSystem>.Set(null!);
        }
    }

    [Fact]
    public void Home_tells_of_a_new_level()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // As home's panel of the player does.
        GameServerAPI.On<UserItemsData>(new SceneObject("Panel").Add<HitArea>(), (_, _) => GameServerAPI.ProfileState.ReloadLevel());
        var (before, now) = (0, 0);
        // The delegate is kept in a variable, since UnBind has to be given the same one that was
        // bound.
        Action<ItemsGained> note = gains => (before, now) = (gains.OldLevel, gains.Level);
        SignalHub.Bind(note);
        try
        {
            client.Do(FluxActions.UnlockOneItemForTest(ItemIds.Exp, 100));
            Assert.Equal((1, 2), (before, now));
            // As missions give it.
            GameAPIService.SetAndShowRewards([new() { itemId = ItemIds.Exp, quantity = 1000 }]);
            Assert.Equal((2, GameServerAPI.ProfileState.level), (before, now));
            Assert.True(now > before);
            // As after a battle, of which only the server knows what it gave.
            (GameServerAPI.UserItems.Find(ItemIds.Exp).quantity, GameServerAPI.ProfileState.level) = (0, 1);
            // The client's own count was just set to 0 and level 1, so the fetch looks like a
            // gain. The level is 2 again, that of the 100 points asked of the server; the 1000
            // were handed out in the client.
            client.Wait(UserDataReducer.FetchAllItemsAndMonitor());
            Assert.Equal((1, 2), (before, now));
        }
        finally
        {
            SignalHub.UnBind(note);
        }
    }

    [Fact]
    public void The_last_level_outlasts_a_restart()
    {
        string folder;
        using (var client = new RunningClient(house.Server).LogIn())
        {
            // The folder is noted while the first client lives and handed to the second, which
            // isn't logged in and has to manage with what it finds there.
            folder = client.Folder;
            // 100 times 1000 points make 100,000, which must end at level 60.
            for (var i = 0; i < 100; i++)
            {
                client.Do(FluxActions.UnlockOneItemForTest(ItemIds.Exp, 1000));
            }
        }
        using var restarted = new RunningClient(house.Server, folder);
        restarted.Do(FluxActions.GetMyProfile());
        restarted.LoadGame();
        Assert.Equal(60, GameServerAPI.ProfileState.level);
    }

    /// <summary>
    /// Read anew at each use, so the same name gives the points before and after a claim.
    /// </summary>
    private static (int Basic, int Elite) Points => (GameServerAPI.UserItems.GetQuantity(ItemIds.CheckinPointBasic), GameServerAPI.UserItems.GetQuantity(ItemIds.CheckinPointElite));
}
