using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

public sealed class SeasonTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private const string me = "/game/v2/users/me";

    [Fact]
    public async Task An_eras_ranking_stays_as_it_ended_and_the_seasons_end_brings_its_reward_once()
    {
        var guest = await Visitor.Guest(house.Server, "Rookie");
        await house.Restart(() =>
        {
            var world = JObject.Parse(File.ReadAllText(house.WorldFile));
            var player = world["players"]![guest.ID]!;
            player["vstar"] = 500;
            // He collects, too.
            var found = player["creatures"]![0]!.DeepClone();
            (found["id"], found["mobuType"]) = (77, "kavri");
            ((JArray)player["creatures"]!).Add(found);
            File.WriteAllText(house.WorldFile, world.ToString());
        });
        guest = guest.Moved(house.Server);

        // Into the second era of the next season; seasons are quarters of the year.
        var now = DateTime.UtcNow;
        house.Clock.Ahead = new DateTime(now.Year, (now.Month - 1) / 3 * 3 + 1, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(3).AddDays(30) - now;
        await guest.Renew();
        for (int i = 0; i < 2; i++)
        {
            var mail = Assert.Single((await guest.Do($"GET {me}/mails?limit=100&offset=0"))["_items"]!, mail => (string?)mail["title"] == "Mail/season_end.title");
            Assert.True(mail["reward"]!["packItems"]!.Any());
            Assert.Equal(["moonshard", "gold"], mail["reward"]!["items"]!.Select(item => (string?)item["itemID"]));
        }

        await using (var player = new BattleVisitor(house.Server, guest))
        {
            await player.Queue("ranked", "start_ranked_pvp");
            await player.Hear("game_started");
            await player.Load();
            await player.Ready();
            await player.Input("surrender");
            await player.Hear("reward_items");
        }
        Assert.Equal((500, true, null), (await Stars(1), await Stars(2) < 500, await Stars(3)));
        house.Clock.Ahead = default;

        async Task<int?> Stars(int era) =>
            (int?)(await guest.Do($"GET /game/v2/season-leaderboards?offset=0&limit=100&userID={guest.ID}&milestone={era}"))["_items"]!.FirstOrDefault(row => (string?)row["userID"] == guest.ID)?["vstar"];
    }
}
