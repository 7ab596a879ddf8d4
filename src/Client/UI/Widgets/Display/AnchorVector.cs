/*
 * Maps nine alignments to vectors of -1, 0 or 1 on each axis, with x growing to the right and y
 * upwards.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Where each alignment points to, seen from the middle.</summary>
public static class AnchorVector
{
    /// <summary>
    /// Corners are longer than sides: UpperRight has a length of about 1.41, UpperCenter of 1.
    /// </summary>
    public static readonly Dictionary<Alignment, Vector2> vectors = new()
    {
        [Alignment.UpperLeft] = new(-1, 1),
        [Alignment.UpperCenter] = new(0, 1),
        [Alignment.UpperRight] = new(1, 1),
        [Alignment.MiddleLeft] = new(-1, 0),
        [Alignment.MiddleCenter] = new(0, 0),
        [Alignment.MiddleRight] = new(1, 0),
        [Alignment.LowerLeft] = new(-1, -1),
        [Alignment.LowerCenter] = new(0, -1),
        [Alignment.LowerRight] = new(1, -1),
    };
}
