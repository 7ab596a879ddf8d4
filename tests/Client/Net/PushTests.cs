/*
 * Exercises push messages against a client logged in to a real server, which the test class shares
 * as its fixture. Most messages skip the relay and enter as JSON through ProcessJson; the first
 * test publishes over the relay itself. Effects that pass through home jobs, toasts or popups need
 * time, so the tests step the client's host until a condition holds. Mission updates are checked
 * without stepping frames.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.Toast.Core;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>What others do reaches the player at once.</summary>
public sealed class PushTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private static void Push(string type, object payload) => PushRelayService.ProcessJson(Json.Shared.Write(new { type, payload }));

    [Fact]
    public void A_second_device_stops_the_first()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var heard = 0;
        // Counts presence messages alone, so other traffic on the relay cannot disturb the
        // expected totals.
        Action<PushRelayMessage> listener = message => heard += message.type == "presence" ? 1 : 0;
        PushRelayService.RegisterCallback(listener);
        PushRelayService.instance.InitializePushRelay();
        Frames.RunUntil(client.Host, () => heard == 1);
        // A repeated call must reuse the connection: `/authorize` is still counted once below, and
        // the presence message heard so far leaves Time.Scale at 1.
        PushRelayService.instance.InitializePushRelay();
        Assert.Equal((1, 1f), (client.Count("/authorize"), Time.Scale));

        new SceneObject("Home").Add<HomeJobSystem>();
        // The device id differs from this client's own, which is what makes the message stop the
        // game; the last test sends the own id and Time.Scale stays 1.
        void OpenAnother() => client.Do(FluxActions.PushRelayPublishMessage(new { type = "presence", payload = new { device_id = "another" } }));
        OpenAnother();
        // Hearing the message is not enough, because the popup is checked next: the System jobs
        // must have drained too.
        Frames.RunUntil(client.Host, () => heard == 2 && !HomeJobSystem.AnyJobWith(HomeJobPriority.System));
        Assert.Equal(0, Time.Scale);
        Assert.Single(UIManager.instance.Owner.GetAllBelow<SystemMessagePopup>(), popup => popup.Active);

        // It has left the line, on which it would stop the other one in its turn.
        OpenAnother();
        // Silence has no condition to wait for, so a fixed 0.2 seconds pass. They are measured in
        // real time because Time.Scale is 0 by now.
        var end = Time.RealNow + .2;
        Frames.RunUntil(client.Host, () => Time.RealNow > end);
        PushRelayService.UnregisterCallback(listener);
        Assert.Equal(2, heard);
    }

    [Fact]
    public void Only_a_mail_that_was_not_there_is_new()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        new SceneObject("Home").Add<HomeJobSystem>();
        int Told() => ToastManager.Instance.Owner.GetAllBelow<Label>().Count(label => label.Text == I2L.noti_new_mail);
        // The id and an expiry 999 seconds ahead stay the same between calls, so the second push
        // updates a known mail instead of adding one.
        void Send(bool isRead) => Push("push_data", new { context = "news", userData = new { userMails = new[] { new { id = 999, isRead, expiresAt = Time.UtcNow.ToUnixTimeS() + 999 } } } });
        Send(isRead: false);
        Frames.RunUntil(client.Host, () => Told() == 1);
        Send(isRead: true);
        Frames.RunUntil(client.Host, () => GameServerAPI.UserMails.Find("999").isRead);
        // Twenty steps of .02 give a wrong second toast 0.4 seconds to appear before the count is
        // checked.
        for (var i = 0; i < 20; i++)
        {
            client.Host.Step(.02);
        }
        Assert.Equal(1, Told());
    }

    [Fact]
    public void What_was_told_during_a_battle_takes_nothing_back_after_it()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // A quantity above zero keeps the pushed `owned - 1` from going negative.
        var item = GameServerAPI.UserItems.Items.First(item => item.quantity > 0);
        var owned = item.quantity;
        // The order matters: the lower amount is pushed while no home scene exists, the item
        // request then brings the server's amount, and only afterwards does HomeJobSystem start.
        // The older push must not overwrite the newer amount.
        Push("push_data", new { context = "levelup", userData = new { userItems = new[] { new { item.itemID, quantity = owned - 1 } } } });
        client.Do(FluxActions.GetUserItems());
        new SceneObject("Home").Add<HomeJobSystem>();
        Frames.RunUntil(client.Host, () => !HomeJobSystem.AnyJobWith(HomeJobPriority.System));
        client.Settle();
        Assert.Equal(owned, GameServerAPI.UserItems.GetQuantity(item.itemID));
    }

    [Fact]
    public void Messages_change_what_the_player_has()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        new SceneObject("Home").Add<HomeJobSystem>();
        client.Wait(Locators.GameAPIService.GetMissions());
        var mission = Locators.DataSystem.Get<UserMissionData>().First(mission => mission.quests.Any(quest => quest.State == Mission.State.InProgress));
        var quest = mission.quests.First(quest => quest.State == Mission.State.InProgress);
        var updates = 0;
        Action<MissionDataUpdated> listener = update => updates += update.missionId == mission.id ? 1 : 0;
        SignalHub.Bind(listener);
        // Reaching `quest.total` completes the quest. The other two keys belong to no quest picked
        // here and must not disturb the update.
        var progress = new Dictionary<string, int> { [quest.questID] = quest.total, ["odd"] = 3, ["a_b_c"] = 1 };
        Push("mission_update", new { context = "completed_quest", payload = new { questProgress = progress } });
        // One quest is new and one is already known; the known one must not be listed twice, which
        // Assert.Single checks below.
        Push("mission_update", new { context = "new_quest", payload = new { missionID = mission.id, quests = new[] { new { questID = "new_1" }, new { quest.questID } } } });
        SignalHub.UnBind(listener);
        // `quest` was fetched before the pushes, so its changed state shows that the existing
        // object is updated in place. The two updates match the two pushes.
        Assert.Equal((2, Mission.State.Completed, true), (updates, quest.State, mission.GetQuest("new_1") != null));
        Assert.Single(mission.quests, known => known.questID == quest.questID);

        PushRelayService.ProcessJson("""{"type":"push_data","payload":{"context":"force_change_profile_name","data":{"name":"Bo"},"userData":{"userItems":[{"itemID":"gold","quantity":12345}]}}}""");
        client.CloseRewardsUntil(() => GameServerAPI.ProfileState.name == "Bo" && GameServerAPI.UserItems.GetQuantity("gold") == 12345);

        // Lowering the amount from 12345 to 1 makes the pushed 9 a gain of 8; without this it
        // would be a loss, with no reward to show.
        GameServerAPI.UserItems.Find("gold").quantity = 1;
        Push("push_data", new { context = "deposit", userData = new { userItems = new[] { new { itemID = "gold", quantity = 9 } } } });
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is RewardsView);

        var starter = GameServerAPI.MobusData.Items[0];
        // Both records share the numeric id and differ in type. The transfer must take the kavri
        // and leave the starter, which is looked up by its full `Id`.
        GameServerAPI.MobusData.Add(new() { id = starter.id, mobuType = MobuType.kavri, userID = starter.userID });
        Push("mobu_transferred", new { mobu_id = starter.id, owner_address = "0xSOMEBODY" });
        client.CloseRewardsUntil(() => GameServerAPI.MobusData.FindKavriById(starter.id) == null);
        Assert.Same(starter, GameServerAPI.MobusData.Find(starter.Id));

        // Empty, malformed or incomplete messages must neither throw out of ProcessJson nor stop
        // the game, as the Time.Scale check at the end confirms.
        foreach (var nonsense in new[] { "", "[1]", "<html>", "{}", """{"type":"push_data"}""", """{"type":"presence"}""", """{"type":"pull_data","payload":{"types":7}}""" })
        {
            PushRelayService.ProcessJson(nonsense);
        }
        Push("presence", new { device_id = PushRelayService.deviceId });
        Assert.Equal(1, Time.Scale);
    }
}
