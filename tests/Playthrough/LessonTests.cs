/*
 * Plays the tutorials through the real screens, each test with a Player in a fresh home. The loops
 * read the current step from TutorialView, do what that step asks, and wait until another step or
 * none is current before they go on. Small helpers do what a press on a named control doesn't:
 * adding a charm, taking an entry of a list, or offering a lesson as a job of the home screen. The
 * tests also leave lessons early, go back in them, and let them compete with a battle or another
 * screen.
 */
using System.Collections;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Mobu.Tutorial;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>What Wick explains after the first evening.</summary>
public sealed class LessonTests
{
    [Fact]
    public void The_first_battle_can_be_played_again_from_the_adventure()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        BeginRecordedBattle(player);
        var (battle, view, count) = (Scenes.Find<BattleController>()!, TutorialView.Find(), 0);
        while (!battle.end.isGameOver)
        {
            // The end of the battle counts as well, since no further step comes after it and the
            // wait would otherwise fail.
            player.WaitFor(() => view.isShown && view.shownDuration > 1 || battle.end.isGameOver, "The next step");
            // Without a step the wait ended because the battle did, so the loop's condition is
            // checked again.
            if (view.CurrentStep is not { } step)
            {
                continue;
            }
            player.Picture($"recorded-{++count}");
            // The pointer shows exactly when the step names a target.
            Assert.Equal(step.pointer != null, view.pointerRect.Owner.ActiveInHierarchy);
            if (step.anywhere)
            {
                player.Press("Blocker");
            }
            else if (view.Lit.Select(lit => lit.Get<CommonCard>()).FirstOrDefault(card => card != null) is { } card)
            {
                // A lit card is cast by request instead of being dragged. It goes without targets,
                // and the id has to be parsed because the view holds it as text.
                battle.connection.RequestCastCard(int.Parse(card.uniqueId, CultureInfo.InvariantCulture), [], []);
            }
            else
            {
                // With no card lit and no click anywhere asked for, only the end of the turn can
                // lead on.
                player.Press("EndTurn");
                LookAway(player, battle);
            }
            // Without this the same step would be met again in the next round and counted twice.
            player.WaitFor(() => view.CurrentStep != step, $"The end of step {count}");
        }
        Assert.Equal(8, count);
        player.See(UINames.Dialog.GameOver);
        player.Wait(3);
        player.Picture("recorded-end");
        player.Press("Home");
        player.See(UINames.Home.HomeCentre);

