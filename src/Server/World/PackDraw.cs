/*
 * Draws the content of a pack at a given time: offered entries with a rate of 100 or more always
 * come, the others compete within their group for one place.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

internal static class PackDraw
{
    public static IEnumerable<Item> Draw(this PackRow pack, long now)
    {
        var offered = pack.Entries.Where(entry => entry.IsOffered(now)).ToList();
        foreach (var entry in offered.Where(entry => entry.Rate >= 100))
        {
            yield return entry.Take();
        }

        foreach (var group in offered.Where(entry => entry.Rate < 100).GroupBy(entry => entry.Group))
        {
            // With rates of 30 and 50, luck from 0 to 29 takes the first, 30 to 79 the second and
            // 80 to 99 nothing. Rates that sum to more than 100 widen the range, so that one is
            // always drawn.
            int luck = Random.Shared.Next(Math.Max(100, group.Sum(entry => entry.Rate)));
            if (group.FirstOrDefault(entry => (luck -= entry.Rate) < 0) is { } drawn)
            {
                yield return drawn.Take();
            }
        }
    }

    /// <summary>
    /// The upper bound of Next is exclusive, hence the 1; a maximum below the minimum counts as the
    /// minimum.
    /// </summary>
    private static Item Take(this PackEntryRow entry) =>
        new(entry.ItemID, Random.Shared.Next(entry.MinQuantity, Math.Max(entry.MinQuantity, entry.MaxQuantity) + 1));
}
