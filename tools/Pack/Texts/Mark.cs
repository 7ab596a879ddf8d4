using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu.Pack;

/// <summary>
/// A row that a description speaks of: {Poison} is a status, &lt;Retain&gt; a term, [Beer] a tool, [beast-back-02-01] a card.
/// Players see its name in bold, and what it means in the tooltip.
/// </summary>
public sealed partial record Mark(string Text, string Id, string Table, string ListKey)
{
    private static readonly string[] tags = ["b", "i", "s", "u", "sub", "sup", "lowercase", "uppercase"];

    public static IEnumerable<Mark> In(string text) => Pattern().Matches(text).Select(Read).OfType<Mark>();

    public static string Replace(string text, Func<Mark, string> name) =>
        Pattern().Replace(text, match => Read(match) is { } mark ? $"<b>{name(mark)}</b>" : match.Value);

    private static Mark? Read(Match match)
    {
        var id = match.Value[1..^1];
        return match.Value[0] switch
        {
            '{' => new(match.Value, id, nameof(StatusInfos), nameof(TooltipRefInfo.refStatuses)),
            '[' when id.Contains('-') => new(match.Value, id, nameof(CardInfos), nameof(TooltipRefInfo.refOtherCards)),
            '[' => new(match.Value, id, nameof(ToolCardInfos), nameof(TooltipRefInfo.refToolCards)),
            _ when tags.Contains(id) => null,
            _ => new(match.Value, id, nameof(TooltipInfos), nameof(TooltipRefInfo.refTooltips)),
        };
    }

    [GeneratedRegex(@"\{[^{}]+\}|\[[^\[\]]+\]|<[^<>=/]+>")]
    private static partial Regex Pattern();
}
