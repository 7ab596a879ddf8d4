using System;
using Topten.RichTextKit;

namespace Engine;

/// <summary>A character is what the font draws as one: a letter with its accents, a ligature, a family.</summary>
internal static class RunCharacters
{
    public static int CountCharacters(this FontRun run)
    {
        int count = 0;
        for (int glyph = 0; glyph < run.Glyphs.Length; glyph = run.NextCharacter(glyph))
        {
            count++;
        }
        return count;
    }

    /// <summary>The first glyph of the next character, from left to right.</summary>
    public static int NextCharacter(this FontRun run, int glyph)
    {
        int next = glyph + 1;
        while (next < run.Glyphs.Length && run.Clusters[next] == run.Clusters[glyph])
        {
            next++;
        }
        return next;
    }

    /// <summary>The code points that a character stands for; in a run from right to left the next ones stand before it.</summary>
    public static (int From, int To) CodePointsAt(this FontRun run, int glyph)
    {
        int from = run.Clusters[glyph];
        int to = run.End;
        for (int i = 0; i < run.Clusters.Length; i++)
        {
            if (run.Clusters[i] > from)
            {
                to = Math.Min(to, run.Clusters[i]);
            }
        }
        return (from, to);
    }
}
