/*
 * Works out the level from the exp held at each call and hands out level rewards, with
 * ClaimedLevels as the record of what was taken. Claim takes one level or all open ones.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>The player's level follows from the item "exp"; each level's reward can be taken once.</summary>
internal static class Levels
{
    private sealed record LevelReward(int Level, bool IsClaimed, string PackID, int Exp);
    private sealed record Choice(int Level);

    public static void Map(Routes game)
    {
        game.Get("/users/me/levels/reward", call => call.Page(Rewarded(call).Select(row => Reply(call, row))));
        game.Post("/users/me/levels/reward", Claim);
    }

    public static int Of(Player player, GameTables tables)
    {
        int exp = player.Items.GetValueOrDefault("exp");
        // Relies on the rows standing in rising order of Exp: with rows at 0, 100 and 250, 180 exp
        // yields the row at 100.
        return tables.Levels.LastOrDefault(row => row.Exp <= exp)?.Level ?? 1;
    }

    private static object Claim(Call call)
    {
        int reached = Of(call.Me, call.Tables);
        var open = Rewarded(call).Where(row => row.Level <= reached && !call.Me.ClaimedLevels.Contains(row.Level));
        // No level, or one of 0 or less, claims all that are open.
        if (call.BodyOrNone<Choice>() is { Level: > 0 } choice)
        {
            open = open.Where(row => row.Level == choice.Level);
        }
        // The list fixes the rows, because the query would find none of them once the loop has
        // marked them claimed.
        var rows = open.ToList();
        if (rows.Count == 0)
        {
            throw ApiError.NothingToClaim;
        }
        foreach (var row in rows)
        {
            call.Me.ClaimedLevels.Add(row.Level);
            call.Items.Give(row.Reward);
        }
        return new { claimedLevels = rows.Select(row => Reply(call, row)), userItems = call.Items.Totals };
    }

    private static IEnumerable<LevelRow> Rewarded(Call call) =>
        call.Tables.Levels.Where(row => row.Enable && !string.IsNullOrEmpty(row.Reward));

    private static LevelReward Reply(Call call, LevelRow row) => new(row.Level, call.Me.ClaimedLevels.Contains(row.Level), row.Reward!, row.Exp);
}
