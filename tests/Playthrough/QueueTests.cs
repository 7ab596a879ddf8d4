using Engine;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

public sealed class QueueTests
{
    [Fact]
    public void A_player_who_no_longer_wants_to_wait_is_home_at_once_and_can_look_for_a_match_again()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        player.See(UINames.Home.HomeCentre);
        for (var i = 0; i < 2; i++)
        {
            player.Press("Play");
            player.Press("Arena");
            player.See(UINames.PvP.PvPLobby);
            player.Press("Ranked/Button");
            player.See(UINames.Home.PvPLoadingView);
            player.WaitFor(() => Scenes.Find<PvPLoadingView>() is { buttonCancel.Interactable: true }, "The way back");
            player.Press("ButtonCancel");
            var pressed = player.Seconds;
            player.See(UINames.Home.HomeCentre);
            // Sooner than the state is asked for in its usual round.
            Assert.True(player.Seconds - pressed < HttpConstants.Current.common.loadStateInQueueInterval, $"{player.Seconds - pressed} s");
        }
        Assert.False(BattleConnector.instance.IsConnected());
    }
}
