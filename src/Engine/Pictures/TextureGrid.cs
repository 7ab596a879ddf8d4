/*
 * Joins pictures into one texture of equal squares, the last row counted even when it is part
 * full. Find leads a part that fits in a square to the one picture under it, so only that one is
 * made. PixelsAt needs the whole grid, so DrawAll makes every picture and records them as a
 * drawing, which is kept.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures in rows of squares, from the upper left. Each is made when it is first seen.</summary>
public sealed class TextureGrid(string name, int square, int columns, IReadOnlyList<Lazy<Texture>> pictures)
    : Texture(name, columns * square, (pictures.Count + columns - 1) / columns * square)
{
    private Texture? all;

    public override SKImage PixelsAt(Vector2 scale) => (all ??= DrawAll()).PixelsAt(scale);

    internal override Texture Find(ref SKRect part)
    {
        if (part.Width > square || part.Height > square)
        {
            return this;
        }
        // The middle picks the square, so an edge slightly over the border does no harm: with
        // squares of 64, a middle of 100 gives column 1.
        var (column, row) = ((int)part.MidX / square, (int)part.MidY / square);
        var picture = pictures[row * columns + column].Value;
        part.Offset(-column * square, -row * square);
        // From grid pixels to the picture's own: at 128 wide in a square of 64, 0 to 32 becomes 0
        // to 64.
        var scale = new Vector2(picture.Width, picture.Height) / square;
        part = new(part.Left * scale.X, part.Top * scale.Y, part.Right * scale.X, part.Bottom * scale.Y);
        return picture;
    }

    private Texture DrawAll()
    {
        var area = SKRect.Create(Width, Height);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(area);
        for (int i = 0; i < pictures.Count; i++)
        {
            var picture = pictures[i].Value;
            var to = SKRect.Create(i % columns * square, i / columns * square, square, square);
            canvas.DrawImage(picture.PixelsAt(new Vector2((float)square / picture.Width, (float)square / picture.Height)), to, new SKSamplingOptions(SKFilterMode.Linear));
        }
        return new(Name, recorder.EndRecording(), area);
    }
}
