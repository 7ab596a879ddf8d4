/*
 * Checks how points turn into levels and ranks, and how the level panel and the reward screen keep
 * up with the server. The first test calls the services directly and compares them with the sorted
 * tables; the others change the player on the server and wait for the views. Lost answers are
 * staged through Troubles, where the server has acted but the client has not heard of it.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Mobu.LevelReward;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class LevelTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Points_reach_the_highest_row_that_they_pay_for()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var levels = Locators.DataSystem.Get<MobuLevelInfos>().OrderBy(row => row.totalMxp).ToList();
        // One point below the third row still gives the second, the exact total gives the third.
        // Totals of 0 or less stay on the first row, and the largest long ends on the last.
        long[] totals = [-1, 0, levels[2].totalMxp - 1, levels[2].totalMxp, long.MaxValue];
        Assert.Equal([levels[0], levels[0], levels[1], levels[2], levels[^1]], totals.Select(XPService.GetByTotalXP));
        Assert.Equal([levels[1], levels[0]], new[] { levels[1].mobuLevel, -5L }.Select(XPService.GetByLevel));

        var ranks = Locators.DataSystem.Get<VstarRankInfos>().OrderBy(row => row.vstar).ToList();
        var before = GameServerAPI.ProfileState;
        var told = 0;
        GameServerAPI.RegisterStateChangeEvent<ProfileData>((_, _) => told++);
        ProfileService.SetVstar(ranks[3].vstar - 1);
        Assert.Equal((ranks[2].rank, ranks[2].tier), (GameServerAPI.ProfileState.rank, GameServerAPI.ProfileState.tier));
        ProfileService.SetVstar(ranks[3].vstar);
        Assert.Equal((ranks[3].rank, ranks[3].tier), (GameServerAPI.ProfileState.rank, GameServerAPI.ProfileState.tier));
        var reached = Locators.DataSystem.Get<ExpLevelInfos>().ElementAt(4);
        ProfileService.SetExp(reached.exp);
        ProfileService.SetExp(-1);
        // Four calls, three notices: SetExp(-1) changes nothing and tells nobody.
        Assert.Equal((reached.level, 3), (GameServerAPI.ProfileState.level, told));
        // A change puts a new profile object into the store, so a reference taken earlier keeps
        // the old values.
        Assert.NotSame(before, GameServerAPI.ProfileState);
    }

    [Fact]
    public void Home_shows_the_level_also_when_the_answer_that_brought_it_got_lost()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var panel = Templates.Load("Home/MyUserPanel")!.Copy(null).Get<MyUserView>()!;
        client.Settle();
        // The gains add up on the same player: 20 points stay in level 1, and 20 + 50 = 70 show as
        // 10 into level 2, which therefore begins at 60.
        foreach (var (gained, level, shown) in new[] { (20, 1, "20/"), (50, 2, "10/") })
        {
            house.Server.Troubles.LoseAnswers("/unlock-item");
            client.Send(FluxActions.UnlockOneItemForTest(ItemIds.Exp, gained));
            house.Server.Troubles.Clear();
            Frames.RunUntil(client.Host, () => panel.expText.Text.StartsWith(shown, StringComparison.Ordinal));
            Assert.Equal(level, GameServerAPI.ProfileState.level);
        }
    }

    [Fact]
    public void The_lowest_open_reward_is_offered_and_a_click_takes_it()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        // Three points above the start of level 4, hence level 4 and "3/" in the view.
        client.Do(FluxActions.UnlockOneItemForTest("exp", Locators.DataSystem.Get<ExpLevelInfos>().Get("4").exp + 3));
        client.Wait(FluxActions.GetAllUserItems());
        // Opening the screen must claim nothing, so the count of POSTs is compared before the
        // first click.
        var sent = client.Count("POST");
        UIManager.Open(UINames.Home.LevelProgression);
        client.Settle();
        var view = (LevelProgressionView)UIManager.GetTopView(LayerType.Panel);
        var cells = view.Owner.GetAllBelow<ItemView_Reward>().Where(cell => cell.Owner.Name.StartsWith("Level_", StringComparison.Ordinal)).ToList();
        Assert.Equal(("4", 2), (view.txtLevel.Text, view.centerReward.data.Level));
        Assert.DoesNotContain(cells, cell => !cell.imgIcon.Owner.Active);
        Assert.StartsWith("3/", view.txtExp.Text, StringComparison.Ordinal);
        Assert.Equal(sent, client.Count("POST"));

        // The last cell lies beyond the level reached, so its click sends nothing. Only the first
        // one does, and the centre moves from reward 2 to 3.
        cells[^1].OnClick();
        cells[0].OnClick();
        Frames.RunUntil(client.Host, () => GameServerAPI.UserLevelRewards.Find("2").isClaimed);
        Assert.Equal(sent + 1, client.Count("POST"));
        Assert.Equal(3, view.centerReward.data.Level);
        // The first claim gets no answer, so the button has to work again. The second click ends
        // with 2, 3 and 4 claimed.
        house.Server.Troubles.LoseAnswers("/levels/reward");
        view.OnClickClaimAll();
        client.Settle();
        house.Server.Troubles.Clear();
        view.OnClickClaimAll();
        Frames.RunUntil(client.Host, () => !view.btnClaimAll.Interactable);
        Assert.Equal([2, 3, 4], GameServerAPI.UserLevelRewards.Items.Where(reward => reward.isClaimed).Select(reward => reward.level).Order());
    }
}
