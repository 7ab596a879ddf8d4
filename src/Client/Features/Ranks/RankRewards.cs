using UIManagement;

namespace Mobu;

/// <summary>What a new rank brings is claimed at once, wherever the player is.</summary>
public static class RankRewards
{
    public static async void CheckRankUp()
    {
        await Locators.GameAPIService.GetMyRank();
        if (!Locators.DataSystem.Get<UserRankRewardData>().CanClaimReward())
        {
            return;
        }
        var rewards = await AwaitedRequest.Until(Locators.GameAPIService.ClaimRankRewards());
        if (rewards != null)
        {
            UIManager.Open(UINames.Home.RankUpPopup, new RankUpPopup.ViewData { rewards = rewards });
        }
    }
}
