/*
 * Tests how analytics events are recorded, stored on the device and sent, with a running client
 * against a real test server. Listen puts off regular sending and adds the listener that turns
 * signals into events. The first test then follows events from signal to file to collector, and
 * the second lets the collector fail. Both step the client's host until the lists reach the
 * expected state.
 */
using System;
using System.IO;
using System.Linq;
using Analytic;
using Core;
using Engine;
using Mobu.Tests.Net;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Analytics;

public sealed class StatisticsTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void What_a_player_does_is_kept_until_the_collector_has_it()
    {
        using var client = new RunningClient(house.Server);
        var manager = Listen();
        SignalHub.Emit(new AppOpenSignal());
        // The signal came before StartSession, so it leaves no event, and it is missing from the
        // four below too.
        Assert.Empty(AnalyticManager.analyticListData.listEventDatas);
        manager.StartSession();
        // Nothing leaves before all of it was kept.
        manager.lastRequestTime = 0;
        client.LogIn("Secretive");
        // The name carries a mail address, so that the stored text can show that it was cut out.
        client.Wait(GameServerAPI.DispatchAsync(FluxActions.CreateTeam(new() { name = "Write to secret@mail.test" })));
        SignalHub.Emit(new ScreenChangeSignal("lobby_home", null));
        SignalHub.Emit(new UserLogoutSignal());
        // Four events are awaited: the replies to the login and to the new team, the screen and
        // the logout.
        Frames.RunUntil(client.Host, () => AnalyticListData.LoadFromDevice().listEventDatas.Count == 4);

        var file = Path.Combine(client.Folder, "analytic_data.json");
        // Windows has no such file modes and the call throws there, so it is asked first.
        Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite));
        var kept = JObject.Parse(File.ReadAllText(file))["listEventDatas"]!;
        Assert.DoesNotContain(GameServerAPI.LoginState.accessToken, kept.ToString());
        Assert.Contains("Write to …", kept.ToString());
        Assert.Equal(["track api_response api_response", "track api_response api_response", "screen lobby_home ", "track logout logout"], kept.Select(e => $"{e["type"]} {e["data"]!["event"]} {e["data"]!["action"]}"));
        // The logout is the last event, and by then no user may be attached to it.
        Assert.Equal(JTokenType.Null, kept.Last!["data"]!["user_id"]!.Type);

        // Moves the last request so far back that even the huge interval from Listen has passed,
        // so the next frames send.
        manager.lastRequestTime = float.MinValue;
        Frames.RunUntil(client.Host, () => client.Count("/track") == 1 && AnalyticManager.analyticListData.listEventDatas.Count == 0);
        // The stored copy must be emptied as well, or the same events could be sent again after a
        // restart.
        Frames.RunUntil(client.Host, () => AnalyticListData.LoadFromDevice().listEventDatas.Count == 0);
    }

    [Fact]
    public void A_collector_that_fails_gets_three_tries()
    {
        using var client = new RunningClient(house.Server);
        HttpConstants.Current.analytic.postUrl = house.Server.Address + "/nothing-here";
        var manager = Listen();
        manager.StartSession();
        manager.AddEvent(EventTypes.track, "fall", "hill");
        Frames.RunUntil(client.Host, () => AnalyticManager.analyticListData.listEventDatas.Count == 0, step: .1);
        // The list became empty without a success: after the third failure the events are given
        // up, and no retry stays behind.
        Assert.Equal(3, client.Count("/nothing-here"));
        Assert.Empty(manager.dictRetryRequests);
    }

    private static AnalyticManager Listen()
    {
        // A slow answer would bring another request with the same events.
        HttpConstants.Current.analytic.requestInterval = int.MaxValue;
        new SceneObject("Analytics").Add<AnalyticListener>();
        return AnalyticManager.instance;
    }
}
