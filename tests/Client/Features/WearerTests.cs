/*
 * Plays through the home screens for runes and charms while the same items are put on or taken off
 * through the server. A test logs a client in, unlocks copies, opens a view through UIManager,
 * changes a creature's configuration or makes a request fail, and then checks the view, its
 * filtered list or GameServerAPI.MobuConfigs. The server house is shared by the tests, so Dispose
 * clears the troubles that one of them has set.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>Runes and charms that other creatures wear are asked back.</summary>
public sealed class WearerTests : IClassFixture<RealServerHouse>, IDisposable
{
    private readonly RealServerHouse house;

    public WearerTests(RealServerHouse house)
    {
        this.house = house;
        // xUnit makes a new instance of this class for each test case, so the locators are filled
        // before it and emptied after it, while the house lives on.
        Locator<AssetDB>.Set(new());
        Locator<L10NSystem>.Set(new());
        Locator<L10NSystem>.Instance.Init(new() { languageInfos = [new() { code = LanguageCode.en }] });
    }

    public void Dispose()
    {
        house.Server.Troubles.Clear();
        Locator<AssetDB>.Set(null!);
        Locator<L10NSystem>.Set(null!);
    }

    [Fact]
    public void A_copy_that_is_put_on_meanwhile_goes_into_no_upgrade()
    {
        using var speech = new Speech(("upgrade_rune_one_desc", "{number1} make one"), ("avail_number_short_color", "{number}"));
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var rune = Locators.DataSystem.Get<RuneInfos>().Get("rune_beast_offensive_1");
        client.Do(FluxActions.UnlockOneItemForTest(rune.itemId, 3));
        UIManager.Open(UINames.Home.RuneUpgrade, rune);
        var view = (RuneUpgradeView)UIManager.GetTopView(LayerType.Panel);
        client.Host.Step();
        var number = view.Owner.GetAllBelow<RuneVariantView>().Single().number;
        number.Value = 3;
        Assert.Equal(("x1", "3 make one"), (view.resultCountText.Text, view.explanation.Text));
        // Three copies are free and three make one, so the view has offered one result. Now a
        // creature wears one and two are left: the open view lowers the chosen number to 2, which
        // is too few for a result, hence x0.
        client.Do(FluxActions.UpsertMobuConfig(GameServerAPI.MobusData.Items[0].PackedId, new() { runes = [rune.itemId] }));
        Assert.Equal((2, "x0"), (number.Value, view.resultCountText.Text));
    }

    [Fact]
    public void A_copy_that_comes_off_meanwhile_can_be_put_on()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var (mobu, rune) = (GameServerAPI.MobusData.Items[0], Locators.DataSystem.Get<RuneInfos>().First(row => row.@class == MobuClass.None && row.seasonId < 0));
        client.Do(FluxActions.UnlockOneItemForTest(rune.itemId, 1));
        client.Do(FluxActions.UpsertMobuConfig(mobu.PackedId, new() { runes = [rune.itemId] }));
        // The same object is handed to the view and read afterwards, so its filter must follow the
        // changes while the view stays open.
        var data = new RuneCollectionView.ViewData { viewMode = RuneCollectionView.ViewMode.Equip };
        UIManager.Open(UINames.Home.RuneCollection, data);
        Assert.DoesNotContain(rune, data.dataFilter.FilteredItems);
        // A configuration without runes takes the single copy off again.
        client.Do(FluxActions.UpsertMobuConfig(mobu.PackedId, new()));
        Assert.Contains(rune, data.dataFilter.FilteredItems);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("giver")]
    [InlineData("taker")]
    public void A_charm_that_is_taken_from_another_creature_is_never_lost(string? troubled)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var (giver, taker) = (GameServerAPI.MobusData.Items[0], GameServerAPI.MobusData.Items[1]);
        var charm = Locators.DataSystem.Get<CharmInfos>().First(row => row.@class == MobuClass.None && row.seasonId < 0);
        client.Do(FluxActions.UnlockOneItemForTest(charm.itemId, 1));
        Assert.True(client.Wait(Locators.GameAPIService.EquipCharm(giver, charm, PartType.Horn)));

        if (troubled != null)
        {
            // Set after the giver has put the charm on, since a failure at the giver's address
            // would otherwise spoil the preparation. Whichever of the two requests fails, the
            // charm must end up with the giver.
            house.Server.Troubles.Fail($"/fighters/{(troubled == "giver" ? giver : taker).id}/configs");
        }
        var isTaken = false;
        UIManager.Open(UINames.Home.MobuTakeCharmPopup, new MobuTakeCharmPopup.ViewData { takeToMobu = taker, takeToPartType = PartType.Tail, charmInfo = charm, onTaken = () => isTaken = true });
        client.Settle();
        var popup = UIManager.GetTopView(LayerType.Popup);
        // Single holds because one creature wears the charm, so the list has one entry.
        popup.Owner.GetAllBelow<ScrollViewItem>().Single().Owner.GetBelow<Button>()!.Click.Invoke();
        // It goes, or tells what is wrong.
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() != popup);

        Assert.Equal(troubled == null, isTaken);
        // Single also fails when nobody or both wear the charm, so a move that stopped halfway
        // shows up here.
        Assert.Equal(troubled == null ? taker.PackedId : giver.PackedId, GameServerAPI.MobuConfigs.Items.Single(worn => worn.HasCharm(charm.itemId)).Id);
    }

    [Fact]
    public void Who_could_not_take_a_rune_off_stays_in_the_list()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var creatures = GameServerAPI.MobusData.Items.Take(3).ToList();
        var rune = Locators.DataSystem.Get<RuneInfos>().First(row => row.@class == MobuClass.None && row.seasonId < 0);
        client.Do(FluxActions.UnlockOneItemForTest(rune.itemId, 3));
        // Done before the trouble is set, as the second creature must be able to put its rune on
        // first.
        client.Wait(Task.WhenAll(creatures.Select(creature => Locators.GameAPIService.EquipRune(creature, rune))));

        // One of three requests will fail, which must neither hold up nor undo the other two.
        house.Server.Troubles.Fail($"/fighters/{creatures[1].id}/configs");
        UIManager.Open(UINames.Home.MobuUnequipRunePopup, new MobuUnequipRunePopup.ViewData { runeInfo = rune });
        client.Settle();
        var popup = (MobuUnequipRunePopup)UIManager.GetTopView(LayerType.Popup);
        popup.widgets.UnsafeGet<Button>(2)!.Click.Invoke();
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() != popup);
        // Cells with a negative index are left out of the count. The one that remains belongs to
        // the creature that still wears the rune, and the next check proves that the other two
        // wear none.
        Assert.Single(popup.Owner.GetAllBelow<ScrollViewItem>(), cell => cell.Index >= 0);
        Assert.Equal(creatures[1].PackedId, GameServerAPI.MobuConfigs.Items.Single(worn => worn.runes.Count > 0).Id);
    }
}
