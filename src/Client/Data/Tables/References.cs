/*
 * Gives rows their lookups and texts through extension methods. A row that holds the id of an
 * item, pack or season is led to the table in the data system, while names and descriptions go
 * through L10N to the shared L10NSystem. Nothing is cached here, so a call needs both systems in
 * place and sees their present content.
 */
using Core;
using Engine;

namespace Mobu;

public static class IItemRefExt
{
    /// <summary>Null when no item has the id.</summary>
    public static ItemInfo Item(this IItemRef reference) => Locators.DataSystem.Get<ItemInfos>().Get(reference.ItemId);
}

public static class IItemPackRefExt
{
    /// <summary>Null when no pack has the id.</summary>
    public static ItemPackInfo ItemPack(this IItemPackRef reference) =>
        Locators.DataSystem.Get<ItemPackInfos>().Get(reference.ItemPackId);
}

public static class ISeasonRefExt
{
    /// <summary>
    /// Marks a reference that belongs to no season.
    /// </summary>
    private const int NoSeason = -1;
    /// <summary>
    /// Ids from here on are kept apart from real seasons.
    /// </summary>
    private const int FirstUnusedSeason = 999;

    public static SeasonInfo Season(this ISeasonRef reference) => Locators.DataSystem.Get<SeasonInfos>().Get(reference.SeasonId);

    public static bool IsNonSeason(this ISeasonRef reference) => reference.SeasonId == NoSeason;

    /// <summary>
    /// The three checks don't overlap: -1 is no season, 0 to 998 are useful, 999 and above are
    /// unused. An id below -1 is none of them.
    /// </summary>
    public static bool IsUseful(this ISeasonRef reference) => reference.SeasonId is >= 0 and < FirstUnusedSeason;

    public static bool IsUnused(this ISeasonRef reference) => reference.SeasonId >= FirstUnusedSeason;
}

public static class IRankRefExt
{
    /// <summary>
    /// The key ends in the name of the enum member, so SeasonRank.Wolf asks for
    /// "Ranking/rank.name.Wolf".
    /// </summary>
    public static string LRank(this IRankRef reference) => L10N.Text($"Ranking/rank.name.{reference.Rank}");

    /// <summary>
    /// Tier 0 has no numeral, so the rank's name stands alone; any other tier follows the name
    /// after a space.
    /// </summary>
    public static string LRankTier(this IRankRef reference) =>
        reference.Tier == 0 ? reference.LRank() : $"{reference.LRank()} {reference.Tier.ToRoman()}";
}

/// <summary>
/// LName and LDesc leave the language to the L10NSystem by passing LanguageCode.none, while EngName
/// and EngDesc ask for English whatever the player has chosen.
/// </summary>
public static class TooltipRefInfoExt
{
    public static string LName(this TooltipRefInfo row) => L10N.Text(row.liName);

    public static string LDesc(this TooltipRefInfo row) => L10N.Text(row.liDesc);

    public static string EngName(this TooltipRefInfo row) => L10N.Text(row.liName, LanguageCode.en);

    public static string EngDesc(this TooltipRefInfo row) => L10N.Text(row.liDesc, LanguageCode.en);
}

public static partial class SeasonInfoExt
{
    public static string LName(this SeasonInfo season) => L10N.Text(season.liName);

    public static string LShortName(this SeasonInfo season) => L10N.Text(season.liShortName);

    public static string LDesc(this SeasonInfo season) => L10N.Text(season.liDesc);

    /// <summary>For lists, since the same names come again each year.</summary>
    public static string WithYear(this SeasonInfo season, string name) =>
        season.startDate.Year == Time.UtcNow.Year ? name : $"{name} {season.startDate.Year}";
}

/// <summary>The localised texts that rows name by place or key.</summary>
internal static class L10N
{
    public static string Text(int index, LanguageCode language = LanguageCode.none) =>
        Locator<L10NSystem>.Instance.GetText(index, language);

    public static string Text(string key) => Locator<L10NSystem>.Instance.GetText(key);
}
