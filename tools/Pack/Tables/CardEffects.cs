using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu.Pack;

/// <summary>
/// What a card does besides its values, for the server that plays the battles: "give target Bleed 2; if first: draw 1".
/// The client only shows the description, so both have to say the same.
/// </summary>
public static partial class CardEffects
{
    /// <summary>The column of the card sheets; the client has no such member.</summary>
    public const string Column = "effects";

    /// <returns>The first part that is no effect; null when all of them are.</returns>
    public static string? FaultIn(string effects) => effects.Split("; ").FirstOrDefault(effect => !Effect().IsMatch(effect));

    /// <summary>The statuses that the effects give or ask for.</summary>
    public static IEnumerable<string> StatusesIn(string effects) => Status().Matches(effects).Select(match => match.Value);

    [GeneratedRegex("""
        ^(
            if\ (low|hurt|first|combo|kill|hit|nohit|shield|shielded|keep|held|drawn|(has|me)\ [A-Z]\w*):\x20
            | (each\ turn|when\ hit):\x20
        )?(
            give\ (target|attacker|self|weakest|friends|foes)\ [A-Z]\w*\ \d+
            | (draw|discard|energy|lose|more|hits|drain)\ -?\d+
            | (cleanse|dispel)\ (target|self|friends)
            | all | again | pierce | break | reveal
        )$
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Effect();

    [GeneratedRegex(@"\b[A-Z]\w*")]
    private static partial Regex Status();
}
