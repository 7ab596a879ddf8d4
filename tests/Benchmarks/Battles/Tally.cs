using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Benchmarks.Battles;

/// <summary>How often the sides that had something won. A draw is half a win.</summary>
internal sealed class Tally
{
    private readonly Dictionary<string, (int Battles, double Wins)> counts = [];

    public void Add(string what, double win)
    {
        var (battles, wins) = counts.GetValueOrDefault(what);
        counts[what] = (battles + 1, wins + win);
    }

    /// <summary>Whether all shares lie there, or so near that chance alone may have moved them.</summary>
    public bool IsWithin(double low, double high) => counts.Values.All(count =>
    {
        double chance = 2 * 0.5 / Math.Sqrt(count.Battles);
        return count.Wins / count.Battles + chance >= low && count.Wins / count.Battles - chance <= high;
    });

    /// <summary>From the least to the greatest.</summary>
    public List<(string What, double Share)> Shares => [.. counts.Select(pair => (pair.Key, pair.Value.Wins / pair.Value.Battles)).OrderBy(pair => pair.Item2)];
}
