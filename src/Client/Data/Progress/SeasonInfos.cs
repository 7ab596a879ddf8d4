/*
 * Holds the seasons and two kinds of reward tied to them by seasonId. Seasons are looked up by id,
 * while the rewards are plain lists, since many rows can share a season and have no id of their
 * own. Both kinds of reward name an item pack, so the same code can open either.
 */
using System;
using System.Globalization;
using Newtonsoft.Json;

namespace Mobu;

public sealed class SeasonInfo : IIdentifiable
{
    public int id;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime startDate;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime endDate;
    public int liName;
    public int liShortName;
    public int liDesc;

    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public sealed class SeasonInfos : DataDict<SeasonInfo>;

/// <summary>What reaching a rank gives in a season.</summary>
public sealed class SeasonRankRewardInfo : ISeasonRef, IItemPackRef, IRankRef
{
    public int seasonId;
    public SeasonRank rank;
    public int tier;
    /// <summary>
    /// The CSV column has another name than the field, so renaming one leaves the attribute to be
    /// checked.
    /// </summary>
    [CSVHeader("free_reward")]
    public string reward;

    public int SeasonId => seasonId;

    public string ItemPackId => reward;

    public SeasonRank Rank => rank;

    public int Tier => tier;
}

public sealed class SeasonRankRewardInfos : DataList<SeasonRankRewardInfo>;

/// <summary>What a place on the leaderboard gives when a season or a part of it ends.</summary>
public sealed class SeasonEndRewardInfo : ISeasonRef, IItemPackRef
{
    public string image;
    /// <summary>
    /// The range of places on the leaderboard; the field rank below is a SeasonRank and something
    /// else.
    /// </summary>
    public int rankFrom;
    public int rankTo;
    public string reward;
    public int seasonId;
    public int milestone;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime endDate;
    public SeasonRank rank;
    public int tier;

    public int SeasonId => seasonId;

    public string ItemPackId => reward;
}

public sealed class SeasonEndRewardInfos : DataList<SeasonEndRewardInfo>;
