/*
 * Runs tutorial steps in a client that is logged in to a real server with the game data loaded.
 * Some tests drive the view itself and watch time, text size and the current step across
 * interruptions. Others ask the trigger on the home screen which lesson is due while they change
 * what the player owns. Scenes advance only when frames run, so the tests wait for a condition
 * before they check. State changed through the client belongs to that test, but the time scale has
 * to be put back by hand.
 */
using System.Linq;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using Mobu.Tutorial;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Tutorial;

public sealed class StepTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void A_step_holds_time_until_it_is_over_and_its_words_stay_on_the_screen()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // A value other than 1 shows that the old scale is restored, not merely reset to normal.
        Time.Scale = 1.5f;
        var (view, screen) = (TutorialView.Find(), new SceneObject("Screen"));
        screen.Add<Canvas>();
        client.Host.Step();
        var words = string.Join(' ', Enumerable.Repeat("lantern", 60));
        // One text is far too long for a line and one is a single word, so both limits of the text
        // box are tried.
        view.ShowStep(new() { pause = true, texts = [new() { text = words, y = .5f }, new() { text = "Hello", y = .2f }] }, screen, null);
        Frames.RunUntil(client.Host, () => view.floatingText.Active);
        Assert.Equal(0, Time.Scale);
        // The box of the second text is the second child beside the first one.
        var (wide, narrow) = (view.floatingText.Transform.Size, view.floatingText.Parent!.Transform.Children[1].Size);
        // Sixty words must spread out but stay within the view, while the short text keeps a small
        // box.
        Assert.InRange(wide.X, 1000, view.Transform.Size.X);
        Assert.True(narrow.X < 200 && narrow.Y < wide.Y, $"{narrow} beside {wide}");

        // The next step follows at once, and time is not lost between the two.
        view.ShowStep(new() { pause = true }, screen, null);
        client.Settle();
        // When the second step began, time already stood at 0. Had that been remembered as the
        // normal scale, the game would stay frozen after the end.
        view.Finish();
        Assert.Equal(1.5f, Time.Scale);
        Time.Scale = 1;
    }

    [Fact]
    public void A_message_or_a_challenge_takes_no_step_of_a_lesson_away_and_escape_closes_the_message()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // Both steps belong to the same page, so being pushed on by mistake would show as index 1.
        Locators.DataSystem.Get<RawTextInfos>().Add(new() { id = "lesson", text = """{"steps": [{"page": "MailBox"}, {"page": "MailBox"}]}""" });
        UIManager.Open(UINames.Home.MailBox);
        client.Settle();
        TutorialManager.instance.StartTutorial(new() { id = "lesson" }, onlyRequiredSteps: true);
        var view = TutorialView.Find();
        Frames.RunUntil(client.Host, () => view.CurrentStep is { index: 0 });

        UIManager.ShowMessagePopup("Error", "The network is gone");
        // The message covers the lesson. Escape is sent once the view is hidden and one more frame
        // has passed, so that the key meets the message.
        Frames.RunUntil(client.Host, () => !view.isShown);
        client.Host.Step();
        Input.Script(new KeyDown(Key.Escape));
        Input.Script(new KeyUp(Key.Escape));
        Frames.RunUntil(client.Host, () => view.isShown);
        Assert.Equal(0, view.CurrentStep.index);

        // It is over already, so it closes by itself.
        UIManager.Open(UINames.Home.ChallengedPopup);
        // Waits for hidden and then for shown. Waiting for shown alone would succeed at once,
        // before the popup had interrupted anything.
        Frames.RunUntil(client.Host, () => !view.isShown);
        Frames.RunUntil(client.Host, () => view.isShown);
        Assert.Equal(0, view.CurrentStep.index);
    }

    [Fact]
    public void Who_has_no_team_is_not_asked_to_change_it()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // Relies on the new player having a team at the first place of the list.
        client.Do(FluxActions.DeleteTeam(GameServerAPI.TeamsState.Items[0].id));
        UIManager.Open(UINames.Home.MyTeam);
        client.Settle();
        TutorialManager.instance.StartTutorial(Locators.DataSystem.Get<TutorialInfos>().Get(TutorialId.tutorialTeam), onlyRequiredSteps: true);
        var view = TutorialView.Find();
        // The lesson must reach its second step without a team. Finishing there has to end the
        // whole lesson, not lead to a request to change a team.
        Frames.RunUntil(client.Host, () => view.CurrentStep is { index: 1 });
        view.Finish();
        Assert.False(TutorialManager.isPlaying);
    }

    /// <summary>
    /// Starts with each condition met and then breaks one at a time, so a refusal can be traced to
    /// its cause.
    /// </summary>
    [Fact]
    public void The_lesson_on_runes_waits_for_one_that_nobody_wears_and_for_a_team()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        HttpConstants.Current.featureSetting.hideTags.Clear();
        GameServerAPI.UserItems.Add(new() { itemID = "feature_rune_tutorial", quantity = 1 });
        var trigger = new SceneObject("Home").Add<TutorialTrigger>();
        Assert.Equal(TutorialId.tutorialRune, trigger.Check().id);

        // The rune that was free is now worn. The bird rune added next is unworn, but it doesn't
        // count because the player has nobody who could use it.
        var worn = new MobuConfig(new MobuData { id = 1 }) { runes = ["rune_neutral_defensive_1"] };
        GameServerAPI.MobuConfigs.Add(worn);
        // No bird is there to wear it.
        GameServerAPI.UserItems.Add(new() { itemID = "rune_bird_offensive_1", quantity = 1 });
        Assert.NotEqual(TutorialId.tutorialRune, trigger.Check().id);

        // The rune is free again, so the missing team alone must hold the lesson back.
        worn.runes.Clear();
        client.Do(FluxActions.DeleteTeam(GameServerAPI.TeamsState.Items[0].id));
        Assert.NotEqual(TutorialId.tutorialRune, trigger.Check().id);
    }

    [Fact]
    public void The_lesson_on_finds_waits_until_something_lies_in_the_wagon()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        HttpConstants.Current.featureSetting.hideTags.Clear();
        GameServerAPI.UserItems.Add(new() { itemID = "feature_afk_reward_tutorial", quantity = 1 });
        var trigger = new SceneObject("Home").Add<TutorialTrigger>();
        // Claimed this very moment, so nothing has gathered yet. Check may have no lesson to give
        // here, hence the null-conditional access.
        GameServerAPI.PlayerStats.lastClaimedAfk = Time.UtcNow.ToUnixTimeS();
        Assert.NotEqual(TutorialId.tutorialAfkReward, trigger.Check()?.id);
        // Moves the last claim back by 3600 seconds, one hour, which is enough for something to
        // have gathered.
        GameServerAPI.PlayerStats.lastClaimedAfk -= 3600;
        Assert.Equal(TutorialId.tutorialAfkReward, trigger.Check().id);
    }
}
