/*
 * Follows daily login events from the stored list to their cards on the home screen, with the test
 * server behind them. One running event is picked out of four, its reward is claimed and its dot
 * must go out; then the server answers with a null list, and at last the same item gets other
 * data. The steps build on each other, so their order matters.
 */
using System;
using Core;
using Engine;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class HomeEventsTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Only_running_events_have_a_card_and_a_dot_while_a_reward_waits()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Wait(new PreloadDailyEventDataJob().StartAsync());
        var running = Assert.Single(Locators.DataSystem.Get<DailyLoginInfo>());
        var now = Time.UtcNow.ToUnixTimeS();
        // Each added event fails for one reason: it ended a second ago, it starts in a day, or it
        // requires an item the player lacks. Only the server's own event is left for the single
        // active card.
        Locators.DataSystem.Set(new DailyLoginInfo
        {
            new() { eventID = "over", eventTo = now - 1 },
            new() { eventID = "tomorrow", eventFrom = now + 86400, eventTo = now + 2 * 86400 },
            new() { eventID = "for others", eventTo = now + 86400, requiredItem = "nobody has it" },
            running,
        });
        var list = new SceneObject("Events").Add<HomeEventDaily>();
        list.itemTemplate = Templates.Load("Home/BannerCard")!.Copy(list.Owner).Add<EventDailyItem>();
        // The dot depends on what the player has claimed, so the checks wait until that data has
        // arrived.
        Frames.RunUntil(client.Host, () => GameServerAPI.DailyEventData.userDailyEventDatas.ContainsKey(running.eventID));
        var item = Assert.Single(list.listItem, item => item.Owner.Active);
        var card = item.Get<HomeCard>()!;
        Assert.Equal((running.titleBanner2L, true), (card.title.Text, card.dot.Active));

        client.Do(FluxActions.ClaimDailyReward(running.items[0].id, running.eventID));
        Assert.False(card.dot.Active);
        // Who has never come may have no list at all.
        house.Server.Troubles.TalkNonsense("/users/me/events/", """{"_items":null}""");
        client.Do(FluxActions.GetUserDailyReward(running.eventID));
        house.Server.Troubles.Clear();
        Assert.Null(DailyEventService.GetDailyEventAvailable());

        item.data = new() { eventID = "leap", eventFrom = Seconds(2027, 2, 28), eventTo = Seconds(2027, 3, 3) };
        // Both dates are midnight in UTC. Shown in local time, the first would read 02/27 on a
        // machine west of Greenwich.
        Assert.Equal("02/28 - 03/03", card.subtitleText.Text);
        item.OnClickItem();
        Assert.Null(UIManager.GetTopView(LayerType.Popup));
    }

    private static long Seconds(int year, int month, int day) => new DateTimeOffset(year, month, day, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
}
