/*
 * Reads leaderboards and the rank rewards of a season, and claims those rewards. The player's own
 * rank and rewards are kept in dataSystem and returned from there, while the long lists go
 * straight to the caller as an APIResult and are not stored. Leaderboard builds the query that the
 * ranking calls share.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>The ranking and what ranks give.</summary>
public partial class GameAPIService
{
    public class UserSeasonRankReward
    {
        public int seasonID;

        [JsonProperty("rankTierRewards")]
        public List<UserRankReward> rankRewards;
    }

    public class ClaimRankRewardResponse
    {
        [JsonProperty("userItems")]
        public List<ItemQuantity> itemQuantities;

        [JsonProperty("userSeasonRankRewards")]
        public List<UserSeasonRankReward> seasonRankRewards;

        /// <summary>
        /// Only the first season counts: of two seasons in the reply the second is ignored. A
        /// missing or empty list, or a null first entry, gives null.
        /// </summary>
        public List<UserRankReward> RankRewards => seasonRankRewards is [{ } season, ..] ? season.rankRewards : null;

        /// <summary>
        /// Both halves must be present before ClaimRankRewards touches stored state. An empty item
        /// list is still valid.
        /// </summary>
        public bool IsValid => itemQuantities != null && RankRewards != null;
    }

    public class UserRankRewardResponse
    {
        [JsonProperty("rankTierRewards")]
        public List<UserRankReward> items;
    }

    /// <returns>What the player received; null for nothing.</returns>
    public async Task<List<ItemQuantity>> ClaimRankRewards()
    {
        var request = Post("ClaimRankRewards", "/users/me/seasons/current/rank-rewards/claim-all").AuthBearer().Changes(Belongings.RankRewards | Belongings.Items);
        var reply = (await Send<ClaimRankRewardResponse>(request)).parsedData;
        if (reply?.IsValid != true)
        {
            return null;
        }
        var rewards = dataSystem.Get<UserRankRewardData>();
        // The stored object is changed in place instead of being replaced through Set, hence the
        // mark on the next line.
        rewards.SetItems(reply.RankRewards);
        rewards.MarkDirty();
        // The reply holds totals and SetItems returns the differences: 3 held and 5 in the reply
        // give 2. Unlike SetAndShowRewards this emits no reward signal, so showing them is left to
        // the caller.
        return SetItems(reply.itemQuantities);
    }

    /// <summary>Of this season, else of the last one. Before the first season there is nothing to ask for.</summary>
    public async Task<UserRankRewardData> GetRankRewards(bool showError = true)
    {
        if (SeasonService.instance.GetRecentSeason() is { } season)
        {
            var request = Get("GetRankRewards", $"/users/me/seasons/{season.id}/rank-rewards").AuthBearer().Tells(Belongings.RankRewards);
            var result = await Send<UserRankRewardResponse>(request, showError);
            // Stored rewards are replaced only by an answer with a list; after a failure the old
            // ones are returned.
            if (result.parsedData?.items is { } items)
            {
                var rewards = new UserRankRewardData();
                rewards.SetItems(items);
                dataSystem.Set(rewards);
            }
        }
        return dataSystem.Get<UserRankRewardData>();
    }

    public async Task<UserRankData> GetMyRank(bool showError = true)
    {
        if ((await Send<UserRankData>(Leaderboard("GetMyRank", "/leaderboards", 1).Tells(Belongings.RankRewards), showError)).parsedData is { } ranks)
        {
            // Done before Set, so that dataSystem gets the ranks already processed for this
            // player.
            ranks.ProcessRank(AutoFillMyUserId());
            dataSystem.Set(ranks);
        }
        return dataSystem.Get<UserRankData>();
    }

    public Task<APIResult<UserRankData>> GetOffSeasonLeaderboard() => Send<UserRankData>(Leaderboard("GetOffSeasonLeaderboard", "/leaderboards", 100), showError: false);

    public Task<APIResult<UserRankData>> GetSeasonLeaderboard(int milestone) =>
        Send<UserRankData>(Leaderboard("GetSeasonLeaderboard", "/season-leaderboards", 100).SetParam("milestone", milestone), showError: false);

    /// <summary>The event may be held elsewhere; an address without a host is one of the game's own.</summary>
    public Task<APIResult<CollectibleLeaderboardData>> GetCollectibleLeaderboard()
    {
        const string tag = "GetCollectibleLeaderboard";
        // A missing address becomes an empty text, as StartsWith would throw on null.
        var url = dataSystem.Get<CollectibleRewardInfos>().url ?? "";
        // Neither branch calls AuthBearer; adding it would send the access token to wherever the
        // address points.
        return Send<CollectibleLeaderboardData>(url.StartsWith('/') ? Get(tag, url) : CreateRawRequest(tag, url), showError: false);
    }

    /// <summary>
    /// Names the player by a parameter instead of a token. AutoFillMyUserId must be set by then, as
    /// Start does, or the call throws.
    /// </summary>
    private APIRequest Leaderboard(string tag, string path, int limit) =>
        Get(tag, path).SetParam("offset", 0).SetParam("limit", limit).SetParam("userID", AutoFillMyUserId());
}
