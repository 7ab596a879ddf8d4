/*
 * Follows a login through its life: stored, read after a restart, renewed when refused, and
 * removed. A test starts a RunningClient against the server of the house, disturbs that server
 * through Troubles or its Clock, and reads the outcome from GameServerAPI, the login file and the
 * count of requests. Whatever waits for a scene or popup is driven by Frames.RunUntil. Server and
 * clock are shared by the tests of the class, so a test that changes them has to put them back.
 */
using System;
using System.IO;
using System.Threading.Tasks;
using Engine;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Net;

public sealed class LoginTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private static string LoginFile(RunningClient client) => Path.Combine(client.Folder, "production-android-store_login.json");

    /// <summary>
    /// Three clients use one folder in turn, each disposed before the next starts, which is what a
    /// restart amounts to.
    /// </summary>
    [Fact]
    public void A_login_survives_a_restart_and_can_be_read_by_nobody_else()
    {
        string folder, token;
        using (var client = new RunningClient(house.Server).LogIn("Ann"))
        {
            (folder, token) = (client.Folder, GameServerAPI.LoginState.accessToken);
            Assert.True(GameServerAPI.LoginState.payload.isGuest);
            var file = File.ReadAllText(LoginFile(client));
            Assert.DoesNotContain(token, file);
            Assert.DoesNotContain(GameServerAPI.LoginState.refreshToken, file);
        }
        using (var client = new RunningClient(house.Server, folder))
        {
            Assert.Equal((token, true), (GameServerAPI.LoginState.accessToken, GameServerAPI.instance.isBeforeLoginLoaded));
            // The token read from the file has to work with the server, not merely look the same.
            client.Do(FluxActions.GetMyProfile());
            Assert.Equal("Ann", GameServerAPI.ProfileState.name);
            // A file from before the protection is read as well.
            File.WriteAllText(LoginFile(client), $$"""{"accessToken":"{{token}}","userID":"plain"}""");
        }
        using (new RunningClient(house.Server, folder))
        {
            Assert.Equal("plain", GameServerAPI.LoginState.userID);
        }
    }

    [Fact]
    public void Who_signs_in_after_a_logout_on_the_first_scene_can_open_battles()
    {
        using var client = new RunningClient(house.Server).LogIn("Ann");
        GameServerAPI.instance.Logout();
        // The logout clears the flag some frames later; waiting for it makes sure that the new
        // login starts from a cleared one.
        Frames.RunUntil(client.Host, () => !GameServerAPI.instance.isBeforeLoginLoaded);
        client.LogIn("Bea");
        new SplashController().OnGotMyProfile();
        Assert.True(GameServerAPI.instance.isBeforeLoginLoaded);
    }

    /// <summary>
    /// Withdrawing a deletion must be saved on the server before the player gets in. The first
    /// attempt fails and leads to a message, whose OK brings the question back; the second
    /// succeeds.
    /// </summary>
    [Fact]
    public void Who_keeps_his_account_plays_only_once_the_server_knows_it()
    {
        using var client = new RunningClient(house.Server).LogIn("Ann");
        client.Do(FluxActions.GetClientData());
        ClientData.CommonData.RequestDelete();
        client.Do(FluxActions.SetClientData(GameServerAPI.ClientData));
        var isIn = false;
        SplashController.GetMyProfile(true, () => { }, () => { }, () => isIn = true);
        Keep(() => house.Server.Troubles.Fail("/settings"));
        // Also ends if the player gets in too early, so that the next line fails rather than the
        // wait.
        Frames.RunUntil(client.Host, () => isIn || UIManager.GetTopView(LayerType.Sytem) is SystemMessagePopup);
        Assert.False(isIn);
        // Must come before the OK, or the next attempt would fail too.
        house.Server.Troubles.Clear();
        ((SystemMessagePopup)UIManager.GetTopView(LayerType.Sytem)).OnOKButtonClicked();
        Keep(() => { });
        Frames.RunUntil(client.Host, () => isIn);
        // Fetched anew, so the check reads what the server has stored and not the client's own
        // copy.
        client.Do(FluxActions.GetClientData());
        Assert.False(ClientData.CommonData.deleting);

        // Runs the given step while the question is on screen, just before it is confirmed, so a
        // trouble set there hits the save that the OK starts.
        void Keep(Action before)
        {
            Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) is SystemConfirmPopup);
            before();
            ((SystemConfirmPopup)UIManager.GetTopView(LayerType.Sytem)).OnOKButtonClicked();
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("A name that is known elsewhere and longer than any that a player can have here")]
    public void A_known_name_that_the_game_refuses_keeps_nobody_out(string name)
    {
        using var client = new RunningClient(house.Server);
        // The server is shared by both cases, so the length of the name keeps their accounts
        // apart.
        var email = $"known{name.Length}@example.com";
        client.Do(FluxActions.RegisterStep1(email, "x"));
        client.Do(FluxActions.RegisterStep2(email, house.MailedCode()));
        client.Do(FluxActions.LoginByEmail(email, "x"));
        house.Server.Troubles.TalkNonsense("/private/profiles/me", $$"""{"name":"{{name}}"}""");
        var isCreated = false;
        SplashController.ShowCreateProfile(() => { }, () => isCreated = true);
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) != null);
        ((SystemMessagePopup)UIManager.GetTopView(LayerType.Sytem)).OnOKButtonClicked();
        // A second popup ends the wait as well, and the check below then fails.
        Frames.RunUntil(client.Host, () => isCreated || UIManager.GetTopView(LayerType.Sytem) != null);
        house.Server.Troubles.Clear();
        Assert.True(isCreated);
    }

    /// <summary>
    /// Both requests are sent with a token that the server has forgotten. One refresh serves the
    /// two, and each is then repeated once, hence 1, 2 and 2.
    /// </summary>
    [Fact]
    public void Requests_that_are_refused_together_share_one_refresh()
    {
        using var client = new RunningClient(house.Server).LogIn();
        var before = GameServerAPI.LoginState.accessToken;
        house.Server.ForgetAccessTokens();
        var both = client.Wait(Task.WhenAll(GameServerAPI.DispatchAsync(FluxActions.GetMyTeams()), GameServerAPI.DispatchAsync(FluxActions.GetMyProfile())));
        Assert.All(both, action => Assert.True(action.IsSucceed));
        Assert.Equal((1, 2, 2), (client.Count("token/refresh"), client.Count("/teams"), client.Count("/profiles")));
        Assert.NotEqual(before, GameServerAPI.LoginState.accessToken);
        Assert.Contains("protected:", File.ReadAllText(LoginFile(client)));
    }

    /// <summary>
    /// One refresh and one repeat are all that a refusal may cost; after that the 401 goes to the
    /// caller, so there is no endless loop.
    /// </summary>
    [Fact]
    public void A_service_that_refuses_every_token_is_asked_twice()
    {
        using var client = new RunningClient(house.Server).LogIn();
        house.Server.Troubles.Fail("/teams", 401);
        Assert.Equal(401, client.Send(FluxActions.GetMyTeams()).error.errorCode);
        Assert.Equal((1, 2), (client.Count("token/refresh"), client.Count("/teams")));
        house.Server.Troubles.Clear();
    }

    [Fact]
    public void After_a_night_asleep_the_first_request_is_not_refused()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // Client and server have to be ahead together: the client can then tell by itself that its
        // token, good for an hour at most, has run out after eight.
        Time.Provider = house.Clock;
        house.Clock.Ahead = TimeSpan.FromHours(8);
        try
        {
            Assert.NotNull(client.Wait(Locators.GameAPIService.GetMobuCheckin(1)));
        }
        finally
        {
            (house.Clock.Ahead, Time.Provider) = (default, TimeProvider.System);
        }
    }

    [Fact]
    public void A_login_that_has_run_out_ends_here_too()
    {
        using var client = new RunningClient(house.Server).LogIn();
        var scenes = 0;
        Scenes.Loaded += scene => scenes += scene.Name == SceneNames.Splash ? 1 : 0;
        // Far enough ahead that the refresh fails too, which ends the login and leads back to the
        // first scene.
        house.Clock.Ahead = TimeSpan.FromDays(100);
        Assert.Equal(401002, client.Send(FluxActions.GetMyTeams()).error.errorCode);
        Frames.RunUntil(client.Host, () => scenes == 1);
        // Nobody asks with it again, not even to log out.
        Assert.Equal((1, 0), (client.Count("token/refresh"), client.Count("logout")));
        house.Clock.Ahead = TimeSpan.Zero;
        Assert.Null(GameServerAPI.LoginState.userID);
        Assert.False(File.Exists(LoginFile(client)));
    }

    /// <summary>
    /// The local data must go whether or not the server hears of it, and the callback must still
    /// come.
    /// </summary>
    [Fact]
    public void Logging_out_leaves_nothing_behind_even_when_the_service_is_down()
    {
        using var client = new RunningClient(house.Server).LogIn();
        client.Do(FluxActions.GetMyTeams());
        Assert.NotEmpty(GameServerAPI.TeamsState.Items);
        var changes = 0;
        GameServerAPI.RegisterStateChangeEvent<TeamsData>((_, _) => changes++);
        house.Server.Troubles.Fail("/logout");
        var isDone = false;
        GameServerAPI.instance.Logout(() => isDone = true);
        Frames.RunUntil(client.Host, () => isDone);
        house.Server.Troubles.Clear();
        Assert.Empty(GameServerAPI.TeamsState.Items);
        // Zero changes: the teams are emptied without telling those who listen for them.
        Assert.Equal((null, null, 0), (GameServerAPI.LoginState.accessToken, GameServerAPI.ProfileState.userID, changes));
        Assert.Empty(Directory.GetFiles(client.Folder, "*login*"));
    }

    [Fact]
    public void Tokens_of_another_program_are_taken_over()
    {
        using var client = new RunningClient(house.Server).LogIn();
        var (user, token) = (GameServerAPI.LoginState.userID, GameServerAPI.LoginState.accessToken);
        client.Do(FluxActions.VerifyAccessToken(token));
        // The spaces around the token must be cut off, as the next line compares it with the bare
        // one.
        client.Do(FluxActions.OverrideTokens($" {token} ", ""));
        Assert.Equal((user, token, null), (GameServerAPI.LoginState.userID, GameServerAPI.LoginState.accessToken, GameServerAPI.LoginState.refreshToken));
        // The remaining time is known although no service stated it along with the token.
        Assert.InRange(GameServerAPI.LoginState.accessTokenExpiresIn, 3000, 3600);
        Assert.True(GameServerAPI.LoginState.isTokenValid());
    }
}
