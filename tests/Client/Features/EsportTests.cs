/*
 * Switches esport mode on and off against a real server and follows which runes the creatures
 * wear. UserEsportData remembers one set of configs for normal play and one for esport; a switch
 * takes off the one and puts on the other. The tests break single requests through Troubles and
 * clear it before the step that is to succeed. Worn reads the outcome from the client's own state.
 */
using System;
using System.Linq;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class EsportTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Creatures_change_their_clothes_with_the_mode_and_none_gets_lost_with_an_answer()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.GetMyMobuConfigs());
        var first = GameServerAPI.TeamsState.Items[0].fighters[0];
        var own = Locators.DataSystem.Get<RuneInfos>().First(rune => GameServerAPI.UserItems.HasItem(rune.itemId)).itemId;
        var foreign = Locators.DataSystem.Get<RuneInfos>().First(rune => rune.@class == MobuClass.None && !GameServerAPI.UserItems.HasItem(rune.itemId)).itemId;
        // In normal mode the server accepts an owned rune and refuses one that the player lacks.
        // In esport mode the same foreign rune is accepted.
        Assert.Null(Wear(own));
        Assert.NotNull(Wear(foreign));

        client.Wait(EsportService.TurnOn());
        Assert.Equal("", Worn);
        Assert.Null(Wear(foreign));
        // Ranked matches are refused while the mode is on.
        Assert.NotNull(client.Send(FluxActions.QueueRankedPvP(GameServerAPI.TeamsState.Items[0].id)).error);

        // With the configs failing, the esport rune stays on. The next full round still brings
        // back the own rune, so the remembered set has outlived the failure.
        house.Server.Troubles.Fail("/configs");
        client.Wait(EsportService.TurnOff());
        house.Server.Troubles.Clear();
        Assert.Equal(foreign, Worn);
        client.Wait(EsportService.TurnOn());
        client.Wait(EsportService.TurnOff());
        Assert.Equal(own, Worn);
        client.Wait(EsportService.TurnOn());
        Assert.Equal(foreign, Worn);

        // Another one wears what the first is to get back.
        Assert.Null(Wear(own, by: 1));
        client.Wait(EsportService.TurnOff());
        Assert.Equal(own, Worn);

        // The game was closed between undressing and dressing.
        var waiting = Locators.DataSystem.Get<UserEsportData>().normalConfigs;
        // Rebuilds by hand the state after such a break: the own rune waits in normalConfigs and
        // the creature is bare. A Finish that meets a 401 must keep the entry; the second one
        // dresses the creature and empties the list.
        waiting.Add(new(first) { runes = [own] });
        client.Do(FluxActions.UpsertMobuConfig(first.PackedId, new(first)));
        house.Server.Troubles.Fail("/configs", 401);
        client.Wait(EsportService.Finish());
        house.Server.Troubles.Clear();
        client.Wait(EsportService.Finish());
        Assert.Equal((own, 0), (Worn, waiting.Count));

        // The server has changed the mode, and the player never heard of it.
        house.Server.Troubles.LoseAnswers("/settings");
        client.Wait(EsportService.TurnOn());
        house.Server.Troubles.Clear();
        // Counted after the trouble is cleared, so the wait ends with a further save that the
        // client sends by itself. Then the settings are read back from the server.
        var saves = client.Count("/me/settings");
        Frames.RunUntil(client.Host, () => client.Count("/me/settings") > saves);
        client.Do(FluxActions.GetClientData());
        Assert.False(ClientData.CommonData.IsEsportMode);

        // Returns the server's error, or null when the rune was accepted; "by" is the place in the
        // first team.
        ErrorMessage? Wear(string rune, int by = 0)
        {
            var fighter = GameServerAPI.TeamsState.Items[0].fighters[by];
            return client.Send(FluxActions.UpsertMobuConfig(fighter.PackedId, new(fighter) { runes = [rune] })).error;
        }
    }

    [Theory]
    [InlineData("of a past season")]
    [InlineData("that fits no more")]
    public void A_rune_that_can_be_worn_no_more_gives_way_to_the_next_one(string kind)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.GetMyMobuConfigs());
        var first = GameServerAPI.TeamsState.Items[0].fighters[0];
        var season = SeasonService.instance.GetRecentSeason().id;
        string Rune(Func<RuneInfo, bool> condition) => Locators.DataSystem.Get<RuneInfos>().First(condition).itemId;
        // A seasonId below 0 marks a rune bound to no season. The second kind is such a rune with
        // a class other than the creature's.
        var old = Rune(rune => kind == "of a past season" ? rune.seasonId >= 0 && rune.seasonId < season : rune.seasonId < 0 && rune.@class is not MobuClass.None && rune.@class != first.tovrenClass);
        // Planted straight into the remembered esport set, past the server's checks.
        Locators.DataSystem.Get<UserEsportData>().mobuConfigs.Add(new(first) { runes = [old] });

        client.Wait(EsportService.TurnOn());
        Assert.Equal("", Worn);
        var next = Rune(rune => rune.seasonId == season && rune.@class == MobuClass.None);
        client.Do(FluxActions.UpsertMobuConfig(first.PackedId, new(first) { runes = [next] }));
        client.Wait(EsportService.TurnOff());
        client.Wait(EsportService.TurnOn());
        Assert.Equal(next, Worn);
    }

    /// <summary>
    /// Joins the runes of all configs, so a rune worn by two creatures would show its id twice and
    /// fail the comparison.
    /// </summary>
    private static string Worn => string.Concat(GameServerAPI.MobuConfigs.Items.SelectMany(config => config.runes));
}
