using System.Collections.Generic;
using System.Linq;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Tells which season runs.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public partial class SeasonService : VessaSingleton<SeasonService>
{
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
        return seasons.LastOrDefault(other => other.endDate < start);
    }

    public SeasonInfo GetRecentSeason() => GetCurrentSeason() ?? GetPreviousSeason();

    /// <summary>All up to the present one, or up to the last one between two seasons.</summary>
    public List<SeasonInfo> GetDisplaySeasons() =>
        GetRecentSeason() is { } recent ? seasons.Where(season => season.id <= recent.id).ToList() : seasons.ToList();

    public List<int> GetDisplaySeasonIds() => GetDisplaySeasons().ConvertAll(season => season.id);
}
