using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Brelvane.MobuMixer;

namespace Mobu.Look;

/// <summary>
/// The picture of one sheet of a creature before it has colours: runs of pixels with the same shares of papers. A flat
/// drawing has few of them, so all parts of the game fit into a few megabytes and are painted in no time.
/// </summary>
public sealed class PartPicture
{
    const int Tones = 4;

    /// <summary>What a pixel is made of: shares of the palette's tones and of its line, and a fixed colour above them.</summary>
    readonly record struct Mix(uint Tones, byte Line, uint Fixed);

    readonly record struct Run(int Mix, int Length);

    public readonly int Width, Height;

    readonly Mix[] mixes;
    readonly Run[] runs;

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
        Mix current = default;
        int length = 0;
        for (int y = 0; y < height; y++)
        {
            for (int at = start + y * stride, end = at + width; at < end; at++)
            {
                var mix = new Mix(tones[at], line[at], fixedColors[at]);
                if (mix != current)
                {
                    Close();
                    (current, length) = (mix, 0);
                }
                length++;
            }
        }
        Close();
        mixes = new Mix[known.Count];
        foreach (var (mix, index) in known)
            mixes[index] = mix;
        runs = [.. found];

        void Close()
        {
            if (length == 0)
                return;
            if (!known.TryGetValue(current, out int index))
                known.Add(current, index = known.Count);
            found.Add(new(index, length));
        }
    }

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
                Add(colors[(tone + shift) % Tones], mix.Tones >> (8 * tone) & 0xff);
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

        int x = 0;
        foreach (var run in runs)
        {
            uint color = painted[run.Mix];
            for (int left = run.Length; left > 0;)
            {
                int piece = Math.Min(left, Width - x);
                target.Slice(start + x, piece).Fill(color);
                left -= piece;
                x += piece;
                if (x == Width)
                    (x, start) = (0, start + stride);
            }
        }
    }

    static uint Channel(uint sum) => Math.Min((sum + 127) / 255, 255);
}
