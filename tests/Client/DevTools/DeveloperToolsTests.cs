/*
 * Drives the developer helpers inside a running client that talks to the server of the shared
 * RealServerHouse. Most input goes through Press, which scripts one key at a time and steps the
 * host after it; waiting for answers is left to Frames.RunUntil. The console and the way past a
 * maintenance are switched on by giving DeveloperTools.Follow a changed copy of the configuration
 * and off again by giving it HttpConstants.Current. The live view and the name list are opened
 * directly, without that switch.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Net;
using Mobu.Vfx;
using UIManagement;
using Xunit;

namespace Mobu.Tests.DevTools;

public sealed class DeveloperToolsTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private static readonly Key[] ConsoleKeys = [Key.Up, Key.Down, Key.Up, Key.Down, Key.Left, Key.Right, Key.Left, Key.Right];

    [Fact]
    public void Where_the_server_allows_it_keys_show_the_console_and_its_commands_work()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Press(client, ConsoleKeys);
        Assert.False(DeveloperTools.InstanceExists);

        // The copy keeps HttpConstants.Current without cheat commands, so that it can still switch
        // the tools off at the end.
        var env = Json.Copy(HttpConstants.Current);
        env.common.enableCheatCommands = true;
        DeveloperTools.Follow(env);
        var console = Scenes.Find<LogConsole>()!;
        // Key.A is slipped in before the last key, giving Up, Down, Up, Down, Left, Right, Left,
        // A, Right. All the right keys come in order, yet one foreign key between them must spoil
        // the sequence.
        Press(client, [.. ConsoleKeys[..^1], Key.A, ConsoleKeys[^1]]);
        Assert.False(console.openButton.IsRunning);
        Press(client, ConsoleKeys);
        console.openButton.Click.Invoke();
        client.Host.Step();
        Choose(client, console, "Unlock One Item");
        Choose(client, console, "stardust");
        // The item is granted by way of the server, so frames have to run until the new quantity
        // of 100 has arrived.
        Frames.RunUntil(client.Host, () => GameServerAPI.UserItems.GetQuantity("stardust") == 100);
        Assert.False(console.window.Active);

        DeveloperTools.Follow(HttpConstants.Current);
        Assert.False(DeveloperTools.InstanceExists);
    }

    [Fact]
    public void Keys_lead_developers_past_a_maintenance()
    {
        using var client = new RunningClient(house.Server);
        // The end lies 60 seconds ahead, so the check can't complete early merely because the time
        // is over.
        GameServerAPI.RemoteConfigData.qj = new() { to = Time.UtcNow.ToUnixTimeS() + 60, message = "" };
        var env = Json.Copy(HttpConstants.Current);
        env.common.enableCheatCommands = true;
        DeveloperTools.Follow(env);
        var check = new CheckMaintenanceJob();
        check.Start();
        try
        {
            // All keys but the last are pressed here, and the check must still be waiting. The
            // single Right that follows completes it, so progress is kept between frames and
            // between calls of Press.
            Press(client, [Key.Down, Key.Down, Key.Down, Key.Up, Key.Up, Key.Up, Key.Left]);
            Assert.NotEqual(JobState.Completed, check.State);
            Press(client, [Key.Right]);
            Frames.RunUntil(client.Host, () => check.State == JobState.Completed);
        }
        finally
        {
            // This flag is static and would outlive the client, so it is reset in the finally
            // block even when an assertion fails.
            MaintainCheater.passed = false;
            DeveloperTools.Follow(HttpConstants.Current);
        }
    }

    [Fact]
    public void Found_players_are_watched_from_then_on_whoever_plays_here()
    {
        using var client = new RunningClient(house.Server).LogIn("Marlo").LoadGame();
        var ann = client.Wait(Visitor.Guest(house.Server, "Ann of the Mill"));
        UIManager.Open(UINames.Dialog.AdminLiveView);
        client.Host.Step();
        var view = (AdminLiveView)UIManager.GetCurrentView();
        // The search text differs from "Ann of the Mill" in case and covers only a part of the
        // name, and still has to find it.
        view.inputSearch.Text = "OF THE mill";
        view.OnSubmitSearch();
        Frames.RunUntil(client.Host, () => Cards(view).Any());
        Cards(view).Single().AdminAdd();
        // Adding the same player again must not make a second card: SingleOrDefault below throws
        // when there are two.
        Cards(view).Single().AdminAdd();
        view.ClearSearch();
        Frames.RunUntil(client.Host, () => Cards(view).SingleOrDefault() is { stateText.Text: "Idle" } card && card.profile.userID == ann.ID);
        Assert.Contains(ann.ID, File.ReadAllText(Path.Combine(client.Folder, "admin_liveview_players.json")));
        view.inputSearch.Text = "hill";
        // No frame runs between setting the text and this check, so the watched cards must be
        // filtered as soon as the text changes.
        Assert.Empty(Cards(view));
        view.ClearSearch();
        Cards(view).Single().AdminRemove();
        Assert.Empty(AdminService.GetPlayers());
    }

    [Fact]
    public void Arrows_go_through_the_names_of_effects()
    {
        using var client = new RunningClient(house.Server);
        var window = Templates.Create("Prefabs/Dev/NameList")!;
        window.Add<ToggleGroup>();
        var list = window.GetBelow<StringListView>()!;
        var chosen = "";
        list.onValueChange.Add(name => chosen += name);
        list.Setup([("a", Color.White), ("b", Color.White), ("c", Color.White)]);
        client.Host.Step();
        list.Owner.GetAllBelow<Toggle>().Single(toggle => toggle.Owner.Name == "b").IsOn = true;
        // From b, Down reaches c and the second Down stays there; Up goes to b, then a, and the
        // third Up stays at a. Staying reports nothing, hence "bcba" with the first b coming from
        // the toggle above.
        Press(client, [Key.Down, Key.Down, Key.Up, Key.Up, Key.Up]);
        Assert.Equal("bcba", chosen);
    }

    private static IEnumerable<PlayerProfileView> Cards(AdminLiveView view) => view.Owner.GetAllBelow<PlayerProfileView>();

    /// <summary>
    /// Clicks the first button whose label reads exactly like the title; First throws if there is
    /// none. The step afterwards lets the console react before the next choice is looked up.
    /// </summary>
    private static void Choose(RunningClient client, LogConsole console, string title)
    {
        console.Owner.GetAllBelow<Button>().First(button => button.GetBelow<Label>()?.Text == title).Click.Invoke();
        client.Host.Step();
    }

    private static void Press(RunningClient client, Key[] keys)
    {
        foreach (var key in keys)
        {
            // Down and up are both queued before the step, so no key is still held when the next
            // one comes.
            Input.Script(new KeyDown(key));
            Input.Script(new KeyUp(key));
            client.Host.Step();
        }
    }
}
