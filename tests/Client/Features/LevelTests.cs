using System.Linq;
using Core;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class LevelTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Points_reach_the_highest_row_that_they_pay_for()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var levels = Locators.DataSystem.Get<MobuLevelInfos>().OrderBy(row => row.totalMxp).ToList();
        long[] totals = [-1, 0, levels[2].totalMxp - 1, levels[2].totalMxp, long.MaxValue];
        Assert.Equal([levels[0], levels[0], levels[1], levels[2], levels[^1]], totals.Select(XPService.GetByTotalXP));
        Assert.Equal([levels[1], levels[0]], new[] { levels[1].mobuLevel, -5L }.Select(XPService.GetByLevel));

        var ranks = Locators.DataSystem.Get<VstarRankInfos>().OrderBy(row => row.vstar).ToList();
        var before = GameServerAPI.ProfileState;
        var told = 0;
        GameServerAPI.RegisterStateChangeEvent<ProfileData>((_, _) => told++);
        ProfileService.SetVstar(ranks[3].vstar - 1);
        Assert.Equal((ranks[2].rank, ranks[2].tier), (GameServerAPI.ProfileState.rank, GameServerAPI.ProfileState.tier));
        ProfileService.SetVstar(ranks[3].vstar);
        Assert.Equal((ranks[3].rank, ranks[3].tier), (GameServerAPI.ProfileState.rank, GameServerAPI.ProfileState.tier));
        var reached = Locators.DataSystem.Get<ExpLevelInfos>().ElementAt(4);
        ProfileService.SetExp(reached.exp);
        ProfileService.SetExp(-1);
        Assert.Equal((reached.level, 3), (GameServerAPI.ProfileState.level, told));
        Assert.NotSame(before, GameServerAPI.ProfileState);
    }
}
