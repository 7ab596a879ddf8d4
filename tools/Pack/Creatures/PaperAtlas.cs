/*
 * Turns drawings into pixels that hold the share of each paper, and packs them on pages. A
 * PaperSprite paints its shapes when it is made, either as shares in layers or, if a shape has a
 * colour of its own, as plain colours. PaperAtlas first collects sprites through Lay, which gives
 * each a region, and then Write puts out the list of regions and the pictures of each page. Both
 * steps share the list of placed sprites, so Lay has to come before Write.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Mobu.Look;
using SkiaSharp;
using Paper = Mobu.Look.Paper;

namespace Mobu.Pack.Creatures;

/// <summary>A drawing as pixels that know their paper, not their colour. One pixel is one unit of the drawing.</summary>
public sealed class PaperSprite
{
    private static readonly SKColor Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255), None = SKColors.Black;

    // Painted on black, each channel of a layer ends as the exact share that its paper has in a pixel.
    private static readonly Dictionary<Paper, SKColor>[] Layers =
    [
        new() { [Paper.A] = Red, [Paper.AShade] = Green, [Paper.B] = Blue },
        new() { [Paper.BShade] = Red, [Paper.Line] = Green, [Paper.White] = Blue },
        new() { [Paper.Dark] = Red },
    ];

    public readonly string Name;

    /// <summary>Where the pixels lie in the drawing.</summary>
    public readonly SKRectI Place;

    /// <summary>
    /// One array for each entry of Layers, four bytes a pixel; empty for a drawing with its own
    /// colours.
    /// </summary>
    private readonly byte[][] layers;

    /// <summary>The pixels of a drawing with colours of its own.</summary>
    private readonly SKColor[]? colored;

    /// <summary>
    /// At least one shape is needed, as Aggregate throws on an empty sequence.
    /// </summary>
    public PaperSprite(string name, IReadOnlyCollection<PaperShape> shapes)
    {
        Name = name;
        var bounds = shapes.Select(shape => shape.Path.TightBounds).Aggregate(SKRect.Union);
        // The margin leaves room for smooth edges, and the rounding goes outwards: 2.3 to 5.1
        // becomes 1.3 to 6.1, then 1 to 7.
        bounds.Inflate(1, 1);
        Place = SKRectI.Ceiling(bounds, true);
        if (shapes.Any(shape => shape.Color != null))
        {
            layers = [];
            colored = PaintColored(shapes);
        }
        else
        {
            layers = [.. Layers.Select(colors => Paint(shapes, colors))];
        }
    }

    private SKColor[] PaintColored(IEnumerable<PaperShape> shapes)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Place.Width, Place.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear();
        canvas.Translate(-Place.Left, -Place.Top);
        foreach (var shape in shapes)
        {
            // Once one shape has a colour, all of them need one, or this throws.
            paint.Color = shape.Color!.Value;
            canvas.DrawPath(shape.Path, paint);
        }
        return bitmap.Pixels;
    }

    /// <summary>Null for a drawing that is painted in the colours of a palette.</summary>
    public SKColor? ColorAt(int x, int y) => colored?[y * Place.Width + x];

    private byte[] Paint(IEnumerable<PaperShape> shapes, Dictionary<Paper, SKColor> colors)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Place.Width, Place.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(None);
        canvas.Translate(-Place.Left, -Place.Top);
        foreach (var shape in shapes)
        {
            // Papers of other layers are painted black instead of being skipped, because they must
            // still cover what lies below them.
            paint.Color = colors.GetValueOrDefault(shape.Paper, None);
            canvas.DrawPath(shape.Path, paint);
        }
        return bitmap.Bytes;
    }

    /// <summary>The share of each paper in a pixel, in 15 steps: enough for smooth edges, and many pixels become alike.</summary>
    public void Shares(int x, int y, Span<byte> shares)
    {
        const int step = 17;
        int sum = 0, given = 0;
        for (int paper = 0; paper < shares.Length; paper++)
        {
            // The running sum is rounded, not each share, so a full pixel still adds up to 255.
            // Shares of 90, 90 and 75 have sums 90, 180 and 255, rounded to 85, 187 and 255, which
            // gives 85, 102 and 68. Rounded one by one they would give 85, 85 and 68, just 238.
            sum = Math.Min(sum + Share((Paper)paper, x, y), 255);
            int rounded = (sum + step / 2) / step * step;
            shares[paper] = (byte)(rounded - given);
            given = rounded;
        }
    }

    /// <summary>
    /// This relies on the values of Paper following the order of Layers from 0: value 4 is layer 1,
    /// channel 1, the green one.
    /// </summary>
    private byte Share(Paper paper, int x, int y) => layers[(int)paper / 3][(y * Place.Width + x) * 4 + (int)paper % 3];

    /// <summary>Whether anything is drawn at this point of the drawing.</summary>
    public bool Covers(int x, int y)
    {
        if (!Place.Contains(x, y))
        {
            return false;
        }
        // A coloured sprite is always answered here, even where it is transparent, since it has no
        // layers for Share to read.
        if (ColorAt(x - Place.Left, y - Place.Top) is { } color)
        {
            return color.Alpha > 100;
        }
        for (var paper = Paper.A; paper <= Paper.Dark; paper++)
        {
            // A single paper has to pass 100 of 255 by itself; shares are not added up.
            if (Share(paper, x - Place.Left, y - Place.Top) > 100)
            {
                return true;
            }
        }
        return false;
    }
}

/// <summary>Lays sprites on pages and writes each page as the four pictures from which the client mixes colours.</summary>
public sealed class PaperAtlas(SKColor white, SKColor dark)
{
    private const int PageSize = 2048;
    private const int Gap = 1;

    /// <summary>
    /// Filled by Lay, which may run several times, and read by Write.
    /// </summary>
    private readonly List<(PaperSprite Sprite, AtlasRegion Region)> placed = [];

    /// <summary>
    /// Every call starts at page 0 again, so each needs a name of its own, or its regions would
    /// land on pages already in use.
    /// </summary>
    public void Lay(string name, IEnumerable<PaperSprite> sprites)
    {
        int page = 0, x = 0, y = 0, row = 0;
        // Rows are filled from the tallest sprite down, so little height is lost in a row. The
        // name settles ties and keeps the layout the same whatever order the sprites come in.
        foreach (var sprite in sprites.OrderByDescending(s => s.Place.Height).ThenBy(s => s.Name, StringComparer.Ordinal))
        {
            // With x at 2000, a sprite 60 wide would end at 2060, so it opens a new row below the
            // tallest of this one.
            if (x + sprite.Place.Width > PageSize)
            {
                (x, y, row) = (0, y + row + Gap, 0);
            }
            if (y + sprite.Place.Height > PageSize)
            {
                (page, x, y, row) = (page + 1, 0, 0, 0);
            }
            placed.Add((sprite, new(sprite.Name, $"{name}-{page}", x, y, sprite.Place.Width, sprite.Place.Height)));
            x += sprite.Place.Width + Gap;
            row = Math.Max(row, sprite.Place.Height);
        }
    }

    public void Write(string folder, string name)
    {
        AtomicFile.Write(Path.Combine(folder, name + ".txt"), AtlasText.Write(placed.Select(p => p.Region)));
        // Pages can be written side by side because each has its own buffers and paths and the
        // sprites are just read. The name given here is for the list alone; pictures are named
        // after their page.
        Parallel.ForEach(placed.GroupBy(p => p.Region.Page), page => WritePage(Path.Combine(folder, page.Key), [.. page]));
    }

    private void WritePage(string path, List<(PaperSprite Sprite, AtlasRegion Region)> sprites)
    {
        // A page keeps its full width but ends at its lowest sprite.
        int height = sprites.Max(s => s.Region.Y + s.Region.Height);
        var tones = new byte[PageSize * height * 4];
        var color = new byte[PageSize * height * 4];
        var line = new byte[PageSize * height];
        Span<byte> shares = stackalloc byte[(int)Paper.Dark + 1];
        foreach (var (sprite, region) in sprites)
        {
            for (int y = 0; y < region.Height; y++)
            {
                for (int x = 0; x < region.Width; x++)
                {
                    int at = (region.Y + y) * PageSize + region.X + x;
                    // Pixels with their own colour go straight to the colour picture and leave
                    // tones and line at zero.
                    if (sprite.ColorAt(x, y) is { } own)
                    {
                        (color[at * 4], color[at * 4 + 1], color[at * 4 + 2], color[at * 4 + 3]) = (own.Red, own.Green, own.Blue, own.Alpha);
                        continue;
                    }
                    sprite.Shares(x, y, shares);
                    // The first four papers fill the four channels, so the alpha channel of this
                    // picture is a share as well.
                    shares[..4].CopyTo(tones.AsSpan(at * 4));
                    line[at] = shares[(int)Paper.Line];
                    int whiteShare = shares[(int)Paper.White], darkShare = shares[(int)Paper.Dark];
                    int share = whiteShare + darkShare;
                    // Without white or dark there is nothing to mix, and Mix would divide by zero.
                    if (share == 0)
                    {
                        continue;
                    }
                    // An average weighted by share, rounded to the nearest: 255 and 20 with shares
                    // of 51 each give (13005 + 1020 + 51) / 102 = 138. The summed share becomes
                    // the alpha.
                    byte Mix(byte a, byte b) => (byte)((a * whiteShare + b * darkShare + share / 2) / share);
                    color[at * 4] = Mix(white.Red, dark.Red);
                    color[at * 4 + 1] = Mix(white.Green, dark.Green);
                    color[at * 4 + 2] = Mix(white.Blue, dark.Blue);
                    color[at * 4 + 3] = (byte)share;
                }
            }
        }
        Parallel.Invoke(
            () => WritePicture(path + "_splat0.png", tones, PageSize, height, SKColorType.Rgba8888),
            () => WritePicture(path + "_color.png", color, PageSize, height, SKColorType.Rgba8888),
            () => WritePicture(path + "_line.png", line, PageSize, height, SKColorType.Gray8),
            // The second set of tones is not in use.
            () => WritePicture(path + "_splat1.png", new byte[4], 1, 1, SKColorType.Rgba8888));
    }

    public static void WritePicture(string path, byte[] pixels, int width, int height, SKColorType type)
    {
        // Unpremul lets the bytes pass into the PNG as they are. As Premul, the encoder would
        // divide the first three channels by the fourth, which would spoil the shares in the
        // tones.
        var info = new SKImageInfo(width, height, type, type == SKColorType.Gray8 ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var pixmap = image.PeekPixels();
        using var data = pixmap!.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 3))!;
        AtomicFile.Write(path, data.AsSpan());
    }
}
