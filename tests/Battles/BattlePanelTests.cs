/*
 * Plays one practice battle through a scripted player and opens one panel after another over it,
 * from the first notice to the result. The steps share one battle and its state, so a panel has to
 * be gone before the next step can reach what lies under it. The player's own doings go through
 * presses, clicks and scripted input, while what an opponent or server would cause is posted
 * straight to BattleEvents. Waits stand between the steps because panels, playback and answers
 * take time, and moving a step changes what the later ones find.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Tovren.State;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>All that can be opened over a battle, while it goes on.</summary>
public sealed class BattlePanelTests
{
    [Fact]
    public void A_player_looks_into_piles_and_fighters_and_keeps_a_card_and_says_hello()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        // A missing controller fails the pattern as well, so this wait also covers the loading of
        // the scene.
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, IsOwnTurn: true, playback.IsBusy: false }, "The own turn");
        // The turn begins with new cards.
        player.Wait(3);
        var battle = Scenes.Find<BattleController>()!;
        var state = battle.battleState;
        var own = state.Players[battle.mainViewTeam];
        Assert.DoesNotContain(Scenes.FindAll<SwitchedControl>(), control => control.Owner.ActiveInHierarchy);

        // The sign of the turn would cover what is told meanwhile.
        battle.hud.SetCurrentTurn(battle.mainViewTeam, isOwn: true);
        BattleEvents.Post(new BattleNotification("Your opponent is away"));
        var notices = Scenes.Find<BattleNotificationStrip>()!;
        // Full alpha means that the strip has finished fading in, and from then on the sign of the
        // turn has to be hidden.
        player.WaitFor(() => notices.strip.Alpha == 1, "The notice");
        Assert.False(notices.turnSign.Active);
        player.Picture("notice");

        player.Press("PlayerLeft/DrawPile");
        player.See(UINames.Battle.InGamePlayerCards);
        // The popup lists the pile from its end: a pile of 4, 7, 9 has to be shown as 9, 7, 4. The
        // state holds ids as numbers and the shown cards hold them as text, hence the conversion.
        Assert.Equal(own.GetDrawPile().AsEnumerable().Reverse().Select(card => card.uniqueId.ToString(CultureInfo.InvariantCulture)), ShownCards().Select(card => card.uniqueId));
        player.Press("Back");

        // The other may have begun, and felled one already.
        var figure = battle.views.fighterViews.First(fighter => fighter.fighterInfo.teamIndex == battle.mainViewTeam && fighter.IsAlive());
        // The popup may still be closing after Back, and while it is on top the pointer wouldn't
        // reach the cards and figures.
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle again");
        // The card still fades while the pointer is on the creature already.
        foreach (var place in new[] { battle.views.BlockOf(battle.mainViewTeam)!.handController.Cards[0].Transform.Position, figure.PlaceOf("body") })
        {
            // The scripted mouse takes screen points, so the world position goes through the
            // camera first. The half second gives the cursor time to change before its picture is
            // read.
            Input.Script(new MouseMoved(Camera.Main!.WorldToScreen(place)));
            player.Wait(.5);
            Assert.Contains("hand", Cursor.Picture!.Name);
        }
        player.Click(figure.PlaceOf("body"));
        player.See(UINames.Battle.InGameFighterInfo);
        // Cards of the pool that are hidden don't count, so the number speaks of what the player
        // sees.
        Assert.Equal(6, Scenes.Find<InGameFighterInfoView>()!.poolCards.Count(card => card.Owner.ActiveInHierarchy));
        player.Press("Sheet/Close");

        // Cards that ask for several fighters.
        var chosen = new List<FighterFigure>();
        // The callback is the list's own Add, so a click on a fighter leaves its figure there. The
        // comparison below also fails if one click is reported twice.
        UIManager.Open(UINames.Battle.InGameSelectFighters, new InGameSelectFightersPopup.ViewData { message = "Choose", onSelectFighter = chosen.Add });
        player.See(UINames.Battle.InGameSelectFighters);
        player.Click(figure.PlaceOf("body"));
        Assert.Equal([figure], chosen);
        UIManager.Hide(UINames.Battle.InGameSelectFighters, LayerType.Popup);

        // The earlier steps take time, so the turn may have passed to the other side. The wait
        // then lasts until a later own turn in which keeping is possible.
        player.WaitFor(() => battle.IsOwnTurn && own.LunarTributable, "A turn in which a card can be kept");
        player.Press("Keep");
        player.See(UINames.Battle.InGameSelectCards);
        var kept = ShownCards()[0];
        // The id is read before the choice is submitted, since the popup and its cards may be gone
        // afterwards. The battle state asks for a number where the card holds text.
        var id = uint.Parse(kept.uniqueId, CultureInfo.InvariantCulture);
        Scenes.Find<InGameSelectCardsPopup>()!.OnClickCard(kept);
        player.Press("Submit");
        // The closing of the popup would prove little. The battle state has to say that the card
        // is kept.
        player.WaitFor(() => state.IsCardKept(id), "The server's word on the kept card");

        player.Press("Stickers");
        player.See(UINames.Dialog.StickerList);
        Escape(player);
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle without the stickers");
        player.Press("Stickers");
        player.Press("Send");
        // A bubble at .95 already counts, so the wait doesn't depend on catching the one moment of
        // full alpha.
        player.WaitFor(() => Scenes.FindAll<StickerBubble>().Any(bubble => bubble.isLeft && bubble.canvasGroup.Alpha > .9f), "The sticker");
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle without the stickers");

        player.Press("Chat");
        player.See(UINames.Battle.InGameChat);
        player.Press("Chat/Input");
        // The opening tag without an end has to come out as typed. A chat that took it for markup
        // would show other words than the ones compared below.
        Input.Script(new TextTyped("Hello <b>there"));
        player.Press("Chat/Send");
        player.WaitFor(() => Scenes.Find<InGameChatView>()!.messageParent.Owner.GetAllBelow<Label>().Any(line => line.Text == "Hello <b>there"), "The own words");
        player.Picture("battle-chat");
        player.Press("Chat/Close");

        // The chat has to be gone before the message is posted, or the old window would satisfy
        // the check that a message opens it by itself.
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle without the chat");
        BattleEvents.Post(new DirectMessageData { message = new DirectMessage { ft = DirectMessage.ftChat, dt = "Hello back" }.Write() });
        player.See(UINames.Battle.InGameChat);
        UIManager.Open(UINames.Home.HomeSetting, new HomeSettingView.ViewData { isInBattle = true });
        player.See(UINames.Home.HomeSetting);
        // This message comes while the settings cover the chat. Leaving the settings has to lead
        // back to the chat, with the message in it.
        BattleEvents.Post(new DirectMessageData { message = new DirectMessage { ft = DirectMessage.ftChat, dt = "Still there?" }.Write() });
        player.Press("ButtonBack");
        player.See(UINames.Battle.InGameChat);
        player.Wait(.5);
        // The labels come in the order of the hierarchy, so this checks the order of the talk as
        // well as that nothing is lost or doubled.
        Assert.Equal(["Hello <b>there", "Hello back", "Still there?"], Scenes.Find<InGameChatView>()!.messageParent.Owner.GetAllBelow<Label>().Select(line => line.Text));
        // With the three lines from before this makes 23, enough to fill more than the window
        // shows at once.
        for (var i = 0; i < 20; i++)
        {
            BattleEvents.Post(new DirectMessageData { message = new DirectMessage { ft = DirectMessage.ftChat, dt = "Hey!" }.Write() });
        }
        player.Press("Chat/Close");
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle without the chat");
        player.Press("Chat");
        player.See(UINames.Battle.InGameChat);
        // A content higher than 500 proves that there is something to scroll. Without that, a
        // position of 0 would say nothing about where the reopened chat begins.
        Assert.Equal((true, 0), (Scenes.Find<InGameChatView>()!.scrollRect.Content!.Size.Y > 500, Scenes.Find<InGameChatView>()!.scrollRect.VerticalPosition));
        player.Press("Chat/Close");

        // The other may play a single card in a turn.
        var entries = Scenes.Find<AttackHistoryView>()!.Entries;
        // Passes own turns until the history has two entries to compare, since a single round may
        // bring too few.
        while (entries.Count < 2)
        {
            battle.connection.RequestEndTurn();
            // Without this wait the next condition could still be met by the turn that is just
            // ending, and the loop would ask for its end twice.
            player.WaitFor(() => !battle.IsOwnTurn, "The other's turn");
            // While cards are dealt, a click counts for nothing.
            player.WaitFor(() => battle is { IsOwnTurn: true, playback.IsBusy: false } && own.GetCardsInHand().Count >= own.CardDrawPerTurn, "The cards of the next own turn");
        }
        // One entry per turn carries the mark of a new turn: entries of turns 5, 5 and 4 have two
        // different numbers and need two marks.
        Assert.Equal(entries.Select(entry => entry.turnNumber).Distinct().Count(), entries.Count(entry => entry.isNewTurn));
        player.Press("History");
        player.WaitFor(() => Scenes.FindAll<AttackEntryView>().Any(entry => entry.Owner.ActiveInHierarchy), "The history");
        player.Picture("battle-history");

        // Nobody learns whom the other's secret is for.
        var foe = state.Fighters.First(fighter => fighter.PlayerIndex != battle.mainViewTeam);
        var back = new CardState { PlayerIndex = foe.PlayerIndex, Info = new() { AbilityType = new() { Variant = new Tovren.State.AbilityType.Skill { F0 = SkillVisibility.NewSecret() } } } };
        // The dictionary is built anew with the card added. This has to happen before the event is
        // posted, because the event names the card by its id alone.
        state.CardDict = new(default, state.CardDict.Append(new(99999, back)));
        BattleEvents.Post(new CardActionParam { cardUniqueId = "99999", turnNumber = entries[0].turnNumber, attacker = foe, defender = foe });
        // New entries come first in the list, so the secret is expected at index 0, where the
        // newest entry stood until now.
        player.WaitFor(() => entries[0].cardUniqueId == "99999", "The secret in the history");
        // Finds the row by the entry it shows. Single fails if no row or more than one shows it.
        var secret = Scenes.FindAll<AttackEntryView>().Single(entry => entry.Shown == entries[0]);
        player.WaitFor(() => secret.cardAttributeView.Owner.ActiveInHierarchy, "The kind of the card");
        // The event did name an attacker and a defender, yet neither figure may appear in the row.
        // The kind of the card is all that is told.
        Assert.Equal(("Secret", false), (secret.cardAttributeView.nameTxt.Text, secret.mobu1.Owner.ActiveInHierarchy || secret.mobu2.Owner.ActiveInHierarchy));
        Escape(player);
        // The same key closes the history now and opens the menu next, so the second press has to
        // wait until the first has done its work.
        player.WaitFor(() => !Scenes.Find<AttackHistoryView>()!.isShown, "The battle without the history");
        Escape(player);
        player.See(UINames.Battle.InGameMenu);

        player.Press("Surrender");
        player.WaitFor(() => UIManager.GetTopView(LayerType.Sytem) is SystemConfirmPopup, "The question whether to give up");
        // Who closes the window meanwhile is asked once more.
        UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_surrender, closable: false);
        // The place is worked out while the battle still stands, since the button may be gone or
        // covered later. The centre of its rectangle goes from local to world to screen.
        var endTurn = battle.views.BlockOf(battle.mainViewTeam).endturnButton.Transform;
        var endTurnPlace = endTurn.Owner.GetAbove<Canvas>()!.WorldToScreen(endTurn.PointToWorld(endTurn.Rect.Center));
        battle.connection.RequestSurrender();
        player.WaitFor(() => battle.end.isGameOver, "The end");
        // The question whether to give up was opened a second time above, and it must not stay on
        // top of the result.
        player.WaitFor(() => UIManager.GetTopView(LayerType.Sytem) == null, "The result without the question");
        player.See(UINames.Dialog.GameOver);
        var result = Scenes.Find<GameOver>()!;
        // He would rather have ended his turn, and clicks there until he sees the result.
        Input.Script(new MouseMoved(endTurnPlace));
        // Four rounds of .6 seconds make 2.4 seconds of clicking on one spot, without moving the
        // pointer.
        for (var clicks = 0; clicks < 4; clicks++)
        {
            Input.Script(new MouseDown());
            player.Wait(.1);
            Input.Script(new MouseUp());
            player.Wait(.5);
        }
        // Proves that the clicks did land on a button of the result and were ignored, and didn't
        // merely miss it.
        Assert.True(Pointer.IsOver(result.nextActionButton.Owner));
        // Once he looks up and goes elsewhere, he is heard.
        player.Press("Home");
        player.WaitFor(battle.IsMissing, "The way home");
    }

    /// <summary>Once everything has slid to its place.</summary>
    private static void Escape(Player player)
    {
        player.Wait(.5);
        Input.Script(new KeyDown(Key.Escape));
        // Between down and up the game needs some time in which it can see the key pressed.
        player.Wait(.1);
        Input.Script(new KeyUp(Key.Escape));
    }

    /// <summary>
    /// Single makes it a rule that exactly one card grid is open when this is called. With none or
    /// two it throws.
    /// </summary>
    private static List<CommonCard> ShownCards() => [.. Scenes.FindAll<CardGrid>().Single(grid => grid.Owner.ActiveInHierarchy).Shown];
}
