/*
 * Tests the shared widgets of the collections: class tabs, bag pockets, creature cells, card rows
 * and the sort button. Most of them come from one template of samples, of which Sheet makes a new
 * copy at each call, so a widget has to be kept in a variable to be looked at again. The asset
 * service is set before and removed after each test, because it is reached through a static
 * locator.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>The cells and tabs that the collections share.</summary>
public sealed class CellTests : IClassFixture<RealServerHouse>, IDisposable
{
    private readonly RealServerHouse house;

    public CellTests(RealServerHouse house)
    {
        this.house = house;
        Locator<AssetDB>.Set(new());
    }

    public void Dispose() => Locator<AssetDB>.Set(null!);

    [Fact]
    public void One_class_is_always_chosen()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var chosen = new List<int>();
        var tabs = new ClassToggleControls(Sheet().classes, tab => chosen.Add(tab.Id));
        // The tab with the id -1 is active from the start, and building the controls must not call
        // the callback.
        Assert.Equal((-1, 0), (tabs.GetActiveControl().Id, chosen.Count));
        var bird = tabs.GetControl((int)MobuClass.Bird);
        // The second click hits the tab that is already on. It must neither switch it off nor
        // report it again.
        for (var i = 0; i < 2; i++)
        {
            PointerHandlers.Tell(bird.Toggle.Owner, PointerKind.Click, new());
        }
        // No tab has the id 42: the choice stays where it is, and in spite of notify nothing is
        // reported.
        tabs.SetActiveControl(42, notify: true);
        Assert.Equal([(int)MobuClass.Bird], chosen);
        Assert.Equal((bird, true, false), (tabs.GetActiveControl(), tabs.GetControl(-1).Toggle.Interactable, tabs.GetControl(-1).Toggle.IsOn));
    }

    [Fact]
    public void Pockets_without_things_close()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        UserItemService.instance.checkChange = true;
        var pockets = Sheet().pockets;
        var (opened, screens) = (new List<string>(), new List<string>());
        Action<ScreenChangeSignal> note = signal => screens.Add(signal.currentScreen);
        // The handler is kept in a variable because UnBind needs the same delegate; left bound, it
        // would go on receiving signals after the test.
        SignalHub.Bind(note);
        pockets.OnValueChanged.Add(opened.Add);
        pockets.Init();
        client.Do(FluxActions.UnlockListItemsForTest([Locators.DataSystem.Get<ItemInfos>().First(item => item.category == ItemCategory.Pack).id], 1));
        // Hides the pocket that Init has opened, so the current choice is no longer a valid one
        // until another is selected.
        pockets.HideCategories(["Resource"]);
        Assert.False(pockets.IsShowingValidCategory());
        pockets.SelectFirstShowingCategory();
        pockets.SelectCurrentCategory();
        SignalHub.UnBind(note);
        // Init and the move to the packs each report a pocket, but only one change of screen is
        // signalled. Selecting the current pocket again adds no second entry to either list, and
        // opening the packs leaves none of them marked as new.
        Assert.Equal(("Resource Pack", "inventory_pack", 0), (string.Join(' ', opened), Assert.Single(screens), UserItemService.instance.HaveNewItem(ItemType.Pack)));
        // Init also brings the hidden pocket back, so the first one showing is Resource again.
        pockets.Init();
        pockets.SelectFirstShowingCategory();
        Assert.Equal(ItemCategory.Resource, pockets.value);
    }

    [Fact]
    public void A_creature_tells_what_is_special_about_it()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var me = GameServerAPI.LoginState.userID;
        var cell = Sheet().GetBelow<MobuCellView>()!;
        MobuData Chain(Action<MobuData> change)
        {
            // Takes over the genes of a creature that the player really has, so the cell gets
            // valid ones to draw.
            var mobu = new MobuData { id = 5, mobuType = MobuType.kavri, userID = me, genes = GameServerAPI.MobusData.Items[0].genes };
            change(mobu);
            return mobu;
        }
        // The loan runs for another 20,000 seconds, about five and a half hours, so it can't end
        // during the test.
        Ownership Loan(string from, string to) => new() { delegatorID = from, delegateeID = to, delegationExpireAt = Time.UtcNow.ToUnixTimeS() + 20_000 };
        foreach (var (mobu, marks) in new[]
        {
            (GameServerAPI.MobusData.Items[0], ""),
            (Chain(_ => { }), "Level"),
            (Chain(mobu => mobu.ownership = Loan("other", me)), "Borrowed Level"),
            (Chain(mobu => mobu.ownership = Loan(me, "other")), "LentOut Level"),
            (Chain(mobu => mobu.bannedInfo = new() { isBanned = true }), "Banned Level"),
        })
        {
            // The same cell is used for all the creatures, so marks of the one before have to be
            // switched off again.
            cell.Setup(mobu);
            // The names are filtered in the order of this array, which is why the expected marks
            // read "Borrowed Level" and not the other way round.
            Assert.Equal(marks, string.Join(' ', new[] { "Banned", "LostEquipment", "Borrowed", "LentOut", "Favourite", "TooManyChanged", "Level", "Rune" }.Where(mark => cell.Owner.FindBelow(mark)!.Active)));
            // The tooltip gets its creature even when the LentOut mark that carries it is hidden.
            Assert.Equal(mobu.PackedId, cell.Owner.FindBelow("LentOut")!.Get<TooltipMobuView>()!.MobuId);
        }
    }

    [Fact]
    public void The_cards_beside_a_rare_creature_look_like_its_parts()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech();
        Locators.AssetDB.Add(ContentAssets.MakeMap(), remote: false);
        var row = Templates.Load("Components/MobuWithCards")!.Copy(null).Get<MobuWithCardsView>()!;
        row.Setup(new() { id = 5, mobuType = MobuType.kavri, genes = CreatureTests.Genes("plant-02 plant-02 plant-02 plant-02 plant-02 plant-02", skin: 1) });
        var ears = row.cardViews[2].GetBelow<ComponentLinker>(inactive: true)!.UnsafeGet<Image>(13)!;
        // The third card shows the ears. Part plant-02 with skin 1 leads to the picture
        // "plant-ears-02-01", so the last number follows the skin.
        Assert.Same(MasterAssetDB.GetSprite("card/plant-ears-02-01"), ears.Sprite);
    }

    [Fact]
    public void Choosing_an_order_again_turns_it_around()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var sort = Sheet().GetBelow<SortMobuButton>()!;
        var orders = new List<MobuSortModeEvent>();
        sort.OnSortModeChange.Add(orders.Add);
        var health = sort.contentRect.Owner.GetAllBelow<SortMobuItem>(inactive: true).First(item => item.sortMode == MobuSortMode.HP && item.Owner.Active);
        sort.OnClickItem(health);
        sort.OnClickItem(health);
        // The first click on an order reports true as its direction, the second on the same one
        // reports false.
        Assert.Equal([new(MobuSortMode.HP, true), new(MobuSortMode.HP, false)], orders);
        var saved = ClientData.CommonData.mobuSortParam;
        // What is saved is the direction last reported, false, while the item itself already
        // stands at the opposite one.
        Assert.Equal((MobuSortMode.HP, false, true), (saved.sortMode, saved.sortDown, health.sortDown));
    }

    private static CellsView Sheet()
    {
        var sheet = Templates.Create("Dev/Cells", new SceneObject("Canvas").Add<Canvas>().Owner)!;
        sheet.Active = true;
        return sheet.Get<CellsView>()!;
    }
}
