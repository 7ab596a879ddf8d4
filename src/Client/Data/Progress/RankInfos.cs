using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A tier of a rank and the victory stars at which it starts.</summary>
public sealed class VstarRankInfo : IIdentifiable, IRankRef
{
    public string image;
    public int requiredToNext;
    public int vstar;
    public SeasonRank rank;
    public int tier;

    public string Id => VstarRankInfos.GetId(rank, tier);

    public SeasonRank Rank => rank;

    public int Tier => tier;
}

public sealed class VstarRankInfos : DataDict<VstarRankInfo>
{
    public VstarRankInfo Get(SeasonRank rank, int tier) => Get(GetId(rank, tier));

    public static string GetId(SeasonRank rank, int tier) => $"{rank}{tier}";
}

/// <summary>What a range of places on the collectible leaderboard gives.</summary>
public sealed class CollectibleRewardInfo
{
    [JsonProperty("from")]
    public int fromRank;
    [JsonProperty("to")]
    public int toRank;
    public List<Item> items;

    public sealed class Item
    {
        public string itemID;
        public int quantity;
    }
}

public sealed class CollectibleRewardInfos : DataList<CollectibleRewardInfo>
{
    /// <summary>Where the leaderboard is asked for.</summary>
    public string url;

    /// <summary>The end of the event, in Unix seconds. Without one it ends with each season.</summary>
    [JsonProperty("endTime")]
    public int endTimeSeconds;
}
