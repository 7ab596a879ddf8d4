/*
 * Tests the inventory, the sheet for choosing from selection packs, and the crafting views for
 * rewards and odds. Some tests set up a single view from its template and call its methods
 * directly; others open it through UIManager in a logged-in client and wait for the server's
 * answer. The constructor supplies the asset and language services that the views look up, and
 * Dispose takes them away again. The server is shared by the tests of the class, so failures
 * ordered from it have to be cleared as well.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Home.HomePvE;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>What the player opens and crafts.</summary>
public sealed class BagTests : IClassFixture<RealServerHouse>, IDisposable
{
    private readonly RealServerHouse house;

    public BagTests(RealServerHouse house)
    {
        this.house = house;
        // xUnit creates a new instance for each test, so each one starts with fresh services. The
        // language service knows English but has no texts.
        Locator<AssetDB>.Set(new());
        Locator<L10NSystem>.Set(new());
        Locator<L10NSystem>.Instance.Init(new() { languageInfos = [new() { code = LanguageCode.en }] });
    }

    public void Dispose()
    {
        // Runs after a failed test too, so an ordered failure can't spill over into the next test
        // on the same server.
        house.Server.Troubles.Clear();
        Locator<AssetDB>.Set(null!);
        Locator<L10NSystem>.Set(null!);
    }

    [Fact]
    public void No_more_is_chosen_than_there_are_packs()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var sheet = Create<OpenSelectItemView>("Components/OpenSelectItem");
        // At least two entries are needed, since the test moves packs between two choices.
        var pack = Locators.DataSystem.Get<ItemPackInfos>().First(row => row.packType == PackType.Selection && row.entries.Count > 1);
        sheet.Setup(pack, 10);
        var cells = sheet.Owner.GetAllBelow<PackItemView>().Where(cell => cell.Owner.ActiveInHierarchy).ToList();
        Dictionary<string, int> opened = [];
        sheet.onOpenPackEvent.Add(choices => opened = choices);

        sheet.OnClickSelectItem(cells[0]);
        for (var i = 0; i < 4; i++)
        {
            sheet.quantitySelector.Increase();
        }
        // With only one kind chosen, the limit stays at all 10 packs, however many of them are
        // already used for it.
        Assert.Equal(10, sheet.quantitySelector.Max);
        sheet.OnClickSelectItem(cells[1]);
        // The second choice starts at 0 and may take what the first has left: 10 - 4 = 6.
        Assert.Equal((0, 6), (sheet.quantitySelector.Value, sheet.quantitySelector.Max));
        sheet.quantitySelector.Increase();
        sheet.OnClickRemoveSelectedItem(cells[0].item.id);
        // Removing the first choice gives its 4 packs back, so the limit rises from 6 to 10, while
        // the second choice keeps its 1.
        Assert.Equal((1, 10), (sheet.quantitySelector.Value, sheet.quantitySelector.Max));
        sheet.OnClickOpenSelectedItems();
        Assert.Equal((cells[1].item.id, 1), (opened.Single().Key, opened.Single().Value));
        sheet.quantitySelector.Decrease();
        sheet.OnClickOpenSelectedItems();
        // The event must come even when nothing is chosen, or the dictionary would still hold the
        // earlier choice. A quantity of 0 is left out instead of being passed on as an entry.
        Assert.Empty(opened);
    }

    [Fact]
    public void Who_could_not_open_a_pack_goes_on_with_what_he_chose()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.UnlockOneItemForTest("selection_class_material_01", 2));
        // The items are given as a function, so the view can look them up anew after the stock has
        // changed.
        UIManager.Open(UINames.Home.Inventory, new InventoryView.ViewData { items = () => [GameServerAPI.UserItems.Find("selection_class_material_01")] });
        client.Settle();
        var bag = (InventoryView)UIManager.GetCurrentView();
        bag.OnClickUseItem();
        var sheet = bag.openSelectItemView;
        sheet.OnClickSelectItem(sheet.Owner.GetAllBelow<PackItemView>().First(cell => cell.Owner.ActiveInHierarchy));
        sheet.quantitySelector.Increase();
        house.Server.Troubles.Fail("claim-selection-pack");
        sheet.OnClickOpenSelectedItems();
        // The failure shows itself as a view on the system layer; waiting for it makes sure that
        // the answer has been handled before the sheet is checked.
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) != null);
        Assert.Equal((true, true), (sheet.Owner.Active, sheet.buttonOpen.Interactable));

        house.Server.Troubles.Clear();
        // Nothing is chosen again here: the choice made before the failure must still be there and
        // go through. One of the two packs is then left, so the failed attempt has cost nothing.
        sheet.OnClickOpenSelectedItems();
        Frames.RunUntil(client.Host, () => !sheet.Owner.Active);
        Assert.Equal(1, bag.itemDetail.userItem.quantity);
    }

    [Fact]
    public void Dust_is_opened_once_there_is_enough_for_a_pack()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.UnlockOneItemForTest("stardust", 39));
        UIManager.Open(UINames.Home.Inventory, new InventoryView.ViewData { items = () => [GameServerAPI.UserItems.Find("stardust")] });
        client.Settle();
        var bag = (InventoryView)UIManager.GetCurrentView();
        Assert.False(bag.buttonUseItem.Interactable);
        // The 40th piece makes the pack full. The bag stays open meanwhile, so its button has to
        // follow the changed stock by itself.
        client.Do(FluxActions.UnlockOneItemForTest("stardust", 1));
        client.Settle();
        Assert.True(bag.buttonUseItem.Interactable);
    }

    [Fact]
    public void Another_pocket_of_the_bag_begins_at_its_top()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.UnlockAllItemsForTest());
        UIManager.Open(UINames.Home.Inventory);
        client.Settle();
        var bag = (InventoryView)UIManager.GetCurrentView();
        var things = bag.listUserItemView.Owner.GetBelow<ScrollRect>()!;
        foreach (var pocket in new[] { "Special", "Material" })
        {
            bag.Owner.GetAllBelow<CategoryToggle>().Single(tab => tab.Owner.Name == pocket).toggle.IsOn = true;
            Assert.Equal(1, things.VerticalPosition);
            // Scrolls to the bottom (1 is the top, 0 the bottom), so the next pocket passes only
            // if switching moves the list back up.
            things.VerticalPosition = 0;
        }
    }

    /// <summary>
    /// The rows are filled as evenly as possible: 7 with at most 5 gives 4 and 3, not 5 and 2. The
    /// limit is not strict, though: 10 with a limit of 2 gives rows of 3.
    /// </summary>
    [Theory]
    [InlineData(10, 5, "5 5")]
    [InlineData(7, 5, "4 3")]
    [InlineData(3, 1, "1 1 1")]
    [InlineData(10, 2, "3 3 3 1")]
    public void What_was_crafted_lies_in_even_rows(int total, int most, string rows)
    {
        var reveal = new SceneObject("Reveal").Add<CraftingRewardsView>();
        reveal.maxItemPerLine = most;
        var places = reveal.GetItemTargetPositions(total);
        // Grouping compares Y exactly, so all places of a row must get the very same value and not
        // one that is merely close.
        var lines = places.GroupBy(place => place.Y).ToList();
        Assert.Equal(rows, string.Join(' ', lines.Select(line => line.Count())));
        // The places of a row must lie evenly around 0, so their X values cancel out; the check
        // below asks the same of the heights of the rows.
        Assert.All(lines, line => Assert.Equal(0, line.Sum(place => place.X), .01f));
        Assert.Equal(0, lines.Sum(line => line.Key), .01f);
    }

    /// <summary>Who skips ahead with a double click wants to see what he made, too.</summary>
    [Fact]
    public void What_was_crafted_stays_until_a_click_of_its_own()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        UIManager.Open(UINames.Home.CraftingRewardVFX, new CraftingRewardsView.ViewData { items = [new() { itemID = "gold", quantity = 1 }] });
        var reveal = UIManager.GetCurrentView();
        client.Host.Step(.5);
        Input.Script(new MouseMoved(new(9, 9)));
        // Two clicks .05 seconds apart make a double click, which must not close the view. After
        // another half second a click counts on its own and closes it.
        Click();
        Click();
        Assert.True(reveal.IsOpen);
        client.Host.Step(.5);
        Click();
        Assert.False(reveal.IsOpen);

        void Click()
        {
            Input.Script(new MouseDown());
            Input.Script(new MouseUp());
            client.Host.Step(.05);
        }
    }

    [Fact]
    public void Helpers_mark_the_odds_that_they_raise()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var odds = Templates.Create("NewUI/CraftingV2", new SceneObject("Canvas").Add<Canvas>().Owner)!.GetBelow<CraftOddsView>(inactive: true)!;
        var recipe = Locators.DataSystem.Get<RecipeMaterialInfos>().Get("craft_simple");
        odds.Show(recipe, []);
        // Two sets of odds stand side by side, each adding up to 100: 50 + 50, and 74 + 22 + 3.7 +
        // 0.3.
        Assert.Equal("50.00% 50.00% 74.00% 22.00% 3.70% 0.30%", string.Join(' ', Rates().Take(6).Select(rate => rate.tmpRate.Text)));
        Assert.Equal((true, "0/40", ""), (odds.pity.Active, odds.pityText.Text, Marks()));
        odds.Show(recipe, ["lure_beast"]);
        // Marks joins the signs of all visible rates, so a plain "Up" means that one rate is
        // raised and none is lowered.
        Assert.Equal("Up", Marks());

        // Evaluated anew at each use, so it sees the rates as the latest Show left them. Inactive
        // objects are searched too, and then only those switched on themselves are kept, whatever
        // the state of their parents.
        IEnumerable<RecipeRateView> Rates() => odds.Owner.GetAllBelow<RecipeRateView>(inactive: true).Where(rate => rate.Owner.Active);
        string Marks() => string.Concat(Rates().Select(rate => rate.iconUp.Active ? "Up" : rate.iconDown.Active ? "Down" : ""));
    }

    private static T Create<T>(string template)
        where T : Component
    {
        var it = Templates.Create(template, new SceneObject("Canvas").Add<Canvas>().Owner)!;
        it.Active = true;
        return it.Get<T>()!;
    }
}
