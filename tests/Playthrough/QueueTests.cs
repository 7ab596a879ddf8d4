/*
 * Follows a player in the queue for a ranked battle: once he leaves it, and once line and requests
 * fail while he stays. Both tests set how often the state is loaded in the queue, so that this
 * round either can't help or runs into the failure again and again.
 */
using System.Linq;
using Engine;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Playthrough;

public sealed class QueueTests
{
    [Fact]
    public void A_player_who_no_longer_wants_to_wait_comes_home_at_once()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Press("Play");
        player.Press("Arena");
        player.See(UINames.PvP.PvPLobby);
        // The usual round comes too late to lead home.
        HttpConstants.Current.common.loadStateInQueueInterval = 1000;
        player.Press("Ranked/Button");
        player.WaitFor(() => Scenes.Find<PvPLoadingView>() is { buttonCancel.Interactable: true }, "The way back");
        player.Press("ButtonCancel");
        player.See(UINames.Home.HomeCentre);
        player.Picture("queue-left");
        Assert.False(BattleConnector.instance.IsConnected());
    }

    [Fact]
    public void A_lost_line_and_failed_requests_are_told_once_and_keep_nobody_from_his_battle()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Press("Play");
        player.Press("Arena");
        player.See(UINames.PvP.PvPLobby);
        // Asked for this often, the state fails more than once while the player waits below.
        HttpConstants.Current.common.loadStateInQueueInterval = 1;
        player.Press("Ranked/Button");
        player.WaitFor(() => Scenes.Find<PvPLoadingView>() is { buttonCancel.Interactable: true }, "The queue");
        player.Troubles.Fail("/users/me/states");
        player.Troubles.BreakLines();
        player.WaitFor(() => Notices() > 0, "The notice");
        // A second notice would have come by now, so the count shows that one stands for all
        // failures.
        player.Wait(4);
        player.Picture("queue-lost-line");
        Assert.Equal(1, Notices());
        player.Troubles.Clear();
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
        // Nobody closed the notice; it has to be gone once the battle is there.
        Assert.Equal(0, Notices());

        static int Notices() => Scenes.FindAll<SystemMessagePopup>().Count(popup => popup.Active);
    }
}
