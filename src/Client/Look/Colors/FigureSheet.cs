using System;
using System.Buffers;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using Brelvane.MobuMixer;
using Engine;
using Engine.Figures;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>One picture with everything that a creature wears, in its colours, so that a figure is drawn in one go.</summary>
public sealed class FigureSheet
{
    /// <summary>A piece keeps this distance and starts at its multiples, so that pieces do not mix when the sheet shrinks.</summary>
    private const int Grid = 8;

    private readonly List<(Piece Piece, PartPicture Picture, int X, int Y)> pieces = [];
    private readonly Dictionary<Piece, TextureRegion> regions = [];
    private readonly IReadOnlyList<MobuSkinColor> palettes;
    private readonly int width, height;

    public readonly record struct Piece(string Picture, byte Variant, byte Shift);

    public FigureSheet(IEnumerable<Piece> worn, IReadOnlyDictionary<string, PartPicture> pictures, IReadOnlyList<MobuSkinColor> palettes)
    {
        this.palettes = palettes;
        var texture = new FigureTexture(Paint);
        var known = worn.Distinct().Where(piece => pictures.ContainsKey(piece.Picture))
            .Select(piece => (piece, picture: pictures[piece.Picture])).OrderByDescending(p => p.picture.Height).ToList();
        static int Room(int size) => (size + Grid + Grid - 1) / Grid * Grid;
        width = Math.Max(
            known.Select(p => Room(p.picture.Width)).DefaultIfEmpty(Grid).Max(),
            Room((int)Math.Sqrt(known.Sum(p => Room(p.picture.Width) * Room(p.picture.Height)) * 1.1)));
        int x = 0, y = 0, row = 0;
        foreach (var (piece, picture) in known)
        {
            if (x + Room(picture.Width) > width)
            {
                (x, y, row) = (0, y + row, 0);
            }
            pieces.Add((piece, picture, x, y));
            regions[piece] = new(texture, new Rect(x, y, picture.Width, picture.Height));
            x += Room(picture.Width);
            row = Math.Max(row, Room(picture.Height));
        }
        height = Math.Max(y + row, Grid);
    }

    /// <summary>Null for a piece that has no picture.</summary>
    public TextureRegion Find(Piece piece) => regions.GetValueOrDefault(piece);

    /// <param name="shrink">1, 2, 4 or 8: how many times smaller than drawn.</param>
    public SKImage Paint(int shrink)
    {
        // Fresh arrays of this size would halt a list of creatures again and again, when they are thrown away.
        var pixels = ArrayPool<uint>.Shared.Rent(width * height);
        pixels.AsSpan(0, width * height).Clear();
        foreach (var (piece, picture, x, y) in pieces)
        {
            picture.Paint(palettes[piece.Variant], piece.Shift, pixels, width, y * width + x);
        }
        var (columns, rows) = (width, height);
        for (; shrink > 1; shrink /= 2)
        {
            Halve(pixels, columns, rows);
            (columns, rows) = (columns / 2, rows / 2);
        }
        var info = new SKImageInfo(columns, rows, SKColorType.Rgba8888, SKAlphaType.Premul);
        var sheet = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan(0, columns * rows)));
        ArrayPool<uint>.Shared.Return(pixels);
        return sheet;
    }

    private static void Halve(uint[] pixels, int width, int height)
    {
        const uint twoChannels = 0x00ff00ff, half = 0x00020002;
        for (int y = 0, to = 0; y < height; y += 2)
        {
            for (int at = y * width, end = at + width; at < end; at += 2, to++)
            {
                uint a = pixels[at], b = pixels[at + 1], c = pixels[at + width], d = pixels[at + width + 1];
                var even = (a & twoChannels) + (b & twoChannels) + (c & twoChannels) + (d & twoChannels) + half;
                var odd = (a >> 8 & twoChannels) + (b >> 8 & twoChannels) + (c >> 8 & twoChannels) + (d >> 8 & twoChannels) + half;
                pixels[to] = even >> 2 & twoChannels | (odd >> 2 & twoChannels) << 8;
            }
        }
    }
}
