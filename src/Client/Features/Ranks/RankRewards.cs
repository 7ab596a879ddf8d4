using UIManagement;

namespace Mobu;

/// <summary>What a new rank brings is claimed at once, wherever the player is.</summary>
public static class RankRewards
{
    private const string Waiting = "claim_all_rank_reward";

    public static async void CheckRankUp()
    {
        await Locators.GameAPIService.GetMyRank();
        if (!Locators.DataSystem.Get<UserRankRewardData>().CanClaimReward())
        {
            return;
        }
        UIManager.ShowLoading(Waiting);
        var rewards = await Locators.GameAPIService.ClaimRankRewards();
        UIManager.HideLoading(Waiting);
        if (rewards != null)
        {
            UIManager.Open(UINames.Home.RankUpPopup, new RankUpPopup.ViewData { rewards = rewards });
        }
    }
}
