/*
 * Turns victory stars into ranks, works out how a battle changes them, lists the leaderboards and
 * hands out season rewards. The leaderboards share one builder, which takes the stars from a
 * function, so a season era can count other stars than the present total; the list of collectors
 * is built apart. Rewards are reached by the player's present stars, and those taken are
 * remembered in ClaimedRanks under the text that Key makes.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Victory stars decide a player's rank; each rank of a season has a reward for who reaches it.</summary>
internal static class Ranks
{
    private sealed record Row(string UserID, string? Name, string Avatar, SeasonRank Rank, int Tier, int TopRank, int Vstar);

    public static void Map(Routes game)
    {
        game.Open.Get("/leaderboards", call => Leaderboard(call, player => player.Vstar));
        game.Open.Get("/season-leaderboards", call =>
        {
            // The latest season that has begun, even if it is over, so its table can still be
            // read.
            var season = call.Tables.Seasons.Where(season => season.StartDate <= call.Seconds).MaxBy(season => season.StartDate);
            var era = season == null ? null : Era.Of(season, call.Tables).Find(era => era.Milestone == call.Query("milestone", 0));
            // Without a matching era the present stars count. An era that hasn't begun gives null
            // for all players, and so an empty table.
            return Leaderboard(call, player => era == null ? player.Vstar : era.Start > call.Seconds ? null : era.Stars(player, call.Seconds));
        });
        game.Open.Get("/collectible-leaderboard", call => new
        {
            stats = call.World.Players.Values.Where(player => player.Name != null)
                .Select(player => new { user_id = player.ID, player.Name, score = Collected(player) })
                .Where(row => row.score > 0).OrderByDescending(row => row.score),
        });
        game.Get("/users/me/seasons/{id}/rank-rewards", call =>
        {
            long season = call.Number("id", "season");
            return new { rankTierRewards = Rewards(call, season) };
        });
        game.Post("/users/me/seasons/current/rank-rewards/claim-all", ClaimAll);
    }

    /// <summary>How many creatures of the chain a player has.</summary>
    public static int Collected(Player player) => player.MadeUp?.Collected ?? player.Creatures.Count(creature => creature.MobuType == MobuType.kavri);

    public static (SeasonRank Rank, int Tier) Of(int stars, GameTables tables)
    {
        // Sorted here, so the order of the rank table doesn't matter: the highest threshold not
        // above the stars wins. Below the lowest one the player is Egg 4.
        var row = tables.Ranks.OrderByDescending(row => row.Vstar).FirstOrDefault(row => row.Vstar <= stars);
        return row == null ? (SeasonRank.Egg, 4) : (row.Rank, row.Tier);
    }

    /// <summary>A win over a better player gives more stars, and a loss against him takes fewer. Beginners lose none.</summary>
    /// <param name="score">1 for a win, 0 for a loss.</param>
    public static int After(int stars, int opponent, double score)
    {
        // One star for each full 50 of difference, at most 4 either way. With 1000 stars against
        // 1120 the edge is 2, so a win gives 1014 and a loss 993. A loss from 80 or more stops at
        // 80: 85 against an equal would be 76 and becomes 80. Other scores than 1 and 0 change
        // nothing.
        int edge = Math.Clamp((opponent - stars) / 50, -4, 4);
        return score switch
        {
            1 => stars + 12 + edge,
            0 when stars >= 80 => Math.Max(80, stars - 9 + edge),
            _ => stars,
        };
    }

    /// <summary>The best players, and the one who asks, wherever they stand.</summary>
    /// <param name="starsOf">None for who isn't in the ranking.</param>
    private static object Leaderboard(Call call, Func<Player, int?> starsOf)
    {
        // Players with equal stars get successive places, not a shared one. The rank shown comes
        // from the stars being listed, which for an era may differ from the player's own.
        var all = call.World.Players.Values.Where(player => player.Name != null)
            .Select(player => (player, stars: starsOf(player))).Where(entry => entry.stars != null)
            .OrderByDescending(entry => entry.stars)
            .Select((entry, index) =>
            {
                var (rank, tier) = Of(entry.stars!.Value, call.Tables);
                return new Row(entry.player.ID, entry.player.Name, entry.player.Avatar, rank, tier, index + 1, entry.stars.Value);
            })
            .ToList();
        var page = call.Page(all);
        var own = all.Find(row => row.UserID == call.Query("userID"));
        // The asked player is added behind the page with the true place, so the page can hold one
        // row more than usual.
        return own == null || page.Items.Contains(own) ? page : page with { Items = [.. page.Items, own] };
    }

    private static object ClaimAll(Call call)
    {
        // Both the first and the last second belong to the season.
        var season = call.Tables.Seasons.FirstOrDefault(season => season.StartDate <= call.Seconds && call.Seconds <= season.EndDate)
            ?? throw ApiError.NotNow("ERR_NO_SEASON", "No season is running.");
        // Listed before the loop, since the filter reads the same ClaimedRanks that the loop adds
        // to.
        var open = Reached(call, season.ID).Where(row => !call.Me.ClaimedRanks.Contains(Key(row))).ToList();
        if (open.Count == 0)
        {
            throw ApiError.NothingToClaim;
        }
        foreach (var row in open)
        {
            call.Me.ClaimedRanks.Add(Key(row));
            call.Items.Give(row.Reward);
        }
        return new
        {
            userItems = call.Items.Quantities,
            userSeasonRankRewards = new[] { new { seasonID = season.ID, rankTierRewards = Rewards(call, season.ID) } },
        };
    }

    /// <summary>All of the season. The client claims when the player stands at one that isn't claimed.</summary>
    private static IEnumerable<object> Rewards(Call call, long season) =>
        call.Tables.RankRewards.Where(row => row.SeasonID == season).Select(row => new { row.Rank, row.Tier, isFreeRewardClaimed = call.Me.ClaimedRanks.Contains(Key(row)) });

    /// <summary>
    /// A reward whose rank and tier have no row in the rank table compares null with the stars,
    /// which is false, so it can't be reached.
    /// </summary>
    private static IEnumerable<RankRewardRow> Reached(Call call, long season) =>
        call.Tables.RankRewards.Where(row => row.SeasonID == season
            && call.Tables.Ranks.FirstOrDefault(rank => rank.Rank == row.Rank && rank.Tier == row.Tier)?.Vstar <= call.Me.Vstar);

    /// <summary>
    /// Kept with the player as the mark of a claim, such as "3:Egg4" for season 3. Changing the
    /// format, or the name of a rank, would make claimed rewards look open again.
    /// </summary>
    private static string Key(RankRewardRow row) => $"{row.SeasonID}:{row.Rank}{row.Tier}";
}
