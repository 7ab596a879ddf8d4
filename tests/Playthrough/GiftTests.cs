/*
 * Checks that the daily gift waits until the player is back at home, and that taking it raises his
 * gold at once. The job that shows it is queued by hand while another view is open.
 */
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

public sealed class GiftTests
{
    [Fact]
    public void The_days_gift_comes_by_itself_at_home_and_is_in_the_bag_at_once()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        // While its tag is in this list the feature counts as hidden, so it is taken out before
        // the job is added.
        HttpConstants.Current.featureSetting.hideTags.Remove(FeatureInfo.FeatureDailyReward);
        UIManager.Open(UINames.Home.MyMobus, new MyMobusView.ViewData());
        player.See(UINames.Home.MyMobus);
        HomeJobSystem.AddJob(HomeBoostrap.JobShowDailyReward(), HomeJobPriority.ShowDailyReward);
        player.Wait(3);
        // Three seconds after the job was queued the other view must still be on top.
        player.See(UINames.Home.MyMobus);
        UIManager.GetCurrentView().Hide();
        player.See(UINames.Home.DailyReward);
        // Read just before the press, so that the 200 are measured against what the player already
        // had.
        var gold = GameServerAPI.UserItems.GetQuantity("gold");
        player.Press("Day(Clone)__(0)/Sheet");
        player.WaitFor(() => GameServerAPI.UserItems.GetQuantity("gold") == gold + 200, "The gold");
        player.See(UINames.Home.Rewards);
        player.Wait(1);
        player.Picture("daily-gift");
        UIManager.GetCurrentView().Hide();
        player.See(UINames.Home.DailyReward);
        player.Press("Close");
        player.See(UINames.Home.HomeCentre);
    }
}
