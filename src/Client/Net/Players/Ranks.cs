using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A row of the ranking.</summary>
public class UserRank : IIdentifiable, IRankRef
{
    public string userID;
    public string name;
    public SeasonRank rank;
    public int tier;

    /// <summary>The place.</summary>
    public int topRank;

    /// <summary>Points, of which several make a star.</summary>
    public int vstar;

    public string Id => userID;

    /// <summary>Only whole ones count.</summary>
    [JsonIgnore]
    public int Stars => vstar / Math.Max(HttpConstants.Current.battle.starPerPoint, 1);

    public SeasonRank Rank => rank;

    public int Tier => tier;

    public override string ToString() => $"{rank}-{tier}-{vstar}";
}

public class UserRankData : DataDict<UserRank>
{
    [JsonIgnore]
    public UserRank yourRank;

    /// <summary>Takes the player's own row out of the list; it is still found by its id.</summary>
    public void ProcessRank(string myUserId)
    {
        yourRank = Get(myUserId);
        _items.Remove(yourRank);
        Sort((one, other) => one.topRank.CompareTo(other.topRank));
    }
}

/// <summary>What a rank and tier give in this season.</summary>
public class UserRankReward : IIdentifiable
{
    public SeasonRank rank;
    public int tier;

    [JsonProperty("isFreeRewardClaimed")]
    public bool isClaimed;

    public string Id => VstarRankInfos.GetId(rank, tier);
}

public class UserRankRewardData : DataDict<UserRankReward>
{
    public UserRankReward Get(SeasonRank rank, int tier) => Get(VstarRankInfos.GetId(rank, tier));
}

public static class UserRankRewardDataExt
{
    /// <summary>Whether the reward of the player's own rank waits.</summary>
    public static bool CanClaimReward(this UserRankRewardData data) =>
        SeasonService.instance.GetCurrentSeason() != null
        && Locators.DataSystem.Get<UserRankData>().yourRank is { } own
        && data.Get(own.rank, own.tier) is { isClaimed: false };

    public static bool HasClaimed(this UserRankRewardData data, SeasonRankRewardInfo reward) => data.Get(reward.rank, reward.tier) is { isClaimed: true };
}

public class CollectibleLeaderboardData
{
    [JsonProperty("stats")]
    public List<Entry> entries;

    public class Entry
    {
        [JsonProperty("user_id")]
        public string userId;
        public string name;
        public int score;
    }
}
