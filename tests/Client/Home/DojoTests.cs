/*
 * Drives the dojo's receiver and the cache of creature figures in a logged-in client whose game is
 * loaded. The first test posts home events and reads which figures stand under Fighters, and in
 * what order; the second calls the cache directly and checks which figures it drops. Both begin
 * with Start, because each needs a fresh asset database and figure generator before Home is
 * entered.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class DojoTests(RealServerHouse house) : IClassFixture<RealServerHouse>, IDisposable
{
    /// <summary>
    /// xUnit calls this after each test, so Main doesn't stay in Home when the next one calls
    /// Start.
    /// </summary>
    public void Dispose() => Main.CheckScene("");

    [Fact]
    public void Creatures_come_where_they_are_sent_and_the_farther_stand_behind()
    {
        using var client = Start();
        // The points are listed as b, a, c while their y rises from a to b to c, so the order in
        // the list isn't the order of height. Position 2 has to end at c, and its figure has to be
        // the first child.
        var dojo = Templates.Read("""
            <Object class="HomeDojoReceiver">
              <Object name="SpawnPoints" class="BattleSpawnPoints"><Object name="Left"><Object name="b" at="bottom" y="20"/><Object name="a" at="bottom" y="10"/><Object name="c" at="bottom" y="30"/></Object></Object>
              <Object name="Fighters"/>
            </Object>
            """).Copy();
        var fighters = dojo.Find("Fighters")!.Transform;
        var spawned = new List<string>();
        var events = HomeEventDispatcher.instance.dispatcher;
        events.RegisterListener((int)HomeEventID.OnDojoSpawnedMobu, figure => spawned.Add(((DynamicMobuFigure)figure!).fighterId));
        void Send(HomeEventID what, string id, int position = 0) => events.PostEvent((int)what, new MobuPositionParam(id, position));
        IEnumerable<string> Shown() => fighters.Children.Where(figure => figure.Owner.Active).Select(figure => figure.Owner.Name);

        string[] ids = ["starter_1_me", "starter_2_me", "starter_3_me"];
        for (var i = 0; i < ids.Length; i++)
        {
            Send(HomeEventID.OnDojoSetPosition, ids[i], i);
        }
        Assert.Equal(ids.Reverse(), Shown());
        Send(HomeEventID.OnDojoRemovePosition, ids[1]);
        Assert.Equal([ids[2], ids[0]], Shown());
        Send(HomeEventID.OnDojoRemovePosition, "all");
        Assert.Empty(Shown());
        Send(HomeEventID.OnDojoSetPosition, ids[0], 2);
        // The fourth send brings back a creature that already had a figure, so three spawn events
        // were posted, not four.
        Assert.Equal((1, 3), (Shown().Count(), spawned.Count));
        Assert.Equal(UIHelper.SafeFindRectTransform(dojo.Transform, "c").Position, fighters.Children.Single(figure => figure.Owner.Active).Position);

        dojo.Active = false;
        Assert.Equal(2, fighters.Children.Count);
    }

    [Fact]
    public void The_figures_that_nobody_needed_for_longest_go()
    {
        using var client = Start();
        var cache = HomeMobuFigureCache.instance;
        var figures = Enumerable.Range(1, 8).Select(id => cache.LoadFigure($"starter_{id}_me", 1)).ToList();
        HomeMobuFigureCache.RestockFigure(figures[3], force: false);
        // The same id gives the same object, and asking with -1 doesn't turn its scale negative.
        Assert.Same(figures[0], cache.LoadFigure("starter_1_me", -1));
        Assert.Equal(new(64), figures[0].pexil.Transform.LocalScale);
        // Figures 3 and 5 are restocked one by one, before DisableAllFigures reaches the rest.
        // They have therefore been idle longest when a ninth creature is loaded, and these two
        // alone must go.
        HomeMobuFigureCache.RestockFigure(figures[5], force: false);
        cache.LoadFigure("starter_1_me", 1);
        HomeMobuFigureCache.DisableAllFigures(force: false);
        cache.LoadFigure("starter_9_me", 1);
        Assert.Equal([figures[3], figures[5]], figures.Where(figure => figure.IsMissing()));
    }

    /// <summary>
    /// The locators are replaced after LoadGame and before Home is entered, so figures made in Home
    /// use the new database and generator. The caller disposes the client.
    /// </summary>
    private RunningClient Start()
    {
        var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        Locators.AssetDB.Add(ContentAssets.MakeMap(), remote: false);
        Locator<Mobu2dPexilGenerator>.Set(new());
        Main.CheckScene("Home");
        return client;
    }
}
