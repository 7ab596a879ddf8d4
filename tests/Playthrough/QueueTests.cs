using Engine;
using UIManagement;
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
}
