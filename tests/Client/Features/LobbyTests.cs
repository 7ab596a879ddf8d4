/*
 * Follows a player from the arena screen to the start of a match: which modes are on offer, when
 * MatchMaker may queue, and what stops it. Enter gives each test a client with stats and rank
 * loaded. QueueMode calls back both when the queue action is handed to LoadingController and when
 * an obstacle ends the attempt, so the tests look at the outcome besides the callback. The season
 * test also moves the clock, which outlives the test and is put back at its end.
 */
using System;
using System.Linq;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>The arena as a player finds it, against the real server.</summary>
public sealed class LobbyTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void The_arena_shows_the_player_and_the_modes_that_are_open()
    {
        using var speech = new Speech();
        using var client = Enter();
        var now = Time.UtcNow.ToUnixTimeS();
        // Times are Unix seconds. Blitz still runs for 600 seconds, gauntlet ends at this very
        // second and counts as over, and haunted has yet to begin. By order, blitz (0) stands
        // before practice (1).
        HttpConstants.Current.gameModeVisualDictV2 = new()
        {
            ["practice"] = new() { order = 1 },
            ["blitz"] = new() { order = 0, endTime = now + 600, title = "Storm" },
            ["gauntlet"] = new() { endTime = now },
            ["haunted"] = new() { startTime = now + 600 },
        };
        Locators.DataSystem.Get<UserRankData>().yourRank.vstar = 19;
        HomeCentreUtils.OpenPVPLobby();
        client.Host.Step();
        var lobby = UIManager.GetTopView(LayerType.Panel).Owner;
        string Modes() => string.Join(' ', lobby.GetAllBelow<BaseGameModeButton>().Where(button => button.Id != null).Select(button => button.Id));
        Assert.Equal("blitz practice", Modes());
        Assert.Equal("Storm", lobby.GetAllBelow<ButtonGameModeBlitz>()[0].Get<Label>("TextTitle")!.Text);
        Assert.Equal(GameServerAPI.TeamsState.Items[0].name, lobby.FindBelow("TeamName")!.Get<Label>()!.Text);
        Assert.Equal("1", lobby.FindBelow("StarCount")!.Get<Label>()!.Text);
        Assert.Equal($"{GameServerAPI.PlayerStats.stamina.remaining}", lobby.FindBelow("Remaining")!.Get<Label>()!.Text);
        Assert.Equal(GameServerAPI.UserItems.GetQuantity("gold").Format(), lobby.FindBelow("Gold")!.FindBelow("Amount")!.Get<Label>()!.Text);

        // Many ways lead to the teams and back.
        UIManager.Open(UINames.Home.MyTeam);
        // The name is changed in place, with no notice to anyone. The lobby therefore has to read
        // it again when the team panel closes.
        GameServerAPI.TeamsState.Items[0].name = "Other ones";
        UIManager.Hide(UINames.Home.MyTeam, LayerType.Panel);
        Assert.Equal("Other ones", lobby.FindBelow("TeamName")!.Get<Label>()!.Text);

        // One mode ends, and another begins.
        HttpConstants.Current.gameModeVisualDictV2["blitz"].endTime = now;
        HttpConstants.Current.gameModeVisualDictV2["haunted"].startTime = now;
        // The open lobby has to notice the times by itself. Haunted has no order given and comes
        // after practice.
        Frames.RunUntil(client.Host, () => Modes() == "practice haunted");
    }

    [Fact]
    public void A_match_is_looked_for_once_the_server_says_that_the_player_is_idle()
    {
        using var client = Enter();
        new SceneObject("MatchMaker").Add<MatchMaker>();
        client.Host.Step();
        var completed = 0;
        // Asked while the server's state is still unknown, one frame after the start. The wish has
        // to be kept until the state arrives, not dropped or sent at once.
        MatchMaker.QueueMode(new() { stateMode = "practice" }, 12, () => completed++);
        client.Host.Step();
        Assert.Equal((RemoteStateType.unknown, 0), (MatchMaker.stateType, completed));
        Frames.RunUntil(client.Host, () => completed > 0);
        Assert.Equal((1, FluxActions.Type.QueueMode), (completed, LoadingController.queueAction.Type));
    }

    [Fact]
    public void A_challenge_that_has_ended_holds_up_no_match()
    {
        using var client = Enter();
        // So long an interval keeps the regular loading of the state from clearing up the planted
        // one in time.
        HttpConstants.Current.common.loadStateInterval = 1000;
        var maker = new SceneObject("MatchMaker").Add<MatchMaker>();
        Frames.RunUntil(client.Host, () => MatchMaker.IsIdle);
        // A state that the server does not share. QueueMode has to find out by itself that the
        // player is free.
        maker.remoteState = new() { state = RemoteStateType.challenged };
        var completed = 0;
        MatchMaker.QueueMode(new() { stateMode = "practice" }, 12, () => completed++);
        Frames.RunUntil(client.Host, () => completed > 0);
        Assert.Equal(FluxActions.Type.QueueMode, LoadingController.queueAction?.Type);
    }

    [Fact]
    public void Who_plays_over_the_end_of_a_season_can_fight_on()
    {
        // The provider is static, so the finally block gives back both it and the clock's offset,
        // even when an assertion fails.
        Time.Provider = house.Clock;
        try
        {
            using var client = Enter();
            new SceneObject("MatchMaker").Add<MatchMaker>();
            client.Do(FluxActions.UnlockAllItemsForTest());
            var season = SeasonService.instance.GetCurrentSeason();
            // Sets the clock to one hour before the season ends. The two hours added later make it
            // one hour after the end.
            house.Clock.Ahead = season.endDate.AddHours(-1) - DateTime.UtcNow;
            client.LogIn();
            var rune = Locators.DataSystem.Get<RuneInfos>().First(rune => rune.seasonId == season.id);
            client.Do(FluxActions.UpsertMobuConfig(Member.PackedId, new(Member) { runes = [rune.itemId] }));

            house.Clock.Ahead += TimeSpan.FromHours(2);
            var completed = 0;
            MatchMaker.QueueMode(new() { stateMode = "practice" }, 12, () => completed++);
            Frames.RunUntil(client.Host, () => completed > 0);
            // The rune of the ended season has been taken off, and the match is queued all the
            // same.
            Assert.Equal((FluxActions.Type.QueueMode, 0), (LoadingController.queueAction?.Type, GameServerAPI.MobuConfigs.Find(Member.Id).runes.Count));
        }
        finally
        {
            (house.Clock.Ahead, Time.Provider) = (default, TimeProvider.System);
        }
    }

    /// <summary>
    /// The actions run inside the test, after login, because they change the state that login
    /// brings. The two bans mark the border: one second ahead stops the match, one second past does
    /// not.
    /// </summary>
    public static TheoryData<string, Action, bool> Obstacles => new()
    {
        { "a ban that ends this second", () => GameServerAPI.ProfileState.banUntil = Time.UtcNow.ToUnixTimeS() + 1, true },
        { "a ban that is over", () => GameServerAPI.ProfileState.banUntil = Time.UtcNow.ToUnixTimeS() - 1, false },
        { "a banned creature", () => Member.bannedInfo = new() { isBanned = true }, true },
        { "a creature that was given away today", () => (Member.mobuType, Member.playableAt) = (MobuType.kavri, Time.UtcNow.ToUnixTimeS() + 60), true },
        { "a creature that is lent out", () => GameServerAPI.MobusData.Find(Member.Id).ownership = new() { delegatorID = Member.userID, delegationExpireAt = long.MaxValue }, true },
        { "no team", () => GameServerAPI.TeamsState.Items.ToList().ForEach(team => GameServerAPI.TeamsState.Remove(team.Id)), true },
    };

    /// <summary>
    /// The rows hold delegates, which cannot be serialized, so they are listed when the tests run
    /// and not at discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Obstacles), DisableDiscoveryEnumeration = true)]
    public void Some_things_stand_in_the_way_of_a_match(string obstacle, Action place, bool stops)
    {
        using var client = Enter();
        new SceneObject("MatchMaker").Add<MatchMaker>();
        client.Host.Step();
        place();
        var completed = 0;
        MatchMaker.QueueMode(new() { stateMode = "ranked" }, 12, () => completed++);
        // An obstacle shows a view on the system layer and calls back at once. Without one there
        // is neither yet, since the queueing still waits for the server's state. The obstacle's
        // name is the message on failure.
        Assert.True((completed, UIManager.GetTopView(LayerType.Sytem) != null) == (stops ? (1, true) : (0, false)), obstacle);
    }

    /// <summary>
    /// Looked up anew at each use, so it follows the state after another login. It needs a first
    /// team with a fighter in it.
    /// </summary>
    private static TeamMemberData Member => GameServerAPI.TeamsState.Items[0].fighters[0];

    /// <summary>
    /// Stats and rank are fetched here because the arena test reads both straight away. The caller
    /// disposes the client.
    /// </summary>
    private RunningClient Enter()
    {
        var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.GetPlayerStats());
        client.Wait(Locators.GameAPIService.GetMyRank());
        return client;
    }
}
