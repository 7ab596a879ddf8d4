using System.Collections.Generic;
using System.Linq;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Tells which season runs.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public partial class SeasonService : VessaSingleton<SeasonService>
{
    /// <summary>In filters: every season.</summary>
    public const int kAllSeasonId = -2;

    /// <summary>In filters: what belongs to no season.</summary>
    public const int kNonSeasonalId = -1;
    public const int kUnknownSeasonId = -999;

    private const int NoEra = -1;

    private SeasonInfo cacheRecentSeason;
    private int cacheRecentSeasonFrame = -1;

    public SeasonInfos seasons => Locators.DataSystem.Get<SeasonInfos>();

    public SeasonInfo GetCurrentSeason()
    {
        var now = Time.UtcNow;
        return seasons.Find(season => season.startDate <= now && now <= season.endDate);
    }

    /// <summary>The last one that ended before this one began.</summary>
    public SeasonInfo GetPreviousSeason() => GetPreviousSeason(GetCurrentSeason());

    public SeasonInfo GetPreviousSeason(SeasonInfo season)
    {
        var start = season?.startDate ?? Time.UtcNow;
        var previous = seasons.LastOrDefault(other => other.endDate < start);
        if (previous == null)
        {
            Log.Error("Don't have previous season");
        }
        return previous;
    }

    /// <summary>The present one, or the last one between two seasons. Lists ask for it with every row.</summary>
    public SeasonInfo GetRecentSeason()
    {
        if (cacheRecentSeasonFrame != Time.Frame)
        {
            (cacheRecentSeason, cacheRecentSeasonFrame) = (GetCurrentSeason() ?? GetPreviousSeason(null), Time.Frame);
        }
        return cacheRecentSeason;
    }

    public bool IsOffSeason() => GetCurrentSeason() == null && GetPreviousSeason(null) != null;

    /// <summary>All up to the present one, or up to the last one between two seasons.</summary>
    public List<SeasonInfo> GetDisplaySeasons() =>
        GetRecentSeason() is { } recent ? seasons.Where(season => season.id <= recent.id).ToList() : seasons.ToList();

    public List<int> GetDisplaySeasonIds() => GetDisplaySeasons().ConvertAll(season => season.id);

    /// <summary>Null without a season.</summary>
    public List<SeasonRankRewardInfo> GetListSeasonRankReward(SeasonInfo season) =>
        season == null ? null : Locators.DataSystem.Get<SeasonRankRewardInfos>().Where(row => row.seasonId == season.id).ToList();

    /// <summary>Seasons have several parts with rewards of their own; -1 when none runs.</summary>
    public int GetCurrentEra()
    {
        if (GetCurrentSeason() is not { } season)
        {
            return NoEra;
        }
        var rows = Locators.DataSystem.Get<SeasonEndRewardInfos>().Where(row => row.seasonId == season.id).ToList();
        if (rows.Count == 0)
        {
            Log.Error($"[SeasonService] Could not found reward for this season [{season.id}]");
            return NoEra;
        }
        return (rows.Find(row => row.endDate > Time.UtcNow) ?? rows[^1]).milestone;
    }
}
