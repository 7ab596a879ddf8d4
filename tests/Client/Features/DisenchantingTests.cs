/*
 * Checks what the player gets for disenchanting runes and charms. One test picks items in the mass
 * view, confirms on a real server and compares the gains with the promise in the popup. The other
 * computes the yield alone, with its own clock, seasons and item packs, to show how the age of a
 * season cuts it.
 */
using System;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class DisenchantingTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void The_player_gets_what_he_was_promised_and_keeps_what_is_worn()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // Reduces the labels to the bare number, so that their text can be parsed below.
        using var speech = new Speech(("rune_selected", "{number}"), ("charm_selected", "{number}"), ("select_number", "{number}"), ("disenchant_confirm", "?"));
        Locator<AssetDB>.Set(new());
        var rune = Locators.DataSystem.Get<RuneInfos>().First(row => row.Item().rarity == Rarity.Rare && row.@class == MobuClass.None);
        var charm = Locators.DataSystem.Get<CharmInfos>().First(row => row.Item().rarity == Rarity.Epic);
        client.Do(FluxActions.UnlockListItemsForTest([rune.itemId, charm.itemId], 5));
        // One of the five runes is worn now and must survive the mass disenchanting.
        client.Do(FluxActions.UpsertMobuConfig(GameServerAPI.MobusData.Items.First().Id, new() { runes = [rune.itemId] }));

        UIManager.Open(UINames.Home.Disenchanting);
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is DisenchantingView { Active: true });
        var view = (DisenchantingView)UIManager.GetCurrentView();
        view.OnClickMassDisenchant();
        var many = (MassDisenchantingView)UIManager.GetCurrentView();
        var rare = many.Owner.GetAllBelow<RarityFilterView>().Single(row => row.Rarity == Rarity.Rare);
        Assert.Equal(5, rare.Max);
        rare.buttonAll.Click.Invoke();
        var withoutRare = int.Parse(many.txtRunes.Text, CultureInfo.InvariantCulture);
        rare.OnClick_Decrease();
        rare.buttonNone.Click.Invoke();
        // Go by the count and not by the button names: it is lower after buttonAll, and 4 higher
        // once buttonNone is clicked. Four matches the five granted runes less the worn one.
        Assert.Equal(withoutRare + 4, int.Parse(many.txtRunes.Text, CultureInfo.InvariantCulture));
        many.OnClickConfirm();

        view.OnClickDisenchant();
        var question = (DisenchantConfirmPopup)UIManager.GetCurrentView();
        var promised = ((DisenchantConfirmPopup.ViewData)question.viewProperty.Data).items;
        // ToList fixes the amounts now. A lazy query would read them only in the comparison, after
        // the gains have arrived.
        var before = promised.Select(item => GameServerAPI.UserItems.GetQuantity(item.itemID)).ToList();
        Assert.NotEmpty(promised);
        question.OnClick_Yes();
        // Waits for the server's answer and for the end of the waiting state, so the stores are up
        // to date when they are compared.
        Frames.RunUntil(client.Host, () => client.Count("disenchant 200") == 1 && !UIManager.IsWaiting);
        Assert.Equal(promised.Select((item, i) => before[i] + item.quantity), promised.Select(item => GameServerAPI.UserItems.GetQuantity(item.itemID)));
        // The worn rune stays, and the charms, which nobody wears, are gone.
        Assert.Equal((1, 0), (rune.GetQuantity(), GameServerAPI.UserItems.GetQuantity(charm.itemId)));
        Assert.False(view.buttonDisenchant.Interactable);
    }

    /// <summary>
    /// The clock stands in season 3, so no season, the coming one and the current one give the full
    /// 30. One season back loses 90% and leaves 3; two back lose 95%, which leaves 1.5 and is cut
    /// to 1.
    /// </summary>
    [Theory]
    [InlineData(-1, null, 30)]
    [InlineData(4, null, 30)]
    [InlineData(3, null, 30)]
    [InlineData(2, "90%", 3)]
    [InlineData(1, "95%", 1)]
    public void Past_seasons_give_less(int season, string? reduction, int expected)
    {
        using var host = new Host();
        // Clock, constants and data are static, so they are kept here and restored even if the
        // check fails.
        var (clock, data, env) = (Time.Provider, Locator<DataSystem>.Instance, HttpConstants.Current);
        try
        {
            Time.Provider = new SteppedClock(DateTimeOffset.Parse("2026-03-05Z", CultureInfo.InvariantCulture));
            HttpConstants.Current = new();
            Locator<DataSystem>.Set(new DataSystem());
            foreach (var month in Enumerable.Range(1, 4))
            {
                Locators.DataSystem.Get<SeasonInfos>().Add(new() { id = month, startDate = new(2026, month, 1, 0, 0, 0, DateTimeKind.Utc), endDate = new(2026, month, 28, 0, 0, 0, DateTimeKind.Utc) });
            }
            Locators.DataSystem.Get<ItemInfos>().Add(new() { id = "rune" });
            Locators.DataSystem.Get<RuneDisenchantInfos>().Add(new() { rarity = "Common", result = "pack" });
            // Single below allows only one gain, so the Qtl entry must not show up in the yield,
            // although its rate is 100 too.
            Locators.DataSystem.Get<ItemPackInfos>().Add(new() { id = "pack", entries = [new() { itemId = "dust", rate = 100, minQuantity = 30 }, new() { itemId = ItemIds.Qtl, rate = 100, minQuantity = 1 }] });
            var gains = DisenchantYield.Of([(new RuneInfo { itemId = "rune", seasonId = season }, 2)]);
            // Rounding comes before the count of two: for season 1 each rune gives 1 and both give
            // 2, where 5% of 60 would be 3.
            Assert.Equal((reduction, "dust", 2 * expected), (DisenchantYield.GetReduction(season), gains.Single().itemID, gains.Single().quantity));
        }
        finally
        {
            (Time.Provider, HttpConstants.Current) = (clock, env);
            Locator<DataSystem>.Set(data);
        }
    }
}
