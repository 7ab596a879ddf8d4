using System.Collections.Generic;

namespace Core;

/// <summary>Whole numbers in a row.</summary>
public readonly record struct Range(int from, int count)
{
    public static readonly Range kInvalid = new(0, 0);

    public bool IsValid => count > 0;

    public static Range FromTo(int from, int to) => new(from, to - from + 1);

    public bool Contains(int value) => from <= value && value <= from + count - 1;
}

public static class RangeExtension
{
    /// <summary>What only the first one holds. The list goes back to its pool.</summary>
    public static List<int> GetExclusive(this Range first, Range second)
    {
        var values = ListPool<int>.Get();
        for (var value = first.from; value < first.from + first.count; value++)
        {
            if (!second.Contains(value))
            {
                values.Add(value);
            }
        }
        return values;
    }
}
