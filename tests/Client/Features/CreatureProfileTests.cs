/*
 * Drives the creature profile, its treats popup and the evolution screen through a RunningClient
 * against a real server. A typical test logs in, loads the game, grants items, opens a view,
 * clicks, lets the client settle and then compares the view with the GameServerAPI stores. Open,
 * Worn and LogInToChain hold the repeated steps. The tests share one RealServerHouse, whose
 * Troubles can slow, fail, garble or swallow answers, so Dispose clears them before the next test.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Home.HomePvE;
using Mobu.Evolution;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>A creature's profile against a real server.</summary>
public sealed class CreatureProfileTests : IClassFixture<RealServerHouse>, IDisposable
{
    /// <summary>
    /// xUnit builds one house for the class but a new instance of this class for each test, so what
    /// a test leaves on the server can meet the next one.
    /// </summary>
    private readonly RealServerHouse house;

    public CreatureProfileTests(RealServerHouse house)
    {
        this.house = house;
        Locator<AssetDB>.Set(new());
        Locator<L10NSystem>.Set(new());
        Locator<L10NSystem>.Instance.Init(new() { languageInfos = [new() { code = LanguageCode.en }] });
    }

    public void Dispose()
    {
        // The server outlives the test, and a trouble left on would hit requests of the next one.
        house.Server.Troubles.Clear();
        Locator<AssetDB>.Set(null!);
        Locator<L10NSystem>.Set(null!);
    }

    [Fact]
    public void What_a_creature_wears_is_kept_and_comes_back_when_the_server_refuses()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var mobu = GameServerAPI.MobusData.Items[0];
        var rune = Locators.DataSystem.Get<RuneInfos>().First(row => row.@class == MobuClass.None && row.seasonId < 0);
        var charm = Locators.DataSystem.Get<CharmInfos>().First(row => row.@class == MobuClass.None && row.seasonId < 0);
        client.Do(FluxActions.UnlockListItemsForTest([rune.itemId, charm.itemId], 1));

        var profile = Open(client, new() { mobuData = mobu, runeToEquip = rune });
        profile.OnClickEquipRune();
        client.Settle();
        // A change that the server accepts closes the profile, so the next step has to open it
        // again.
        Assert.False(profile.Active);
        Assert.Equal([rune.itemId], Worn(mobu)!.runes);

        profile = Open(client, new() { mobuData = mobu, charmToEquip = charm });
        Assert.Equal((false, false), (profile.lessonOnRunes.Active, profile.lessonOnCharms.Active));
        var slot = profile.enhanceMobu.slots[1];
        Assert.True(slot.press.IsInteractable);
        // With charmToEquip given, a click on the slot is enough to equip. The wait ends as soon
        // as the config has the charm, and the checks on the slots come before Settle, after which
        // the profile is closed.
        slot.press.Click.Invoke();
        Frames.RunUntil(client.Host, () => Worn(mobu)!.charmPoints.Count > 0);
        Assert.Equal((charm.itemId, charm.potentialPoint), (Worn(mobu)!.charmPoints[PartType.Mouth].charm, Worn(mobu)!.charmPoints[PartType.Mouth].points.Values.Sum()));
        // One copy was granted and it is worn now, so neither the same slot nor another one may
        // take it.
        Assert.Equal((false, false), (profile.enhanceMobu.IsValidToEquipCharm(slot).isValid, profile.enhanceMobu.IsValidToEquipCharm(profile.enhanceMobu.slots[3]).isValid));
        client.Settle();
        Assert.False(profile.Active);

        // Nobody has this one.
        profile = Open(client, new() { mobuData = mobu, runeToEquip = Locators.DataSystem.Get<RuneInfos>().First(row => row.@class == MobuClass.None && row != rune) });
        profile.OnClickEquipRune();
        client.Settle();
        // After a refusal the profile stays open and shows the rune that was worn before, and the
        // stored config still has just that one.
        Assert.Equal((true, true), (profile.Active, profile.runeView.Owner.Active));
        Assert.Equal((rune.itemId, rune.itemId), (profile.runeView.runeInfo.itemId, Assert.Single(Worn(mobu)!.runes)));
    }

    [Fact]
    public void Treats_promise_what_they_bring_under_a_blessing()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Wait(Locators.GameAPIService.CreateMobu(CreatureTests.Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", skin: 1, bodySkin: 1)));
        // The new creature is only on the server until LoadAll brings it into MobusData, where the
        // next line looks for it.
        Assert.True(client.Wait(MobusLoader.LoadAll()));
        var mobu = GameServerAPI.MobusData.Items.First(mobu => mobu.IsKavri());
        client.Do(FluxActions.UnlockListItemsForTest(["booster_growth", "mxp_potion_small"], 1));
        client.Do(FluxActions.ConsumePotion("booster_growth", 1, null, null));
        // The blessing comes from the booster that was just consumed. Its infos and the user's own
        // data must both be here before Setup works out the range for the label.
        client.Wait(Task.WhenAll(Locators.GameAPIService.GetBlessingInfos(), Locators.GameAPIService.GetUserBlessingData()));
        // The popup lies inactive below the profile, so the search has to include inactive
        // objects, and it is switched on by hand.
        var treats = Open(client, new() { mobuData = mobu }).GetBelow<UseXpPotionPopup>(inactive: true)!;
        treats.Owner.Active = true;
        treats.Setup(mobu);
        Assert.Equal("+75 - 120", treats.lableValues.Text);
    }

    [Fact]
    public void Answers_that_come_late_tell_the_truth_and_close_nothing_else()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var (mobu, other) = (GameServerAPI.MobusData.Items[0], GameServerAPI.MobusData.Items[1]);
        var rune = Locators.DataSystem.Get<RuneInfos>().First(row => row.@class == MobuClass.None && row.seasonId < 0);
        var unowned = Locators.DataSystem.Get<CharmInfos>().First(row => row.@class == MobuClass.None && GameServerAPI.UserItems.GetQuantity(row.itemId) == 0);
        client.Do(FluxActions.UnlockOneItemForTest(rune.itemId, 1));

        // There is no Settle after the click, so the answer arrives while the profile of another
        // creature is on top. It must change the first creature's config and leave the second
        // profile open.
        Open(client, new() { mobuData = mobu, runeToEquip = rune }).OnClickEquipRune();
        UIManager.Open(UINames.Home.MobuProfile, new MobuProfileView.ViewData { mobuData = other });
        client.Settle();
        Assert.Equal([rune.itemId], Worn(mobu)!.runes);
        Assert.Equal(other, Assert.IsType<MobuProfileView>(UIManager.GetTopView(LayerType.Panel)).mobuData);

        // The server agrees to the first change, and after it refuses the second.
        var profile = Open(client, new() { mobuData = mobu });
        // The delay keeps the first request unanswered while the second change is made, so the two
        // overlap.
        house.Server.Troubles.Slow("/configs", TimeSpan.FromSeconds(.7));
        profile.OnClickRemoveRune();
        client.Host.Step();
        profile.enhanceMobu.EquipCharmToSlot(profile.enhanceMobu.slots[1], unowned);
        client.Host.Step();
        client.Host.Step();
        client.Settle();
        // Only the refused change may be undone. Going back to the look from before both changes
        // would bring the removed rune back, though the server has already taken it off.
        Assert.Equal((0, false, null), (Worn(mobu)!.runes.Count, profile.runeView.Owner.Active, profile.enhanceMobu.slots[1].charmInfo));

        // It agrees, and nobody hears of it.
        house.Server.Troubles.Clear();
        // The server carries the change out but its answer gets lost, so the client can't take
        // silence for a refusal: the rune has to show as worn at the end.
        house.Server.Troubles.LoseAnswers($"/{mobu.id}/configs");
        profile = Open(client, new() { mobuData = mobu, runeToEquip = rune });
        profile.OnClickEquipRune();
        client.Settle();
        Assert.Equal((1, true), (Worn(mobu)!.runes.Count, profile.runeView.Owner.Active));
    }

    [Fact]
    public void Who_may_morph_is_asked_once_also_when_the_server_does_not_say()
    {
        using var client = new RunningClient(house.Server);
        client.Do(FluxActions.RegisterStep1("lender+silent@example.com", "Lantern1!"));
        client.Do(FluxActions.RegisterStep2("lender+silent@example.com", house.MailedCode()));
        client.Do(FluxActions.LoginByEmail("lender+silent@example.com", "Lantern1!"));
        client.LoadGame();
        // First throws if the account has no creature with a delegation, so the test depends on
        // what the server gives to this address.
        var mobu = GameServerAPI.MobusData.Items.First(creature => creature.HasDelegation());
        // Zero makes the permission look as if it had not been fetched yet, so that opening the
        // profile asks for it.
        mobu.ownership.morphPermissionFetchTime = 0;
        // The answer is well formed but doesn't mention the creature. The fetch time must be set
        // all the same, or the question would be asked again.
        house.Server.Troubles.TalkNonsense("/mobus/settings", """{"mobus":[]}""");
        Open(client, new() { mobuData = mobu });
        Frames.RunUntil(client.Host, () => client.Count("/mobus/settings") > 0 && mobu.ownership.morphPermissionFetchTime > 0);
        // The wait above ends with the first question; settling leaves room for a second one,
        // which the count then rules out.
        client.Settle();
        Assert.Equal(1, client.Count("/mobus/settings"));
    }

    [Fact]
    public void A_charm_fits_the_cards_whose_numbers_it_raises()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        foreach (var charm in Locators.DataSystem.Get<CharmInfos>())
        {
            // A sum above zero means that at least one bonus of the charm meets a number of the
            // card. With heal 2 and no other bonus, a card with healing 3 gives 6 and fits, while
            // one with healing 0 gives 0 and doesn't.
            var raised = Locators.DataSystem.Get<CardInfos>().Where(card => card.attack * charm.damage + card.defense * charm.shield + card.healing * charm.heal > 0);
            Assert.Equal(raised, Locators.DataSystem.Get<CardInfos>().Where(charm.FitsTags));
        }
    }

    [Fact]
    public void A_replaced_charm_frees_only_the_points_that_it_took_from_the_class()
    {
        using var client = LogInToChain("mixed");
        // The case needs a class with exactly one point, because the charms below cost two and so
        // can't be paid by that class alone.
        var mobu = GameServerAPI.MobusData.Items.First(creature => creature.GetTotalPPs().ContainsValue(1));
        var part = mobu.GetParts().Find(part => mobu.GetTotalPPs()[part.@class] == 1)!;
        var fitting = Locators.DataSystem.Get<CharmInfos>().Where(charm => charm.potentialPoint == 2 && charm.Fits(CardInfoDictionary.Find(part.abilityId, part.stage))).ToList();
        // Both charms cost 2 and fit the same card; they differ in class, which decides where
        // their points may come from.
        var (neutral, ofClass) = (fitting.Find(charm => charm.@class == MobuClass.None)!, fitting.Find(charm => charm.@class == part.@class)!);

        var cards = Open(client, new() { mobuData = mobu, charmToEquip = ofClass }).enhanceMobu;
        var slot = cards.slots.Find(slot => slot.partType == part.type)!;
        cards.EquipCharmToSlot(slot, neutral);
        // The neutral charm took 2 points, of which the class could give at most 1. Replacing it
        // therefore frees at most 1 point of the class, too few for the class charm that costs 2.
        // Counting both points as freed would wrongly let it in.
        Assert.Equal((neutral, 2, false), (slot.charmInfo, slot.charmPointData.points.Values.Sum(), cards.IsValidToEquip(slot).isValid));
    }

    [Fact]
    public void Who_gives_another_treat_gives_the_same_kind()
    {
        using var client = LogInToChain("treats");
        var mobu = GameServerAPI.MobusData.Items.First(creature => creature.IsKavri());
        // Two are granted and one is used, so there is another of the same kind left to give.
        client.Do(FluxActions.UnlockOneItemForTest("mxp_potion_medium", 2));
        var treats = Open(client, new() { mobuData = mobu }).useXpPotion;
        treats.Owner.Active = true;
        treats.OnItemClicked(treats.Owner.GetAllBelow<ItemView_Potion>().Find(cell => cell.Item?.id == "mxp_potion_medium")!);
        treats.OnClickUse();
        client.Settle();
        // Fetches the creature again, so that the check reads the experience that the server has
        // stored.
        client.Do(FluxActions.GetMyMobu(MobuType.kavri, mobu.id));
        Assert.True(GameServerAPI.MobusData.Find(mobu.PackedId).xp.totalGained > 0);
        // The range still belongs to the medium potion after the use, so the choice was kept.
        Assert.Equal("+200 - 300", treats.lableValues.Text);
    }

    [Fact]
    public void The_player_leafs_around_the_list()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var mobus = GameServerAPI.MobusData.Items.ToList();
        var profile = Open(client, new() { mobuData = mobus[^1], totalMobus = mobus });
        var seen = new List<MobuData> { profile.mobuData };
        profile.OnNext();
        seen.Add(profile.mobuData);
        profile.OnPrevious();
        profile.OnPrevious();
        seen.Add(profile.mobuData);
        // Starting on the last creature, one step forward wraps to the first; two steps back pass
        // the last again and end on the one before it.
        Assert.Equal([mobus[^1], mobus[0], mobus[^2]], seen);
        // Without totalMobus there is no list to leaf through, so the button is hidden.
        Assert.False(Open(client, new() { mobuData = mobus[0] }).buttonNext.Owner.Active);
    }

    [Fact]
    public void A_starter_grows_part_by_part_and_then_awakens()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.UnlockAllItemsForTest());
        var mobu = GameServerAPI.MobusData.Items.First(creature => creature.IsStarter());
        Utils.ShowMobuEvolution(mobu);
        client.Settle();
        var screen = (MobuEvolution)UIManager.GetTopView(LayerType.Panel);
        foreach (var part in mobu.parts.Select(part => part.type))
        {
            // Growing a part uses up materials, so they are granted anew in each round.
            client.Do(FluxActions.UnlockAllItemsForTest());
            // The card is searched by part type in each round and not kept, since the screen may
            // have been drawn anew after the last change.
            screen.OnCardClicked(screen.Owner.GetAllBelow<SimpleCard>().Find(card => card.Part.type == part)!);
            screen.OnClick_Promote();
            if (part == PartType.Horn)
            {
                // It grows also when nobody hears of it.
                house.Server.Troubles.LoseAnswers("/starter-mobus");
            }
            screen.OnClick_Evolve();
            client.Settle();
            // Ends the loss of answers that was set for the horn, so the next part gets its answer
            // again.
            house.Server.Troubles.Clear();
            Assert.Equal(1, Now().parts.Find(grown => grown.type == part)!.stage);
        }

        // It takes 30 essences, and boxes can give them.
        var (essence, box) = (GameServerAPI.UserItems.Find($"essence_{mobu.@class}".ToLowerInvariant()), GameServerAPI.UserItems.Find(HttpConstants.Current.common.evolveMaterialConvertBoxId));
        foreach (var (boxes, canAwaken) in new[] { (29, false), (30, true) })
        {
            (essence.quantity, box.quantity) = (0, boxes);
            // The quantities were written straight into the client's store, so the screen has to
            // be told to look again.
            screen.RefreshView();
            Assert.Equal(canAwaken, screen._awaken.Interactable);
        }
        // The loop changed only the client's numbers. The awakening is decided by the server, so
        // real items are granted before it.
        client.Do(FluxActions.UnlockAllItemsForTest());
        // Read before the click, because the promise has to be compared with the health that the
        // creature really gets.
        var promised = screen.Owner.GetBelow<StatChangeItem>()!.txtNewStat.Text;
        screen.OnClick_Promote();
        client.Settle();
        Assert.Equal((1, promised), (Now().BodyStage, $"{Now().stats.hp}"));
        Assert.Equal(MobuEvolutionResult.Type.Awaken, ((MobuEvolutionResult.ViewData)UIManager.GetTopView(LayerType.Popup).viewProperty.Data).type);

        // Looks the creature up again on each call, as the object taken at the start may not be
        // the one that the store holds after a change.
        MobuData Now() => GameServerAPI.MobusData.Find(mobu.PackedId);
    }

    [Fact]
    public void Boxes_are_offered_for_missing_materials()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.UnlockAllItemsForTest());
        var mobu = GameServerAPI.MobusData.Items.First(creature => creature.IsStarter());
        Utils.ShowMobuEvolution(mobu);
        client.Settle();
        var screen = (MobuEvolution)UIManager.GetTopView(LayerType.Panel);
        // Which part runs short first depends on the granted stock, so parts are grown in turn
        // until the popup appears, six tries at most.
        for (var parts = 0; parts < 6 && UIManager.GetTopView(LayerType.Popup) is not MaterialConversionPopup; parts++)
        {
            screen.OnCardClicked(screen.Owner.GetAllBelow<SimpleCard>()[parts]);
            screen.OnClick_Evolve();
            client.Settle();
        }
        var boxes = Assert.IsType<MaterialConversionPopup>(UIManager.GetTopView(LayerType.Popup));

        // From here on game requests fail. The popup must still close, and a message has to tell
        // the player.
        house.Server.Troubles.Fail("/game/");
        boxes.Get<ComponentLinker>()!.UnsafeGet<Engine.Button>(1)!.Click.Invoke();
        Frames.RunUntil(client.Host, () => !boxes.IsOpen);
        client.Settle();
        Assert.IsType<CommonMessagePopup>(UIManager.GetTopView(LayerType.Sytem));
    }

    [Fact]
    public void Missing_materials_are_asked_for_in_portions()
    {
        // Portions hold 50 and are filled in order, splitting an item where one is full: 30 A
        // leave room for 20 of the 45 B, and the other 25 B go with 25 C.
        var claims = MaterialConversionPopup.SplitClaims([new() { itemId = "A", quantity = 30 }, new() { itemId = "B", quantity = 45 }, new() { itemId = "C", quantity = 25 }], 50);
        Assert.Equal("A30 B20, B25 C25", string.Join(", ", claims.Select(claim => string.Join(' ', claim.Select(item => item.itemId + item.quantity)))));
    }

    /// <summary>
    /// Null as long as the creature has no config, so callers that expect one use the
    /// null-forgiving operator.
    /// </summary>
    private static MobuConfig? Worn(MobuData mobu) => GameServerAPI.MobuConfigs.Find(mobu.PackedId);

    /// <summary>
    /// Registers a new account and returns a client with the game loaded, which the caller must
    /// dispose. The server is shared, so each test passes a name of its own.
    /// </summary>
    private RunningClient LogInToChain(string name)
    {
        var (client, address) = (new RunningClient(house.Server), $"chain+{name}@example.com");
        client.Do(FluxActions.RegisterStep1(address, "Lantern1!"));
        client.Do(FluxActions.RegisterStep2(address, house.MailedCode()));
        client.Do(FluxActions.LoginByEmail(address, "Lantern1!"));
        client.Do(FluxActions.CreateProfile("Rookie"));
        return client.LoadGame();
    }

    /// <summary>
    /// Settles before it takes the top panel, so the view has finished its opening requests. The
    /// cast throws if another view is on top.
    /// </summary>
    private static MobuProfileView Open(RunningClient client, MobuProfileView.ViewData data)
    {
        UIManager.Open(UINames.Home.MobuProfile, data);
        client.Settle();
        return (MobuProfileView)UIManager.GetTopView(LayerType.Panel);
    }
}
