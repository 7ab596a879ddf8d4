/*
 * Plays the roguelike adventure through the real views, from the lobby over the map into battles
 * and back. The first test wins a lantern, takes a boon, gives up the second battle and looks at
 * the history. The second restarts the game in the same home folder and edits the saved world in
 * between, to reach the last lantern without playing the rest. Both close the banner after a
 * battle, and HasWon also tells which way it went. The steps depend on each other: every press
 * needs the view that the step before has opened.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Home.RoguelikePVE;
using Newtonsoft.Json.Linq;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>From lantern to lantern: a battle, a boon, and on.</summary>
public sealed class AdventureTests
{
    [Fact]
    public void A_won_lantern_gives_a_boon_and_lights_the_way_to_the_next_and_a_lost_one_ends_the_run()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Press("Play");
        player.Press("Adventure");
        // The first battle may be lost. That ends the run and leads back to the lobby, where the
        // loop starts a new one.
        do
        {
            player.See(UINames.Roguelike.RoguelikeLobby);
            player.Press("Start");
            player.See(UINames.Roguelike.RoguelikeMap);
            player.Press("Node 1/Press");
            player.Fight();
        }
        while (!HasWon(player));

        // HasWon returned as soon as this view was there, with the boon still to be chosen.
        player.See(UINames.Battle.ChooseRoguelikeBuff);
        player.Press("Boon(Clone)__(1)/Press");
        player.Press("Member/Press");
        player.Wait(.5);
        player.Picture("boon");
        player.Press("Next");
        player.See(UINames.Home.Rewards);
        player.Wait(1);
        UIManager.GetCurrentView().Hide();
        player.See(UINames.Roguelike.RoguelikeMap);
        // Nothing is pressed on the map this time: the way to node 2 is taken by itself.
        player.WaitFor(() => Scenes.Find<BattleController>() is { rules.Plays: true, battleState.PveNodeId.ValueOrDefault: 2 }, "The second battle");
        // The one boon chosen above must have come along into the second battle.
        Assert.Single(RoguelikeUtils.GetBuffs(GameServerAPI.PlayerStats.pveBattleStats));
        player.Wait(3);
        var battle = Scenes.Find<BattleController>()!;
        // Read before the surrender, while the battle is still there, to compare it with the
        // replay later.
        string land = battle.pveNode.background;
        battle.connection.RequestSurrender();
        // The call also closes the view of the lost run, without which the lobby wouldn't appear.
        Assert.False(HasWon(player));
        player.See(UINames.Roguelike.RoguelikeLobby);

        // The latest comes first.
        player.Press("History");
        player.See(UINames.Home.MatchHistory);
        // At least the won and the surrendered battle have to be listed; lost tries from the loop
        // may add more.
        player.WaitFor(() => Scenes.FindAll<MatchHistoryEntry>().Count() > 1, "Both battles in the history");
        player.Wait(1);
        player.Picture("adventure-history");
        player.Press("Replay");
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.IsRecording == true, "The replay");
        // The entry replayed is the surrendered battle, so its background must be the one noted
        // before.
        Assert.Equal(land, Scenes.Find<BattleController>()!.pveNode?.background);
        player.See(UINames.Dialog.GameOver_Roguelike);
        player.Wait(1.5);
        player.Press("Hide");
        player.See(UINames.Home.MatchHistory);
    }

    [Fact]
    public void A_run_goes_on_after_a_restart_and_behind_its_last_lantern_lies_the_next_level()
    {
        // Both players below share this folder, which is what makes the second one a restart.
        var home = Player.NewHome();
        using (var player = new Player(home))
        {
            player.GoHome();
            player.Press("Play");
            player.Press("Adventure");
            player.Press("Start");
            player.Press("Node 1/Press");
            // Leaves in the middle of a battle, so that the saved world holds a run that is under
            // way.
            player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.Plays == true, "The first battle");
        }
        // The first game has to be disposed by now: a running one keeps the world in memory and
        // would write over the edit.
        GoFar(Path.Combine(home, "world", "world.json"));
        using (var player = new Player(home))
        {
            player.See(UINames.Home.HomeCentre);
            // The half day that GoFar takes off the last claim is what there is to collect here.
            player.Press("Finds");
            player.See(UINames.PvE.AfkRewards);
            player.Press("Claim");
            player.See(UINames.Home.Rewards);
            player.Wait(1);
            player.Picture("finds");
            UIManager.GetCurrentView().Hide();
            player.Press("Back");
            player.Press("Play");
            player.Press("Adventure");
            // With a run under way, Adventure opens the map instead of the lobby.
            player.See(UINames.Roguelike.RoguelikeMap);
            player.Wait(1);
            player.Picture("last-lantern");
            player.Press("Details");
            player.See(UINames.Roguelike.RoguelikeNodeDetail);
            player.Wait(1);
            player.Picture("lantern-detail");
            player.Press("Start");
            player.Fight();
            player.See(UINames.Dialog.GameOver_Roguelike);
            player.Wait(1.5);
            player.Press("Hide");
            player.See(UINames.Roguelike.RoguelikeEnd);
            player.Wait(1);
            player.Picture("adventure-won");
            player.Press("Close");
            player.See(UINames.Home.Rewards);
            player.Wait(1);
            player.Picture("adventure-rewards");
            UIManager.GetCurrentView().Hide();
            player.See(UINames.Roguelike.RoguelikeLobby);
            // Winning the last lantern of level 1 unlocks level 2.
            Assert.Equal(2, Locators.RoguelikeData.UnlockedLevel);
            player.Press("Back");
            player.Press("Play");
            player.Press("Adventure");
            player.See(UINames.Roguelike.RoguelikeLobby);
            // Goes up to the level just unlocked, so that the run started next is one of level 2.
            player.Press("Up");
            player.Press("Start");
            player.See(UINames.Roguelike.RoguelikeMap);
            player.Press("Back");
            player.Press("Play");
            player.Press("Adventure");
            // Leaving the map doesn't end the run, so the way back leads to the map and not to the
            // lobby.
            player.See(UINames.Roguelike.RoguelikeMap);
            Assert.Equal(2, RoguelikeData.LastPlayedLevel);
            Assert.Contains("2", ((RoguelikeMap)UIManager.GetCurrentView()).txtLevel.Text, StringComparison.Ordinal);
        }
    }

    /// <summary>The team stands before the last lantern, with the boons of many good evenings. Half a day has gone by.</summary>
    private static void GoFar(string file)
    {
        var world = JObject.Parse(File.ReadAllText(file));
        // Other players may be in the file too; the one wanted is the one with a run.
        var player = world["players"]!.Values().First(player => player["roguelike"]?["stage"] != null);
        // The time is in seconds, so this moves the last claim back by 43200.
        player["lastClaimedAfk"] = (long)player["lastClaimedAfk"]! - 12 * 60 * 60;
        var run = player["roguelike"]!;
        // Stage is the last place won, so the run continues at the one after it.
        run["stage"] = 11;
        foreach (var fighter in run["fighters"]!)
        {
            // Each fighter gets 40 boons, 30 of one kind and 10 of the other, in place of those it
            // had, so that the battle to come is won.
            fighter["boons"] = new JArray(Enumerable.Repeat("pve_fury", 30).Concat(Enumerable.Repeat("pve_thick_skin", 10)));
        }
        File.WriteAllText(file, world.ToString());
    }

    /// <summary>Closes the banner, and the end of a lost run.</summary>
    private static bool HasWon(Player player)
    {
        player.See(UINames.Dialog.GameOver_Roguelike);
        player.Wait(1.5);
        player.Picture("adventure-result");
        player.Press("Hide");
        // The view after the banner tells the result: a choice of boons follows a win, the end of
        // the run a defeat. A win of the last lantern also leads to the end view, so this method
        // doesn't suit that battle.
        player.WaitFor(() => UIManager.GetCurrentView() is ChooseRoguelikeBuff or RoguelikeEnd, "What follows a battle");
        if (UIManager.GetCurrentView() is ChooseRoguelikeBuff)
        {
            // The choice stays open for the caller.
            return true;
        }
        player.Wait(1);
        player.Picture("adventure-lost");
        player.Press("Close");
        return false;
    }
}
