/*
 * Checks the screens around growing creatures: the milestone bar, the potion notice, the count of
 * those that can grow, and the figure itself. The milestone test runs on a bare host, the others
 * on a client that is logged in to a real server. Own replaces the player's items in the store and
 * notifies, which is how the potion and list tests make an open view change.
 */
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Home.HomePvE;
using Home.UpgradeMobu;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class EvolutionTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Milestones_stand_at_their_points_and_wake_when_they_are_reached()
    {
        using var host = new Host();
        using var speech = new Speech(("claimed", "got it"), ("not_claimable", "not yet"));
        Locator<DataSystem>.Set(new());
        Locator<AssetDB>.Set(new());
        var bar = Templates.Load("Components/Milestones")!.Copy(null).Get<Milestone>()!;
        // Three milestones belong to body stage 1, with the first already claimed, and one to
        // stage 2. The bar gets the whole list and picks those of the stage it is given.
        var data = new[] { 10, 20, 40 }.Select(star => new Milestone.Data { bodyStage = 1, star = star, claimed = star == 10 }).Append(new() { bodyStage = 2, star = 80 });
        bar.SetData(1, 25, data.ToList());
        host.Step(.6);
        host.Step(.6);
        var items = bar.Owner.GetAllBelow<MilestoneItem>();
        // The last star of the stage is the full length: 10, 20 and 40 of 40 lie at .25, .5 and 1
        // of a bar 500 wide and centred on 0. The slider stands at 25 / 40 = .625.
        Assert.Equal([-125f, 0, 250], items.Select(item => item.Transform.AnchoredPosition.X));
        // IsClaimable means that the points are reached; the claimed milestone counts too.
        Assert.Equal([true, true, false], items.Select(item => item.IsClaimable));
        Assert.Equal(.625f, bar.slider.Value, .001f);
        Assert.False(bar.IsAllClaimedItem());

        var state = bar.tooltip.txtClaimable;
        // A click tells of a claimed milestone in green and of one out of reach in red. One that
        // is reached and unclaimed shows no such text, hence the default.
        var told = items.ConvertAll(item =>
        {
            item.OnClick();
            return state.Owner.Active ? (state.Text, state.Color) : default;
        });
        Assert.Equal([("got it", RewardTooltip.COLOR_GREEN), default, ("not yet", RewardTooltip.COLOR_RED)], told);
        bar.Reset(1);
        Assert.Equal((0f, false), (bar.slider.Value, items[0].IsClaimable));

        // The next stage has the whole way for itself.
        bar.SetData(2, 50, data.ToList());
        host.Step(.6);
        host.Step(.6);
        Assert.Equal(.25f, bar.slider.Value, .001f);
    }

    [Theory]
    [InlineData(1, false, true)]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    public void A_potion_is_offered_to_a_creature_that_can_still_learn(int potions, bool isAscendable, bool isShown)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var notice = new SceneObject("Notice").Add<NoticeUseXPPotion>();
        notice.root = new SceneObject("Root", notice.Owner).Transform;
        // Setup comes before the potions, so the notice has to follow the change in the store.
        notice.Setup(new() { xp = new() { ascendable = isAscendable } });
        Own(potions, Locators.DataSystem.Get<ItemInfos>().First(item => item.itemType == ItemType.MxpPotion));
        Assert.Equal(isShown, notice.root.Owner.Active);
    }

    [Fact]
    public void Who_buys_what_growing_takes_finds_those_that_can_grow_when_he_comes_back_to_the_list()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        Own(0);
        UIManager.Open(UINames.Home.MyMobus);
        // The label is kept while another panel opens on top. It has to show the new number
        // without MyMobus being opened again.
        var number = UIManager.GetTopView(LayerType.Panel).Get<ComponentLinker>()!.UnsafeGet<Label>(4)!;
        Assert.Equal("0", number.Text);
        UIManager.Open(UINames.Home.MyTeam);
        // With 999 of each item nothing is lacking, so the count equals the number of starter
        // creatures.
        Own(999, [.. Locators.DataSystem.Get<ItemInfos>()]);
        Assert.Equal(GameServerAPI.MobusData.Items.Count(creature => creature.IsStarter()).ToString(CultureInfo.InvariantCulture), number.Text);
    }

    [Theory]
    [InlineData(32, MobuFigure.Side.Right, -32)]
    [InlineData(-32, MobuFigure.Side.Left, 32)]
    public void A_figure_looks_to_its_side_in_its_size(float scale, MobuFigure.Side side, float width)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        Locators.AssetDB.Add(ContentAssets.MakeMap(), remote: false);
        var figure = new SceneObject("Figure").Add<MobuFigure>();
        var isDone = false;
        var fighter = Locators.DataSystem.Get<SummonerInfos>().First();
        // The sign of the scale is dropped and the side sets that of x: Right gives -32, Left 32.
        // Build reports through the callback, so the size is read after it.
        MobuFigure.CreateBuilder(fighter.Id).SetScale(scale).LookTo(side).SetCompletedCallback(() => isDone = true).Build(figure);
        Frames.RunUntil(client.Host, () => isDone);
        Assert.Equal(new(width, 32, 32), figure.Graphic.Transform.LocalScale);
        Assert.True(figure.Graphic.IsValid);
    }

    /// <summary>
    /// Replaces the whole set instead of adding to it; called without items it leaves the player
    /// with nothing.
    /// </summary>
    private static void Own(int quantity, params ItemInfo[] items)
    {
        var owned = new UserItemsData();
        owned.SetItems([.. items.Select(item => new UserItem { itemID = item.id, quantity = quantity })]);
        GameServerAPI.Store.SetState(TheReducer<UserItemsData>.StateName, owned, notify: true);
    }
}
