/*
 * Keeps the timed blessings that raise a player's gains. Feed lights one or prolongs it, and Raise
 * applies the bonuses of those still lit. Expired entries aren't removed; each reader compares
 * ExpiredAt with the present second instead.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

internal static class Blessings
{
    public static void Map(Routes game)
    {
        game.Get("/blessings", call => call.Page(call.Content.Blessings));
        game.Get("/users/me/blessings", call => call.Page(call.Me.Blessings
            .Where(blessing => blessing.Value.ExpiredAt > call.Seconds)
            .Select(blessing => new { blessingID = blessing.Key, blessing.Value.Stack, blessing.Value.ExpiredAt })));
    }

    /// <summary>Each booster adds its time and, up to the highest, a level.</summary>
    public static void Feed(Call call, string blessing, int boosters, TimeSpan time)
    {
        int highest = call.Content.Blessings.Find(row => row.BlessingID == blessing)?.Stacks.Count ?? throw ApiError.Missing("blessing");
        // An expired blessing starts again from level 0 and from now, so neither its old level nor
        // the dark time counts.
        var old = call.Me.Blessings.GetValueOrDefault(blessing) is { } known && known.ExpiredAt > call.Seconds ? known : new(0, call.Seconds);
        // Only the level is capped. Two boosters of an hour at level 2 of 3 give level 3, but the
        // full two hours.
        call.Me.Blessings[blessing] = new(Math.Min(old.Stack + boosters, highest), old.ExpiredAt + (long)(time * boosters).TotalSeconds);
    }

    /// <returns>What the player's blessings make of a gain.</returns>
    public static int Raise(Call call, string from, string item, int quantity)
    {
        // Levels count from 1 and Stacks from 0. Feed's cap keeps the index within the list.
        int percent = call.Content.Blessings
            .SelectMany(row => call.Me.Blessings.GetValueOrDefault(row.BlessingID) is { } lit && lit.ExpiredAt > call.Seconds ? row.Stacks[lit.Stack - 1].Items : [])
            .Where(gain => gain.Condition == from && (gain.ItemID == null || gain.ItemID == item))
            .Sum(gain => gain.Value);
        // Percentages are summed before they are applied, and halves round up: 5 with 10 percent
        // is 5.5 and becomes 6.
        return (int)Math.Round(quantity * (100L + percent) / 100.0, MidpointRounding.AwayFromZero);
    }
}
