using System.Globalization;
using System.Linq;

namespace Mobu;

/// <summary>The levels of creatures.</summary>
public static class XPService
{
    private static MobuLevelInfos Levels => Locators.DataSystem.Get<MobuLevelInfos>();

    /// <summary>The first one for an unknown level.</summary>
    public static MobuLevelInfo GetByLevel(long level) => Levels.Get(level.ToString(CultureInfo.InvariantCulture)) ?? Levels.FirstOrDefault();

    /// <summary>The highest one that the experience reaches.</summary>
    public static MobuLevelInfo GetByTotalXP(long xp) => xp < 1 ? Levels.FirstOrDefault() : Levels.Where(row => row.totalMxp <= xp).MaxBy(row => row.totalMxp);

    /// <summary>The level that a creature of this one can't leave without an ascension, else the last one.</summary>
    public static MobuLevelInfo GetGate(long level) => Levels.FirstOrDefault(row => row.mobuLevel >= level && row.nextLevelAscension) ?? Levels.LastOrDefault();
}
