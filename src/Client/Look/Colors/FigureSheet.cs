using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using Brelvane.MobuMixer;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>One picture with everything that a creature wears, in its colours, so that a figure is drawn in one go.</summary>
public sealed class FigureSheet : IDisposable
{
    /// <summary>A piece keeps this distance and starts at its multiples, so that pieces do not mix when the sheet shrinks.</summary>
    const int Grid = 4;

    public readonly SKImage Image;

    /// <summary>Where each piece lies in the image.</summary>
    public readonly Dictionary<Piece, SKRect> Places = [];

    public readonly record struct Piece(string Region, byte Variant, byte Shift);

    /// <param name="shrink">1, 2 or 4: how many times smaller than drawn.</param>
    public FigureSheet(IEnumerable<Piece> pieces, IReadOnlyDictionary<string, PartPicture> pictures, IReadOnlyList<MobuSkinColor> palettes, int shrink)
    {
        var known = pieces.Distinct().Where(piece => pictures.ContainsKey(piece.Region))
            .Select(piece => (piece, picture: pictures[piece.Region])).OrderByDescending(p => p.picture.Height).ToList();
        static int Room(int size) => (size + Grid + Grid - 1) / Grid * Grid;
        int width = Math.Max(known.Select(p => Room(p.picture.Width)).DefaultIfEmpty(Grid).Max(),
            Room((int)Math.Sqrt(known.Sum(p => Room(p.picture.Width) * Room(p.picture.Height)) * 1.1)));
        int x = 0, y = 0, row = 0;
        var starts = new List<(int X, int Y)>();
        foreach (var (piece, picture) in known)
        {
            if (x + Room(picture.Width) > width)
                (x, y, row) = (0, y + row, 0);
            starts.Add((x, y));
            Places[piece] = SKRect.Create(x / (float)shrink, y / (float)shrink, picture.Width / (float)shrink, picture.Height / (float)shrink);
            x += Room(picture.Width);
            row = Math.Max(row, Room(picture.Height));
        }
        int height = Math.Max(y + row, Grid);

        var pixels = new uint[width * height];
        foreach (var ((piece, picture), start) in known.Zip(starts))
            picture.Paint(palettes[piece.Variant], piece.Shift, pixels, width, start.Y * width + start.X);
        for (int step = shrink; step > 1; step /= 2)
        {
            Halve(pixels, width, height);
            (width, height) = (width / 2, height / 2);
        }
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan(0, width * height)));
    }

    static void Halve(uint[] pixels, int width, int height)
    {
        const uint twoChannels = 0x00ff00ff, half = 0x00020002;
        for (int y = 0, to = 0; y < height; y += 2)
        {
            for (int at = y * width, end = at + width; at < end; at += 2, to++)
            {
                uint a = pixels[at], b = pixels[at + 1], c = pixels[at + width], d = pixels[at + width + 1];
                uint even = (a & twoChannels) + (b & twoChannels) + (c & twoChannels) + (d & twoChannels) + half;
                uint odd = (a >> 8 & twoChannels) + (b >> 8 & twoChannels) + (c >> 8 & twoChannels) + (d >> 8 & twoChannels) + half;
                pixels[to] = even >> 2 & twoChannels | (odd >> 2 & twoChannels) << 8;
            }
        }
    }

    public void Dispose() => Image.Dispose();
}
