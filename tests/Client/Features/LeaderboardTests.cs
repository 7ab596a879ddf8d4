/*
 * Goes through the tabs of the leaderboard in one long session and checks that each shows its own
 * rows and rewards, with nothing left over from another. The steps build on each other: the scroll
 * position, era and tab left by one are the start of the next. Tabs and rows are found by their
 * object names, and Press clicks a tab.
 */
using System.Globalization;
using System.Linq;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class LeaderboardTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Every_tab_shows_its_own_ranking_and_rewards()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Ranker").LoadGame();
        UIManager.Open(UINames.Home.LeaderboardV2);
        client.Host.Step();
        var screen = UIManager.GetTopView(LayerType.Panel).Owner;
        string Text(SceneObject row, string name) => row.FindBelow(name)!.Get<Label>()!.Text;

        // The player's own row is a LeaderboardEntry too, so more than two means at least two
        // others.
        Frames.RunUntil(client.Host, () => screen.GetAllBelow<LeaderboardEntry>().Count > 2 && screen.GetAllBelow<SeasonEndRewardView>().Count > 0);
        Assert.Equal("Ranker", Text(screen.FindBelow("YourEntry")!, "Name"));
        var places = screen.GetAllBelow<LeaderboardEntry>().Where(row => row.Owner.Name != "YourEntry").Select(row => int.Parse(row.topRankText.Text, CultureInfo.InvariantCulture)).ToList();
        // Without the own row the places run from 1 upwards with no gap or repeat.
        Assert.Equal(Enumerable.Range(1, places.Count), places);
        screen.FindBelow("ScrollViewLeaderboard")!.Get<ScrollRect>()!.VerticalPosition = 0;

        // The answer for the era that was left comes later, and stays out of sight.
        var eras = screen.FindBelow("DropdownEra")!.Get<Dropdown>()!;
        // The tab changes with no frame in between, so the era's answer is still on its way when
        // the other tab opens.
        eras.Value = 0;
        Press(screen, "TabFirstTime");
        client.Settle();
        Assert.False(screen.FindBelow("YourEntry")!.Active);
        Assert.False(eras.Owner.Active);
        Assert.Empty(screen.FindBelow("ScrollViewLeaderboard")!.Get<Core.ScrollView>()!.ActiveItems);
        Assert.Equal(("gold", 100), (screen.GetAllBelow<FirstTimeRewardView>()[0].itemView.userItem.itemID, screen.GetAllBelow<FirstTimeRewardView>()[0].itemView.userItem.quantity));

        Press(screen, "TabCollectible");
        Frames.RunUntil(client.Host, () => screen.GetAllBelow<CollectibleLeaderboardEntry>().Count > 0);
        Assert.Equal("mossback_77", screen.GetAllBelow<CollectibleLeaderboardEntry>()[0].textName.Text);
        Assert.False(screen.FindBelow("YourEntryCollectible")!.Active);

        // Also an era that is at hand begins with its first place.
        Press(screen, "TabSeason");
        // Stores the first era's ranking under the second key as well, so the switch finds data
        // without asking the server.
        Locators.DataSystem.Set(Locators.DataSystem.Get<UserRankData>("1"), "2");
        screen.FindBelow("ScrollViewLeaderboard")!.Get<ScrollRect>()!.VerticalPosition = 0;
        eras.Value = 1;
        client.Host.Step();
        // 1 is the top of the list. A single frame must be enough, as nothing has to be loaded.
        Assert.Equal(1, screen.FindBelow("ScrollViewLeaderboard")!.Get<ScrollRect>()!.VerticalPosition);
    }

    private static void Press(SceneObject screen, string tab) => screen.FindBelow(tab)!.Get<Button>()!.Click.Invoke();
}
