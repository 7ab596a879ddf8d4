/*
 * Drives the mission hub in a running client: claiming quests and chests, the change at midnight,
 * missing missions, and missions that end while the list is open. The hub shows what
 * UserMissionData in the DataSystem holds, and a fetch can replace that object, so the tests look
 * it up again instead of keeping it. Time comes from Time.Provider, which some steps set apart
 * from the server's clock on purpose. Troubles and clocks belong to shared state and have to be
 * put back after use.
 */
using System;
using System.Linq;
using Core;
using Engine;
using MissionUI.Common;
using MissionUIV2;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class MissionTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Claimed_quests_open_a_chest_and_the_next_one_is_shown_then()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        client.Wait(Locators.GameAPIService.GetMissions());
        // Crafting a charm of the lowest level fulfils a quest. The loop first hands over just the
        // materials that the recipe's pack lists, each in its least quantity.
        var recipe = Locators.DataSystem.Get<RecipeMaterialInfos>().First(row => row.craftingLevel == 1);
        foreach (var material in Locators.DataSystem.Get<ItemPackInfos>().Get(recipe.materialRequired).entries)
        {
            client.Do(FluxActions.UnlockOneItemForTest(material.itemId, material.minQuantity));
        }
        client.Do(FluxActions.CraftRuneCharm(recipe.id, 1, []));

        UIManager.Open(UINames.Home.MissionHub);
        var view = (MissionHubView)UIManager.GetTopView(LayerType.Panel);
        // The button becomes usable only when there is something to claim, so this also shows that
        // the craft was counted.
        Frames.RunUntil(client.Host, () => view.buttonMissionClaimAll.Interactable && view.groupTabManager.Tabs.Count > 0);
        // Looks the mission up at each call, because an answer from the server may have put new
        // data in place of the old.
        Mission Daily() => Locators.DataSystem.Get<UserMissionData>().Get("daily");
        // No points yet, and the first chest asks for 30.
        Assert.Equal((0, "0/30"), (Daily().point, view.milestoneDetailView.textProgress.Text));
        // The rows are filled after the tabs, so the first one cannot be clicked right away.
        Frames.RunUntil(client.Host, () => view.missionMainView.scrollView.ActiveItems.Count > 0);
        view.missionMainView.scrollView.ActiveItems[0].Get<MissionCellViewV2>()!.tfButtonAction.Click.Invoke();
        Frames.RunUntil(client.Host, () => Daily().point > 0);
        // The button of a row claims its own quest and leaves the rest for the button that claims
        // all.
        Assert.Single(Daily().quests, quest => quest.isClaimed);

        view.OnClickClaimAll();
        // The claimed quests together reach 30 points, which makes the first chest ready and puts
        // the badge on its tab.
        Frames.RunUntil(client.Host, () => view.milestoneDetailView.buttonClaim.Owner.Active);
        Assert.Equal((30, true), (Daily().point, view.groupTabManager.GetTab("daily").imageBadge.Active));
        view.milestoneDetailView.buttonClaim.Click.Invoke();
        // Points are not spent on a chest: 30 stay, and the text moves on to the next goal of 60.
        Frames.RunUntil(client.Host, () => view.milestoneDetailView.textProgress.Text == "30/60");
        Assert.True(Daily().milestones[0].isClaimed);
        Assert.False(view.groupTabManager.GetTab("daily").imageBadge.Active);

        var walker = view.GetBelow<MilestoneWalker>(inactive: true)!;
        // In a very wide window the path must still fill its view; the step lets the layout follow
        // the new size before the widths are compared.
        client.Host.SetWindow(2560, 1080, WindowMode.Windowed);
        client.Host.Step();
        var path = view.milestoneListView.scrollRect;
        Assert.Equal(path.Viewport!.Size.X, path.Content!.Size.X, 20f);

        // The creature that walks there has grown since.
        var drawings = 0;
        // Counts the finished drawings of the figure, to tell one from two.
        walker.figure.Rendered.Add(walker, () => drawings++);
        // New genes for a fighter of the active team, so the picture drawn before no longer fits.
        GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId()).fighters.ForEach(member => member.genes = GeneText.Encode(GeneText.Decode(member.genes), bodyStage: 1));
        walker.Walk("daily", 30, [(60, 100)]);
        // The same walk again while the figure may still be loading. It must not lead to a second
        // drawing.
        walker.Walk("daily", 30, [(60, 100)]);
        Frames.RunUntil(client.Host, () => !walker.figure.IsLoading);
        Assert.Equal(1, drawings);
    }

    [Fact]
    public void The_open_list_is_new_after_midnight_and_without_missions_there_is_nothing_to_press()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        // Client and server now read the same clock, so moving it moves both.
        Time.Provider = house.Clock;
        try
        {
            // The answer is well formed but holds no missions, which must show the empty sign and
            // take the claim button away.
            house.Server.Troubles.TalkNonsense("/users/me/missions", """{"_items":[]}""");
            UIManager.Open(UINames.Home.MissionHub);
            var view = (MissionHubView)UIManager.GetTopView(LayerType.Panel);
            Frames.RunUntil(client.Host, () => view.missionMainView.empty.Active);
            Assert.False(view.buttonMissionClaimAll.Owner.ActiveInHierarchy);

            house.Server.Troubles.Clear();
            view.Hide();
            // The same view is used again below, so it has to be fully closed before the hub is
            // opened a second time.
            Frames.RunUntil(client.Host, () => !view.Active);
            UIManager.Open(UINames.Home.MissionHub);
            Frames.RunUntil(client.Host, () => view.groupTabManager.Tabs.Count > 0);
            var ends = Locators.DataSystem.Get<UserMissionData>().Get("daily").endTime;
            // Only the player's clock says that it is over. He goes on with his list while the game asks for the next one.
            Time.Provider = new TestClock { Ahead = ends - Time.UtcNow };
            // Remembers the object itself; a new one in its place means that the game has fetched
            // the missions.
            var asked = Locators.DataSystem.Get<UserMissionData>();
            // Ends on whichever comes first, new data or a vanished button. The assertion after it
            // then tells which of the two it was.
            Frames.RunUntil(client.Host, () => Locators.DataSystem.Get<UserMissionData>() != asked || !view.buttonMissionClaimAll.Owner.Active);
            Assert.True(view.buttonMissionClaimAll.Owner.Active);

            Time.Provider = house.Clock;
            // Now the night passes for the server too. The distance is assigned and not added,
            // which works because the shared clock has not been moved before in this test.
            house.Clock.Ahead = ends - Time.UtcNow;
            // The old token went with the night.
            client.Do(FluxActions.GetMyState());
            Frames.RunUntil(client.Host, () => Locators.DataSystem.Get<UserMissionData>().Get("daily").endTime > ends && view.missionMainView.textInfo.Owner.Active);
        }
        finally
        {
            // Time.Provider is static and the clock belongs to the shared house, so both would
            // carry the next day into other tests.
            Time.Provider = TimeProvider.System;
            house.Clock.Ahead = default;
        }
    }

    [Fact]
    public void Who_opens_missions_that_cannot_be_asked_for_hears_of_it_and_sees_them_once_they_can()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        house.Server.Troubles.Cut("/users/me/missions");
        UIManager.Open(UINames.Home.MissionHub);
        // Both must hold: the player gets a message, and the hub does not stay open with nothing
        // in it.
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) is SystemMessagePopup && UIManager.GetTopView(LayerType.Panel) == null);
        house.Server.Troubles.Clear();
        UIManager.Open(UINames.Home.MissionHub);
        Frames.RunUntil(client.Host, () => ((MissionHubView)UIManager.GetTopView(LayerType.Panel)).groupTabManager.Tabs.Count > 0);
    }

    /// <summary>
    /// Runs once with the ended mission itself on show and once with another tab, since the open
    /// list has to lose it either way.
    /// </summary>
    [Theory]
    [InlineData("festival")]
    [InlineData("weekly")]
    public void A_mission_that_is_over_for_good_leaves_the_open_list(string shown)
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        client.Wait(Locators.GameAPIService.GetMissions());
        // The festival is added on the client alone and ends in two seconds. The server does not
        // know it, so a fresh answer comes without it.
        Locators.DataSystem.Get<UserMissionData>().SetItems([new() { id = "festival", endTime = Time.UtcNow.AddSeconds(2) }, .. Locators.DataSystem.Get<UserMissionData>()]);
        // While the line is cut, opening the hub cannot replace the list, and all three tabs can
        // be seen.
        house.Server.Troubles.Cut("/users/me/missions");
        UIManager.Open(UINames.Home.MissionHub);
        var view = (MissionHubView)UIManager.GetTopView(LayerType.Panel);
        Frames.RunUntil(client.Host, () => view.groupTabManager.Tabs.Count == 3);
        house.Server.Troubles.Clear();

        view.groupTabManager.GetTab(shown).button.Click.Invoke();
        if (shown != "festival")
        {
            // As home does at midnight.
            client.Wait(Locators.GameAPIService.GetMissions());
            view.groupTabManager.GetTab("daily").button.Click.Invoke();
        }
        Frames.RunUntil(client.Host, () => view.groupTabManager.Tabs.Count == 2);
        // In the festival case the shown tab itself is gone, and the view must have moved to the
        // daily one on its own.
        Assert.Equal("daily", view.groupTabManager.ActiveTab.Id);
    }
}
