/*
 * Changes a creature's parts through MetamorphDetailView and its Model, and checks price, chance,
 * warning and outcome. A test creates a creature on the server, loads it into the client and picks
 * a target part, either on the model directly or by answering the question of an open popup. After
 * a request the creature is looked up again and given to Setup, because the model has to start
 * from its new parts. Question reaches the choice the top popup waits for, and Describe puts the
 * whole price into one line.
 */
using System.Linq;
using System.Net.Http;
using Core;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>Changes of a creature against a real server.</summary>
public sealed class MetamorphTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void A_part_changes_for_a_price_and_changes_back_for_a_fee()
    {
        using var speech = new Speech(("metamorph_confirm_text", "?"), ("metamorph_confirm_notice", "!"));
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // Gives the player the materials, currencies and tickets that the changes below use up.
        client.Do(FluxActions.UnlockAllItemsForTest());
        var genes = CreatureTests.Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", skin: 1, bodySkin: 1);
        using var http = new HttpClient();
        http.DefaultRequestHeaders.Authorization = new("Bearer", GameServerAPI.LoginState.accessToken);
        // Creates the creature on the server directly, with the token of the logged-in player. The
        // client knows nothing of it until LoadAll has run.
        client.Wait(http.PostAsync($"{house.Server.Address}/game/v2/rpc/users/{GameServerAPI.LoginState.userID}/cheats/mobus", new StringContent(Json.Plain.Write(new { genes = new[] { genes } }), null, "application/json")));
        client.Wait(MobusLoader.LoadAll());
        var model = new MetamorphDetailView.Model();
        model.Setup(GameServerAPI.MobusData.Items.First(mobu => mobu.IsKavri() && mobu.IsCollectible()));
        // This object is kept to the end of the model's part of the test. Setup fills it again,
        // which is why the later checks read data without fetching it anew.
        var data = model.PartData;
        model.MorphData = data;
        // With no target chosen the rate is 65 and nothing has to be paid.
        Assert.Equal((false, 65, 0), (data.HasMorphObject, data.Rate, data.RequiredCurrencies.Count));

        data.SetToPart(new() { @class = MobuClass.Bird, type = PartType.Eyes, index = 4, value = 4, stage = 1 });
        // Lowering the rate at the start must leave the assurance at 0 and not take it below.
        data.AddRate(-5);
        Assert.Equal(0, data.AssuranceRate);
        // Nine steps of 5 would add 45, and 65 + 45 is 110, yet the rate has to stop at 100. With
        // a full rate the result of the request below is not left to chance.
        for (var i = 0; i < 9; i++)
        {
            data.AddRate(5);
        }
        Assert.Equal("essence_bird 6, essence_plant 4; gold 700, qtl 4; 100% ticket_morph", Describe(data));
        Assert.False(TellsOfWorn());
        // A rune of the creature's own class is put on, so that the change has something to take
        // off.
        var rune = Locators.DataSystem.Get<RuneInfos>().Items.First(rune => rune.@class == model.Mobu.@class);
        client.Do(FluxActions.UpsertMobuConfig(model.Mobu.PackedId, new(model.Mobu) { runes = [rune.itemId] }));
        Assert.True(TellsOfWorn());
        client.Wait(model.RequestAsync());
        // The rune is gone after the change, so the same question no longer warns.
        Assert.False(TellsOfWorn());
        model.Setup(GameServerAPI.MobusData.FindKavriById(model.Mobu.id));
        // The eyes are now the bird part and count as the one changed part of the creature.
        Assert.Equal((MobuClass.Bird, true, 1), (data.FromPart.@class, data.FromPart.isMorphed, data.TotalMorph));

        data.SetToPart(data.TovrenPart);
        // The way back costs no materials and needs no ticket, so the first field and the end of
        // the line are empty.
        Assert.Equal((true, "; qtl 2; 65% "), (data.IsReverting, Describe(data)));
        client.Wait(model.RequestAsync());
        Assert.Equal(0, GameServerAPI.MobusData.FindKavriById(model.Mobu.id).GetTotalMorphedPart());

        model.Setup(GameServerAPI.MobusData.FindKavriById(model.Mobu.id));
        data.SetToPart(new() { @class = MobuClass.Bird, type = PartType.Eyes, index = 4, value = 4, stage = 1 });
        // Pays with the ticket this time, where the first change raised the rate step by step.
        model.UseTicket = true;
        client.Wait(model.RequestAsync());
        // The screen goes on with what the creature is then.
        Locator<AssetDB>.Set(new());
        UIManager.Open(UINames.Metamorph.Detail, new MetamorphDetailView.ViewData { mobuData = GameServerAPI.MobusData.FindKavriById(model.Mobu.id) });
        var view = (MetamorphDetailView)UIManager.GetTopView(LayerType.Panel);
        // Picks beast, plant and beast again. Plant with value 2 matches the first part of the
        // genes, so the middle pick is the way back.
        foreach (var mobuClass in new[] { MobuClass.Beast, MobuClass.Plant, MobuClass.Beast })
        {
            view.OnPickCard();
            // Answers the open question as a tap on a card would.
            Question<CardInfo>().Complete(new() { partClass = mobuClass, partType = PartType.Eyes, partValue = 2, stage = 1 });
            client.Settle();
            // Takes over the screen's own model from the question. The steps below must act on
            // what the view shows, not on the model the test made for itself.
            model = Question<CardInfo>().Model;
            UIManager.GetTopView(LayerType.Popup).Hide();
        }
        // A look at the way back has not put the ticket away.
        Assert.True(view.tglUseTicket.IsOn);
        model.PartData.SetToPart(model.PartData.TovrenPart);
        view.OnMorphClicked();
        // The click only asks for confirmation; the change goes out with this yes.
        Question<bool>().Complete(true);
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is MetamorphResultPopup);
        Assert.Equal((0, false), (model.PartData.TotalMorph, model.PartData.HasMorphObject));

        // Opens the confirmation for the present model, reads whether it warns of worn things, and
        // closes it without an answer. So it can be called between steps without changing the
        // creature.
        bool TellsOfWorn()
        {
            UIManager.Open(UINames.Metamorph.MorphConfirm, new MetamorphDetailView.Choice<bool>(model));
            client.Settle();
            var popup = (MetamorphConfirmPopup)UIManager.GetTopView(LayerType.Popup);
            var tells = popup.takesOff.Active;
            popup.OnClickClose();
            return tells;
        }
    }

    [Fact]
    public void Boxes_are_opened_for_materials_only_when_the_price_can_be_paid()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        client.Wait(Locators.GameAPIService.CreateMobu(CreatureTests.Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", skin: 1, bodySkin: 1)));
        client.Wait(MobusLoader.LoadAll());
        // The boxes can stand in for missing materials, but they do not give the qtl that the
        // price also asks for.
        client.Do(FluxActions.UnlockOneItemForTest("selection_class_material_01", 20));
        UIManager.Open(UINames.Metamorph.Detail, new MetamorphDetailView.ViewData { mobuData = GameServerAPI.MobusData.Items.First(mobu => mobu.IsCollectible()) });
        var view = (MetamorphDetailView)UIManager.GetTopView(LayerType.Panel);
        view.OnPickCard();
        Question<CardInfo>().Complete(new() { partClass = MobuClass.Bird, partType = PartType.Eyes, partValue = 2, stage = 1 });
        UIManager.GetTopView(LayerType.Popup).Hide();
        client.Settle();

        view.OnMorphClicked();
        // The materials could be had from the boxes, but the qtl is missing, so no conversion may
        // be offered.
        Assert.IsNotType<MaterialConversionPopup>(UIManager.GetTopView(LayerType.Popup));
        // Four qtl is what a change to a bird part costs, as the price in the test above shows.
        client.Do(FluxActions.UnlockOneItemForTest("qtl", 4));
        view.OnMorphClicked();
        Assert.IsType<MaterialConversionPopup>(UIManager.GetTopView(LayerType.Popup));
    }

    /// <summary>
    /// The cast fails when the top popup asks for another type of answer, so each use also checks
    /// that the expected question is open.
    /// </summary>
    private static MetamorphDetailView.Choice<T> Question<T>() => (MetamorphDetailView.Choice<T>)UIManager.GetTopView(LayerType.Popup).viewProperty.Data;

    /// <summary>
    /// Writes materials, currencies, then rate and ticket, parted by semicolons. An empty list
    /// leaves its place empty, as in "; qtl 2; 65% " for a way back.
    /// </summary>
    private static string Describe(MorphData data) =>
        $"{string.Join(", ", data.RequiredMaterials.Select(item => $"{item.Key} {item.Value}"))}; {string.Join(", ", data.RequiredCurrencies.Select(item => $"{item.Key} {item.Value}"))}; {data.Rate}% {data.MorphTicket}";
}
