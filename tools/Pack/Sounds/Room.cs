/*
 * Adds reverberation with a feedback network: Play takes the oldest sample of each delay, dulls
 * and weakens it, mixes the lines and writes the result back together with the new input. Even
 * lines take and give the left side, odd ones the right.
 */
using System;
using System.Linq;

namespace Mobu.Pack.Sounds;

/// <summary>The echo of a small warm room: eight delays that feed each other and lose their highs on the way.</summary>
internal sealed class Room(double seconds)
{
    private const double Damping = .35;

    private static readonly int[] lengths = [1427, 1637, 1871, 2053, 2297, 2557, 2801, 3083];

    private readonly float[][] delays = lengths.Select(length => new float[length]).ToArray();
    /// <summary>
    /// The loss for one trip through a line: longer lines lose more per trip, so all are down to a
    /// thousandth after the given seconds.
    /// </summary>
    private readonly float[] gains = lengths.Select(length => (float)Math.Pow(.001, length / (seconds * Recording.Rate))).ToArray();
    private readonly float[] dulled = new float[lengths.Length];
    private int at;

    public (float[] Left, float[] Right) Play(float[] left, float[] right)
    {
        var (echoLeft, echoRight) = (new float[left.Length], new float[right.Length]);
        var heard = new float[lengths.Length];
        for (var i = 0; i < left.Length; i++, at++)
        {
            var sum = 0f;
            for (var line = 0; line < heard.Length; line++)
            {
                var sample = delays[line][at % lengths[line]];
                dulled[line] += (float)(1 - Damping) * (sample - dulled[line]);
                heard[line] = dulled[line] * gains[line];
                sum += heard[line];
            }
            for (var line = 0; line < heard.Length; line++)
            {
                var isLeft = line % 2 == 0;
                // The slot's old sample was read above, so it may be overwritten now. With eight
                // lines a quarter of the sum comes off each, which mixes them without adding
                // energy.
                delays[line][at % lengths[line]] = (isLeft ? left[i] : right[i]) + heard[line] - sum * 2 / heard.Length;
                (isLeft ? echoLeft : echoRight)[i] += heard[line] * (line % 4 < 2 ? .5f : -.5f);
            }
        }
        return (echoLeft, echoRight);
    }
}
