using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>What every kind of card writes in the same way.</summary>
internal static class CardTexts
{
    private const int AllEnergy = 99;
    private const int CrowdOfKeywords = 3;

    /// <summary>A card can take all energy that there is, or as much as the player wants.</summary>
    public static string Energy(int energy) => energy switch
    {
        AllEnergy => "∞",
        < 0 => "X",
        _ => energy.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>Three keywords and more leave room for the name of the first only.</summary>
    public static bool ShowsKeywordName(int place, int count) => place == 0 || count < CrowdOfKeywords;

    public static string TagAddress(string attribute) => "card-tag/" + attribute;

    /// <summary>A value that is 0 isn't shown, nor is the place around it.</summary>
    public static void ShowValue(Label label, int value)
    {
        label.SafeText(value);
        (label.OrNull()?.Transform.Parent).SafeActive(value > 0);
    }
}
