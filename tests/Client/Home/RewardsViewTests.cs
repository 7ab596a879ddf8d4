/*
 * Tests the popup that shows rewards, both when it is opened anew and when more rewards arrive
 * while it is open. Show hands the data to RewardsView, lets half a second pass and returns the
 * top popup; Count and Cells then read the cells in its grid. The second test also runs a
 * HomeJobSystem, since the popup has to hold back the home screen's next job until it is hidden.
 */
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class RewardsViewTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Each_showing_starts_from_its_own_rewards()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech();
        Locator<AssetDB>.Set(new());
        Locator<Mobu2dPexilGenerator>.Set(new());
        var hidden = 0;
        var view = Show(client, new() { items = [Item("gold", 1200), Item("gem", 0), Item("mobu_sprig", 0), Item("mobu_unknown", 1)], onHide = () => hidden++ });
        // Four rewards go in and two cells come out: the gold and one creature. The gem with
        // quantity 0 is among those left out. A creature brings the button to the team guide, and
        // the grid keeps 230 free below; without one it keeps 10.
        Assert.Equal((1, 1, 230f), Count(view));
        Assert.Equal("1,200", Cells<ItemView>(view).First(cell => cell.item.id == "gold").tmpQuantity.Text);
        Assert.True(view.buttonTeamGuide.Owner.Active);
        view.Hide();
        client.Host.Step(.5);
        Assert.Equal(1, hidden);

        view = Show(client, new() { title = "Well done", items = [Item("gold", 1), Item("gem", 2)], closeText = "", actionButtonText = "Go", actionButtonCallback = () => hidden++ });
        Assert.Equal((2, 0, 10f), Count(view));
        Assert.Equal((false, false, true), (view.imageTitle.Active, view.buttonClose.IsEnabled, view.buttonAction.Owner.Active));
        view.OnClickAction();
        // The count goes from 1 to 2 through the action alone. Had the onHide of the first showing
        // been kept, it could have been counted again.
        Assert.Equal(2, hidden);
    }

    [Fact]
    public void What_comes_while_rewards_are_open_joins_them()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech();
        Locator<AssetDB>.Set(new());
        var isNext = false;
        new SceneObject("Home").Add<HomeJobSystem>();
        HomeJobSystem.AddJob(HomeGains.ShowRewards([Item("gold", 3)], FluxActions.Type.GetUserItems), HomeJobPriority.ShowRewards);
        HomeJobSystem.AddJob(() => isNext = true, HomeJobPriority.ShowTutorial);
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is RewardsView);
        var view = Show(client, new() { items = [Item("gem", 2), Item("gold", 4)] });
        // The gold of both showings shares one cell, 3 + 4 = 7, and the gem adds the second. The
        // tutorial's job still waits, because the job that shows rewards lasts until the view is
        // hidden.
        Assert.Equal((2, false), (Count(view).Items, isNext));
        Assert.Equal("7", Cells<ItemView>(view).First(cell => cell.item.id == "gold").tmpQuantity.Text);
        view.Hide();
        Frames.RunUntil(client.Host, () => isNext);
    }

    private static UserItem Item(string id, int quantity) => new() { itemID = id, quantity = quantity };

    private static (int Items, int Creatures, float Room) Count(RewardsView view)
    {
        var creatures = Cells<MobuItemView>(view).Length;
        // A MobuItemView is an ItemView too, so the creatures are found by both searches and have
        // to be taken off the items.
        return (Cells<ItemView>(view).Length - creatures, creatures, view.gridLayout.Padding.Bottom);
    }

    private static T[] Cells<T>(RewardsView view)
        where T : ItemView => [.. view.gridLayout.Owner.GetAllBelow<T>()];

    private static RewardsView Show(RunningClient client, RewardsView.ViewData data)
    {
        RewardsView.ShowPopup(data);
        for (var i = 0; i < 5; i++)
        {
            client.Host.Step(.1);
        }
        return (RewardsView)UIManager.GetTopView(LayerType.Popup);
    }
}
