using System;
using System.Linq;
using Core;
using Engine;
using Mobu.Look;
using Mobu.Server;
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
    public void An_account_is_made_with_a_mailed_code_left_and_entered_again()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonRegister");
        player.Type("Name", "Marlo");
        player.Type("Email", "marlo@example.com");
        player.Type("Password", Password);
        player.Picture("register");
        player.Press("BottomButtons/ButtonRegister");
        player.See(UINames.Home.VerifyCode_v2);
        player.Type("Code", player.MailedCode);
        player.Picture("code");
        player.Press("ButtonSubmit");
        player.Press("ButtonPlay");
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
        player.Type("Email", "marlo@example.com");
        player.Type("Password", Password);
        player.Press("BottomButtons/ButtonSignIn");
        SeeHome(player);
        Assert.Equal(id, GameServerAPI.LoginState.userID);
    }

    [Fact]
    public void Servers_at_rest_hold_the_start_until_they_are_back()
    {
        using var player = new Player(Player.NewHome(), troubles => troubles.Maintenance = (DateTimeOffset.UtcNow.AddMinutes(-1), DateTimeOffset.UtcNow.AddSeconds(6), "New lanterns are being hung."));
        player.WaitFor(() => Scenes.FindAll<MaintenancePopup>().Count == 1, "The notice");
        player.Wait(.6);
        player.Picture("maintenance");
        player.Troubles.Clear();
        player.See(UINames.LoginPopup_v2);
    }

    [Fact]
    public void An_outdated_game_asks_for_the_new_one_and_goes_no_further()
    {
        using var player = new Player(Player.NewHome(), troubles => troubles.Build = (9000, 9000));
        player.See(UINames.Dialog.CommonMessagePopup);
        player.Wait(1);
        player.Picture("update");
        Assert.Equal(UINames.Dialog.CommonMessagePopup, UIManager.GetCurrentView().viewProperty.Name);
    }

    [Theory]
    [InlineData("/content/", 500)]
    [InlineData("/game/", 500)]
    [InlineData("/game/", 200)]
    public void What_fails_or_talks_nonsense_can_be_tried_again(string path, int status)
    {
        using var player = new Player(Player.NewHome(), troubles => Break(troubles, path == "/content/"));
        if (path != "/content/")
        {
            player.See(UINames.LoginPopup_v2);
            Break(player.Troubles, true);
            player.Press("ButtonPlay");
        }
        player.WaitFor(() => UIManager.GetCurrentView()?.viewProperty.Name is UINames.Dialog.CommonConfirmPopup or UINames.Dialog.CommonMessagePopup, "The trouble");
        player.Wait(.5);
        player.Picture($"trouble{path.Replace('/', '-')}{status}");
        player.Troubles.Clear();
        player.Press("ButtonOk");
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        SeeHome(player);

        void Break(Troubles troubles, bool isBroken)
        {
            if (isBroken && status == 200)
            {
                troubles.TalkNonsense(path);
            }
            else if (isBroken)
            {
                troubles.Fail(path, status);
            }
        }
    }

    /// <summary>The home screen, with three creatures that move.</summary>
    private static void SeeHome(Player player)
    {
        player.See(UINames.Home.HomeCentre);
        player.WaitFor(() => Scenes.FindAll<MobuView>().Count(view => view.Pexil is { AnimationState: not null }) == 3, "The team");
    }
}
