using System.Linq;
using Core;
using Engine;
using Mobu.Look;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>From the start of the program to a living home, on good days and bad ones.</summary>
public sealed class FirstRunTests
{
    private const string Password = "Lantern1!";

    [Fact]
    public void A_guest_presses_play_and_stands_at_home_and_the_next_start_leads_there_by_itself()
    {
        var home = Player.NewHome();
        string id;
        using (var player = new Player(home))
        {
            player.Wait(.6);
            player.Picture("splash");
            player.See(UINames.LoginPopup_v2);
            player.Wait(.6);
            player.Picture("login");
            player.Press("ButtonPlay");
            SeeHome(player);
            player.Wait(1.5);
            player.Picture("home");
            id = GameServerAPI.LoginState.userID;
            Assert.True(GameServerAPI.LoginState.payload.isGuest);
        }
        using (var player = new Player(home))
        {
            SeeHome(player);
            Assert.True(player.Seconds < 4, $"Home came after {player.Seconds:0.0} s.");
            Assert.Equal(id, GameServerAPI.LoginState.userID);
        }
    }

    [Fact]
    public void An_account_is_made_with_a_mailed_code_left_and_entered_again_with_a_second_factor()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonRegister");
        player.Type("Name", "Marlo");
        player.Type("Email", "2fa+marlo@example.com");
        player.Type("Password", Password);
        player.Picture("register");
        player.Press("BottomButtons/ButtonRegister");
        EnterCode(player);
        SeeHome(player);
        Assert.Equal("Marlo", GameServerAPI.ProfileState.name);
        var id = GameServerAPI.LoginState.userID;

        player.Press("Settings");
        player.Wait(.5);
        player.Picture("settings");
        player.Press("ButtonLogout");
        player.Press("ButtonOk");
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonSignIn");
        player.Type("Email", "2fa+marlo@example.com");
        player.Type("Password", Password);
        player.Press("BottomButtons/ButtonSignIn");
        EnterCode(player);
        SeeHome(player);
        Assert.Equal(id, GameServerAPI.LoginState.userID);
    }

    private static void EnterCode(Player player)
    {
        player.See(UINames.Home.VerifyCode_v2);
        player.Wait(.5);
        player.Type("Code", player.MailedCode);
        player.Picture("code");
        player.Press("ButtonSubmit");
        player.Press("ButtonPlay");
    }

    /// <summary>The home screen, with three creatures that move.</summary>
    private static void SeeHome(Player player)
    {
        player.See(UINames.Home.HomeCentre);
        player.WaitFor(() => Scenes.FindAll<MobuView>().Count(view => view.Pexil is { AnimationState: not null }) == 3, "The team");
    }
}
