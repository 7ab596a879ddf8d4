using System;
using System.Collections.Generic;
using System.Text;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Where lines had better end, if there is a choice.</summary>
internal sealed partial class Paragraph
{
    /// <summary>A last line that fills less of the room looks lost.</summary>
    private const float ShortestEnd = .25f;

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

    /// <summary>Ends lines with phrases, and leaves no word alone on the last one. They stay as many as they were.</summary>
    /// <param name="evenly">All lines get like lengths. Else the last one may be shorter.</param>
    public void EndLinesWithPhrases(bool evenly)
    {
        int count = whole.Lines.Count;
        if (count < 2 || whole.MaxWidth is not { } room)
        {
            return;
        }
        // Japanese has no spaces, so any of its lines may end within a word.
        evenly |= Phrases.AreJapanese(whole.CodePoints);
        if (!evenly && whole.Lines[^1].Width > room * ShortestEnd)
        {
            return;
        }
        var ends = FindEnds();

        // The best way to each end, in so many lines: what it is worth, and where its last line begins.
        var ways = new (float Worth, int From)[count + 1, ends.Count];
        for (int line = 0; line <= count; line++)
        {
            for (int to = 0; to < ends.Count; to++)
            {
                ways[line, to] = (line + to == 0 ? 0 : float.NegativeInfinity, 0);
                for (int from = to - 1; line > 0 && from >= 0 && ends[to].X - ends[from].Next <= room; from--)
                {
                    float spare = 1 - (ends[to].X - ends[from].Next) / room;
                    float loss = evenly || to < ends.Count - 1 ? 3 * spare * spare : 1 - spare < ShortestEnd ? 3 : 0;
                    float worth = ways[line - 1, from].Worth + ends[to].Worth - loss;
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
            return;
        }
        shown = Part(0, whole.Length);
        for (int line = count; line > 1; line--)
        {
            end = ways[line, end].From;
            shown.InsertText(ends[end].At, LineEnd, whole.GetStyleAtOffset(ends[end].At - 1));
        }
        if (shown.Lines.Count > count)
        {
            // Names from right to left and the like stand elsewhere than they were thought to.
            shown = whole;
        }
    }

    /// <summary>Where a line may end, as if all stood on one: it ends at X, and the next begins behind the space.</summary>
    private List<(int At, float X, float Next, float Worth)> FindEnds()
    {
        var ends = new List<(int, float, float, float)> { (0, 0, 0, 0) };
        float above = 0, space = 0;
        foreach (var line in whole.Lines)
        {
            foreach (var run in line.Runs)
            {
                for (int i = Math.Max(1, run.Start); i < run.End; i++)
                {
                    if (whole.CodePoints[i] == ' ')
                    {
                        space = above + run.GetXCoordOfCodePointIndex(i);
                    }
                    else if (Phrases.WorthOfEnd(whole.CodePoints, i) is not 0 and var worth)
                    {
                        float next = above + run.GetXCoordOfCodePointIndex(i);
                        ends.Add((i, whole.CodePoints[i - 1] == ' ' ? space : next, next, worth));
                    }
                }
            }
            above += line.Runs[^1].XCoord + line.Runs[^1].Width;
        }
        ends.Add((whole.Length, above, above, 0));
        return ends;
    }
}
