using System.Collections.Generic;

namespace Mobu.Rules;

/// <summary>All that is left to chance in a battle. The same seed gives the same battle.</summary>
public sealed class Chance(ulong seed)
{
    private ulong state = seed;

    public Chance Copy() => new(state);

    /// <summary>A number below the limit.</summary>
    public int Next(int limit)
    {
        ulong mixed = state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return (int)((mixed ^ (mixed >> 31)) % (ulong)limit);
    }

    public T Pick<T>(IReadOnlyList<T> list) => list[Next(list.Count)];

    public void Shuffle<T>(List<T> list)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int j = Next(i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
