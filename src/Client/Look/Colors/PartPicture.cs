using System;
using System.Collections.Generic;
using System.Linq;
using Brelvane.MobuMixer;

namespace Mobu.Look;

/// <summary>
/// The picture of one sheet of a creature before it has colours: runs of pixels with the same shares of papers. A flat
/// drawing has few of them, so all parts of the game fit into a few megabytes and are painted in no time.
/// </summary>
public sealed class PartPicture
{
    private const int Tones = 4;

    /// <summary>What a pixel is made of: shares of the palette's tones and of its line, and a fixed colour above them.</summary>
    private readonly record struct Mix(uint Tones, byte Line, uint Fixed);

    private readonly record struct Run(int Mix, int Length);

    public readonly int Width, Height;

    private readonly Mix[] mixes;
    private readonly Run[] runs;

    /// <param name="tones">Four shares a pixel.</param>
    /// <param name="line">One share a pixel.</param>
    /// <param name="fixedColors">Colours without premultiplied alpha.</param>
    /// <param name="stride">The pixels in a row of the page.</param>
    /// <param name="start">The picture's first pixel on the page.</param>
    public PartPicture(ReadOnlySpan<uint> tones, ReadOnlySpan<byte> line, ReadOnlySpan<uint> fixedColors, int stride, int start, int width, int height)
    {
        (Width, Height) = (width, height);
        var known = new Dictionary<Mix, int>();
        var found = new List<Run>();
        for (int y = 0; y < height; y++)
        {
            for (int at = start + y * stride, end = at + width; at < end;)
            {
                var mix = new Mix(tones[at], line[at], fixedColors[at]);
                int length = Math.Min(Same(tones[at..end]), Math.Min(Same(line[at..end]), Same(fixedColors[at..end])));
                if (!known.TryGetValue(mix, out int index))
                {
                    known.Add(mix, index = known.Count);
                }
                found.Add(new(index, length));
                at += length;
            }
        }
        mixes = [.. known.Keys];
        runs = [.. found];
        IsMostlySecondPaper = found.Sum(run => run.Length * (long)(Share(run, 2) + Share(run, 3) - Share(run, 0) - Share(run, 1))) > 0;

        int Share(Run run, int tone) => (int)(mixes[run.Mix].Tones >> (8 * tone) & 0xff);
    }

    /// <summary>Of the palette's two papers.</summary>
    public bool IsMostlySecondPaper { get; }

    /// <summary>How many values are like the first one.</summary>
    private static int Same<T>(ReadOnlySpan<T> values) where T : IEquatable<T> =>
        values.IndexOfAnyExcept(values[0]) is var other and >= 0 ? other : values.Length;

    /// <summary>Paints the picture with a palette, premultiplied, into a larger one.</summary>
    /// <param name="shift">The tone at which the picture's own tones begin.</param>
    public void Paint(MobuSkinColor palette, int shift, Span<uint> target, int stride, int start)
    {
        ReadOnlySpan<int> colors = [palette.primary1, palette.shaded1, palette.primary2, palette.shaded2];
        var painted = new uint[mixes.Length];
        for (int i = 0; i < mixes.Length; i++)
        {
            var mix = mixes[i];
            uint fixedShare = mix.Fixed >> 24;
            uint red = (mix.Fixed & 0xff) * fixedShare, green = (mix.Fixed >> 8 & 0xff) * fixedShare, blue = (mix.Fixed >> 16 & 0xff) * fixedShare;
            uint alpha = fixedShare;
            for (int tone = 0; tone < Tones; tone++)
            {
                Add(colors[(tone + shift) % Tones], mix.Tones >> (8 * tone) & 0xff);
            }
            Add(palette.line, mix.Line);
            painted[i] = Channel(red) | Channel(green) << 8 | Channel(blue) << 16 | Math.Min(alpha, 255) << 24;

            void Add(int color, uint share)
            {
                red += (uint)(color >> 16 & 0xff) * share;
                green += (uint)(color >> 8 & 0xff) * share;
                blue += (uint)(color & 0xff) * share;
                alpha += share;
            }
        }

        int at = start, end = start + Width;
        foreach (var run in runs)
        {
            target.Slice(at, run.Length).Fill(painted[run.Mix]);
            at += run.Length;
            if (at == end)
            {
                at += stride - Width;
                end += stride;
            }
        }
    }

    private static uint Channel(uint sum) => Math.Min((sum + 127) / 255, 255);
}
