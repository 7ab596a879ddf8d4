/*
 * Turns laid-out lines into Skia text blobs once, so that drawing needs no more shaping or
 * measuring. The constructor walks the runs of all lines, gathers neighbours that look alike into
 * one blob, and notes bars, marks and pictures beside them. Draw then paints from back to front:
 * marks, outlines, letters, bars, pictures. The text's colour and alpha come in only at Draw, so
 * one ink can be drawn in several colours. The blobs belong to this object and live until Dispose.
 */
using System;
using System.Collections.Generic;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>The letters of a text, ready to be drawn again and again.</summary>
internal sealed class TextInk : IDisposable
{
    /// <summary>
    /// Shared by all inks and keeps what the last draw left in it, so each pass sets style and
    /// colour anew before it draws.
    /// </summary>
    private static readonly SKPaint Paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    private static readonly Color Plum = Color.Parse("#3A1538");

    private readonly List<Stretch> stretches = [];
    private readonly List<(SKRect Area, TextMark Mark)> marks = [];
    /// <summary>
    /// A bar without a colour of its own takes the one given to Draw.
    /// </summary>
    private readonly List<(SKRect Area, Color? Color)> strokes = [];
    private readonly List<(SKRect Area, TextPicture Picture)> pictures = [];

    /// <summary>Letters that are drawn in one go.</summary>
    private readonly record struct Stretch(SKTextBlob Letters, Look Look);

    /// <summary>
    /// Compared by value to decide where a stretch ends. The outline's width is already multiplied
    /// by the letters' size, so outlined runs of two sizes part, while plain ones may share a
    /// stretch.
    /// </summary>
    private readonly record struct Look(Color? Color, float Stroke, Color OutlineColor, float OutlineWidth);

    /// <summary>Smoothed edges make dark letters look thinner than light ones of the same weight. So many pixels make up for it.</summary>
    private const float DarkInkStroke = .48f;

    /// <param name="moved">None as long as all characters stand in their own places.</param>
    public TextInk(IReadOnlyList<Line> lines, MovedCharacters? moved)
    {
        int character = 0;
        using var builder = new SKTextBlobBuilder();
        Look? look = null;
        foreach (var line in lines)
        {
            foreach (var run in line.Runs?.Runs ?? [])
            {
                // Counted before blanks are skipped, so that a run behind them still finds its own
                // places among the moved characters.
                int first = character;
                character += run.CountCharacters();
                if (run.RunKind == FontRunKind.TrailingWhitespace || run.Glyphs.Length == 0)
                {
                    continue;
                }
                var style = (LetterStyle)run.Style;
                var next = new Look(style.Color, style.Stroke, style.OutlineColor, style.OutlineWidth * style.Size);
                // A blob is drawn with one paint, so another look needs another blob: runs in red,
                // red and black give two stretches. On the first run there is no look yet, and
                // Finish does nothing.
                if (next != look)
                {
                    Finish();
                }
                look = next;
                AddLetters(builder, line, run, style, moved, first);
                // Bars, marks and pictures are laid along the whole run, which no longer holds
                // once its characters are moved one by one.
                if (moved is null)
                {
                    AddBars(line, run, style);
                }
            }
        }
        Finish();

        void Finish()
        {
            // Build hands over what was gathered and leaves the builder empty for the next
            // stretch; it gives null if nothing was added.
            if (look is { } used && builder.Build() is { } letters)
            {
                stretches.Add(new(letters, used));
            }
        }
    }

    /// <summary>Dark letters stand on light paper, where yellow words would be lost.</summary>
    private static Color Readable(Color marked, Color letters) => letters.Luminance < .4f && marked.Luminance > .7f ? Color.Lerp(marked, Plum, .6f) : marked;

