using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;

namespace Home.Rewards;

/// <summary>Which creature answers the roll call: one of the best collection, and of these the one with most parts of it.</summary>
public static class CheckinCreature
{
    private const string Normal = "Normal", Starter = "Starter";

    /// <summary>Behind all collections.</summary>
    private const int NoTier = 99;

    private static MobuCheckinCollectionInfos Collections => Locators.DataSystem.Get<MobuCheckinCollectionInfos>();

    /// <param name="resetTime">How many seconds after midnight the event's day begins.</param>
    /// <returns>No creature when none may come today.</returns>
    public static (MobuData Mobu, string Collection) Pick(long resetTime, IEnumerable<MobuData> mobus)
    {
        var tiers = Collections.Select(row => row.tier).ToHashSet();
        foreach (var group in mobus.GroupBy(GetCollectableTier).Where(group => tiers.Contains(group.Key)).OrderBy(group => group.Key))
        {
            var tags = group.Select(GetCollectableTag).ToHashSet();
            if (group.OrderByDescending(mobu => mobu.GetCollectableTagsOfParts().Count(tags.Contains)).FirstOrDefault(mobu => IsValidMobu(mobu, resetTime)) is { } chosen)
            {
                return (chosen, GetCollectableTag(chosen));
            }
        }
        return (null, "");
    }

    public static string GetCollectableTag(MobuData mobu)
    {
        var tags = mobu.GetCollectibleTags();
        tags.Add(MobuTypeUtils.IsKavri(mobu.mobuType) ? Normal : Starter);
        return Collections.OrderBy(row => row.tier).FirstOrDefault(row => tags.Contains(row.mobuCollection))?.mobuCollection ?? Starter;
    }

    private static int GetCollectableTier(MobuData mobu)
    {
        var tag = GetCollectableTag(mobu);
        return Collections.FirstOrDefault(row => row.mobuCollection == tag)?.tier ?? NoTier;
    }

    /// <summary>Whoever changed hands today may have answered elsewhere already.</summary>
    private static bool IsValidMobu(MobuData mobu, long resetTime)
    {
        return !mobu.IsDelegating() && (mobu.ownership == null || !IsToday(mobu.ownership.lastTransferTime) && !IsToday(mobu.ownership.lastDelegateTime));

        bool IsToday(long time) => time > 0
            && DateTimeExtension.FromUnixTimeS(time - resetTime).DayOfYear == Time.UtcNow.AddSeconds(-resetTime).DayOfYear;
    }
}
