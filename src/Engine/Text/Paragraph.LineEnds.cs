using System;
using System.Collections.Generic;
using System.Text;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Where lines had better end, if there is a choice.</summary>
internal sealed partial class Paragraph
{
    /// <summary>Whether a line ends inside a word, as in a narrow place.</summary>
    public bool BreaksWord
    {
        get
        {
            for (int i = 1; i < whole.Lines.Count; i++)
            {
                int at = whole.Lines[i].Start;
                if (IsAlphabetic(whole.CodePoints[at - 1]) && IsAlphabetic(whole.CodePoints[at]))
                {
                    return true;
                }
            }
            return false;

            static bool IsAlphabetic(int letter) => letter < 0x2E80 && Rune.IsLetterOrDigit(new(letter));
        }
    }

    /// <summary>Japanese may break anywhere, but reads best when each line ends with a phrase. The lines stay as many as they were.</summary>
    /// <returns>Whether it is Japanese, and its phrases are short enough.</returns>
    public bool EndLinesWithPhrases()
    {
        int count = whole.Lines.Count;
        if (count < 2 || whole.MaxWidth is not { } room || !JapanesePhrases.IsJapanese(whole.CodePoints))
        {
            return false;
        }
        var ends = new List<(int At, float X, int Worth)> { (0, 0, 0) };
        float above = 0;
        foreach (var line in whole.Lines)
        {
            foreach (var run in line.Runs)
            {
                if (run.Direction == TextDirection.RTL)
                {
                    // A friend's name, perhaps: its letters don't stand in the order of their places.
                    return false;
                }
                for (int i = Math.Max(1, run.Start); i < run.End; i++)
                {
                    if (JapanesePhrases.WorthOfEnd(whole.CodePoints, i) is not 0 and var worth)
                    {
                        ends.Add((i, above + run.GetXCoordOfCodePointIndex(i), worth));
                    }
                }
            }
            above += line.Runs[^1].XCoord + line.Runs[^1].Width;
        }
        ends.Add((whole.Length, above, 0));

        // The best way to each end, in so many lines: what it is worth, and where its last line begins.
        var ways = new (float Worth, int From)[count + 1, ends.Count];
        for (int line = 0; line <= count; line++)
        {
            for (int to = 0; to < ends.Count; to++)
            {
                ways[line, to] = (line + to == 0 ? 0 : float.NegativeInfinity, 0);
                for (int from = to - 1; line > 0 && from >= 0 && ends[to].X - ends[from].X <= room; from--)
                {
                    float spare = 1 - (ends[to].X - ends[from].X) / room;
                    float worth = ways[line - 1, from].Worth + ends[to].Worth - 3 * spare * spare;
                    if (worth > ways[line, to].Worth)
                    {
                        ways[line, to] = (worth, from);
                    }
                }
            }
        }
        int end = ends.Count - 1;
        if (float.IsNegativeInfinity(ways[count, end].Worth))
        {
            return false;
        }
        shown = Part(0, whole.Length);
        for (int line = count; line > 1; line--)
        {
            end = ways[line, end].From;
            shown.InsertText(ends[end].At, LineEnd, whole.GetStyleAtOffset(ends[end].At - 1));
        }
        return true;
    }

    /// <summary>A last line of a few letters gets some of those above it.</summary>
    /// <param name="evenly">As many as it takes for lines of like lengths, best where they end a phrase. Else just enough.</param>
    public void FillLastLine(bool evenly)
    {
        int count = whole.Lines.Count;
        if (count < 2 || whole.MaxWidth is not { } room || whole.Lines[^1].Width > room / 4)
        {
            return;
        }
        var (best, most) = (room, 0);
        for (float width = room; width > room / 2; width -= room / 48)
        {
            if (width < room && width >= whole.MeasuredWidth)
            {
                // No word would move.
                continue;
            }
            whole.MaxWidth = width;
            if (whole.Lines.Count > count || BreaksWord)
            {
                break;
            }
            if (!evenly && whole.Lines[^1].Width > room / 4)
            {
                return;
            }
            int phrases = 0;
            for (int i = 1; i < count; i++)
            {
                phrases += EndsWithSign(whole.Lines[i - 1]) ? 1 : 0;
            }
            if (evenly && phrases >= most)
            {
                (best, most) = (width, phrases);
            }
        }
        whole.MaxWidth = best;
    }

    private bool EndsWithSign(TextLine line)
    {
        int end = line.Start + line.Length;
        while (end > line.Start + 1 && whole.CodePoints[end - 1] == ' ')
        {
            end--;
        }
        return !Rune.IsLetterOrDigit(new(whole.CodePoints[end - 1]));
    }
}
