/*
 * Breaks paragraphs into lines, shrinks and cuts them until they fit a room, and answers where
 * characters, links and the caret are. Set comes first: it chooses a scale, has the paragraphs
 * wrap themselves, and places their lines from top to bottom. All other members read the resulting
 * list of lines, in units before shrinking. CaretAt and IndexAt also take the characters from
 * ReadCharacters, which must stem from the same lines and an identity map, as their corners are
 * compared with the lines' own places.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;
using Topten.RichTextKit;

namespace Engine;

/// <summary>One line; places count from the upper left corner of the text, y down.</summary>
/// <param name="Index">Among the lines of its paragraph.</param>
/// <param name="Runs">None on an empty line.</param>
internal readonly record struct Line(Paragraph Paragraph, int Index, TextLine? Runs, float X, float Top, float Height, float Baseline);

/// <summary>A text set into a room: where its lines stand.</summary>
internal sealed class TextLayout(IReadOnlyList<Paragraph> paragraphs, float lineHeight)
{
    /// <summary>A text that doesn't fit gets no smaller than this.</summary>
    private const float SmallestScale = .8f;
    /// <summary>
    /// Slack for float sums in widths, heights and the scale, so that a text which just fills its
    /// room is neither wrapped nor cut.
    /// </summary>
    private const float Rounding = .01f;

    /// <summary>More of them are hard to read when they are centred.</summary>
    private const int ShortMessage = 3;

    /// <summary>
    /// Rebuilt whole by PlaceLines. TextCharacter.Line is a position in this list, so characters
    /// read earlier are out of date after the next Set.
    /// </summary>
    private readonly List<Line> lines = [];
    /// <summary>
    /// Set by WrapLines before anything is cut: a message of five lines that is cut to two still
    /// begins at the left.
    /// </summary>
    private bool isShort;

    public IReadOnlyList<Line> Lines => lines;

    /// <summary>What the whole text is shrunk by. Lines are given as if it were not.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>
    /// While lines are being placed, this is also the top of the next one.
    /// </summary>
    public float Height { get; private set; }

    public float NaturalWidth
    {
        get
        {
            float width = 0;
            foreach (var paragraph in paragraphs)
            {
                width = MathF.Max(width, IndentOf(paragraph, 0) + paragraph.NaturalWidth);
            }
            return width;
        }
    }

    /// <summary>A side of 0 is no limit.</summary>
    /// <param name="fit">Shrink what doesn't fit, and end in "…" what doesn't fit then either.</param>
    public void Set(Vector2 room, bool wrap, bool fit)
    {
        // Without a width there is nothing to shrink or cut to.
        fit &= room.X > 0;
        // Unwrapped text gets its scale directly: 180 of room for 200 of text gives .9, and 100
        // would give .5 but stops at .8. An empty text divides by 0, and the infinite result is
        // clamped to 1.
        Scale = fit && !wrap ? Math.Clamp(room.X / NaturalWidth, SmallestScale, 1) : 1;
        WrapLines(room.X, wrap, fit);
        // Goes down by .05 at a time, four steps at most, and wraps anew each time, since smaller
        // letters leave room for more words in a line. A word broken in two is reason enough to
        // shrink, even if the height suffices.
        while (fit && wrap && Scale > SmallestScale + Rounding && (CountFitting(room.Y) < lines.Count || paragraphs.Any(static paragraph => paragraph.BreaksWord)))
        {
            Scale -= .05f;
            WrapLines(room.X, wrap, fit);
        }
        if (fit)
        {
            Cut(room, wrap);
        }
    }

    public string ShownText
    {
        get
        {
            var all = new StringBuilder();
            foreach (var line in lines)
            {
                // The first line of a paragraph brings in its whole text; the others would repeat
                // it.
                if (line.Index == 0)
                {
                    all.Append(line.Paragraph.Continues || line.Paragraph == paragraphs[0] ? "" : "\n").Append(line.Paragraph.ShownText);
                }
            }
            return all.ToString();
        }
    }

    /// <summary>Left and right edge of all that is written.</summary>
    public (float Left, float Right) Extent
    {
        get
        {
            var (left, right) = (float.MaxValue, float.MinValue);
            foreach (var line in lines)
            {
                (left, right) = (MathF.Min(left, line.X), MathF.Max(right, line.X + (line.Runs?.Width ?? 0)));
            }
            // Without lines the start values are still crossed, left above right.
            return left <= right ? (left, right) : (0, 0);
        }
    }

    public string? LinkAt(Vector2 point)
    {
        foreach (var line in lines)
        {
            // The lower edge already belongs to the next line. The search goes on after a line
            // without a hit, because a continuing paragraph can have a line at the same height.
            if (point.Y < line.Top || point.Y >= line.Top + line.Height)
            {
                continue;
            }
            foreach (var run in line.Runs?.Runs ?? [])
            {
                if (point.X >= line.X + run.XCoord && point.X < line.X + run.XCoord + run.Width && ((LetterStyle)run.Style).Link is { } link)
                {
                    return link;
                }
            }
        }
        return null;
    }

    public TextCharacter[] ReadCharacters(in Matrix3x2 map)
    {
        var characters = new List<TextCharacter>();
        int paragraphStart = 0, end = 0;
        int[] offsets = [];
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            if (line.Index == 0)
            {
                // Counts the line break that ShownText puts between paragraphs, so that the
                // indices fit that string.
                paragraphStart = end + (line.Paragraph.Continues || i == 0 ? 0 : 1);
                // Leads from code points to places in the string, with the text's length at the
                // end. For an "a" and an emoji of two chars it holds 0, 1, 3, so the emoji gets
                // index 1 and length 2.
                offsets = line.Paragraph.GetOffsets();
                end = paragraphStart + offsets[^1];
            }
            foreach (var run in line.Runs?.Runs ?? [])
            {
                var style = (LetterStyle)run.Style;
                float baseline = line.Baseline - style.Rise * style.FullSize;
                for (int g = 0; g < run.Glyphs.Length; g = run.NextCharacter(g))
                {
                    // These count from the start of the paragraph, as the offsets do, but
                    // run.CodePoints begins with the run; hence the subtraction of run.Start
                    // below.
                    var (from, to) = run.CodePointsAt(g);
                    float left = line.X + run.GlyphPositions[g].X;
                    // A character reaches to where the next one begins, and the last one to the
                    // end of its run, so no gaps are left between them.
                    float right = run.NextCharacter(g) is var next && next < run.Glyphs.Length ? line.X + run.GlyphPositions[next].X : line.X + run.XCoord + run.Width;
                    characters.Add(new()
                    {
                        Index = paragraphStart + offsets[from],
                        Length = offsets[to] - offsets[from],
                        IsVisible = !Rune.IsWhiteSpace(new(run.CodePoints[from - run.Start])),
                        Line = i,
                        Baseline = Vector2.Transform(new(0, baseline), map).Y,
                        BottomLeft = Vector2.Transform(new(left, line.Top + line.Height), map),
                        TopLeft = Vector2.Transform(new(left, line.Top), map),
                        TopRight = Vector2.Transform(new(right, line.Top), map),
                        BottomRight = Vector2.Transform(new(right, line.Top + line.Height), map),
                    });
                }
            }
        }
        return [.. characters];
    }

    /// <summary>The line between two characters of <see cref="ShownText"/>, from its upper end down, in the text's space.</summary>
    public (Vector2 Top, float Height) CaretAt(int index, IReadOnlyList<TextCharacter> characters)
    {
        foreach (var character in characters)
        {
            if (index < character.Index || index >= character.Index + character.Length)
            {
                continue;
            }
            // A place inside a character of several chars gets its share of the width: index 1 of
            // a length of 2 stands in the middle. A length of 0 never comes here, as the check
            // above skips it.
            float part = (index - character.Index) / (float)character.Length;
            return (Vector2.Lerp(character.TopLeft, character.TopRight, part), lines[character.Line].Height);
        }
        // Behind the last character of a paragraph.
        int line = 0;
        // Ends on the last line of the paragraph that holds the index, since all its lines have
        // the same start. In "ab", line break, "cd", index 2 belongs to no character; the second
        // line starts at 3, so the caret goes behind the "b".
        for (int i = 1; i < lines.Count && StartOf(i) <= index; i++)
        {
            line = i;
        }
        float x = lines[line].X;
        foreach (var character in characters)
        {
            if (character.Line == line)
            {
                x = MathF.Max(x, character.TopRight.X);
            }
        }
        return (new(x, lines[line].Top), lines[line].Height);
    }

    /// <summary>The place between two characters that lies nearest to a point.</summary>
    public int IndexAt(Vector2 point, IReadOnlyList<TextCharacter> characters)
    {
        // A point above the text counts as on the first line, one below it as on the last.
        int line = Math.Max(0, lines.FindLastIndex(l => l.Top <= point.Y));
        // The paragraph's start remains the answer only on a line without characters.
        var (nearest, index) = (float.MaxValue, StartOf(line));
        foreach (var character in characters)
        {
            if (character.Line != line)
            {
                continue;
            }
            Try(character.TopLeft.X, character.Index);
            Try(character.TopRight.X, character.Index + character.Length);
        }
        return index;

        void Try(float x, int at)
        {
            if (MathF.Abs(x - point.X) < nearest)
            {
                (nearest, index) = (MathF.Abs(x - point.X), at);
            }
        }
    }

    /// <summary>
    /// Gives the start of the line's paragraph, not of the line itself.
    /// </summary>
    private int StartOf(int line)
    {
        int start = 0;
        for (int i = 1; i <= line; i++)
        {
            if (lines[i].Index == 0)
            {
                start += lines[i - 1].Paragraph.ShownText.Length + 1;
            }
        }
        return start;
    }

    private void WrapLines(float width, bool wrap, bool fit)
    {
        // Lines are set unshrunk, so the room grows instead: 160 at a scale of .8 holds 200.
        width /= Scale;
        foreach (var paragraph in paragraphs)
        {
            float room = RoomOf(paragraph, width);
            paragraph.Wrap(wrap && width > 0 && paragraph.NaturalWidth > room + Rounding ? room : null);
        }
        // Must be known before phrases are balanced and lines placed, as both depend on whether a
        // message is centred. An empty paragraph counts as one line.
        isShort = paragraphs.Sum(static paragraph => Math.Max(1, paragraph.Lines.Count)) <= ShortMessage;
        foreach (var paragraph in paragraphs)
        {
            bool centred = paragraph.Align == TextAlign.Center || paragraph.Align == TextAlign.Message && isShort;
            // What somebody types doesn't fit itself: its words stay where they are.
            if (centred || fit)
            {
                paragraph.EndLinesWithPhrases(evenly: centred);
            }
        }
        // Places even those lines that don't fit, because CountFitting has to see them.
        PlaceLines(width, int.MaxValue);
    }

    private void Cut(Vector2 room, bool wrap)
    {
        float width = room.X / Scale;
        int fitting = CountFitting(room.Y);
        bool cut = fitting < lines.Count;
        if (cut)
        {
            // The last line that fits takes the "…" for all that follows. There is one, as
            // CountFitting doesn't go below 1 when there are lines.
            lines[fitting - 1].Paragraph.Cut(lines[fitting - 1].Index, RoomOf(lines[fitting - 1].Paragraph, width));
        }
        foreach (var paragraph in paragraphs)
        {
            if (wrap || paragraph.NaturalWidth <= RoomOf(paragraph, width) + Rounding)
            {
                continue;
            }
            paragraph.Cut(0, RoomOf(paragraph, width));
            cut = true;
        }
        if (cut)
        {
            // Cutting changed the paragraphs' lines, so the list is built again, now without those
            // below the room.
            PlaceLines(width, fitting);
        }
    }

    /// <summary>The air between two lines need not fit below the last one. One line always fits.</summary>
    private int CountFitting(float height)
    {
        int count = lines.Count;
        // Dividing by lineHeight leaves the bare letter size. With size 20 and a lineHeight of
        // 1.25, two lines are 50 high, but 25 + 20 = 45 is enough for them. A height of 0 is no
        // limit.
        while (height > 0 && count > 1 && lines[count - 1].Top + lines[count - 1].Height / lineHeight > height / Scale + Rounding)
        {
            count--;
        }
        return count;
    }

    private static float IndentOf(Paragraph paragraph, float width) => paragraph.Indent.Of(paragraph.Style.FullSize, width);

    private static float RoomOf(Paragraph paragraph, float width) => width - IndentOf(paragraph, width);

    private void PlaceLines(float width, int count)
    {
        lines.Clear();
        Height = 0;
        foreach (var paragraph in paragraphs)
        {
            var runs = paragraph.Lines;
            if (paragraph.Continues && lines.Count > 0)
            {
                // Begins beside the last line instead of below it: after lines at 0 and 25 it
                // starts at 25, not at 50.
                Height = lines[^1].Top;
            }
            // A paragraph without runs still takes up one line.
            for (int i = 0; i < Math.Max(1, runs.Count) && lines.Count < count; i++)
            {
                Place(paragraph, i, i < runs.Count ? runs[i] : null, width);
            }
        }
    }

    private void Place(Paragraph paragraph, int index, TextLine? runs, float width)
    {
        float size = runs is null ? paragraph.Style.FullSize : 0;
        foreach (var run in runs?.Runs ?? [])
        {
            size = MathF.Max(size, ((LetterStyle)run.Style).FullSize);
        }
        // Negative if the line is wider than the room. With a width of 0 and no indent, a centred
        // line of 80 goes from -40 to 40, around the origin.
        float spare = RoomOf(paragraph, width) - (runs?.Width ?? 0);
        float x = IndentOf(paragraph, width) + paragraph.Align switch
        {
            TextAlign.Center => spare / 2,
            TextAlign.Message when isShort => spare / 2,
            TextAlign.Right => spare,
            _ => 0,
        };
        // At size 20 and a lineHeight of 1.25 this is 25, and the baseline lies 12.5 + 7 = 19.5
        // below the top. Capitals 14 high then have 5.5 free above and below.
        float height = size * lineHeight;
        // Capitals are .7 high in nearly every font: this puts them into the middle of the line.
        lines.Add(new(paragraph, index, runs, x, Height, height, Height + height / 2 + .35f * size));
        Height += height;
    }
}
