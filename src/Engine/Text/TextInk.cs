using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Engine;

/// <summary>The letters of a text, ready to be drawn again and again.</summary>
internal sealed class TextInk : IDisposable
{
    private static readonly SKPaint Paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    private readonly List<Stretch> stretches = [];

    /// <summary>Letters that are drawn in one go.</summary>
    private readonly record struct Stretch(SKTextBlob Letters, Look Look);

    private readonly record struct Look(Color? Color, float Stroke, Color OutlineColor, float OutlineWidth);

    public TextInk(IReadOnlyList<Line> lines)
    {
        using var builder = new SKTextBlobBuilder();
        Look? look = null;
        foreach (var line in lines)
        {
            foreach (var run in line.Runs?.Runs ?? [])
            {
                if (run.RunKind == Topten.RichTextKit.FontRunKind.TrailingWhitespace || run.Glyphs.Length == 0)
                    continue;
                var style = (LetterStyle)run.Style;
                var next = new Look(style.Color, style.Stroke, style.OutlineColor, style.OutlineWidth * style.Size);
                if (next != look)
                    Finish();
                look = next;

                // The layout has lines of its own height; only its x counts here.
                var places = run.GlyphPositions.ToArray();
                float y = line.Baseline - line.Runs!.YCoord - line.Runs.BaseLine;
                for (int i = 0; i < places.Length; i++)
                    places[i].Offset(line.X + style.Shift, y);
                using var font = NewFont(run.Typeface, style);
                builder.AddPositionedRun(run.Glyphs.ToArray(), font, places);
            }
        }
        Finish();

        void Finish()
        {
            if (look is { } used && builder.Build() is { } letters)
                stretches.Add(new(letters, used));
        }
    }

    /// <summary>Outlines come first, so that none lies on a letter next to it.</summary>
    public void Draw(SKCanvas canvas, Color color, float alpha)
    {
        Paint.Style = SKPaintStyle.Stroke;
        foreach (var (letters, look) in stretches)
        {
            if (look.OutlineWidth <= 0)
                continue;
            Paint.ColorF = look.OutlineColor.WithAlpha(look.OutlineColor.A * color.A * alpha);
            Paint.StrokeWidth = look.OutlineWidth;
            canvas.DrawText(letters, 0, 0, Paint);
        }
        foreach (var (letters, look) in stretches)
        {
            var own = look.Color ?? color.WithAlpha(1);
            Paint.ColorF = own.WithAlpha(own.A * color.A * alpha);
            Paint.Style = look.Stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            Paint.StrokeWidth = look.Stroke;
            canvas.DrawText(letters, 0, 0, Paint);
        }
    }

    public void Dispose()
    {
        foreach (var stretch in stretches)
            stretch.Letters.Dispose();
        stretches.Clear();
    }

    private static SKFont NewFont(SKTypeface face, LetterStyle style) => new(face, style.Size)
    {
        Subpixel = true,
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        LinearMetrics = true,
    };
}
