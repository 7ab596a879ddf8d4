using System.Globalization;

namespace Mobu;

/// <summary>What every kind of card writes in the same way.</summary>
internal static class CardTexts
{
    private const int AllEnergy = 99;

    /// <summary>A card can take all energy that there is, or as much as the player wants.</summary>
    public static string Energy(int energy) => energy switch
    {
        AllEnergy => "∞",
        < 0 => "X",
        _ => energy.ToString(CultureInfo.InvariantCulture),
    };

    public static string TagAddress(string attribute) => "card-tag/" + attribute;
}
