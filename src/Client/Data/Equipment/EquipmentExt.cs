/*
 * Answers questions about runes and charms for the rest of the game: which classes a rune fits,
 * whether it can be upgraded, and how its rarity and stars read. The upgrade checks all rest on
 * one lookup through Locators.DataSystem, so the game data must be loaded first. Runes and charms
 * share their label and star rules through RarityLabel.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public static class RuneInfoExt
{
    /// <summary>
    /// A rune for one class gives a new list of one; None gives the list from GameDefines uncopied,
    /// so treat the result as read-only.
    /// </summary>
    public static List<MobuClass> GetClasses(this RuneInfo rune) =>
        rune.@class == MobuClass.None ? GameDefines.MobuClasses : [rune.@class];

    public static bool IsCategory(this RuneInfo rune, MobuClass mobuClass) => rune.@class == mobuClass;

    public static bool IsNoneOrCategory(this RuneInfo rune, MobuClass mobuClass) =>
        rune.IsCategory(mobuClass) || rune.IsCategory(MobuClass.None);

    public static UpgradeRuneInfo GetUpgradeInfo(this RuneInfo rune) => Locators.DataSystem.Get<UpgradeRuneInfos>().Get(rune.upgradeRefId);

    public static bool CanUpgrade(this RuneInfo rune) => rune.GetUpgradeInfo() != null;

    public static bool IsUpgradable(this RuneInfo rune) => rune.CanUpgrade();

    public static bool IsNotUpgradable(this RuneInfo rune) => !rune.CanUpgrade();

    public static string GetRarityText(this RuneInfo rune) => RarityLabel.Of(rune, rune.tier);

    public static int GetStar(this RuneInfo rune) => RarityLabel.Stars(rune.tier);
}

public static class CharmInfoExt
{
    public static string GetRarityText(this CharmInfo charm) => RarityLabel.Of(charm, charm.tier);

    public static int GetStar(this CharmInfo charm) => RarityLabel.Stars(charm.tier);
}

internal static class RarityLabel
{
    private const int TiersPerRarity = 3;

    /// <summary>
    /// Tiers 0, 1 and 2 give 1, 2 and 3 stars, and tier 3 starts again at 1.
    /// </summary>
    public static int Stars(int tier) => tier % TiersPerRarity + 1;

    /// <summary>The rarity in its colour, with a plus for each tier.</summary>
    public static string Of(IItemRef equipment, int tier)
    {
        var rarity = equipment.Item()?.rarity ?? Rarity.Common;
        var name = I2L.SafeGet("rarity_" + rarity.ToString().ToLowerInvariant());
        // Tier 2 gives two pluses, while tier 3 gives none. A negative tier would make Repeat
        // throw.
        var pluses = string.Concat(Enumerable.Repeat(I2L.SafeGet("upgrade_plus_sign", "+"), tier == TiersPerRarity ? 0 : tier));
        return $"<color={GameDefines.GetColorHexFromRarity(rarity)}>{name} {pluses}</color>";
    }
}
