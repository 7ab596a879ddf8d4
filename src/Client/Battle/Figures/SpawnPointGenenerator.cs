using System.Numerics;

namespace Mobu;

/// <summary>The nine places of a side, as a diamond that points both ways.</summary>
public static class SpawnPointGenenerator
{
    public static Vector2[] coords = [];

    public static void Init() => coords =
        [new(2, 0), new(1, 1), new(1, -1), new(0, 2), new(0, 0), new(0, -2), new(-1, 1), new(-1, -1), new(-2, 0)];

    /// <summary>The same place, seen from the other side. Places are counted from 1.</summary>
    public static int LeftToRight(int position) => position switch
    {
        1 => 9,
        2 => 7,
        3 => 8,
        7 => 2,
        8 => 3,
        9 => 1,
        _ => position,
    };
}
