/*
 * Loads, keeps and draws rankings for the handlers derived from it, which call ShowRewards and
 * LoadRanking when they are shown. LoadRanking takes a ranking from DataSystem by its key, or asks
 * the server and stores the answer there. After the wait, openings tells whether the screen was
 * closed and shownKey whether the ranking is still the chosen one. OnClosed removes what is stored
 * under Keys, so Keys has to name every key that a subclass loads.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Mobu.Leaderboard;

/// <summary>A ranking by victory stars, and what its places bring. Rankings are kept while the screen is open.</summary>
public abstract class RankingUIHandler : BaseUIHandler
{
    /// <summary>
    /// A pack with eight guaranteed items shows its first five.
    /// </summary>
    private const int MostItems = 5;

    /// <summary>
    /// The key chosen last, or null while the tab is hidden, so that a late answer matches nothing.
    /// </summary>
    private string shownKey;
    /// <summary>
    /// Goes up at each closing; LoadRanking compares it before and after its wait.
    /// </summary>
    private int openings;

    protected Env.Leaderboard config => HttpConstants.Current.leaderboard;

    /// <summary>Of all parts of the season that runs, or of the last one.</summary>
    protected static IEnumerable<SeasonEndRewardInfo> RecentRewards =>
        SeasonService.instance.GetRecentSeason() is { } season ? Locators.DataSystem.Get<SeasonEndRewardInfos>().Where(row => row.seasonId == season.id) : [];

    protected abstract IEnumerable<string> Keys { get; }

    public override void OnHidden()
    {
        shownKey = null;
        view.txtNoLeaderboard.SafeActive(false);
        ShowLeaderboardLoading(false);
        view.yourEntry.SetActive(false);
    }

    public override void OnClosed()
    {
        openings++;
        Keys.ForEach(key => Locators.DataSystem.Remove<UserRankData>(key));
    }

    protected void ShowRewards(int milestone)
    {
        var rewards = RecentRewards.Where(row => row.milestone == milestone).ToList();
        var list = view.scrollviewReward;
        list.FuncItemType = _ => "reward";
        list.ActionItemDisplay = cell =>
        {
            var row = rewards[cell.Index];
            // A row without a pack is shown with an empty list of items.
            cell.Get<SeasonEndRewardView>().Setup(row, (row.ItemPack()?.GetGuaranteedEntries() ?? []).Take(MostItems).ToUserItems());
        };
        list.Show(rewards, milestone);
    }

    /// <summary>A late answer is kept for when its ranking is chosen again, but doesn't cover another one.</summary>
    protected async void LoadRanking(string key, Func<Task<APIResult<UserRankData>>> request)
    {
        var opening = openings;
        shownKey = key;
        view.yourEntry.SetActive(false);
        view.txtNoLeaderboard.SafeActive(false);
        view.scrollViewLeaderboard.Clear();
        if (Locators.DataSystem.TryGet<UserRankData>(key, out var ranking))
        {
            // The request for another era may have left the sign on, as a change of era doesn't go
            // through OnHidden.
            ShowLeaderboardLoading(false);
            ShowRanking(ranking);
            return;
        }
        ShowLeaderboardLoading(true);
        ranking = (await request()).parsedData;
        // Closed meanwhile: the answer isn't even stored, since OnClosed has already cleared the
        // keys and an old ranking would return at the next opening.
        if (opening != openings || view.imgLoading.IsMissing())
        {
            return;
        }
        // A failed request stores nothing, so choosing this ranking again asks again.
        if (ranking != null)
        {
            ranking.ProcessRank(GameServerAPI.LoginState?.userID);
            Locators.DataSystem.Set(ranking, key);
        }
        // If era 1 was asked for and era 2 chosen since, the answer for 1 is stored but the
        // loading sign stays on for 2.
        if (shownKey == key)
        {
            ShowLeaderboardLoading(false);
            if (ranking != null)
            {
                ShowRanking(ranking);
            }
        }
    }

    private void ShowRanking(UserRankData ranking)
    {
        var list = view.scrollViewLeaderboard;
        list.FuncItemType = _ => "rank";
        list.ActionItemDisplay = cell => cell.Get<LeaderboardEntry>().SetInfo(ranking.UnsafeItems[cell.Index]);
        list.Show(ranking.UnsafeItems, ranking);
        // An era that is still to come.
        view.txtNoLeaderboard.SafeActive(ranking.Count == 0 && ranking.yourRank == null);
        view.txtNoLeaderboard.SafeText(I2L.no_available_leaderboard);
        // Without a rank the row still appears, with its absence sign in place of the texts.
        view.yourEntry.SetInfo(ranking.yourRank);
        view.yourEntry.SetActive(true);
    }
}
