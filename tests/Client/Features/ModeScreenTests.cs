/*
 * Looks at game mode screens in a running client: the gauntlet, the rules of the haunted house,
 * past battles and the wagon of rewards that fills with time. xUnit makes a new instance for each
 * test, so the constructor and Dispose put AssetDB in place and take it away around every one,
 * while the server house is shared. Most tests fetch the player's stats before they open a screen,
 * because the view is built from them. Some then change the loaded data in place to reach a state
 * without playing for it.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Home.HomePvE;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>The gauntlet and the finds as a player sees them, against the real server.</summary>
public sealed class ModeScreenTests : IClassFixture<RealServerHouse>, IDisposable
{
    private readonly RealServerHouse house;

    public ModeScreenTests(RealServerHouse house)
    {
        this.house = house;
        Locator<AssetDB>.Set(new());
    }

    public void Dispose() => Locator<AssetDB>.Set(null!);

    [Fact]
    public void The_stairs_tell_how_far_a_run_has_come()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // The run has to exist on the server before the stats are fetched, for they bring the
        // gauntletData that the loop changes.
        client.Do(FluxActions.StartGauntletSession(ClientData.CommonData.GetActiveTeamId()));
        client.Do(FluxActions.GetPlayerStats());
        UIManager.Open(UINames.PvP.Gauntlet);
        client.Settle();
        var view = (GauntletView)UIManager.GetTopView(LayerType.Panel)!;
        // A win takes one step up; losses and draws only use up lights, losses first. So 2 wins, 1
        // loss and 1 draw give two won steps, the current one, and the lights "Lose Draw". Eleven
        // wins leave the twelfth and last step as the current one.
        foreach (var (wins, losses, draws, steps, lights) in new[]
        {
            (0, 0, 0, "Current", "LoseNone LoseNone"),
            (2, 1, 1, "Win Win Current", "Lose Draw"),
            (11, 0, 1, "Win Win Win Win Win Win Win Win Win Win Win Current", "Draw LoseNone"),
        })
        {
            var run = GameServerAPI.PlayerStats.gauntletData!;
            (run.totalWin, run.totalLose, run.totalDraw) = (wins, losses, draws);
            // The numbers were changed behind the view's back, so it has to be told to draw them.
            view.UpdateProgress();
            // Finds the images whose names begin with the given word and turns each sprite back
            // into its node type. Default ones are left out, which is why steps not yet reached do
            // not appear in the expected text.
            string Types(string name) => string.Join(' ', view.Owner.GetAllBelow<Image>().Where(image => image.Owner.Name.StartsWith(name, StringComparison.Ordinal))
                .Select(image => view.nodeSprites.Find(entry => entry.sprite == image.Sprite)!.type).Where(type => type != GauntletView.NodeType.Default));
            Assert.Equal((steps, lights), (Types("Step"), Types("Light")));
        }
        Assert.Equal(12, view.Owner.GetAllBelow<GauntletNodeView>().Count);
        Assert.Equal(2, view.Owner.GetAllBelow<GauntletPrizeView>().Count(prize => prize.chest.Active));

        // Ends the gauntlet at this moment; the open view has to close by itself.
        GauntletUtils.FindOpen()!.endTime = Time.UtcNow.ToUnixTimeS();
        Frames.RunUntil(client.Host, () => !view.IsOpen);
    }

    [Fact]
    public void Who_leaves_the_rules_of_the_haunted_house_with_the_cross_finds_no_tick_that_counted_for_nothing()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        HauntedHouseRuleView.TryShowPopup(null!);
        client.Settle();
        var view = (HauntedHouseRuleView)UIManager.GetTopView(LayerType.Popup)!;
        var tick = view.Owner.GetBelow<Toggle>()!;
        tick.IsOn = true;
        // Leaves with the cross after the tick was set, so the tick must not be taken as an
        // answer.
        view.OnClick_Close();
        client.Settle();
        HauntedHouseRuleView.TryShowPopup(null!);
        // The rules are shown again, which proves that the tick did not count. It is also off,
        // though the view is the same object as before.
        Assert.True(view.IsOpen);
        Assert.False(tick.IsOn);
    }

    [Fact]
    public void A_run_that_began_without_an_answer_is_seen_once_the_line_is_back()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.GetPlayerStats());
        UIManager.Open(UINames.PvP.Gauntlet);
        client.Settle();
        var view = (GauntletView)UIManager.GetTopView(LayerType.Panel)!;
        // The run starts on the server, but its answer is lost, and with the stats cut as well the
        // client cannot learn of it.
        house.Server.Troubles.LoseAnswers("/matches/gauntlet");
        house.Server.Troubles.Cut("/player-stats");
        client.Send(FluxActions.StartGauntletSession(ClientData.CommonData.GetActiveTeamId()));
        house.Server.Troubles.Clear();
        // Checked before more frames run, to make sure the view did not show a run it could not
        // know of.
        Assert.False(view.tfRun.Active);
        // No one presses anything here; the view has to find the run by itself after the line is
        // back.
        Frames.RunUntil(client.Host, () => view.tfRun.Active);
    }

    [Fact]
    public void A_ticket_from_the_shop_opens_the_gauntlet_to_who_had_none()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.GetPlayerStats());
        // Empties the tickets on the client only. The server still has them, so fetching the items
        // later works like a ticket that has just been bought.
        GameServerAPI.UserItems.Find("ticket_gauntlet").quantity = 0;
        UIManager.Open(UINames.PvP.BuyGauntletTicketPopup, new BuyGauntletTicketPopup.ViewData(GauntletUtils.FindOpen()!, () => { }));
        client.Host.Step();
        var popup = (BuyGauntletTicketPopup)UIManager.GetTopView(LayerType.Popup)!;
        // The button and the colour of the price must agree that it cannot be paid.
        Assert.Equal((false, popup.tooMuch), (popup.buttonOk.Interactable, popup.price.Color));
        // The popup stays open meanwhile and has to notice the new quantity without being opened
        // again.
        client.Wait(FluxActions.GetAllUserItems());
        client.Settle();
        Assert.Equal((true, popup.payable), (popup.buttonOk.Interactable, popup.price.Color));
    }

    /// <summary>Each history service has its own form.</summary>
    [Fact]
    public void A_past_battle_is_seen_from_the_players_side()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn();
        var me = GameServerAPI.LoginState.userID;
        // The player is second in client_ids, and winner 1 is a place counted from zero, so he has
        // won. Four braces mark an inserted value, which lets the single and double braces of the
        // JSON stand as they are.
        var older = Json.Plain.Read<BattleHistoryInfo>($$$$"""
            {"battle_uuid":"b","client_ids":["computer-bo","{{{{me}}}}"],"winner":1,"battle_type_string":"ranked_pvb",
             "first_client_fighters":[{"mobu_id":2,"mobu_type":"kavri","gene":"0x2"}],"second_client_fighters":[{"mobu_id":1,"mobu_type":"kavri","gene":"0x1"}]}
            """);
        // The same battle in the other form. The player's id is in capitals here and must still be
        // known as his, and "Ranked" with "Bot" has to become "ranked_pvb".
        var newer = Json.Shared.Read<BattleHistories.GameData>($$$$"""
            {"uuid":"b","gameMode":"Ranked","opponentType":"Bot","winner":1,"players":[
             {"userID":"computer-bo","team":{"fighters":[{"mobuID":2,"mobuType":"kavri","genes":"0x2"}]}},
             {"userID":"{{{{me.ToUpperInvariant()}}}}","team":{"fighters":[{"mobuID":1,"mobuType":"kavri","genes":"0x1"}]}}]}
            """);
        newer.Preprocess();
        foreach (var battle in new[] { PastBattle.From(older), PastBattle.From(newer) })
        {
            Assert.Equal(("b", "ranked_pvb", BattleResultType.Win), (battle.Uuid, battle.Type, battle.Result));
            // Each side has exactly one fighter, and the player's side comes first: his creature 1
            // before creature 2, although both sources list the opponent first.
            Assert.Equal([1, 2], battle.Sides.Select(side => Assert.Single(side.Fighters).id));
        }
    }

    /// <summary>
    /// Only whether the text is empty matters; the words themselves make the case readable in the
    /// test's name.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("but the answer is lost")]
    public void The_wagon_is_unloaded_and_fills_again(string trouble)
    {
        // Kept so that the finally block can put back whatever clock was in use before.
        var clock = Time.Provider;
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        try
        {
            Time.Provider = house.Clock;
            // Two hours fill the wagon. The step is added to the shared clock, so each case moves
            // on from where it stood.
            house.Clock.Ahead += TimeSpan.FromHours(2);
            client.Do(FluxActions.GetPlayerStats());
            UIManager.Open(UINames.PvE.AfkRewards);
            client.Host.Step();
            var view = (AFKRewardsView)UIManager.GetTopView(LayerType.Panel)!;
            // The cells hold what two hours have brought; the first, 96, is the gold that is
            // checked after the claim.
            Assert.Equal(["96", "12", "1", "4"], view.Owner.GetAllBelow<ItemView>().Select(cell => cell.tmpQuantity.Text));
            var gold = GameServerAPI.UserItems.GetQuantity("gold");
            if (trouble.Length > 0)
            {
                house.Server.Troubles.LoseAnswers("claim-afk-reward");
            }
            view.OnClickClaim();
            // With the answer lost the button must go off too, since the wagon is already empty on
            // the server.
            Frames.RunUntil(client.Host, () => !view.buttonClaim.Interactable);
            client.Settle();
            // Exactly 96 more: the gold arrives even without an answer, and it is not counted
            // twice.
            Assert.Equal(gold + 96, GameServerAPI.UserItems.GetQuantity("gold"));
        }
        finally
        {
            house.Server.Troubles.Clear();
            Time.Provider = clock;
        }
    }
}
