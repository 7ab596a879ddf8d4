/*
 * Follows what guests buy, claim, gather and exchange, and compares the bag before and after. Each
 * test has its own guest, who starts with 500 gold, but the server and its clock are shared. Tests
 * about days move the clock with Ahead, call Renew before the guest asks for more, and set the
 * clock back to zero at the end, since a later test would otherwise start on the wrong day.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

/// <summary>What players gain and spend, each thing once, and that it stays.</summary>
public sealed class ProgressTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private const string me = "/game/v2/users/me", rpc = "/game/v2/rpc/users/me", shop = me + "/shops/mini/tabs/stuff/products";

    [Fact]
    public async Task Progress_survives_a_restart()
    {
        var guest = await Visitor.Guest(house.Server, "Dora");
        // Two lots cost 100 gold each and bring 20 wood each, which gives the 300 and 40 expected
        // after the restart.
        await guest.Do($"POST {shop}", new { productID = "wood", quantity = 2 });
        await guest.Do($"POST {me}/settings", new { setting = new { common = new { favTeams = new[] { 4 }, lastGauntletSessionId = (string?)null } } });
        await guest.Do($"PATCH {me}/profiles?withRanking=true", new { name = "Dora the Second" });
        await house.Restart();

        // The guest made before belongs to the server that was stopped; Moved takes the same
        // player over to the new one.
        guest = guest.Moved(house.Server);
        Assert.Equal((300, 40), (await guest.Held("gold"), await guest.Held("wood")));
        // The setting sent as null is gone: empty members are dropped and not kept as null.
        Assert.Equal("""{"setting":{"common":{"favTeams":[4]}}}""", (await guest.Do($"GET {me}/settings")).ToString(Newtonsoft.Json.Formatting.None));
        var profile = await guest.Do($"GET {me}/profiles?withRanking=true");
        Assert.Equal(("Dora the Second", 1), ((string?)profile["name"], (int)profile["timesOfNameChanged"]!));
    }

    [Fact]
    public async Task A_purchase_costs_and_counts()
    {
        var guest = await Visitor.Guest(house.Server);
        var reply = await guest.Do($"POST {shop}", new { productID = "stone", quantity = 2 });
        Assert.Equal(0, (int)reply["product"]!["remaining"]!);
        // The items in this reply are what the guest now holds, not what changed: 500 - 2 * 10 =
        // 480 gold.
        Assert.Equal("[gold 480, stone 20]", Text(reply["userItems"]));
        Assert.Equal("ERR_BUY_LIMIT_REACHED", await guest.Refused($"POST {shop}", new { productID = "stone", quantity = 1 }));

        // Nobody pays for what he has no room for.
        await guest.Do($"POST {shop}", new { productID = "sunstone", quantity = 1 });
        Assert.Equal("ERR_BUY_LIMIT_REACHED", await guest.Refused($"POST {shop}", new { productID = "sunstone", quantity = 1 }));
        // Only the first sunstone lot was paid, 480 - 10 = 470. It brought 3, and a second would
        // make 6, above the five that one can hold.
        Assert.Equal((470, 3), (await guest.Held("gold"), await guest.Held("sunstone")));

        house.Clock.Ahead = TimeSpan.FromDays(1);
        await guest.Renew();
        // The limit counts by the day, so the stone that was sold out yesterday can be bought
        // again.
        await guest.Do($"POST {shop}", new { productID = "stone", quantity = 1 });
        house.Clock.Ahead = TimeSpan.Zero;
    }

    [Fact]
    public async Task Rewards_are_claimed_once()
    {
        var guest = await Visitor.Guest(house.Server);
        // The experience lifts the guest to level 2, whose reward is claimed below.
        await guest.Cheat("exp", 150);
        var mail = (await guest.Do($"GET {me}/mails?limit=100&offset=0"))["_items"]!.First(mail => (string?)mail["title"] == "Welcome");
        // Requests and their bodies alternate in one flat list, and Chunk(2) takes them out again
        // in pairs, so a new claim must add both.
        object[] claims =
        [
            $"PATCH {me}/mails/rewards", new { ids = new[] { (int)mail["id"]! } },
            $"POST {me}/levels/reward", new { level = 2 },
            $"POST {me}/seasons/current/rank-rewards/claim-all", "",
            $"POST {me}/events/welcome/rewards", new { id = Today(house.Clock) },
            $"PUT {me}/mobu-checkins/7", new { mobuID = 1, mobuType = "starter", collection = "Starter" },
            $"POST {rpc}/missions/daily/claim-quest-reward", new { questID = "daily_1" },
        ];
        // Being turned away must not use up the day, as the right collection still checks in
        // below.
        Assert.Equal("ERR_OTHER_COLLECTION", await guest.Refused($"PUT {me}/mobu-checkins/7", new { mobuID = 1, mobuType = "starter", collection = "Tovren" }));
        await guest.Do($"GET {me}/missions");
        // Taken after the preparations, so that only the six claims count towards the difference.
        int gold = await guest.Held("gold");
        foreach (var claim in claims.Chunk(2))
        {
            await guest.Do((string)claim[0], claim[1]);
            // Which of the three codes comes back depends on the kind of claim; what matters is
            // that none pays twice.
            Assert.Contains(await guest.Refused((string)claim[0], claim[1]), new[] { "ERR_NOTHING_TO_CLAIM", "ERR_DAY_NOT_OPEN", "ERR_CHECKED_IN_ALREADY" });
        }
        // The mail holds 200 and two gifts; all others but the day's gem are a gift.
        Assert.Equal(gold + 400 + 4 * 100, await guest.Held("gold"));
        Assert.Equal(1, await guest.Held("gem"));
    }

    [Fact]
    public async Task Some_mails_wait_for_their_day_or_for_a_return()
    {
        var guest = await Visitor.Guest(house.Server);
        // Mails named "Supplies" are left out, so they cannot disturb the comparison; the others
        // keep the order in which the server lists them.
        async Task<string> Titles() => string.Join(", ", (await guest.Do($"GET {me}/mails?limit=100&offset=0"))["_items"]!.Select(mail => mail["title"]).Where(title => (string?)title != "Supplies"));
        Assert.Equal("Welcome", await Titles());
        house.Clock.Ahead = TimeSpan.FromDays(7);
        await guest.Renew();
        // Both lists must be the same, because reading the mails a second time must not send the
        // new ones again.
        Assert.Equal(("A second week, It was quiet, Welcome", "A second week, It was quiet, Welcome"), (await Titles(), await Titles()));
        house.Clock.Ahead = TimeSpan.Zero;
    }

    [Fact]
    public async Task Quests_go_on_and_open_their_milestone()
    {
        var guest = await Visitor.Guest(house.Server);
        await guest.Do($"POST {shop}", new { productID = "wood", quantity = 1 });
        await guest.Do($"POST {shop}", new { productID = "stone", quantity = 1 });
        await guest.Do($"GET {me}/missions");
        await guest.Do($"POST {rpc}/missions/daily/claim-quest-reward");
        // The first claim has not yet brought 30 points, so the milestone is still shut; crafting
        // and a second claim open it.
        Assert.Equal("ERR_NOTHING_TO_CLAIM", await guest.Refused($"POST {rpc}/missions/daily/claim-milestone-reward", new { milestone = 30 }));
        await guest.Do($"POST {me}/items/craft", new { itemID = "utility", quantity = 2 });
        var claim = await guest.Do($"POST {rpc}/missions/daily/claim-quest-reward");
        Assert.Equal((30, 2), ((int)claim["mission"]!["point"]!, (int)claim["mission"]!["quests"]![1]!["count"]!));
        Assert.Equal("gold", (string?)(await guest.Do($"POST {rpc}/missions/daily/claim-milestone-reward", new { milestone = 30 }))["userItems"]![0]!["itemId"]);
    }

    [Fact]
    public async Task Missed_days_are_made_up_for_a_fee()
    {
        var guest = await Visitor.Guest(house.Server);
        // The date is kept before the clock moves, because Today follows the clock and would name
        // the second day afterwards.
        string first = Today(house.Clock);
        house.Clock.Ahead = TimeSpan.FromDays(1);
        await guest.Renew();

        var days = (await guest.Do($"GET {me}/events/welcome"))["_items"]!;
        // The first day was missed (3), today is open (1) and the third is still to come (2).
        // Making the first up turns its status into 0.
        Assert.Equal([3, 1, 2], days.Select(day => (int)day["status"]!));
        Assert.Equal(0, (int)(await guest.Do("POST /game/v2/rpc/events/reclaim", new { eventID = "welcome", date = (long)days[0]!["date"]! }))["_items"]![0]!["status"]!);
        Assert.Equal((470, 1), (await guest.Held("gold"), await guest.Held("gem")));

        // This request wants the day as text, while the event above takes the number from its own
        // list.
        var checkIn = await guest.Do($"POST {rpc}/reclaim-mobu-checkin", new { mobuID = 1, mobuType = "starter", collection = "Starter", eventID = 7, reclaimDate = first });
        Assert.True((bool)checkIn["isClaimed"]!);
        Assert.Equal((460, 4), (await guest.Held("gold"), await guest.Held("wood")));
        // With the only missed day made up, there is nothing left to do, and that gives an empty
        // list and not an error.
        Assert.Empty((await guest.Do($"POST {rpc}/reclaim-all-mobu-checkins", new { mobuID = 1, mobuType = "starter", collection = "Starter", eventID = 7 }))["_items"]!);
        house.Clock.Ahead = TimeSpan.Zero;
    }

    [Fact]
    public async Task A_month_of_gifts_follows_the_first_week()
    {
        var guest = await Visitor.Guest(house.Server);
        // Day 0 is the guest's first. The welcome still runs on day 2 and the regulars take over
        // on day 3, with a day open to claim each time.
        foreach (var (day, running) in new[] { (0, "welcome"), (2, "welcome"), (3, "regulars"), (5, "regulars") })
        {
            house.Clock.Ahead = TimeSpan.FromDays(day);
            await guest.Renew();
            Assert.Equal(running, (string?)(await guest.Do("GET /game/v2/events?limit=1&offset=0"))["_items"]!.Single()["eventID"]);
            Assert.Contains((await guest.Do($"GET {me}/events/{running}"))["_items"]!, today => (int)today["status"]! == 1);
        }
        Assert.Equal("ERR_RESOURCE_NOT_FOUND", await guest.Refused($"GET {me}/events/welcome"));
        house.Clock.Ahead = TimeSpan.Zero;
    }

    [Fact]
    public async Task Idle_rewards_gather_for_half_a_day()
    {
        var guest = await Visitor.Guest(house.Server);
        Assert.Equal("ERR_NOTHING_GATHERED", await guest.Refused($"POST {me}/items/claim-afk-reward"));
        // Nearly 41 hours pass, but only half a day counts, so 18 gold are added to the 500.
        house.Clock.Ahead = TimeSpan.FromMinutes(59 + 60 * 40);
        await guest.Renew();
        await guest.Do($"POST {me}/items/claim-afk-reward");
        Assert.Equal(500 + 18, await guest.Held("gold"));

        // The clock was ahead, and is set right.
        house.Clock.Ahead = TimeSpan.Zero;
        await guest.Renew();
        // The last claim now lies some 40 hours in the future. This request, made at the right
        // time, lets the server put that straight, so that 61 minutes are enough for the next
        // claim.
        await guest.Do($"GET {me}/teams");
        house.Clock.Ahead = TimeSpan.FromMinutes(61);
        await guest.Renew();
        await guest.Do($"POST {me}/items/claim-afk-reward");
        house.Clock.Ahead = TimeSpan.Zero;
    }

    [Fact]
    public async Task Packs_open_and_items_are_exchanged()
    {
        var guest = await Visitor.Guest(house.Server);
        await guest.Cheat("chest", 4);
        await guest.Cheat("choice_chest", 3);
        await guest.Cheat("stone", 6);
        await guest.Do($"POST {rpc}/items/chest/claim-random-pack", new { quantity = 4 });
        // Each chest holds 3 wood and 50 gold for certain: 4 * 3 = 12, and 500 + 4 * 50 = 700.
        Assert.Equal((0, 12, 700), (await guest.Held("chest"), await guest.Held("wood"), await guest.Held("gold")));
        // Besides, each chest gives either one gem or 9 stone by chance. With 3 gems there are 6 +
        // 9 = 15 stone, and 3 + (15 - 6) / 9 is again 4.
        Assert.Equal(4, await guest.Held("gem") + (await guest.Held("stone") - 6) / 9);

        await guest.Do($"POST {rpc}/items/choice_chest/claim-selection-pack", new { items = new[] { new { id = "wood", quantity = 3 } } });
        // One pick of wood is worth 5, so three picks raise 12 to 27.
        Assert.Equal((0, 27), (await guest.Held("choice_chest"), await guest.Held("wood")));
        int stone = await guest.Held("stone");
        var picks = new[] { new { id = "wood", quantity = 2 } };
        // A pick costs 3 stone, so two picks need 6, and an offer of 3 is refused.
        Assert.Equal("ERR_EXCHANGE_DOES_NOT_ADD_UP", await guest.Refused($"POST {rpc}/convert-items", new { fromItemID = "stone", toPackID = "choice", fromQuantity = 3, selectedItems = picks }));
        await guest.Do($"POST {rpc}/convert-items", new { fromItemID = "stone", toPackID = "choice", fromQuantity = 6, selectedItems = picks });
        Assert.Equal((stone - 6, 37), (await guest.Held("stone"), await guest.Held("wood")));

        // All that one has at once, also when that is a lot.
        await guest.Cheat("stone", 1000);
        await guest.Cheat("stone", 1000);
        await guest.Do($"POST {rpc}/convert-items", new { fromItemID = "stone", toPackID = "choice", fromQuantity = 1800, selectedItems = new[] { new { id = "wood", quantity = 600 } } });
        // 1800 stone pay for 600 picks of 5 wood each, which makes 3000.
        Assert.Equal(37 + 3000, await guest.Held("wood"));
    }

    /// <summary>
    /// Takes the day from the given clock in UTC, so it moves along with Ahead; the invariant
    /// culture keeps the calendar and the digits the same everywhere.
    /// </summary>
    private static string Today(TimeProvider clock) => clock.GetUtcNow().UtcDateTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// Gives one line such as "[gold 480, stone 20]" in the order of the reply, and "[]" for an
    /// empty list.
    /// </summary>
    private static string Text(JToken? items) => "[" + string.Join(", ", items!.Select(item => FormattableString.Invariant($"{item["itemID"]} {(int)item["quantity"]!}"))) + "]";
}
