using System.Globalization;
using System.Linq;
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
            player.WaitFor(() => view.isShown && view.shownDuration > 1 || battle.end.isGameOver, "The next step");
            if (view.CurrentStep is not { } step)
            {
                continue;
            }
            player.Picture($"recorded-{++count}");
            Assert.Equal(step.pointer != null, view.pointerRect.Owner.ActiveInHierarchy);
            if (step.anywhere)
            {
                player.Press("Blocker");
            }
            else if (view.Lit.Select(lit => lit.Get<CommonCard>()).FirstOrDefault(card => card != null) is { } card)
            {
                battle.connection.RequestCastCard(int.Parse(card.uniqueId, CultureInfo.InvariantCulture), [], []);
            }
            else
            {
                player.Press("EndTurn");
                LookAway(player, battle);
            }
            player.WaitFor(() => view.CurrentStep != step, $"The end of step {count}");
        }
        Assert.Equal(8, count);
        player.See(UINames.Dialog.GameOver);
        player.Wait(3);
        player.Picture("recorded-end");
        player.Press("Home");
        player.See(UINames.Home.HomeCentre);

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
                if (step.transparent)
                {
                    UIManager.GetCurrentView().Hide();
                }
                else
                {
                    player.Press(step.anywhere ? "Blocker" : step.pointer == null ? "Below/Add" : string.Join('/', step.pointer.target.TrimStart('!').Split('/').TakeLast(2)));
                }
                player.WaitFor(() => view.CurrentStep != step, $"The end of step {number} of {id}");
            }
            Assert.True(TutorialProgress.IsDone(id));
            if (id == "pvp_practice_tutorial")
            {
                player.See(UINames.Home.PvPLoadingView);
            }
            else
            {
                player.WaitFor(() => !UIManager.IsWaiting, "The screen");
                player.Wait(1);
                UIManager.HideAll(LayerType.Popup, true);
                while (UIManager.GetCurrentView() is not HomeCentreView)
                {
                    UIManager.GetCurrentView().Hide();
                    player.Wait(.7);
                }
            }
        }
    }

    /// <summary>Reads Wick's tips until his own turn has begun.</summary>
    private static void LookAway(Player player, BattleController battle)
    {
        player.WaitFor(() => !battle.IsOwnTurn, "The slime's turn");
        battle.hud.tips.ShowTutorialTipPnl();
        player.Picture("recorded-tips");
        player.WaitFor(() => battle.IsOwnTurn && !battle.playback.IsBusy, "The own turn");
        player.Wait(1);
        battle.hud.tips.HideTutorialTipPnl();
    }

    private static void BeginRecordedBattle(Player player)
    {
        player.Press("Play");
        player.Press("Adventure");
        player.See(UINames.Roguelike.RoguelikeLobby);
        player.Press("Lesson");
        player.Press("ButtonOk");
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules is { Plays: true, IsRecording: true }, "The recorded battle");
    }
}
