/*
 * Leads from the start of the program to the home screen, with servers that answer well or are
 * given maintenance, a newer build, cut, failing, senseless or slow answers. A Player on a new
 * home is pressed through the views until SeeHome finds the team, and EnterCode types the mailed
 * codes on the way. Troubles given to the constructor are there from the start, while those set on
 * player.Troubles strike a game that is already running. Two tests let long stretches pass with
 * Pass and count the requests that Answered reports.
 */
using System;
using System.Collections.Concurrent;
using System.Linq;
using Engine;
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
            // Kept beyond the first Player, to prove that the next start signs in the same guest
            // and doesn't make another.
            id = GameServerAPI.LoginState.userID;
            Assert.True(GameServerAPI.LoginState.payload.isGuest);
        }
        using (var player = new Player(home))
        {
            // Nothing is pressed before this, so home can only come if the kept login is used.
            SeeHome(player);
            // A machine on which others work too says nothing about speed.
            Assert.True(player.Seconds < 4 || Environment.GetEnvironmentVariable("CI") == null, $"Home came after {player.Seconds:0.0} s.");
            Assert.Equal(id, GameServerAPI.LoginState.userID);
        }
    }

    [Fact]
    public void An_account_is_made_with_mailed_codes_left_and_entered_again()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonRegister");
        player.Type("Name", "Marlo");
        player.Type("Email", "2fa+marlo@example.com");
        player.Type("Password", Password);
        player.Picture("register");
        // The parent's name is part of the path, because the button that opened this form is
        // called ButtonRegister too.
        player.Press("BottomButtons/ButtonRegister");
        // Registering asks for two codes, one after the other, while signing in below asks for
        // one.
        EnterCode(player);
        EnterCode(player);
        SeeHome(player);
        Assert.Equal("Marlo", GameServerAPI.ProfileState.name);
        var id = GameServerAPI.LoginState.userID;

        player.Press("Menu");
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

    [Fact]
    public void Servers_at_rest_hold_the_start_until_they_are_back()
    {
        // The rest began a minute ago and is announced to end in six seconds, so it already holds
        // when the game first asks.
        using var player = new Player(Player.NewHome(), troubles => troubles.Maintenance = (DateTimeOffset.UtcNow.AddMinutes(-1), DateTimeOffset.UtcNow.AddSeconds(6), "New lanterns are being hung."));
        player.WaitFor(() => Scenes.FindAll<MaintenancePopup>().Count == 1, "The notice");
        player.Wait(.6);
        player.Picture("maintenance");
        player.Troubles.Clear();
        player.See(UINames.LoginPopup_v2);
    }

    [Fact]
    public void Servers_that_go_to_rest_send_the_player_out_and_let_him_back_in()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        SeeHome(player);
        player.Press("Menu");
        player.Press("Settings");
        player.See(UINames.Home.HomeSetting);
        player.Troubles.Maintenance = (DateTimeOffset.UtcNow.AddMinutes(-1), DateTimeOffset.UtcNow.AddSeconds(4), "New lanterns are being hung.");
        // With the last check put at zero, the next one is due at once and needn't wait for the
        // update interval. The maintenance is set first, so that this check finds it.
        FetchRemoteConfigJob.lastCheckRemoteConfigMS = 0;
        player.WaitFor(() => Scenes.FindAll<MaintenancePopup>().Count == 1, "The notice");
        player.Troubles.Clear();
        SeeHome(player);
    }

    [Fact]
    public void An_outdated_game_asks_for_the_new_one_and_goes_no_further()
    {
        using var player = new Player(Player.NewHome(), troubles => troubles.Build = (9000, 9000));
        player.See(UINames.Dialog.CommonMessagePopup);
        player.Wait(1);
        player.Picture("update");
        // After the wait the message must still be on top, which shows that the login popup hasn't
        // come up over it.
        Assert.Equal(UINames.Dialog.CommonMessagePopup, UIManager.GetCurrentView().viewProperty.Name);
    }

    /// <summary>
    /// The path also decides when the trouble begins: "/game/" is struck only after the login popup
    /// is there, the others from the start. A null for the dialog means that the trouble is borne
    /// without a word, as with slow answers.
    /// </summary>
    [Theory]
    [InlineData("no-network", "/content/", UINames.Dialog.CommonConfirmPopup)]
    [InlineData("failing", "/content/", UINames.Dialog.CommonConfirmPopup)]
    [InlineData("failing", "/game/", UINames.Dialog.CommonMessagePopup)]
    [InlineData("nonsense", "/game/", UINames.Dialog.CommonMessagePopup)]
    [InlineData("slow", "/", null)]
    public void Trouble_is_told_and_the_next_try_leads_home(string trouble, string path, string? told)
    {
        var isAtStart = path != "/game/";
        // For "/game/" this call chooses the trouble but doesn't begin it. The second call, just
        // before ButtonPlay, does.
        using var player = new Player(Player.NewHome(), troubles => Begin(troubles, isAtStart));
        if (!isAtStart)
        {
            player.See(UINames.LoginPopup_v2);
            Begin(player.Troubles, true);
            player.Press("ButtonPlay");
        }
        if (told != null)
        {
            player.See(told);
            player.Wait(.5);
            player.Picture(trouble);
            player.Troubles.Clear();
            player.Press("ButtonOk");
        }
        // Trouble that struck after ButtonPlay leads back to this popup too, so both kinds go on
        // alike from here.
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        SeeHome(player);

        void Begin(Troubles troubles, bool now)
        {
            Action begin = trouble switch
            {
                "no-network" => () => troubles.Cut(path),
                "failing" => () => troubles.Fail(path),
                "nonsense" => () => troubles.TalkNonsense(path),
                _ => () => troubles.Slow(path, TimeSpan.FromSeconds(.4)),
            };
            if (now)
            {
                begin();
            }
        }
    }

    [Fact]
    public void An_hour_at_home_keeps_the_memory_small_and_everything_fresh()
    {
        // Made before the player and therefore disposed after him, so the system's time returns
        // only when the game has ended.
        using var clock = new Clock();
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        SeeHome(player);
        // Answers may be reported from other threads, which this queue allows.
        var asked = new ConcurrentQueue<string>();
        player.Answered += (_, path, status) => asked.Enqueue($"{status} {path}");
        // The first ten minutes let whatever is loaded once settle, so that the measured growth is
        // that of the fifty minutes after. The requests are counted over the whole hour.
        player.Pass(TimeSpan.FromMinutes(10));
        var before = GC.GetTotalMemory(forceFullCollection: true);
        player.Pass(TimeSpan.FromMinutes(50));
        var grown = GC.GetTotalMemory(forceFullCollection: true) - before;
        // 2 << 20 is 2,097,152 bytes, or 2 MB.
        Assert.True(grown < 2 << 20, $"{grown / 1024} kB more");
        // An entry begins with its status, as in "200 /path", so the first character tells whether
        // the request succeeded.
        Assert.DoesNotContain(asked, answer => !answer.StartsWith('2'));
        Assert.Equal(UINames.Home.HomeCentre, UIManager.GetCurrentView().viewProperty.Name);
        var common = HttpConstants.Current.common;
        // An interval of 60 seconds would give 3600 / 60 - 2, so at least 58 requests. The top is
        // left open, since other paths may contain the word as well.
        Assert.InRange(asked.Count(answer => answer.Contains("friend")), 3600 / common.loadFriendsInterval - 2, int.MaxValue);
        Assert.InRange(asked.Count(answer => answer.Contains("mail")), 3600 / common.loadMailsInterval - 2, int.MaxValue);
        // This interval is in milliseconds, so the hour is 3,600,000. An interval of 600,000 would
        // ask for at least 6 - 4 = 2 requests.
        Assert.InRange(asked.Count(answer => answer.Contains("/content/") && answer.Contains("config")), 3600_000 / HttpConstants.Current.updateInterval - 4, int.MaxValue);
        Assert.Contains(asked, answer => answer.Contains("token/refresh"));
    }

    [Fact]
    public void Home_leads_to_the_team_to_both_ways_to_play_where_a_link_points_and_back_after_a_battle()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        SeeHome(player);
        player.Press("Middle/Figure");
        Leave(UINames.Home.MobuProfile, "Back");
        player.Press("Play");
        player.Wait(.3);
        player.Picture("ways-to-play");
        player.Press("Adventure");
        Leave(UINames.Roguelike.RoguelikeLobby, "Back");
        Main.deepLinks.Enqueue("mobu://open?f=rpl&q=b-1&userId=u-1");
        player.See(UINames.Dialog.CommonConfirmPopup);
        player.Press("ButtonOk");
        // Nobody has fought that battle.
        Leave(UINames.Dialog.CommonMessagePopup, "ButtonOk");
        HttpConstants.Current.common.enableJugglingPolicy = true;
        // The same value that the first evening leaves behind once its tutorial is done.
        ClientData.Progression.tutorial = 2;
        JugglingConfirmPopup.TryToShow(null);
        player.See(UINames.Dialog.JugglingConfirmPopup);
        player.Wait(.4);
        player.Picture("juggling");
        player.Press("ButtonOk");
        player.See(UINames.Home.HomeCentre);
        Assert.False(JugglingConfirmPopup.IsNextDay);
        // The home stage is pushed last and lies above the battle. That order tells the transition
        // that the player comes home from a battle, and it leads him on to the lobby.
        StageManager.instance.PushStage(new PvPBattleStage(null));
        StageManager.instance.PushStage(new HomeStage());
        Main.LoadScene("Transitioning");
        player.See(UINames.PvP.PvPLobby);
        // Who comes home again without another battle stays there.
        Main.LoadScene("Transitioning");
        player.See(UINames.Home.HomeCentre);
        // Looks a second time after a while, because a lobby that opens late would pass the first
        // look.
        player.Wait(1);
        player.See(UINames.Home.HomeCentre);

        void Leave(string view, string back)
        {
            player.See(view);
            player.Press(back);
            player.See(UINames.Home.HomeCentre);
        }
    }

    [Fact]
    public void A_configuration_that_fails_while_the_player_is_at_home_is_asked_for_now_and_then()
    {
        using var player = new Player(Player.NewHome());
        player.See(UINames.LoginPopup_v2);
        player.Press("ButtonPlay");
        SeeHome(player);
        player.Troubles.Fail("/content/");
        var asked = 0;
        player.Answered += (_, path, _) => asked += path.Contains("/content/") ? 1 : 0;
        FetchRemoteConfigJob.lastCheckRemoteConfigMS = 0;
        player.Pass(TimeSpan.FromMinutes(10));
        // Sixty requests in 600 seconds are one every ten seconds on average. More would mean that
        // failures are repeated without a pause, none that the game has given up.
        Assert.InRange(asked, 1, 60);
        Assert.Equal(UINames.Home.HomeCentre, UIManager.GetCurrentView().viewProperty.Name);
    }

    private static void EnterCode(Player player)
    {
        player.See(UINames.Home.VerifyCode_v2);
        player.Type("Code", player.MailedCode);
        player.Picture("code");
        player.Press("ButtonSubmit");
        player.Press("Success/ButtonPlay");
        // The next step is either another view or the same one asking for a further code, when its
        // dialogs show dialogVerify again. Without this wait a second EnterCode could type into
        // the dialog that is just closing.
        player.WaitFor(() => UIManager.GetCurrentView()?.viewProperty.Name != UINames.Home.VerifyCode_v2 || Scenes.FindAll<VerifyCodeDialog_v2>().All(dialog => dialog.dialogVerify.Active), "The next step");
    }

    /// <summary>The home screen, with three creatures that move.</summary>
    private static void SeeHome(Player player)
    {
        player.See(UINames.Home.HomeCentre);
        // Counts only views whose Pexil exists and has an animation state, so creatures that are
        // still loading keep the wait going.
        player.WaitFor(() => Scenes.FindAll<MobuView>().Count(view => view.Pexil is { AnimationState: not null }) == 3, "The team");
    }
}
