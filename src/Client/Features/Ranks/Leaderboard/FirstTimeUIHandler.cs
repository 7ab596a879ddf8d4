namespace Mobu.Leaderboard;

/// <summary>What each rank of the season brings when it is reached for the first time.</summary>
public class FirstTimeUIHandler : BaseUIHandler
{
    public override void OnShown()
    {
        view.scrollViewLeaderboard.Clear();
        var list = view.scrollviewReward;
        list.Clear();
        var (season, isOver) = (SeasonService.instance.GetRecentSeason(), SeasonService.instance.GetCurrentSeason() == null);
        view.txtInfo.SafeText(season == null ? I2L.off_season_description : isOver ? I2L.first_time_reward_passed : I2L.season_first_time_reward_description);
        if (SeasonService.instance.GetListSeasonRankReward(season) is { } rewards)
        {
            list.FuncItemType = _ => "first_time";
            list.ActionItemDisplay = cell => cell.Get<FirstTimeRewardView>().Setup(rewards[cell.Index]);
            list.Show(rewards, this);
            // The gift of a rank that has been reached may still be on its way.
            var stars = Locators.DataSystem.Get<UserRankData>().yourRank?.vstar ?? 0;
            var next = rewards.Find(reward => !Locators.DataSystem.Get<UserRankRewardData>().HasClaimed(reward)
                && Locators.DataSystem.Get<VstarRankInfos>().Get(reward.rank, reward.tier)?.vstar > stars);
            view.txtNoLeaderboard.SafeActive(true);
            view.txtNoLeaderboard.SafeText(isOver ? I2L.no_available_leaderboard : next == null ? I2L.SafeGet("first_time_all_reached") : I2L.SafeGet("first_time_next").Replace("{rank}", next.LRankTier()));
        }
    }

    public override void OnHidden() => view.txtNoLeaderboard.SafeActive(false);
}
