using System.Collections.Generic;

namespace Mobu.Server;

internal enum SeasonRank { Egg, Chick, Hare, Boar, Wolf, Bear, Tiger, Dragon, Challenger }

internal sealed class LevelRow
{
    public int Exp { get; init; }
    public int Level { get; init; }
    public string? Reward { get; init; }
    public bool Enable { get; init; }
}

internal sealed class CreatureLevelRow
{
    public int MobuLevel { get; init; }
    public int NextLevelMxp { get; init; }
    public int TotalMxp { get; init; }
    public bool NextLevelAscension { get; init; }
}

internal sealed class SeasonRow
{
    public int ID { get; init; }
    public long StartDate { get; init; }
    public long EndDate { get; init; }
}

/// <summary>What a range of places brings at the end of an era.</summary>
internal sealed class SeasonEndRewardRow
{
    public int SeasonID { get; init; }
    public int Milestone { get; init; }
    public int RankFrom { get; init; }

    /// <summary>Negative for all that follow.</summary>
    public int RankTo { get; init; }

    public string? Reward { get; init; }
    public long EndDate { get; init; }
}

/// <summary>What a range of places among the collectors brings at the end of a season.</summary>
internal sealed class CollectorRewardRow
{
    public int From { get; init; }

    /// <summary>Negative for all that follow.</summary>
    public int To { get; init; }

    public List<Item> Items { get; init; } = [];
}

internal sealed class RankRow
{
    public SeasonRank Rank { get; init; }
    public int Tier { get; init; }

    /// <summary>The victory stars at which the tier starts.</summary>
    public int Vstar { get; init; }
}

internal sealed class RankRewardRow
{
    public int SeasonID { get; init; }
    public SeasonRank Rank { get; init; }
    public int Tier { get; init; }
    public string? Reward { get; init; }
}
