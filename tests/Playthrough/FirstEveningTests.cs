/*
 * Plays a newcomer's first start through the screens: login popup, story, tutorial battle, first
 * reward and the guided steps at home. A Player presses named buttons and waits for views, while
 * the tests read the game's static state to see where it stands. Progress outlives a Player in the
 * home it was given, so a second Player on the same home stands for the next start and is made
 * after the earlier one is disposed. The private helpers are stretches of this way and have to be
 * called in its order, since they begin by waiting for their own first view or step.
 */
using System.Linq;
using Engine;
using Mobu.Tutorial;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>Somebody who has never played, and only does what he is shown.</summary>
public sealed class FirstEveningTests
{
    [Fact]
    public void A_story_a_battle_and_a_hand_lead_from_the_first_start_into_the_second_battle_and_come_no_second_time()
    {
        var home = Player.NewHome();
        using (var player = new Player(home, isNew: true))
        {
            player.See(UINames.LoginPopup_v2);
            player.Press("ButtonPlay");
            player.See(UINames.Home.Story);
            player.Wait(1);
            player.Picture("story");
            player.Press("ButtonSkip");
            FightTheFirstBattle(player);
            TakeTheReward(player);
            player.WaitFor(() => TutorialManager.isPlaying, "Wick at home");
            // The number of steps isn't fixed here. The loop ends when the manager stops playing,
            // and the counter only names pictures and failure messages.
            for (var step = 1; TutorialManager.isPlaying; step++)
            {
                FollowTheHand(player, step);
            }
            // The first battle could match Plays as well, so IsTutorial has to be false. As long
            // as there is no controller or no rules, the pattern doesn't match and the wait goes
            // on.
            player.WaitFor(() => Scenes.Find<BattleController>()?.rules is { Plays: true, IsTutorial: false }, "The second battle");
            Assert.Equal(2, ClientData.Progression.tutorial);
        }
        // isNew is passed again, so only what the home has kept can hold the tutorial back.
        using (var player = new Player(home, isNew: true))
        {
            player.WaitFor(() => UIManager.GetTopView(LayerType.Panel) is HomeCentreView { IsStanding: true }, "Home");
            // An absence is checked next, so a tutorial that starts late gets two seconds to show
            // itself.
            player.Wait(2);
            Assert.False(TutorialManager.isPlaying);
            Assert.IsNotType<StoryView>(UIManager.GetCurrentView());
        }
    }

    [Fact]
    public void Who_skips_the_first_battle_is_led_on_at_home_and_not_taken_back()
    {
        using var player = new Player(Player.NewHome(), isNew: true);
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        player.See(UINames.Home.Story);
        player.Press("ButtonSkip");
        SkipTheLastWords(player);
        TakeTheReward(player);
        player.WaitFor(() => TutorialView.Find().isShown, "The first words at home");
        player.Press("ButtonSkip");
        // Waits past a whole state-loading interval, so that a freshly loaded state has also had
        // its chance to send the player back into the battle.
        player.Wait(HttpConstants.Current.common.loadStateInterval + 2);
        Assert.Equal("Home", Scenes.Current.Name);
        Assert.False(TutorialManager.isPlaying);
    }

    [Fact]
    public void Who_leaves_in_the_middle_goes_on_there()
    {
        var home = Player.NewHome();
        using (var player = new Player(home, isNew: true))
        {
            player.See(UINames.LoginPopup_v2);
            player.Press("ButtonPlay");
            player.See(UINames.Home.Story);
            player.Press("ButtonSkip");
            player.WaitFor(() => BattleTutorialManager.isPlaying && TutorialView.Find().isShown, "The first words in the battle");
            player.Quit();
        }
        using (var player = new Player(home, isNew: true))
        {
            player.WaitFor(() => BattleTutorialManager.isPlaying && TutorialView.Find().isShown, "The battle that was left");
            player.Press("ButtonSkip");
            player.WaitFor(() => Scenes.Find<BattleController>()?.connection.OrNull()?.battleReward != null, "What the battle gave");
            player.Quit();
        }
        using (var player = new Player(home, isNew: true))
        {
            TakeTheReward(player);
            for (var step = 1; step <= 3; step++)
            {
                FollowTheHand(player, step);
            }
            player.See(UINames.Home.MobuEvolution);
        }
        using (var player = new Player(home, isNew: true))
        {
            // Three steps were followed before the player left, yet the new start takes up the
            // step with index 1, which leads to the profile once more.
            player.WaitFor(() => TutorialView.Find().CurrentStep is { index: 1 }, "The way to where the player was");
            FollowTheHand(player, 2);
            player.See(UINames.Home.MobuProfile);

            // Whose creature has grown isn't asked to let it grow again.
            UIManager.GetCurrentView().Hide();
            player.See(UINames.Home.HomeCentre);
            TutorialView.Find().Clear();
            // With progress put at 4, the step that must appear has index 7. The view is cleared
            // beforehand, so that what it shows comes from the new start.
            TutorialProgress.SetCurrent("first_evening", 4);
            TutorialManager.instance.StartTutorial(TutorialProgress.Current, onlyRequiredSteps: false);
            player.WaitFor(() => TutorialView.Find().CurrentStep is { index: 7 }, "The way on");
        }
    }