        // The second time the lesson is skipped at its first words, which must lead home as the
        // played battle did.
        BeginRecordedBattle(player);
        player.WaitFor(() => view.isShown, "The first words");
        player.Press("ButtonSkip");
        player.See(UINames.Home.HomeCentre);
    }

    [Fact]
    public void Each_lesson_leads_to_its_screen_and_ends_there()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        var view = TutorialView.Find();
        foreach (var id in new[] { "rune_tutorial", "charm_tutorial", "my_team_tutorial", "crafting_tutorial", "afk_reward_tutorial", "pvp_practice_tutorial" })
        {
            TutorialManager.instance.StartTutorial(Locators.DataSystem.Get<TutorialInfos>().Get(id), onlyRequiredSteps: false);
            for (var number = 1; TutorialManager.isPlaying; number++)
            {
                player.WaitFor(() => view.isShown && view.shownDuration > .8, $"Step {number} of {id}");
                player.Picture($"{id}-{number}");
                var step = view.CurrentStep;
                Assert.Equal((step.highlights.Count, step.pointer != null), (view.Lit.Count(), view.pointerRect.Owner.ActiveInHierarchy));
                // A transparent step wants an entry of the list. One with neither pointer nor a
                // click anywhere wants a charm, and the others tell by themselves what to press.
                if (step.transparent)
                {
                    TakeTheFirst();
                }
                else if (step.pointer == null && !step.anywhere)
                {
                    AddCharm();
                }
                else
                {
                    // Press knows a control by its own name and its parent's, so only the end of
                    // the target's path is kept: "!A/B/C" becomes "B/C".
                    player.Press(step.anywhere ? "Blocker" : string.Join('/', step.pointer!.target.TrimStart('!').Split('/').TakeLast(2)));
                }
                player.WaitFor(() => view.CurrentStep != step, $"The end of step {number} of {id}");
            }
            Assert.True(TutorialProgress.IsDone(id));
            // This lesson ends in the queue and not at a screen to go back from. It is the last of
            // the list, so nothing has to find its way home afterwards.
            if (id == "pvp_practice_tutorial")
            {
                player.See(UINames.Home.PvPLoadingView);
            }
            else
            {
                player.WaitFor(() => !UIManager.IsWaiting, "The screen");
                player.Wait(1);
                // Popups go first, then one view after another until the home screen is in front,
                // where the next lesson begins.
                UIManager.HideAll(LayerType.Popup, true);
                while (UIManager.GetCurrentView() is not HomeCentreView)
                {
                    UIManager.GetCurrentView().Hide();
                    player.Wait(.7);
                }
            }
        }
    }

    [Fact]
    public void What_was_made_in_a_lesson_is_shown_at_once_and_no_earlier_battle_leads_away_from_there()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        GameServerAPI.UserItems.Add(new() { itemID = "feature_crafting_tutorial", quantity = 1 });
        // Both jobs wait for the home screen together: the lesson, and the lobby that a player
        // back from a battle would be shown.
        HomeJobSystem.AddJob(OfferLesson(), HomeJobPriority.FirstTutorial);
        HomeJobSystem.AddJob(HomeBoostrap.ShowPvPLobby(), HomeJobPriority.ShowLastViewInHome);
        player.Press("ButtonOk");
        player.Press("Crafting");
        player.Press("Blocker");
        player.Press("Craft");
        var pressed = Time.RealNow;
        player.See(UINames.Home.CraftingRewardVFX);
        // See alone would be content with far more, as its patience is 20 seconds of real time
        // while the game's clock runs up to three times as fast.
        Assert.InRange(Time.RealNow - pressed, 0, 5);
        UIManager.GetCurrentView().Hide();
        // Time enough for the lobby to come up, if its job were still to lead there.
        player.Wait(3);
        player.See(UINames.Home.Crafting);
    }

    [Fact]
    public void The_crafting_lesson_speaks_of_runes_and_charms_and_asks_for_no_craft_that_the_player_cannot_pay()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Press("Crafting");
        player.See(UINames.Home.Crafting);
        // A single moonshard is left before a recipe is chosen, so the lesson begins at a craft
        // that is too dear.
        GameServerAPI.UserItems.Find("moonshard").quantity = 1;
        var crafts = (CraftingView)UIManager.GetCurrentView();
        crafts.OnSelectItemRecipe(Scenes.Find<ItemRecipeView>()!);
        player.Press("Lesson");
        player.Press("ButtonOk");
        player.WaitFor(() => crafts.craftRuneCharmDetailView.Owner.Active, "The craft of runes and charms");
        player.Press("Blocker");
        // One click on the blocker is enough to end it; "Craft" is never pressed.
        player.WaitFor(() => !TutorialManager.isPlaying, "The end of the lesson");
    }

    [Fact]
    public void A_running_battle_takes_the_player_along_before_a_lesson_is_offered()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
        GameServerAPI.UserItems.Add(new() { itemID = "feature_crafting_tutorial", quantity = 1 });
        HomeJobSystem.AddJob(OfferLesson(), HomeJobPriority.FirstTutorial);
        // The battle isn't over when the home screen loads, so both the way back to it and the
        // offered lesson are due there.
        Main.LoadScene(SceneNames.Home);
        player.See(UINames.Home.HomeCentre);
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle again");
        Assert.Null(UIManager.GetTopView(LayerType.Sytem));
    }

    [Fact]
    public void Who_takes_a_charm_off_in_its_lesson_or_chooses_none_is_still_asked_for_one()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        var (view, lesson) = (TutorialView.Find(), Locators.DataSystem.Get<TutorialInfos>().Get("charm_tutorial"));
        TutorialManager.instance.StartTutorial(lesson, onlyRequiredSteps: false);
        SeeStep(0);
        player.Press("Right/Figure");
        SeeStep(1);
        AddCharm();
        SeeStep(2);
        TakeTheFirst();
        SeeStep(3);
        player.Press("Blocker");

        // With only the required steps the lesson begins at step 1, as the way to the screen at
        // step 0 is left out.
        TutorialManager.instance.StartTutorial(lesson, onlyRequiredSteps: true);
        SeeStep(1);
        player.Press("Charm/Remove");
        // Gives the lesson time to move on wrongly before the step is looked at again.
        player.Wait(1);
        SeeStep(1);
        AddCharm();
        SeeStep(2);
        // Closes the list without a choice, which takes the lesson back from step 2 to step 1.
        UIManager.GetCurrentView().Hide();
        SeeStep(1);

        void SeeStep(int index) => player.WaitFor(() => view.CurrentStep?.index == index && view.shownDuration > .8, $"Step {index}");
    }

    /// <summary>To the one card with a shield, which a newcomer's charms make stronger.</summary>
    private static void AddCharm() => Scenes.Find<EnhanceMobuCards>()!.slots[4].OnClickAdd();

    private static void TakeTheFirst()
    {
        // Cells with a negative index are passed over.
        var first = Scenes.FindAll<ScrollViewItem>().First(cell => cell.Index >= 0);
        first.OnClick(first);
    }

    /// <summary>Reads Wick's tips until his own turn has begun.</summary>
    private static void LookAway(Player player, BattleController battle)
    {
        // This wait has to come first: right after the press it may still be his own turn, and the
        // later wait for it would be over at once.
        player.WaitFor(() => !battle.IsOwnTurn, "The slime's turn");
        battle.hud.tips.ShowTutorialTipPnl();
        player.Picture("recorded-tips");
        player.WaitFor(() => battle.IsOwnTurn && !battle.playback.IsBusy, "The own turn");
        player.Wait(1);
        battle.hud.tips.HideTutorialTipPnl();
    }

    /// <summary>
    /// Starts at the home screen and returns once the recorded battle can be played.
    /// </summary>
    private static void BeginRecordedBattle(Player player)
    {
        player.Press("Play");
        player.Press("Adventure");
        player.See(UINames.Roguelike.RoguelikeLobby);
        player.Press("Lesson");
        player.Press("ButtonOk");
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules is { Plays: true, IsRecording: true }, "The recorded battle");
    }

    /// <summary>To a player who would else skip them.</summary>
    private static IEnumerator OfferLesson()
    {
        // Player writes this setting before every frame, and for these players it says to skip.
        // Set in the test itself it would be overwritten; here it is set when the job runs, within
        // the frame and just before the check that reads it.
        HttpConstants.Current.common.skipTutorial = false;
        yield return TutorialTrigger.JobCheckAndShow(0);
    }
}
