/*
 * Takes one gauntlet run from the entry fee through the choice of a boon into a battle, gives that
 * battle up, and then opens its replay from the match history. The steps build on each other: the
 * surrender makes the loss that the statistics must show, and also the entry whose replay is
 * watched.
 */
using Engine;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>Up the stairs of the gauntlet, and back into a battle that is over.</summary>
public sealed class GauntletTests
{
    [Fact]
    public void A_run_is_paid_for_and_fought_with_a_boon_and_its_battles_can_be_watched_again()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        player.See(UINames.Home.HomeCentre);
        player.Press("Play");
        player.Press("Arena");
        player.See(UINames.PvP.PvPLobby);
        player.Press("Gauntlet/Button");
        player.See(UINames.PvP.Gauntlet);
        player.Press("Enter");
        player.Press("ButtonOk");
        player.Press("Play");

        player.See(UINames.Battle.ChooseGauntletBuff);
        player.Wait(1);
        player.Press("Boon(Clone)__(1)/Press");
        player.Picture("gauntlet-boon");
        player.Press("Choose");
        // Without a controller or rules the comparison with true is false, so the wait lasts until
        // the battle really plays.
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.Plays == true, "The battle");
        player.Wait(3);
        Scenes.Find<BattleController>()!.connection.RequestSurrender();
        player.See(UINames.Dialog.GameOver);
        // A click that was meant for the battle doesn't leave it.
        player.Wait(2);
        player.Press("Home");

        player.See(UINames.PvP.Gauntlet);
        // The home is new, so this battle is the only one that can be counted. The number comes
        // from the server's statistics and may arrive after the view.
        player.WaitFor(() => GameServerAPI.PlayerStats.gauntletData?.totalLose == 1, "The loss");
        player.Wait(1);
        player.Picture("gauntlet");
        player.Press("Back");
        player.See(UINames.PvP.PvPLobby);
        player.Press("BtnBattleLog");
        player.See(UINames.Home.MatchHistory);
        player.WaitFor(() => Scenes.Find<MatchHistoryEntry>() != null, "The battle in the history");
        player.Wait(1);
        player.Picture("history");
        player.Press("Replay");
        // IsRecording tells the replay from the battle that was fought before.
        player.WaitFor(() => Scenes.Find<BattleController>()?.rules?.IsRecording == true, "The replay");
        player.See(UINames.Dialog.GameOver);
        player.Wait(2);
        player.Press("Home");
        // The same button led to the gauntlet after the real battle. After a replay it must lead
        // back to the history.
        player.See(UINames.Home.MatchHistory);
    }
}
