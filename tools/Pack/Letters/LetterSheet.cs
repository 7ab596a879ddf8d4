/*
 * Each line of the sheet is split into words, and Read acts on the first: it sets measures, stores
 * a mark, composes letters, sets gaps or draws a letter. The lines work on shared state, so order
 * matters: measures come before the drawings that use them, drawn letters and marks before the
 * letters composed of them, and those before the gaps that should reach them. A line that fails
 * with one of the expected exceptions becomes a fault, and reading goes on. The results are
 * Letters and Gaps.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Mobu.Pack.Letters;

/// <summary>A finished letter. y runs up from the baseline, in thousandths of the letters' size.</summary>
public sealed record Letter(int Character, float Width, SKPath Outline);

/// <summary>
/// Reads the sheet on which the letters are drawn: centre lines that a round pen follows. How a line is written stands
/// at the sheet's beginning.
/// </summary>
public sealed class LetterSheet
{
    private const char DotlessI = 'ı', DotlessJ = 'ȷ';
    private const float TailFromEdge = 60;

    private readonly Dictionary<string, Drawing> drawings = [];
    /// <summary>
    /// The key is the combining character, or several in a row for a mark that is drawn as one.
    /// </summary>
    private readonly Dictionary<string, (string Place, SKPath Outline)> marks = [];
    /// <summary>
    /// Keyed by the drawn letter, with what Compose made of it. Relatives reads it to spread a gap.
    /// </summary>
    private readonly Dictionary<char, List<(char Letter, bool IsMarkAbove)>> family = [];
    private float pen, xHeight, capHeight;

    public LetterSheet(string file, Faults faults)
    {
        // Skipped lines count too, and the index starts at 0, so index + 1 is the line's number in
        // the sheet.
        foreach (var (index, line) in File.ReadLines(file).Index())
        {
            if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal))
            {
                continue;
            }
            try
            {
                Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            }
            catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException or OverflowException)
            {
                // A missing word shows as an index or a slice out of range, whose own message
                // would tell the sheet's writer little. Other messages pass through, such as the
                // one for a character that is drawn twice.
                faults.Add(file, index + 1, e is IndexOutOfRangeException or ArgumentOutOfRangeException ? "Something is missing at the end" : e.Message);
            }
        }
    }

    public SortedDictionary<int, Letter> Letters { get; } = [];

    /// <summary>What the gap between two letters changes by.</summary>
    public SortedDictionary<(int Left, int Right), int> Gaps { get; } = [];

    private void Read(string[] words)
    {
        switch (words[0])
        {
            case "grid":
                // If the word is missing, IndexOf gives -1 and the number is read from "grid"
                // itself, which fails as no number and is reported.
                xHeight = Number(words[Array.IndexOf(words, "x") + 1]);
                capHeight = Number(words[Array.IndexOf(words, "cap") + 1]);
                pen = Number(words[Array.IndexOf(words, "pen") + 1]);
                break;
            case "pen":
                // Holds for all following lines, unlike a "pen" inside a drawing, which ends with
                // it.
                pen = Number(words[1]);
                break;
            case "mark":
                // "U+0302+0301" loses its first two characters and becomes a key of two combining
                // characters, in the order in which Compose will look them up.
                string combined = string.Concat(words[1][2..].Split('+').Select(code => (char)Code(code)));
                marks.Add(combined, (words[2], Draw(words.AsSpan(3)).Outline));
                break;
            case "letters":
                foreach (char letter in words.Skip(1).SelectMany(word => word))
                {
                    Compose(letter);
                }
                break;
            case "kern":
                // Behind the left letters stand pairs of right letters and change. Each pair
                // applies to all relatives on both sides, and a later line overwrites an earlier
                // gap for the same two letters.
                for (int i = 2; i < words.Length; i += 2)
                {
                    int change = (int)Number(words[i + 1]);
                    foreach (int left in Relatives(words[1]))
                    {
                        foreach (int right in Relatives(words[i]))
                        {
                            Gaps[(left, right)] = change;
                        }
                    }
                }
                break;
            default:
                string character = words[0].StartsWith("U+", StringComparison.Ordinal) ? ((char)Code(words[0][2..])).ToString() : words[0];
                if (character.Length != 1)
                {
                    throw new FormatException($"\"{character}\" is more than one character");
                }
                // Draw knows no width and leaves it 0; it stands in front of the strokes and is
                // filled in here.
                var drawing = Draw(words.AsSpan(2)) with { Width = Number(words[1]) };
                drawings.Add(character, drawing);
                Letters.Add(character[0], new(character[0], drawing.Width, drawing.Outline));
                break;
        }
    }

    private sealed record Drawing(SKPath Outline, float Width, Vector2? Top, Vector2? Low, Vector2? Tail);

    /// <summary>
    /// Gathers stroke words until the pen or the filling changes or the words end, then turns them
    /// into an outline and joins it to what is there. Places for marks are set aside under their
    /// names.
    /// </summary>
    private Drawing Draw(ReadOnlySpan<string> words)
    {
        var outline = new SKPath();
        var places = new Dictionary<string, Vector2>();
        var strokes = new StringBuilder();
        float ownPen = pen;
        bool isFilled = false;
        for (int i = 0; i < words.Length; i++)
        {
            switch (words[i])
            {
                case "pen":
                    // The strokes so far must be drawn with the old pen before it changes.
                    Finish();
                    ownPen = Number(words[++i]);
                    break;
                case "fill":
                    Finish();
                    // Stays on for the rest of this drawing.
                    isFilled = true;
                    break;
                case "top" or "low" or "tail":
                    places[words[i]] = new(Number(words[i + 1]), Number(words[i + 2]));
                    i += 2;
                    break;
                default:
                    strokes.Append(words[i]).Append(' ');
                    break;
            }
        }
        Finish();
        return new(outline, 0, Place("top"), Place("low"), Place("tail"));

        Vector2? Place(string name) => places.TryGetValue(name, out var place) ? place : null;

        void Finish()
        {
            if (strokes.Length > 0)
            {
                outline = Outlines.Join(outline, Outlines.Follow(strokes.ToString(), ownPen, isFilled));
            }
            strokes.Clear();
        }
    }

    /// <summary>Puts a letter together from one that is drawn and its marks.</summary>
    private void Compose(char letter)
    {
        // Splits the letter into its base and combining marks, then looks for the longest
        // beginning that is drawn. ấ becomes a, U+0302, U+0301: if â is drawn, only U+0301 remains
        // as a mark; otherwise a carries both. A letter that doesn't split leaves an empty
        // beginning and is reported.
        string parts = letter.ToString().Normalize(NormalizationForm.FormD);
        int length = parts.Length - 1;
        while (length > 1 && !drawings.ContainsKey(parts[..length].Normalize()))
        {
            length--;
        }
        string own = parts[..length].Normalize(), rest = parts[length..];
        if (!drawings.TryGetValue(own, out var drawing) || rest.Length == 0)
        {
            throw new FormatException($"{letter} is made of nothing that is drawn");
        }

        // A combination drawn as one mark goes before its single marks, which would otherwise land
        // on the same place if they share one.
        string[] worn = marks.ContainsKey(rest) ? [rest] : [.. rest.Select(mark => mark.ToString())];
        bool isMarkAbove = worn.Any(mark => marks.TryGetValue(mark, out var it) && it.Place == "top");
        // A mark above replaces the dot, so i and j give way to their dotless forms, which must be
        // drawn on an earlier line. With a mark only below, the dot stays.
        var below = own[0] switch
        {
            'i' when isMarkAbove => drawings[DotlessI.ToString()],
            'j' when isMarkAbove => drawings[DotlessJ.ToString()],
            _ => drawing,
        };
        var outline = below.Outline;
        foreach (string mark in worn)
        {
            if (!marks.TryGetValue(mark, out var drawn))
            {
                throw new FormatException($"{letter} has a mark that isn't drawn, U+{(int)mark[0]:X4}");
            }
            // A place given in the drawing wins. Otherwise a top mark sits over the middle at the
            // height of capitals or small letters, a low one under the middle on the baseline, and
            // a tail 60 in from the right edge: at 440 if the outline ends at 500.
            var at = drawn.Place switch
            {
                "top" => below.Top ?? new(below.Width / 2, char.IsUpper(own[0]) ? capHeight : xHeight),
                "low" => below.Low ?? new(below.Width / 2, 0),
                "tail" => below.Tail ?? new(below.Outline.Bounds.Right - TailFromEdge, 0),
                _ => throw new FormatException($"A mark has no place \"{drawn.Place}\""),
            };
            outline = Outlines.Join(outline, Outlines.Move(drawn.Outline, at));
        }
        Letters.Add(letter, new(letter, below.Width, outline));
        // Filed under the letter that was found drawn, even where a dotless form lent its outline,
        // so a gap for i also reaches í.
        if (!family.TryGetValue(own[0], out var relatives))
        {
            family[own[0]] = relatives = [];
        }
        relatives.Add((letter, isMarkAbove));
    }

    /// <summary>The letters with all that are made of them; behind a ^ only those with a mark above.</summary>
    private IEnumerable<int> Relatives(string letters)
    {
        // A ^ alone counts as a letter. With "^a", a itself is left out and á is kept, but not ą,
        // whose mark is not above.
        bool onlyMarked = letters.Length > 1 && letters[0] == '^';
        foreach (char letter in onlyMarked ? letters[1..] : letters)
        {
            if (!drawings.ContainsKey(letter.ToString()))
            {
                throw new FormatException($"{letter} isn't drawn");
            }
            if (!onlyMarked)
            {
                yield return letter;
            }
            foreach (var (relative, isMarkAbove) in family.GetValueOrDefault(letter, []))
            {
                if (isMarkAbove || !onlyMarked)
                {
                    yield return relative;
                }
            }
        }
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on each machine.
    /// </summary>
    private static float Number(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{word}\" is no number");

    private static int Code(string word) => int.Parse(word, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
