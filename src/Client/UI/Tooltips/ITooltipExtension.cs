using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu;

/// <summary>
/// Finds what a description refers to: [id] is a card, {id} a status, and &lt;id&gt; a term unless it is a tag of the text.
/// </summary>
public static partial class ITooltipExtension
{
    private const string HighlightStart = "<color=#ffdd00><b>";
    private const string HighlightEnd = "</b></color>";

    private static readonly HashSet<string> ignoreTags =
    [
        "b", "/b", "s", "/s", "u", "/u", "sub", "/sub", "sup", "/sup", "size=", "/size", "sprite name=", "color=", "/color",
        "align=", "/align", "indent=", "/indent", "lowercase", "/lowercase", "uppercase", "/uppercase",
    ];

    public static bool isValidTag(string text) => !text.Contains('=') && !ignoreTags.Contains(text);

    public static List<string> GetRefCards(string text) => Find(CardReference(), text).ToList();

    public static List<string> GetRefTooltips(string text) => Find(TermReference(), text).Where(isValidTag).ToList();

    public static List<string> GetRefStatuses(string text) => Find(StatusReference(), text).ToList();

    /// <summary>Puts texts around every reference between two brackets, wherever it stands.</summary>
    /// <param name="prefixes">What goes before the first reference, the second and so on.</param>
    public static string FormatSpecialTag(string input, char leftBrace, char rightBrace, string leftText, string rightText, IReadOnlyList<string> prefixes = null)
    {
        var result = input;
        var count = 0;
        foreach (Match match in Regex.Matches(input, string.Format(CultureInfo.InvariantCulture, @"\{0}([^\{0}\{1}]*?)\{1}", leftBrace, rightBrace)))
        {
            var name = match.Groups[1].Value;
            if (!isValidTag(name))
            {
                continue;
            }
            var prefix = prefixes != null && count < prefixes.Count ? prefixes[count] : "";
            result = result.Replace(match.Value, prefix + leftText + name + rightText);
            count++;
        }
        return result;
    }

    /// <summary>The text as the player reads it. Statuses keep their braces.</summary>
    public static string GetFormatted2L(string english, string raw2L)
    {
        if (string.IsNullOrEmpty(raw2L))
        {
            return raw2L;
        }
        var terms = FormatSpecialTag(raw2L, '<', '>', HighlightStart, HighlightEnd);
        return FormatSpecialTag(terms, '[', ']', HighlightStart, HighlightEnd);
    }

    /// <summary>Fills what a record refers to and how it reads, once after it was loaded.</summary>
    public static void PreprocessTooltip(this ITooltip record)
    {
        var text = record.description ?? "";
        record.refCards = GetRefCards(text).Distinct().ToList();
        record.refTooltips = GetRefTooltips(text).Distinct().ToList();
        record.refStatuses = GetRefStatuses(text).Distinct().ToList();
        record.description2L = GetFormatted2L(record.description, record.description2LRaw);
    }

    private static IEnumerable<string> Find(Regex reference, string text) => reference.Matches(text).Select(match => match.Groups[1].Value);

    [GeneratedRegex(@"\[([^\[\]]*?)\]")]
    private static partial Regex CardReference();

    [GeneratedRegex("<([^<>]*?)>")]
    private static partial Regex TermReference();

    [GeneratedRegex(@"\{([^\{\}]*?)\}")]
    private static partial Regex StatusReference();
}
