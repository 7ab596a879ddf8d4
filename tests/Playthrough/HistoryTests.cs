/*
 * Fights a practice battle, gives it up, and watches it again from the match history. The
 * surrender is what puts an entry there quickly, and leaving the replay must bring the player back
 * to that history.
 */
using Engine;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>A battle is over, and can be watched again.</summary>
public sealed class HistoryTests
{
    [Fact]
    public void A_battle_is_found_in_the_history_and_played_again_and_the_player_comes_back_to_it()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        player.See(UINames.Home.HomeCentre);
        player.Press("Play");
        player.Press("Arena");
        player.See(UINames.PvP.PvPLobby);
        player.Press("Practice/Button");
        // The surrender below needs a battle that is under way, so this waits until the rules say
        // that it plays.
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.Plays == true, "The battle");
        player.Wait(3);
        Scenes.Find<BattleController>()!.connection.RequestSurrender();
        player.See(UINames.Dialog.GameOver);
        // A click that was meant for the battle doesn't leave it.
        player.Wait(2);
        player.Press("Home");

        player.See(UINames.PvP.PvPLobby);
        player.Press("BtnBattleLog");
        player.See(UINames.Home.MatchHistory);
        // The view can be open before its entries are there, and Replay belongs to an entry.
        player.WaitFor(() => Scenes.Find<MatchHistoryEntry>() != null, "The battle in the history");
        player.Wait(1);
        player.Picture("history");
        player.Press("Replay");
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.IsRecording == true, "The replay");
        player.Wait(3);
        player.Picture("replay");
        // The replay is left in the middle, without waiting for its end, and must still return to
        // the view it was started from.
        Scenes.Find<BattleController>()!.end.QuitToHome(0, false);
        player.See(UINames.Home.MatchHistory);
    }
}
