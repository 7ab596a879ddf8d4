/*
 * Walks through one paid gauntlet run of three lost battles, then watches a battle again from the
 * history and once more from a shared link. Lose and Watch carry the repeated parts, and both
 * leave through the Home button of the result. Lose expects the gauntlet to be open or about to
 * open.
 */
using System.Linq;
using System.Text.RegularExpressions;
using Engine;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>Up the stairs of the gauntlet, and back into battles that are over.</summary>
public sealed class GauntletTests
{
    [Fact]
    public void A_run_is_paid_for_and_ends_with_the_third_loss_and_its_battles_can_be_watched_again()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Gauntlet/Button");
        player.See(UINames.PvP.Gauntlet);
        player.Press("Enter");
        player.Press("ButtonOk");
        Lose(player);
        player.See(UINames.PvP.Gauntlet);
        // The view may open before the new numbers are there, so the count of losses is awaited
        // separately.
        player.WaitFor(() => GameServerAPI.PlayerStats.gauntletData?.totalLose == 1, "The loss");
        player.Wait(1);
        player.Picture("gauntlet");
        Lose(player);
        Lose(player);
        player.See(UINames.PvP.GauntletSessionEndedPopup);
        player.Wait(1);
        player.Picture("gauntlet-over");
        player.Press("ButtonOk");
        // After the third loss the run's data is gone altogether, rather than left standing with a
        // count of 3.
        Assert.Null(GameServerAPI.PlayerStats.gauntletData);

        player.Press("Back");
        player.See(UINames.PvP.PvPLobby);
        player.Press("BtnBattleLog");
        player.See(UINames.Home.MatchHistory);
        player.WaitFor(() => Scenes.FindAll<MatchHistoryEntry>().Count() == 3, "The battles in the history");
        player.Wait(1);
        player.Picture("history");
        player.Press("Replay");
        // Who doesn't leave after all still looks at what he had stopped.
        player.Press("Replay/Pause");
        player.Press("Replay/Leave");
        player.Press("ButtonCancel");
        // Stopping, asking to leave and cancelling must leave a replay that can still be started
        // again, or Watch below would wait in vain for its end.
        player.Press("Replay/Play");
        Watch(player);
        player.See(UINames.Home.MatchHistory);

        player.Press("Share");
        player.Press("ButtonOk");
        // The copied text must not begin or end with blanks or line breaks.
        Assert.Equal(Clipboard.Text.Trim(), Clipboard.Text);
        // Takes the link out of the text around it, up to the next blank.
        Player.FollowInBrowser(Regex.Match(Clipboard.Text, @"http\S+").Value);
        player.Press("ButtonOk");
        Watch(player);
    }

    private static void Lose(Player player)
    {
        player.Press("Play");
        player.See(UINames.Battle.ChooseGauntletBuff);
        player.Wait(1);
        player.Press("Boon(Clone)__(1)/Press");
        player.Picture("gauntlet-boon");
        player.Press("Choose");
        // A battle that exists may not have begun yet, and giving up is tried only once its rules
        // say that it plays.
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.Plays == true, "The battle");
        player.Wait(3);
        Scenes.Find<BattleController>()!.connection.RequestSurrender();
        player.See(UINames.Dialog.GameOver);
        // A click that was meant for the battle doesn't leave it.
        player.Wait(2);
        player.Press("Home");
    }

    private static void Watch(Player player)
    {
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.IsRecording == true, "The replay");
        player.See(UINames.Dialog.GameOver);
        // The result doesn't hear clicks right after opening, so Home would be pressed too early
        // without this pause.
        player.Wait(2);
        player.Press("Home");
    }
}
