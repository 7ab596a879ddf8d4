/*
 * Breaks the line to the server at awkward moments of a battle and checks that the client ends up
 * where it should: with the server's state, the same hand, the same chat and the same open
 * question. Troubles.BreakLines cuts the line, and BattleConnector tells when the client has
 * noticed and when it is back. Some tests also reload the home scene to come back into a running
 * battle, and must then tell the new controller from the old one. Two tests reach private methods
 * by reflection to bring about messages that can't be had otherwise.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Engine;
using Tovren.State;
using UIManagement;
using Xunit;

namespace Mobu.Playthrough;

public sealed class LostLineTests
{
    /// <summary>What a player would notice first.</summary>
    private static string Describe(BattleState state) => string.Join(
        '\n',
        [
            $"Turn {state.TurnNumber}",
            .. state.Players.Select(player => $"{player.Energy} energy, hand {Ids(player.GetCardsInHand())}, {player.DrawPileSize} to draw, {player.DiscardPileSize} discarded"),
            .. state.Fighters.Select(fighter => $"{fighter.Info.Name} {fighter.Hp} + {fighter.ShieldPublic}"),
            .. state.Statuses.Select(status => $"{status.Info.statusCode} {status.Stacks}"),
        ]);

    /// <summary>
    /// Sorted, so that two hands with the same cards give the same text whatever their order: 7 and
    /// 3 become "3 7". Unknown cards are null and leave an empty place, so their number still
    /// counts.
    /// </summary>
    private static string Ids(System.Collections.Generic.IEnumerable<CardState?> cards) => string.Join(' ', cards.Select(card => card?.uniqueId).Order());

    [Fact]
    public void A_battle_goes_on_wherever_the_line_breaks()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() != null, "The battle");
        var battle = Scenes.Find<BattleController>()!;

        // While a card is held, while it is played, and while the server waits until the end of a turn has been seen.
        BeginTurn();
        var card = TakeCard();
        player.Troubles.BreakLines();
        // The client notices a broken line with some delay. Without this wait the next one would
        // be met at once by the line that is already dead.
        player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        player.WaitFor(BattleConnector.instance.IsConnected, "The line again");
        // The card was taken before the loss and is dropped after the return, so holding it has to
        // outlast both.
        player.LetGo();
        player.WaitFor(() => battle.playback.IsBusy, "The play");
        player.Troubles.BreakLines();
        // This time nobody waits for the line. The card has to leave the hand although the break
        // came in the middle of its play.
        player.WaitFor(() => !battle.battleState.Players[battle.mainViewTeam].GetCardsInHand().Exists(held => held?.uniqueId == card), "The end of the play");
        // The handler stays attached, so later turns of the other side in this battle break the
        // line as well when their end is shown.
        battle.playback.RootStarted += action =>
        {
            if (action.EndTurnVariant != null && !battle.IsOwnTurn)
            {
                player.Troubles.BreakLines();
            }
        };
        EndTurn();
        BeginTurn();

        BattleGameInfo? told = null;
        // Hears every answer, but keeps the first one that carries a battle state. Others yield
        // null and leave the variable as it is.
        Action<ResponseJson> listener = answer => told ??= answer.messageType == (int)RequestMessageType.get_battle_state ? BattleGameInfo.FromJObject(answer.jData) : null;
        WebSocketConnector.jsonResponseEvent += listener;
        // Asked in a quiet own turn, when nothing is on its way that would make the two states
        // differ for good reason.
        BattleConnector.instance.SendRequest(RequestJsons.GetBattleState());
        player.WaitFor(() => told != null, "The server's own state");
        WebSocketConnector.jsonResponseEvent -= listener;
        Assert.Equal(Describe(told!.battleState), Describe(battle.battleState));
        var hand = battle.views.BlockOf(battle.mainViewTeam).handController.Cards;
        // The cards on the screen hold their ids as text. They are parsed before sorting, because
        // as text 10 would come before 9 and the comparison with Ids would fail.
        Assert.Equal(Ids(battle.battleState.Players[battle.mainViewTeam].GetCardsInHand()), string.Join(' ', hand.Select(held => uint.Parse(held.uniqueId, CultureInfo.InvariantCulture)).Order()));

        // Who closed the game in his own turn plays on in it, and his cards know which one was played before them, also when
        // the line breaks while he hears of it.
        card = TakeCard();
        player.LetGo();
        player.WaitFor(() => battle.playback.IsBusy, "The play");
        var left = battle;
        // Attached before the scene changes, so that it catches the request for the logs which the
        // new battle sends while it catches up.
        WebSocketConnector.jsonRequestEvent += BreakOnce;
        Main.LoadScene(SceneNames.Home);
        // The condition also assigns the variable, and the local functions below use the new
        // battle from then on. The old controller can still be found for a while, so it is ruled
        // out.
        player.WaitFor(() => (battle = Scenes.Find<BattleController>()!) != null && battle != left, "The battle again");
        BeginTurn();
        // Coming back must not cost the turn that was running.
        Assert.Equal(left.battleState.TurnNumber, battle.battleState.TurnNumber);
        // Exactly the one card played before leaving has to be known, neither forgotten nor
        // counted twice.
        player.WaitFor(() => battle.battleState.Players[battle.mainViewTeam].castedCards.SequenceEqual([card]), "The card before");
        Assert.NotEmpty(Scenes.Find<AttackHistoryView>()!.Entries);
        var own = battle.battleState.Players[battle.mainViewTeam];
        (own.EnergyClient, own.keepableCardsClient) = (-1, 0);
        player.WaitFor(() => battle.autoEndturnController.autoEndturn.Active, "The countdown of who can do no more");
        // The numbers set above leave no card playable, so the prediction is reset before TakeCard
        // looks for one.
        battle.prediction.Reset();
        TakeCard();
        player.LetGo();
        player.WaitFor(() => battle.playback.IsBusy, "The play");

        // Who gives up without a line is heard once it is back.
        player.Troubles.BreakLines();
        // The surrender is asked for once the client knows of the loss, so it has to be kept until
        // there is a line to send it on.
        player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        battle.connection.RequestSurrender();
        player.WaitFor(() => battle.end.isGameOver, "The end");

        void BreakOnce(RequestJson request)
        {
            if (request.messageType == RequestMessageType.get_action_logs)
            {
                // Detached before the line breaks, or the repeated request after the return would
                // break it again, and so on without end.
                WebSocketConnector.jsonRequestEvent -= BreakOnce;
                player.Troubles.BreakLines();
            }
        }

        // An own turn counts as begun when nothing is played or unanswered, and the hand has at
        // least one card and none in motion. The battle is read at each check, so this also works
        // after a return.
        void BeginTurn() => player.WaitFor(
            () => battle is { initialized: true, IsOwnTurn: true, playback.IsBusy: false } && battle.connection.pendingActions.Count == 0
                && battle.views.BlockOf(battle.mainViewTeam).handController is { Cards.Count: > 0 } cards && !cards.Cards.Any(cards.IsMoving),
            "The own turn");

        void EndTurn()
        {
            // The request goes out with a line and without a running playback, so that the breaks
            // of this test don't blur what is being tested.
            player.WaitFor(() => BattleConnector.instance.IsConnected() && !battle.playback.IsBusy, "A quiet moment");
            battle.connection.RequestEndTurn();
            player.WaitFor(() => !battle.IsOwnTurn, "The end of the turn");
        }

        uint TakeCard()
        {
            // Whom a card can be aimed at is only known once the turn has really begun, and until the hand has closed up, another
            // card may lie there by the time the pointer comes. When those who sleep have all the cards, there is none to take.
            CommonCard? taken;
            // Looks for a playable card with a hint after three seconds. If there is none, it
            // passes the turn and looks again in the next, which also means that a call may take
            // several turns.
            for (player.Wait(3); (taken = battle.views.BlockOf(battle.mainViewTeam).handController.Cards
                .FirstOrDefault(held => held.visualState == CardVisualState.Playable && held.battleCardInfo.cardState.hint != null)) == null; player.Wait(3))
            {
                EndTurn();
                BeginTurn();
            }
            var state = taken.battleCardInfo.cardState;
            // Aims at the body of the first candidate. A card without candidates is drawn to the
            // default position instead.
            var target = state.hint.TargetCandidates.Count > 0 ? battle.views.FigureOf(state.hint.TargetCandidates[0]).PlaceOf("body") : default;
            // The card stays in the hand of the pointer after this. The caller drops it with
            // LetGo, and may break the line in between.
            player.Drag(taken.Transform.Position, target);
            return state.uniqueId;
        }
    }

    [Fact]
    public void Who_came_back_into_a_battle_and_hears_nothing_more_of_it_is_led_home()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, IsOwnTurn: true, playback.IsBusy: false }, "The battle");
        // Kept to tell the battle that was left from the one that is built after the scene has
        // changed.
        var left = Scenes.Find<BattleController>();
        Main.LoadScene(SceneNames.Home);
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true } again && again != left, "The battle again");

        // The next message can't be read, but the one behind it.
        var battle = Scenes.Find<BattleController>()!;
        // Skips one index: if the battle began at message 10, this is 12, and 11 stays missing.
        var message = new ResponseBinary { binaryMessage = new(), messageIndex = battle.battleState.startMessageIndex + 2 };
        // Order isn't public, so it is found by its name. If it is renamed, the lookup gives null
        // and the test fails here.
        typeof(BattleConnector).GetMethod("Order", BindingFlags.NonPublic | BindingFlags.Instance)!.Invoke(BattleConnector.instance, [message]);
        // With a gap that isn't filled the battle can't go on, so its scene has to be left without
        // any doing of the player.
        player.WaitFor(() => battle.IsMissing(), "The way home");
    }

    /// <summary>Some servers hang up once they have told the end.</summary>
    [Fact]
    public void A_line_that_ends_with_the_battle_takes_no_result_away()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, playback.IsBusy: false }, "The battle");
        // Attached right before the surrender, so that the next binary message, expected to be the
        // end, is followed at once by the hang-up.
        WebSocketConnector.binaryResponseEvent += HangUp;
        Scenes.Find<BattleController>()!.connection.RequestSurrender();
        player.See(UINames.Dialog.GameOver);
        // The loss of the line may take effect late. The result is looked for again after five
        // seconds to show that it stayed.
        player.Wait(5);
        player.See(UINames.Dialog.GameOver);

        static void HangUp(ResponseBinary end)
        {
            // Detaches itself first, so the line is hung up after one message and later tests
            // aren't touched.
            WebSocketConnector.binaryResponseEvent -= HangUp;
            // The parameter type picks the overload for text answers. The method is static, hence
            // the null target below.
            var raise = typeof(WebSocketConnector).GetMethod("Raise", BindingFlags.NonPublic | BindingFlags.Static, [typeof(ResponseJson)])!;
            raise.Invoke(null, [new ResponseJson { json = "", messageType = (int)ResponseMessageType.connection_terminated }]);
        }
    }

    [Fact]
    public void Words_that_a_dying_line_takes_along_are_said_once_it_is_back()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, playback.IsBusy: false }, "The battle");
        UIManager.Open(UINames.Battle.InGameChat);
        player.See(UINames.Battle.InGameChat);
        var chat = Scenes.Find<InGameChatView>()!;
        Say("Hello");
        player.WaitFor(() => Said() == "Hello", "The first words");

        // Nobody here knows yet that the line is gone.
        player.Troubles.BreakLines();
        Say("Still there?");
        Say("Hello");
        // Makes sure that both lines were said while the client still believed in its line, which
        // is the case meant here.
        Assert.True(BattleConnector.instance.IsConnected());
        // The second Hello has the same words as the first and still has to appear, in its place
        // after the question. Telling lines apart by their words alone would swallow it.
        player.WaitFor(() => Said() == "Hello, Still there?, Hello", "The words that got lost");

        // What has been heard is neither said nor shown again.
        player.Troubles.BreakLines();
        player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        player.WaitFor(BattleConnector.instance.IsConnected, "The line again");
        // Gives a line that is wrongly said again the time to appear before the talk is compared.
        player.Wait(1);
        Assert.Equal("Hello, Still there?, Hello", Said());

        void Say(string words)
        {
            // Sends without the pointer, so that two lines can follow each other before the client
            // notices that the line is gone.
            chat.inputField.Text = words;
            chat.OnSend();
        }

        string Said() => string.Join(", ", chat.messageParent.Owner.GetAllBelow<Label>().Select(line => line.Text));
    }

    [Fact]
    public void Who_comes_back_while_a_card_waits_for_his_choice_is_asked_once_more()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Press("Play");
        player.Press("Adventure");
        player.Press("Start");
        player.Press("Node 1/Press");
        // The hand needs at least two cards: WaitForChoice makes the first one ask and offers the
        // rest.
        player.WaitFor(
            () => Scenes.Find<BattleController>() is { initialized: true, IsOwnTurn: true, playback.IsBusy: false } begun && begun.battleState.Players[begun.mainViewTeam].CardsInHandSize > 1,
            "The own turn");
        var battle = Scenes.Find<BattleController>()!;
        WaitForChoice(battle);
        // The hint was written into the state by hand, so the check that opens the question has to
        // be called as well.
        battle.casting.TargetCard_Check();
        player.See(UINames.Battle.InGameSelectCards);

        // A question that still stands keeps what was chosen.
        var question = Scenes.Find<InGameSelectCardsPopup>()!;
        question.OnClickCard(question.cards.Shown.First());
        LoseLine();
        player.WaitFor(BattleConnector.instance.IsConnected, "The line again");
        player.Wait(1);
        // The button can be pressed only with a card chosen, so this tells that the choice
        // outlasted the loss and the return.
        Assert.True(question.submitButton.IsInteractable);

        // A choice that never arrived is made again, and one that did is not.
        LoseLine();
        // Submitted while the line is known to be gone, so the choice can't arrive and the
        // question has to open again.
        question.OnSubmit();
        player.See(UINames.Battle.InGameSelectCards);
        // The question comes back empty. The old choice isn't taken over, and a card has to be
        // clicked once more.
        Assert.False(question.submitButton.IsInteractable);
        question.OnClickCard(question.cards.Shown.First());
        question.OnSubmit();
        player.Wait(1);
        // The second choice did go out, so the question must not return within the second that was
        // waited.
        Assert.Null(UIManager.GetTopView(LayerType.Popup));

        Main.LoadScene(SceneNames.Home);
        // Waits for a state alone and not for a battle that is ready, so that the hint can be laid
        // in before the battle looks for it. Nobody calls the check this time: the battle has to
        // ask by itself.
        player.WaitFor(() => Scenes.Find<BattleController>() is { battleState: not null } again && again != battle, "The battle again");
        WaitForChoice(Scenes.Find<BattleController>()!);
        player.See(UINames.Battle.InGameSelectCards);

        void LoseLine()
        {
            // Returns once the client has noticed the loss. Whether the line is back is left to
            // the caller.
            player.Troubles.BreakLines();
            player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        }

        // As a server tells it that knows such cards.
        static void WaitForChoice(BattleController battle)
        {
            var own = battle.battleState.Players[battle.mainViewTeam];
            var hand = own.GetCardsInHand().ConvertAll(card => card.uniqueId);
            // With a hand of 3, 8 and 9, card 3 asks for exactly one of 8 and 9. An empty hand
            // would fail at the first index.
            own.secretState.TargetHint = new TargetHint { CardId = hand[0], CardCandidates = new(items: hand[1..]), NumCards = 1u, MinNumCards = 1u };
        }
    }
}
