/*
 * Fills the shared widgets with the collectors' ranking, its rewards and the time left. OnShown
 * reads the reward data first, as ShowTimeLeft and ShowRewards depend on it, and LoadRanking then
 * asks the server unless an earlier answer is kept. That answer lasts until OnClosed, through any
 * change of tab.
 */
using Engine;

namespace Mobu.Leaderboard;

/// <summary>Who collects the most, and what it brings.</summary>
public class CollectibleUIHandler : BaseUIHandler
{
    private CollectibleRewardInfos rewardInfo;
    private CollectibleLeaderboardData leaderboard;
    /// <summary>
    /// True from OnShown to OnHidden. An answer that comes while another tab is open is kept, but
    /// not drawn over that tab.
    /// </summary>
    private bool isFocusing;

    /// <summary>Counts closings, so that no answer outlives the screen that asked.</summary>
    private int closings;

    public override void OnShown()
    {
        rewardInfo = Locators.DataSystem.Get<CollectibleRewardInfos>();
        view.yourEntryCollectible.SafeActive(false);
        isFocusing = true;
        ShowTimeLeft();
        ShowRewards();
        LoadRanking();
    }

    public override void OnHidden()
    {
        isFocusing = false;
        view.yourEntryCollectible.SafeActive(false);
        ShowLeaderboardLoading(false);
    }

    public override void OnClosed()
    {
        closings++;
        leaderboard = null;
    }

    public override void ShowTimeLeft()
    {
        // The event's own end goes first, then that of the current season. With neither, end is 0,
        // left is far below 1 and the text says that it has ended.
        var end = rewardInfo.endTimeSeconds > 0 ? rewardInfo.endTimeSeconds : SeasonService.instance.GetCurrentSeason()?.endDate.ToUnixTimeS() ?? 0;
        var left = end - Time.UtcNow.ToUnixTimeS();
        view.txtInfo.SafeText(left < 1 ? I2L.ended : I2L.event_hub_end_after.Replace("{time}", ExtensionUtils.GetTimeLeft(left)));
    }

    private void ShowRewards()
    {
        var list = view.scrollviewReward;
        list.FuncItemType = _ => "collectible";
        list.ActionItemDisplay = cell => cell.Get<CollectibleRewardView>().Setup(rewardInfo.Items[cell.Index]);
        list.Show(rewardInfo.UnsafeItems, this);
    }

    private async void LoadRanking()
    {
        if (leaderboard == null)
        {
            var closing = closings;
            view.scrollViewLeaderboard.Clear();
            ShowLeaderboardLoading(true);
            var reply = await Locators.GameAPIService.GetCollectibleLeaderboard();
            // If closings was 2 before the wait and is 3 now, the screen was closed meanwhile and
            // the answer is dropped.
            if (closing != closings || view.imgLoading.IsMissing())
            {
                return;
            }
            // May be null after a failed request; ShowRanking then draws nothing and the next
            // OnShown asks again.
            leaderboard = reply.parsedData;
        }
        if (isFocusing)
        {
            ShowLeaderboardLoading(false);
            ShowRanking();
        }
    }

    private void ShowRanking()
    {
        if (leaderboard?.entries is not { } entries)
        {
            return;
        }
        var list = view.scrollViewLeaderboard;
        list.FuncItemType = _ => "collectible";
        list.ActionItemDisplay = cell => cell.Get<CollectibleLeaderboardEntry>().SetInfo(cell.Index + 1, entries[cell.Index]);
        list.Show(entries, this);
        // The index is -1 for a player outside the list, whose own row stays hidden; index 0 is
        // place 1.
        var own = entries.FindIndex(entry => entry.userId == GameServerAPI.LoginState?.userID);
        view.yourEntryCollectible.SafeActive(own >= 0);
        if (own >= 0)
        {
            view.yourEntryCollectible.SetInfo(own + 1, entries[own]);
        }
    }
}
