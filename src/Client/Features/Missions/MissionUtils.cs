using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Mobu;

namespace MissionUI.Common;

public static class MissionUtils
{
    /// <summary>The picture of what a quest's button leads to: that of the first pattern which fits.</summary>
    public static string GetActionSpriteNames(string type)
    {
        var settings = HttpConstants.Current.mission;
        return settings.customActionSpriteNames.Where(entry => Regex.IsMatch(type, entry.Key)).Select(entry => entry.Value).FirstOrDefault()
            ?? settings.fallbackActionSpriteName;
    }

    /// <summary>What a pack holds, as the cells of the mission screens show it.</summary>
    internal static List<RewardItem> GetRewards(this IItemPackRef source) =>
        source.ItemPack()?.entries.ConvertAll(entry => new RewardItem { itemId = entry.itemId, quantity = entry.minQuantity }) ?? [];
}