    /// <summary>Outlines come before all letters, so that none lies on a letter next to it.</summary>
    public void Draw(Painter painter, Color color)
    {
        var canvas = painter.Canvas;
        // Holds the alpha of the text's colour already. That is why the colour itself is used with
        // alpha 1 below; otherwise a text at .5 would come out at .25.
        float alpha = painter.Alpha * color.A;
        Paint.Style = SKPaintStyle.Fill;
        foreach (var (area, mark) in marks)
        {
            SetColor(mark.Color);
            canvas.DrawRoundRect(area, area.Height / 5, area.Height / 5, Paint);
        }
        Paint.Style = SKPaintStyle.Stroke;
        foreach (var (letters, look) in stretches)
        {
            if (look.OutlineWidth <= 0)
            {
                continue;
            }
            SetColor(look.OutlineColor);
            Paint.StrokeWidth = look.OutlineWidth;
            canvas.DrawText(letters, 0, 0, Paint);
        }
        foreach (var (letters, look) in stretches)
        {
            var ink = look.Color is { } marked ? Readable(marked, color) : color.WithAlpha(1);
            SetColor(ink);
            // Divided by the scale, the extra stroke stays equally wide in pixels: at a scale of 2
            // it is .24 units.
            float stroke = look.Stroke + (ink.Luminance < .4f ? DarkInkStroke / painter.PictureScale : 0);
            Paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            Paint.StrokeWidth = stroke;
            canvas.DrawText(letters, 0, 0, Paint);
        }
        Paint.Style = SKPaintStyle.Fill;
        foreach (var (area, own) in strokes)
        {
            SetColor(own ?? color.WithAlpha(1));
            canvas.DrawRect(area, Paint);
        }
        foreach (var (area, picture) in pictures)
        {
            painter.Draw(picture.Texture, picture.Part, area, Color.White.WithAlpha(color.A));
        }

        void SetColor(Color own) => Paint.ColorF = own.WithAlpha(own.A * alpha);
    }

    public void Dispose()
    {
        foreach (var stretch in stretches)
        {
            stretch.Letters.Dispose();
        }
        // Emptied so that a second call finds nothing to free twice.
        stretches.Clear();
    }

    private static void AddLetters(SKTextBlobBuilder builder, in Line line, FontRun run, LetterStyle style, MovedCharacters? moved, int character)
    {
        using var font = new SKFont(run.Typeface, style.Size)
        {
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            LinearMetrics = true,
            SkewX = style.Italic ? -.2f : 0,
        };
        // The shift goes into this copy, so the run keeps its own positions and can be read again
        // by the layout or another ink.
        var places = run.GlyphPositions.ToArray();
        // The layout has lines of its own height; only its x counts here.
        float y = line.Baseline - line.Runs!.YCoord - line.Runs.BaseLine - style.Rise * style.FullSize;
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Offset(line.X + style.Shift, y);
        }
        if (moved is null)
        {
            builder.AddPositionedRun(run.Glyphs.ToArray(), font, places);
        }
        else
        {
            builder.AddRotationScaleRun(run.Glyphs.ToArray(), font, moved.Place(run, character, places));
        }
    }

    private void AddBars(in Line line, FontRun run, LetterStyle style)
    {
        // The bars follow raised letters, but the mark further down is measured from the line's
        // own baseline, so that its ground stays level behind them.
        var (left, size) = (line.X + run.XCoord, style.FullSize);
        float baseline = line.Baseline - style.Rise * size;
        if (style.Underlined)
        {
            strokes.Add((new(left, baseline + .13f * size, left + run.Width, baseline + .2f * size), style.Color));
        }
        if (style.Struck)
        {
            strokes.Add((new(left, baseline - .33f * style.Size, left + run.Width, baseline - .25f * style.Size), style.Color));
        }
        if (style.Picture is { } picture)
        {
            var area = picture.Area;
            pictures.Add((SKRect.Create(left + area.Left * style.Size, baseline + area.Top * style.Size, area.Width * style.Size, area.Height * style.Size), picture));
        }
        if (style.Mark is not { } mark)
        {
            return;
        }
        // A mark's margins are hundredths of the full size: 10 at a size of 40 adds 4.
        float unit = size / 100;
        var ground = new SKRect(left - mark.Left * unit, line.Baseline - .95f * size - mark.Top * unit,
            left + run.Width + mark.Right * unit, line.Baseline + .25f * size + mark.Bottom * unit);
        // Neighbouring runs with the same mark and the same top share one ground: 0 to 30 and 30
        // to 50 become 0 to 50. Apart, their margins would overlap, and each would have round
        // corners in the middle of the line. A run on a lower line has another top and begins a
        // new ground.
        if (marks.Count > 0 && marks[^1].Mark == mark && marks[^1].Area.Top == ground.Top)
        {
            ground.Union(marks[^1].Area);
            marks.RemoveAt(marks.Count - 1);
        }
        marks.Add((ground, mark));
    }
}
