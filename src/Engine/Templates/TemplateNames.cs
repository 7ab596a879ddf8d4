/*
 * Matches the loosely spelled names in templates and words the hint for a name that fits nothing.
 * Both go by Plain, so hyphens and leading underscores don't count.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

internal static class TemplateNames
{
    /// <summary>"font-size", "fontSize", "FontSize" and "_fontSize" are one name.</summary>
    public static bool AreSame(string a, string b) => string.Equals(Plain(a), Plain(b), StringComparison.OrdinalIgnoreCase);

    private static string Plain(string name) => name.Replace("-", "").TrimStart('_');

    /// <summary>The name that was most likely meant, as a sentence to put behind a message.</summary>
    public static string Suggest(string wrong, IEnumerable<string> names)
    {
        var (best, distance) = names.Distinct().Select(name => (name, Distance(Plain(wrong).ToLowerInvariant(), Plain(name).ToLowerInvariant())))
            .OrderBy(found => found.Item2).FirstOrDefault(("", int.MaxValue));
        // Up to two edits pass, or a third of the length: 12 letters allow 4. With no names the
        // distance is int.MaxValue, so nothing is suggested.
        return distance <= Math.Max(2, wrong.Length / 3) ? $" Did you mean \"{best}\"?" : "";
    }

    private static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            // One row of the edit-distance table is kept; corner holds the value up and to the
            // left, which row[j] is about to overwrite.
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                (corner, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, corner + (a[i - 1] == b[j - 1] ? 0 : 1)));
            }
        }
        return row[b.Length];
    }
}
