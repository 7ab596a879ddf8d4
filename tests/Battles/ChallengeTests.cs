/*
 * Plays through a friend's challenge twice: once it is accepted and lost, and once it arrives
 * during a replay and waits at home. The first test starts the game two times on the same home
 * folder and edits the saved world between the runs. The second gives a prepared answer for the
 * player's state and then sends the push message itself.
 */
using System;
using System.IO;
using Engine;
using Mobu.Tutorial;
using Newtonsoft.Json.Linq;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

public sealed class ChallengeTests
{
    [Fact]
    public void A_friend_asks_for_a_battle_and_its_end_brings_the_reward_of_a_new_rank()
    {
        var home = Player.NewHome();
        string id;
        // This run is there to have the world written and to learn the player's id. It has to be
        // disposed before the file is edited.
        using (var player = new Player(home))
        {
            player.GoHome();
            id = GameServerAPI.LoginState.userID;
        }
        var file = Path.Combine(home, "world", "world.json");
        var world = JObject.Parse(File.ReadAllText(file));
        world["players"]![id]!["vstar"] = 25;
        File.WriteAllText(file, world.ToString());

        // The clock is set up before the player and disposed after it, so the whole run lies
        // within its time.
        using (var clock = new Clock())
        using (var player = new Player(home))
        {
            player.See(UINames.Home.HomeCentre);
            player.Wait(1);
            TutorialManager.instance.StartTutorial(Locators.DataSystem.Get<TutorialInfos>().Get(TutorialId.tutorialTeam), onlyRequiredSteps: false);
            player.Troubles.KeepGiftsClosed = false;
            // Lets time pass in steps of ten seconds and gives up at 1800, so after 180 steps
            // without a challenge the test fails.
            for (var passed = 0; UIManager.GetCurrentView().viewProperty.Name != UINames.Home.ChallengedPopup; passed += 10)
            {
                Assert.True(passed < 30 * 60, "No friend has asked.");
                player.Pass(TimeSpan.FromSeconds(10));
            }
            player.Wait(1);
            player.Picture("challenged");
            player.Press("Accept");
            player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.Plays == true, "The battle");
            // The lesson that he has left is still to be offered.
            Assert.False(TutorialManager.isPlaying || TutorialProgress.IsDone(TutorialId.tutorialTeam));
            player.Wait(3);
            Scenes.Find<BattleController>()!.connection.RequestSurrender();
            player.See(UINames.Home.RankUpPopup);
            player.Wait(1.5);
            player.Picture("rank-up");
        }
    }

    [Fact]
    public void Who_comes_home_from_a_replay_sees_the_challenge_that_waits_there()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
        Scenes.Find<BattleController>()!.connection.RequestSurrender();
        player.See(UINames.Dialog.GameOver);
        var result = Scenes.Find<GameOver>()!;
        double? heardAt = null;
        // Later clicks may confirm again, but the first time is kept.
        result.onConfirmed += () => heardAt ??= Time.RealNow;
        // In a hurry he clicks until he is heard.
        for (player.Press("Home"); heardAt == null; player.Wait(.3))
        {
            Input.Script(new MouseDown());
            player.Wait(.1);
            Input.Script(new MouseUp());
        }
        // The clicks come about every .4 seconds, so this bounds how long the result may turn a
        // hurried player away after opening.
        Assert.InRange(heardAt.Value - result.OpenedAt, 0, 2.8);
        player.See(UINames.PvP.PvPLobby);
        player.Press("BtnBattleLog");
        player.Press("Replay");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, rules.IsRecording: true }, "The replay");

        // The answer is prepared before the push, so that whoever asks for the state because of
        // the push already finds the challenge.
        player.Troubles.TalkNonsense("/users/me/states", """{"state":"challenged","data":{}}""");
        PushRelayService.ProcessJson("""{"type":"challenged"}""");
        player.Press("Replay/Leave");
        player.Press("ButtonOk");
        player.See(UINames.Home.ChallengedPopup);
        player.Wait(3);
        // The popup has to stay in front for three seconds after the return, and not be covered by
        // the view that belongs beneath it.
        Assert.Equal(UINames.Home.ChallengedPopup, UIManager.GetCurrentView().viewProperty.Name);
        player.Troubles.Clear();
        player.See(UINames.Home.MatchHistory);
    }
}