    /// <summary>Plays on whenever Wick lets him.</summary>
    private static void FightTheFirstBattle(Player player)
    {
        var (view, told) = (TutorialView.Find(), 0);
        TutorialStep? last = null;
        player.WaitFor(() => BattleTutorialManager.isPlaying && view.CurrentStep is { anywhere: true }, "The first words in the battle");
        player.Fight(Listen);
        Assert.True(told >= 6, $"Only {told} steps were shown.");

        void Listen()
        {
            // Goes on while a step is shown that hasn't been told yet. If the step changes during
            // the wait, the loop begins again with the new one and the old one isn't counted. A
            // step that can't be pressed away anywhere is remembered and ends the loop, so control
            // returns to Fight and the battle can go on.
            while (view.CurrentStep is { } step && step != last)
            {
                player.Wait(1.2);
                if (view.CurrentStep != step)
                {
                    continue;
                }
                player.Picture($"lesson-{++told}");
                // The pointer must be visible exactly when the step has one.
                Assert.Equal(step.pointer != null, view.pointerRect.Owner.ActiveInHierarchy);
                last = step;
                if (step.anywhere)
                {
                    player.Press("Blocker");
                    player.Wait(.2);
                }
            }
        }
    }

    /// <summary>Looks up Wick's tips after each card, also when the battle is won and only his last words are due.</summary>
    private static void SkipTheLastWords(Player player)
    {
        player.WaitFor(() => BattleTutorialManager.isPlaying && TutorialView.Find().isShown, "The first words in the battle");
        var (view, battle) = (TutorialView.Find(), Scenes.Find<BattleController>()!);
        battle.playback.RootStarted += action =>
        {
            if (action.CardPlayVariant != null)
            {
                battle.hud.tips.ShowTutorialTipPnl();
            }
        };
        player.Fight(() =>
        {
            if (battle.playback.IsBusy)
            {
                return;
            }
            // Nothing is being played back here, so an endgame action that is still pending means
            // the battle is decided and held up only by the last words.
            if (battle.connection.pendingActions.Any(action => action.EndgameVariant != null))
            {
                player.Wait(.5);
                // Earlier words that still stand bring a button of their own.
                player.Press(view.isShown ? "ButtonSkip" : "SkipLesson");
                return;
            }
            battle.hud.tips.HideTutorialTipPnl();
            if (view.CurrentStep is { anywhere: true })
            {
                player.Press("Blocker");
            }
        });
    }

    /// <summary>It comes however the first battle ended.</summary>
    private static void TakeTheReward(Player player)
    {
        player.See(UINames.Home.Rewards);
        player.Wait(1);
        player.Picture("first-reward");
        UIManager.GetCurrentView().Hide();
        player.See(UINames.Home.HomeCentre);
    }

    /// <summary>
    /// Waits until a step has stood for a moment, presses what it points at and waits until another
    /// has taken its place. A story step is left with the skip button instead and ends in the
    /// lobby.
    /// </summary>
    private static void FollowTheHand(Player player, int number)
    {
        var view = TutorialView.Find();
        player.WaitFor(() => view.isShown && view.shownDuration > .6, $"Step {number}");
        if (view.CurrentStep is { storyId: not null } story)
        {
            player.See(UINames.Home.Story);
            player.Press("ButtonSkip");
            // Who is impatient closes nothing that he needs next.
            player.WaitFor(() => PressEscape() && view.isShown && view.CurrentStep != story, "The end of the story");
            player.See(UINames.Roguelike.RoguelikeLobby);
            return;
        }
        player.Wait(.5);
        player.Picture($"tutorial-{number}");
        var step = view.CurrentStep;
        // Only the last two parts of the target's path are pressed: "!A/B/C" becomes "B/C", and
        // "!A" becomes "A".
        player.Press(step.anywhere ? "Blocker" : string.Join('/', step.pointer.target.TrimStart('!').Split('/').TakeLast(2)));
        player.WaitFor(() => view.CurrentStep != step, $"The end of step {number}");

        // Returns true so that it can stand first in the wait's condition. Escape is thus sent
        // again with each check until the next step shows.
        static bool PressEscape()
        {
            Input.Script(new KeyDown(Key.Escape));
            Input.Script(new KeyUp(Key.Escape));
            return true;
        }
    }
}
