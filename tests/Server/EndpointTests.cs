/*
 * Asks the server for the addresses in a table and checks the shape of each reply, then checks the
 * state in which a new guest starts. Each table row runs as a test of its own with a fresh guest
 * on the server that the class shares. The rows check names and not values, apart from the rule
 * that no null may appear; the second test looks at the values that a first match needs.
 */
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

/// <summary>What the client loads, asked for by a new guest.</summary>
public sealed class EndpointTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    /// <summary>
    /// The second text is a small language: spaces part the members of the reply, and after a colon
    /// come the names wanted in a list's first element. So "_items:itemID,quantity _metadata" wants
    /// both members, and an itemID and a quantity in the first item. A bare "_items" also accepts
    /// an empty list. In the path, {me} stands for the guest's ID.
    /// </summary>
    [Theory]
    [InlineData("/account/v2/private/profiles/me", "name")]
    [InlineData("/game/v2/users/me/profiles?withRanking=true", "userID name avatar rank tier level timesOfNameChanged banUntil")]
    [InlineData("/game/v2/users/{me}/profiles?withRanking=true", "userID name avatar rank tier level")]
    [InlineData("/game/v2/users/profiles?keyword=apl&offset=0&limit=100", "_items:userID _metadata")]
    [InlineData("/game/v2/users/me/settings", "setting")]
    [InlineData("/game/v2/users/me/items/player-stats?withGauntletStats=true&withHauntedStats=true&withPveStats=true", "lastClaimedAfk stamina hauntedBattleStats")]
    [InlineData("/game/v2/users/me/crafting/stats", "pities")]
    [InlineData("/game/v2/users/me/items?offset=0&limit=500", "_items:itemID,quantity _metadata")]
    [InlineData("/game/v2/users/me/fighters?mobuType=starter&offset=0&limit=100", "_items:id,mobuType,userID,class,genes,stats,xp,bannedInfo _metadata")]
    [InlineData("/game/v2/users/me/fighters?mobuType=kavri&offset=0&limit=100", "_items _metadata")]
    [InlineData("/game/v2/users/me/fighters/1?mobuType=starter", "id genes")]
    [InlineData("/game/v2/fighters/1?mobuType=starter", "id genes")]
    [InlineData("/game/v2/users/me/fighters/configs?offset=0&limit=100", "_items _metadata")]
    [InlineData("/game/v2/users/me/fighters/1/configs?mobuType=starter", "_items _metadata")]
    [InlineData("/game/v2/users/me/teams?limit=100&offset=0", "_items:id,name,owner,fighters _metadata")]
    [InlineData("/game/v2/users/me/starter-mobus/1/milestone", "milestonePoint milestones")]
    [InlineData("/game/v2/users/me/states", "playerID state previousState lastTimeOnline data ban")]
    [InlineData("/game/v2/users/11111111-1111-4111-8111-111111111111/states", "playerID state lastTimeOnline")]
    [InlineData("/game/v2/users/me/pve-progression", "acensionLevel")]
    [InlineData("/game/v2/users/me/levels/reward?offset=0&limit=100", "_items:level,isClaimed,packID,exp _metadata")]
    [InlineData("/game/v2/events?limit=1&offset=0", "_items:eventID,eventFrom,eventTo,items")]
    [InlineData("/game/v2/users/me/events/welcome", "_items:id,date,status")]
    [InlineData("/game/v2/shops?offset=0&limit=100", "_items:id,name,osDisplays,tabs")]
    [InlineData("/game/v2/users/me/shops/mini/tabs/stuff/products?offset=0&limit=100", "_items:id,priceType,buyLimitType,remaining,prices,items _metadata")]
    [InlineData("/game/v2/users/me/friends?offset=0&limit=100", "_items:firstUserID,secondUserID,friendStatus,fromUserID,createdAt")]
    [InlineData("/game/v2/users/me/friends/states?offset=0&limit=100", "_items:playerID,state,lastTimeOnline")]
    [InlineData("/game/v2/users/me/friends/11111111-1111-4111-8111-111111111111", "firstUserID friendStatus")]
    [InlineData("/game/v2/users/me/friends/block?limit=100&offset=0", "_items")]
    [InlineData("/game/v2/users/me/mails?limit=100&offset=0", "_items:id,sender,title,content,expiresAt,reward _metadata")]
    [InlineData("/game/v2/leaderboards?offset=0&limit=1&userID={me}", "_items:userID,name,rank,tier,topRank,vstar")]
    [InlineData("/game/v2/season-leaderboards?offset=0&limit=100&userID={me}&milestone=1", "_items:userID,name,rank,tier,topRank,vstar")]
    [InlineData("/game/v2/collectible-leaderboard", "stats")]
    [InlineData("/game/v2/users/me/seasons/2/rank-rewards", "rankTierRewards:rank,tier,isFreeRewardClaimed")]
    [InlineData("/game/v2/users/me/missions", "_items:id,quests,milestones,endTime")]
    [InlineData("/game/v2/blessings?offset=0&limit=100", "_items:blessingID,stacks")]
    [InlineData("/game/v2/users/me/blessings?offset=0&limit=100", "_items")]
    [InlineData("/game/v2/users/me/mobu-checkins/7?offset=0&limit=14", "_items:claimedAt,isClaimed,streak,dateTimestamp")]
    [InlineData("/game/v2/rpc/mobus/settings?mobuIDs=5&mobuIDs=6", "mobus:mobuID,allowDelegateeMorph")]
    [InlineData("/contest/v1/news?limit=50&offset=0&lang=en", "items:id,title,content,tabName range")]
    [InlineData("/gateway/tovren/battle-history?type=pvp&client_id={me}&page=1&limit=20", "battles")]
    [InlineData("/gateway/tovren/battle-history?type=pvp&client_id={me}&offset=0&limit=20", "_items _metadata")]
    public async Task Every_list_and_record_has_the_members_that_the_client_reads(string path, string members)
    {
        // A guest per row keeps the rows independent of their order, and shows that the lists
        // named with inner members are filled from the start.
        var guest = await Visitor.Guest(house.Server);
        var reply = await guest.Do("GET " + path.Replace("{me}", guest.ID));

        foreach (string member in members.Split(' '))
        {
            // "_items:id,name" gives "_items" and "id,name"; "_metadata" has no second piece, so
            // its inner part is null and the look into the list is skipped.
            var (name, inner) = (member.Split(':')[0], member.Split(':').ElementAtOrDefault(1));
            // This holds for a member whose value is null too, which is why the nulls are searched
            // for separately at the end.
            Assert.True(reply.ContainsKey(name), $"{name} is missing in {reply}");
            if (inner != null)
            {
                // Only the first element is examined. An empty list has none, so the row fails
                // there, as it does when the member is not a list of objects.
                Assert.All(inner.Split(','), part => Assert.True(((JObject)reply[name]!.First!).ContainsKey(part), $"{part} is missing in {reply[name]!.First}"));
            }
        }
        // Descendants reaches every depth and also members that the row does not name. A value
        // that is not there must be left out of the reply, not sent as null.
        Assert.DoesNotContain(reply.Descendants(), token => token.Type == JTokenType.Null);
    }

    [Fact]
    public async Task A_new_guest_can_play_at_once()
    {
        var guest = await Visitor.Guest(house.Server);
        // Single fails on no team as well as on two, so a guest starts with exactly one.
        var team = (await guest.Do("GET /game/v2/users/me/teams?limit=100&offset=0"))["_items"]!.Single();
        // The count comes before the check of the health points, because Assert.All is content
        // with an empty list.
        Assert.Equal(3, team["fighters"]!.Count());
        Assert.All(team["fighters"]!, fighter => Assert.True((int)fighter["stats"]!["hp"]! > 0));
        Assert.Equal(guest.ID, (string?)team["owner"]);
        // The settings must point to the very team that the list returned, so that the choice of a
        // current team is already made.
        Assert.Equal(team["id"], (await guest.Do("GET /game/v2/users/me/settings")).SelectToken("setting.common.currentTeam"));
        Assert.Equal(1, await guest.Held("mobu_rusk"));
    }
}
