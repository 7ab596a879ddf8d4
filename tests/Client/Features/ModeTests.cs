/*
 * Checks three pieces of mode logic with data built in memory: which places of a row PresetHolder
 * shows and marks, which season SeasonService finds for a given day, and in what order
 * RoguelikeData hands out levels and nodes. The season test replaces the global clock and
 * DataSystem, so it keeps the old ones and puts them back in a finally block.
 */
using System;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Home.RoguelikePVE;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class ModeTests
{
    /// <summary>Each row of stars fits the numbers that divide it evenly.</summary>
    [Theory]
    [InlineData(5, 1, 3, "x.o.o")]
    [InlineData(7, 2, 4, "x.x.o.o")]
    [InlineData(7, 2, 2, "x.....x")]
    [InlineData(4, 1, 3, "")]
    [InlineData(7, 0, 0, "")]
    public void Stars_are_spread_over_their_row(int places, int won, int total, string expected)
    {
        using var host = new Host();
        var row = new SceneObject("Stars");
        var preset = new ButtonRanked.PresetHolder();
        // The mark is the place's first child and starts inactive, so an active mark further down
        // can only come from Show.
        for (var i = 0; i < places; i++)
        {
            var place = new SceneObject("Place", row);
            new SceneObject("Mark", place).Active = false;
            preset.holders.Add(place);
        }
        // An empty expectation means that the row can't hold that total. Three stars on 4 places
        // would need steps of 3 / 2, while 4 stars on 7 places get whole steps of 6 / 3 = 2.
        Assert.Equal(expected.Length > 0, preset.IsValid(total));
        if (preset.IsValid(total))
        {
            preset.Show(won, total);
            // A hidden place reads as a dot, a shown one as x with its mark active and as o
            // without.
            Assert.Equal(expected, string.Concat(preset.holders.Select(place => !place.Active ? '.' : place.Transform.Children[0].Owner.Active ? 'x' : 'o')));
        }
    }

    [Theory]
    [InlineData("2026-02-01", 1, 0, false)]
    [InlineData("2026-02-10", 1, 0, false)]
    [InlineData("2026-02-15", 0, 1, true)]
    [InlineData("2026-03-01", 2, 1, false)]
    [InlineData("2026-01-01", 0, 0, false)]
    public void A_season_lasts_from_its_first_to_its_last_moment(string today, int current, int previous, bool isOff)
    {
        using var host = new Host();
        var (clock, data) = (Time.Provider, Locator<DataSystem>.Instance);
        try
        {
            // The Z fixes the day to UTC; without an offset, Parse would take the machine's own
            // time zone and could shift the day.
            Time.Provider = new SteppedClock(DateTimeOffset.Parse(today + "Z", CultureInfo.InvariantCulture));
            Locator<DataSystem>.Set(new DataSystem());
            foreach (var (id, start, end) in new[] { (1, "2026-02-01", "2026-02-10"), (2, "2026-03-01", "2026-03-10") })
            {
                Locators.DataSystem.Get<SeasonInfos>().Add(new() { id = id, startDate = Day(start), endDate = Day(end) });
            }
            var service = SeasonService.instance;
            // Zero stands for no season. On 15 February season 1 is over and season 2 is still to
            // come, so it is off season; on 1 January nothing came before, and that doesn't count
            // as off.
            Assert.Equal((current, previous, isOff), (service.GetCurrentSeason()?.id ?? 0, service.GetPreviousSeason()?.id ?? 0, service.IsOffSeason()));
            Assert.Equal(Math.Max(current, previous), service.GetRecentSeason()?.id ?? 0);
        }
        finally
        {
            Time.Provider = clock;
            Locator<DataSystem>.Set(data);
        }

        // Parse leaves the kind unspecified; SpecifyKind marks the value as UTC without moving its
        // hours.
        static DateTime Day(string day) => DateTime.SpecifyKind(DateTime.Parse(day, CultureInfo.InvariantCulture), DateTimeKind.Utc);
    }

    [Fact]
    public void Levels_and_their_nodes_are_in_order_whatever_the_table_says()
    {
        var data = new RoguelikeData();
        // Level 1 is set twice and must be listed once; nodes 7 and 4 go in backwards, yet 4 has
        // to come out as the first.
        foreach (var level in new[] { 3, 1, 2, 1 })
        {
            data.Set(level, [new() { nodeId = 7 }, new() { nodeId = 4 }]);
        }
        Assert.Equal([1, 2, 3], data.Levels);
        Assert.Equal((4, 7, false), (data.GetMapData(1).FirstNodeId, data.GetMapData(1).LastNodeId, data.TryGetMapData(9, out _)));
        Assert.False(RoguelikeData.IsValidBattleStats(null));
    }
}
