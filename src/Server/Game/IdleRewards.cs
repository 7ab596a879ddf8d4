/*
 * Turns the time since the last claim into items by the IdleRewards table, adds them to the player
 * and starts the clock anew.
 */
using System;
using System.Linq;

namespace Mobu.Server;

/// <summary>Items that gather while the player is away, for half a day at most.</summary>
internal static class IdleRewards
{
    private const long longest = 12 * 60 * 60;

    public static void Map(Routes game) => game.Post("/users/me/items/claim-afk-reward", call =>
    {
        long elapsed = Math.Min(call.Seconds - call.Me.LastClaimedAfk, longest);
        // The test on Interval keeps a zero divisor out of the division below.
        var gathered = call.Tables.IdleRewards
            .Where(row => row is { MinStar: <= 0, MaxStar: >= 0, Interval: > 0 })
            .Select(row => new Item(row.ItemID, Blessings.Raise(call, "idle", row.ItemID, (int)Math.Floor(elapsed / row.Interval * row.BaseValue))))
            .Where(item => item.Quantity > 0)
            .ToList();
        // The throw comes before LastClaimedAfk moves, so a claim made too early loses no waiting
        // time.
        if (gathered.Count == 0)
        {
            throw ApiError.NotNow("ERR_NOTHING_GATHERED", "Nothing has gathered yet.");
        }
        call.Items.Add(gathered);
        call.Me.LastClaimedAfk = call.Seconds;
        Missions.Count(call, Deed.ClaimIdleReward);
        return new { lastClaimed = call.Seconds, userItems = call.Items.Totals };
    });
}
