/*
 * Tests widgets around runes, items, seasons and creatures, along with two plain rules: when
 * equipment expires and which opponents ask riddles. Widgets are created from templates or opened
 * through UIManager, fed with data, and judged by their labels and events. Tests that need stock
 * or game data log in to the shared server; the others make do with a bare Host. Services, game
 * data and clock sit in static places, so tests that replace them without a client put them back
 * in a finally block.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Home.RoguelikePVE;
using Mobu.Crafting;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class CollectionWidgetTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>
    /// A single rank is worded as a top place, and -1 as the upper end stands for a range without
    /// an end. Ranks from a thousand on are written with a separator.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "Top 1")]
    [InlineData(501, 2000, "Rank 501 - 2,000")]
    [InlineData(2001, -1, "Rank 2,001 and below")]
    public void The_ranks_of_a_reward_are_named(int from, int to, string expected)
    {
        using var host = new Host();
        string[] terms = ["season_end_rank_top", "season_end_rank", "season_end_rank_lowest"];
        Locator<L10NSystem>.Set(new());
        try
        {
            // Texts belong to keys by position: the first text is that of "season_end_rank_top",
            // and so on. Changing the order of one list alone would mix them up.
            Locator<L10NSystem>.Instance.Init(new() { keys = [.. terms], languageInfos = [new() { code = LanguageCode.en, texts = ["Top {top}", "Rank {from} - {to}", "Rank {from} and below"] }] });
            var view = Templates.Create("Components/SeasonEndReward")!.Get<SeasonEndRewardView>()!;
            view.Setup(new() { rankFrom = from, rankTo = to }, []);
            Assert.Equal(expected, view.tmpRanks.Text);
        }
        finally
        {
            Locator<L10NSystem>.Set(null!);
        }
    }

    [Fact]
    public void Each_rune_of_a_mass_upgrade_lists_its_own_materials()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var control = Templates.Create("Components/MassUpgrade")!.Get<MassUpgradeControl>()!;
        // The comparison with true is needed because upgradeRefId may be null, and then the whole
        // expression is null as well.
        var runes = Locators.DataSystem.Get<RuneInfos>().Where(rune => rune.upgradeRefId?.EndsWith("offensive_1") == true).Take(2).ToArray();
        var needed = runes[0].GetUpgradeInfo().GetUpgradeRequiredMaterials();
        control.Select(runes[0]);
        control.Select(runes[1]);
        // Selecting a rune a second time must neither add it twice, nor deselect it, nor move it
        // to the end.
        control.Select(runes[0]);
        Assert.Equal(runes, control.SelectedRunes);
        string[] Shown() => control.Owner.GetAllBelow<GainedItemView>().Select(view => string.Join(" ", view.Owner.GetAllBelow<Label>().Select(label => label.Text).Prepend(view.Item.id))).ToArray();
        // Each material shows how much is held and how much would be left after the upgrade; the
        // latter falls below zero when there is too little.
        var expected = needed.Select(item => (item, held: GameServerAPI.UserItems.GetQuantity(item.itemID)))
            .Select(it => $"{it.item.itemID} {it.held.Format()} {(it.held - it.item.quantity).Format()}").ToArray();
        Assert.NotEmpty(expected);
        // The materials are listed once per rune and not summed up. This expectation also needs
        // both runes to have the same requirements, as only those of the first are looked up.
        Assert.Equal([.. expected, .. expected], Shown());
        control.Deselect(runes[0]);
        // Deselecting a rune that is no longer selected must change nothing.
        control.Deselect(runes[0]);
        Assert.Equal(expected, Shown());

        var told = "";
        control.SelectSuitableEvent.Add(() => told += "select ");
        control.DeselectAllEvent.Add(() => told += "deselect ");
        control.UpgradeAllEvent.Add(() => told += "upgrade");
        control.Owner.GetAllBelow<Button>().ForEach(button => button.Click.Invoke());
        // The buttons are clicked in the order in which they lie in the template, so this checks
        // their order as well as which event each one raises.
        Assert.Equal("select deselect upgrade", told);
    }

    [Fact]
    public void A_mass_upgrade_that_makes_a_single_rune_names_it()
    {
        // The two descriptions differ in wording, so the text shown tells which of them was taken.
        using var speech = new Speech(("upgrade_rune_confirm_desc", "{from_num} into {to_num} rare"), ("upgrade_runes_confirm_desc", "{from_num} into {to_num} better ones"), ("upgrade_rune_chance", "{rate}"), ("upgrades_selected", "{number}"));
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        var runes = Locators.DataSystem.Get<RuneInfos>().Where(rune => rune.upgradeRefId?.EndsWith("offensive_1") == true).Take(2).ToArray();
        // Grants just enough copies for one upgrade of the first rune. Although two are selected,
        // only one rune can be made, so the text for a single one is due: 3 copies into 1.
        client.Do(FluxActions.UnlockOneItemForTest(runes[0].itemId, runes[0].GetUpgradeInfo().copyRequired));
        UIManager.Open(UINames.Home.RuneCollection, new RuneCollectionView.ViewData { viewMode = RuneCollectionView.ViewMode.Upgrade });
        var view = (RuneCollectionView)UIManager.GetTopView(LayerType.Panel);
        view.severalAtOnce.IsOn = true;
        // Of the second one there are no copies.
        Array.ForEach(runes, view.massUpgrade.Select);
        view.massUpgrade.UpgradeAllEvent.Invoke();
        client.Host.Step();
        Assert.Equal("3 into 1 rare", Scenes.Find<RuneUpgradeConfirmPopup>()!.description.Text);
    }

    [Fact]
    public void A_list_of_items_is_filtered_searched_and_chosen_from()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech();
        Locator<AssetDB>.Set(new());
        var list = Templates.Create("Components/SeasonEndReward")!.GetBelow<ListUserItemView>()!;
        var pack = Locators.DataSystem.Get<ItemInfos>().First(item => item.category == ItemCategory.Pack).id;
        List<UserItem> items = [new() { itemID = "gold", quantity = 1 }, new() { itemID = pack, quantity = 2 }, new() { itemID = "gone", quantity = 3 }];
        var chosen = new List<string?>();
        list.OnItemChanged.Add(view => chosen.Add(view?.item.id));
        // With this set, the second SelectFirstItem below reports nothing, as the same item is
        // already chosen.
        list.isIgnoreSelectSameItem = true;
        list.Setup(items, selectable: true);
        // Items show before any filter is set even if their id is not a known one, such as "gone".
        // Once filters have been used and cleared, it stays out.
        Assert.Equal("gold gone " + pack, Shown());
        list.SetCategory(ItemCategory.Pack);
        Assert.Equal(pack, Shown());
        list.SelectFirstItem();
        list.SelectFirstItem();
        list.SetSearchText("no such thing");
        Assert.Equal("", Shown());
        Assert.Null(list.SelectFirstItem());
        // When the search leaves nothing to choose, the loss of the choice is reported exactly
        // once, as null.
        Assert.Equal([pack, null], chosen);
        list.ClearFilter();
        // Part of the name is enough for the search, and case doesn't matter.
        list.SetSearchText("GOL");
        Assert.Equal("gold", Shown());
        list.ClearFilter();
        Assert.Equal("gold " + pack, Shown());

        string Shown()
        {
            // The list has to catch up with changed filters before IsShowing is asked. The ids are
            // then sorted, so the result doesn't depend on the order of the list.
            list.RefreshIfChanged();
            return string.Join(" ", items.Where(list.IsShowing).Select(item => item.itemID).Order());
        }
    }

    /// <summary>
    /// The three days lie within season 1, in the pause after it, and within season 2. Equipment of
    /// season 1 outlives its end on February 10 and expires only when season 2 has begun on March
    /// 1.
    /// </summary>
    [Theory]
    [InlineData("2026-02-05", "")]
    [InlineData("2026-02-15", "")]
    [InlineData("2026-03-05", "old")]
    public void Equipment_lasts_until_the_next_season_begins(string today, string expected)
    {
        using var host = new Host();
        // Both are kept so that the finally block can give back the clock and the data found here.
        var (clock, data) = (Time.Provider, Locator<DataSystem>.Instance);
        try
        {
            // The Z marks the date as UTC, like those of the seasons, so the time zone of the
            // machine can't shift the result.
            Time.Provider = new SteppedClock(DateTimeOffset.Parse(today + "Z", CultureInfo.InvariantCulture));
            Locator<DataSystem>.Set(new DataSystem());
            foreach (var (id, start, end) in new[] { (1, "2026-02-01Z", "2026-02-10Z"), (2, "2026-03-01Z", "2026-03-10Z") })
            {
                Locators.DataSystem.Get<SeasonInfos>().Add(new() { id = id, startDate = DateTimeOffset.Parse(start, CultureInfo.InvariantCulture).UtcDateTime, endDate = DateTimeOffset.Parse(end, CultureInfo.InvariantCulture).UtcDateTime });
            }
            Locators.DataSystem.Get<RuneInfos>().Add(new() { itemId = "old", seasonId = 1 });
            Locators.DataSystem.Get<CharmInfos>().Add(new() { itemId = "new", seasonId = 2 });
            Locators.DataSystem.Get<CharmInfos>().Add(new() { itemId = "lasting", seasonId = -1 });
            // Besides "old", none of these may count as expired: not equipment of a season still
            // to come, nor that with season -1, nor an unknown, empty or missing id.
            string?[] ids = ["old", "new", "lasting", "unknown", "", null];
            Assert.Equal(expected, string.Join(" ", ids.Where(UserItemService.instance.IsItemExpired)));
        }
        finally
        {
            Time.Provider = clock;
            Locator<DataSystem>.Set(data);
        }
    }

    [Fact]
    public void Only_creatures_that_the_player_has_get_a_row()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<Mobu2dPexilGenerator>.Set(new());
        var mobu = new MobuData { id = 77, mobuType = MobuType.kavri, userID = "me", name = "Fifteen letters" };
        GameServerAPI.MobusData.AddOrReplace(mobu);
        var row = Templates.Create("Components/MobusEquipItem")!.Get<MobusEquipItemView>()!;
        row.Setup(new() { mobuConfig = new(mobu) }, "rune", null);
        // The name has 15 characters and is cut to its first 12, followed by three dots.
        Assert.Equal(("Fifteen lett...", true), (row.mobuName.Text, row.Owner.Active));
        // No creature with the id 78 was added, so the row that was just visible has to hide
        // itself.
        row.Setup(new() { mobuConfig = new(78, MobuType.kavri, "me") }, "rune", null);
        Assert.False(row.Owner.Active);
    }

    /// <summary>
    /// What counts is the part before the first colon, and its case must match. In
    /// "Golem:DryadMage:1" the name stands second and doesn't count; null is allowed and gives
    /// false.
    /// </summary>
    [Theory]
    [InlineData("DryadMage:12", true)]
    [InlineData("dryadmage:12", false)]
    [InlineData("Golem:DryadMage:1", false)]
    [InlineData(null, false)]
    public void Some_opponents_ask_riddles(string? packedId, bool asks) => Assert.Equal(asks, RoguelikeConfig.IsRiddlerFighter(packedId));
}
