using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;

namespace Engine;

/// <summary>
/// How much there is to draw. Elements nested too deep would end the program, and a few that show copies of copies would keep it
/// busy for days.
/// </summary>
internal static partial class DrawingSize
{
    private const int DeepestElement = 50, MostCopiesOfCopies = 8, MostElements = 20_000;

    private static readonly XmlReaderSettings Settings = new() { DtdProcessing = DtdProcessing.Parse, XmlResolver = null, CheckCharacters = false };

    public static bool IsSound(string svg)
    {
        var whole = new Part();
        var parts = new Dictionary<string, Part>();
        var open = new List<(int Depth, Part Part)> { (-1, whole) };
        using var reader = XmlReader.Create(new StringReader(svg.TrimStart('\uFEFF')), Settings);
        while (reader.Read())
        {
            if (reader.NodeType != XmlNodeType.Element)
            {
                continue;
            }
            int depth = reader.Depth;
            // A marker is drawn again at each corner of a line.
            if (depth > DeepestElement || reader.LocalName == "marker")
            {
                return false;
            }
            open.RemoveAll(entry => entry.Depth >= depth);
            if (reader["id"] is { } id)
            {
                parts.TryAdd(id, new());
                open.Add((depth, parts[id]));
            }
            open.ForEach(static entry => entry.Part.Elements++);
            while (reader.MoveToNextAttribute())
            {
                if (reader.Value.StartsWith("data:image/svg", StringComparison.OrdinalIgnoreCase))
                {
                    // Nobody has counted that drawing.
                    return false;
                }
                string value = reader.LocalName == "href" ? $"url({reader.Value})" : reader.Value;
                foreach (Match reference in Reference().Matches(value))
                {
                    open.ForEach(entry => entry.Part.Shown.Add(reference.Groups[1].Value));
                }
            }
        }
        return whole.CountAll(parts, 0) <= MostElements;
    }

    [GeneratedRegex("""url\(\s*["']?#([^"')]+)""")]
    private static partial Regex Reference();

    /// <summary>An element that others can show by its id, and what lies in it.</summary>
    private sealed class Part
    {
        private double? all;

        public int Elements { get; set; }

        public List<string> Shown { get; } = [];

        /// <summary>The elements with all copies.</summary>
        public double CountAll(Dictionary<string, Part> parts, int copiesAbove)
        {
            if (all is null)
            {
                // That remains for one that shows itself.
                all = double.PositiveInfinity;
                if (copiesAbove <= MostCopiesOfCopies)
                {
                    all = Elements + Shown.Sum(id => parts.GetValueOrDefault(id)?.CountAll(parts, copiesAbove + 1) ?? 0);
                }
            }
            return all.Value;
        }
    }
}
