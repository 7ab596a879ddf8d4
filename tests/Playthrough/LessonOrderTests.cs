/*
 * Plays the lesson against another player from the queue to the first turn, with one Player as
 * hands and eyes. The line is broken during the choice of order and the battle's description is
 * damaged later, and the game must get over both by itself.
 */
using System;
using Engine;
using Xunit;

namespace Mobu.Playthrough;

public sealed class LessonOrderTests
{
    [Fact]
    public void In_the_lesson_against_another_player_one_always_wins_the_signs_and_begins()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        MatchMaker.QueueMode(HttpConstants.Current.gameModeDictV2[QueueModeType.pvpTutorial], 12, null);
        player.See(UINames.Battle.RpsChooseOrder);
        player.Wait(1);
        player.Picture("lesson-order");
        // A line that breaks meanwhile doesn't hurry anybody.
        player.WaitFor(() => LoadingController.stateData?.isInGame() == true, "The battle's begin");
        player.Troubles.BreakLines();
        player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        player.WaitFor(BattleConnector.instance.IsConnected, "The line again");
        // Fifteen frames of two seconds each, so a choice that ran out of time would be gone
        // before the next press.
        player.Pass(TimeSpan.FromSeconds(30));
        player.Press("Second");
        player.See(UINames.Battle.RpsSelectRps);
        player.Wait(1);
        player.Picture("lesson-signs");
        player.Press("Paper");
        player.See(UINames.Battle.RpsResult);
        player.Wait(1);
        player.Picture("lesson-won");
        Assert.Equal((RPS.paper, RPS.rock), (Scenes.Find<RpsResultView>()!.leftRpsView.rps, Scenes.Find<RpsResultView>()!.rightRpsView.rps));
        // What comes damaged is asked for again.
        Player.DamageBattle();
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
        // The turn is his own although he pressed "Second".
        Assert.True(Scenes.Find<BattleController>()!.IsOwnTurn);
        player.Wait(2);
        player.Picture("lesson-battle");
    }
}
