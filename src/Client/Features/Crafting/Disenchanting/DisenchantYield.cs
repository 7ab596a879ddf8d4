using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>What runes and charms turn into when they are taken apart. The server reckons the same way.</summary>
public static class DisenchantYield
{
    private static Env.Common Rules => HttpConstants.Current.common;

    /// <summary>Each material once, in the order in which it is first met.</summary>
    public static List<UserItem> Of(IEnumerable<(IEquipment equipment, int copies)> chosen)
    {
        var totals = new OrderedDictionary<string, int>();
        foreach (var (equipment, copies) in chosen)
        {
            var isOfChain = equipment.Item()?.isNft == true;
            var share = GetShare(equipment.SeasonId);
            foreach (var entry in FindPack(equipment)?.GetGuaranteedEntries() ?? [])
            {
                if (isOfChain || entry.itemId != ItemIds.Qtl)
                {
                    totals[entry.itemId] = totals.GetValueOrDefault(entry.itemId) + (copies * (int)MathF.Floor(share * entry.minQuantity));
                }
            }
        }
        return totals.Where(total => total.Value > 0).Select(total => new UserItem { itemID = total.Key, quantity = total.Value }).ToList();
    }

    /// <summary>How much less there is for items of a season, as the player reads it. Null when it is no less.</summary>
    public static string GetReduction(int seasonId) =>
        GetSeasonsBehind(seasonId) is > 0 and var behind && Rules.disenchantReductionTexts is { Length: > 0 } texts ? texts[Math.Min(behind, texts.Length - 1)] : null;

    private static float GetShare(int seasonId) =>
        GetSeasonsBehind(seasonId) is > 0 and var behind && Rules.disenchantReductionValues is { Length: > 0 } shares ? shares[Math.Min(behind, shares.Length - 1)] : 1;

    private static int GetSeasonsBehind(int seasonId)
    {
        var seasons = SeasonService.instance.seasons;
        return seasonId >= 0 && SeasonService.instance.GetRecentSeason() is { } recent
            ? seasons.FindIndex(season => season == recent) - seasons.FindIndex(season => season.id == seasonId)
            : 0;
    }

    private static ItemPackInfo FindPack(IEquipment equipment)
    {
        Disenchant row = equipment is RuneInfo rune
            ? Locators.DataSystem.Get<RuneDisenchantInfos>().Get(rune)
            : Locators.DataSystem.Get<CharmDisenchantInfos>().Find(charm => charm.rarity == equipment.Item()?.rarity.ToString());
        return Locators.DataSystem.Get<ItemPackInfos>().Get(row?.result);
    }
}
