/*
 * Builds the questions put to the player during a battle and sends the answers through the
 * connection. TargetCard_Check reads the hint in the own secret state and asks for cards,
 * LunarTributeClick asks which cards to keep, and ChooseFighters waits until enough fighters are
 * picked. Their popups are collected in confirmPopups as they are shown; IsAsking reads that list,
 * and CloseQuestions hides what is still open when the turn passes to the other side.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

// What the player is asked: more fighters, cards, and what to keep for the next turn.
public partial class CardCasting
{
    /// <summary>After each play that was sent; lessons listen.</summary>
    public event Action onRequestCastCard;

    /// <summary>A question is open, so no card can be taken.</summary>
    public bool IsAsking => confirmPopups.Exists(popup => popup is { IsOpen: true });

    /// <summary>The player has come back, and what he chose for a card may never have reached the server.</summary>
    public bool MustAskAgain { get; set; }

    /// <summary>The card being played may ask for cards.</summary>
    public void TargetCard_Check()
    {
        // Cleared before the exits below, so the wish to ask again is used up even if no question
        // follows.
        MustAskAgain = false;
        if (!controller.rules.Plays || !controller.IsOwnTurn || !Own.secretState.TargetHint.IsSome)
        {
            return;
        }
        var hint = Own.secretState.TargetHint.ValueOrDefault;
        // The hint must ask for cards, and its card must be known and belong to the side in view.
        if (!hint.NumCards.IsSome || battleState.GetCard(hint.CardId) is not { } card || card.PlayerIndex != controller.mainViewTeam)
        {
            return;
        }
        var offers = InfosOf(battleState.GetCards(hint.CardCandidates));
        if (offers.Count == 0)
        {
            PlayWithoutCards(card);
            return;
        }
        var most = (int)hint.NumCards.ValueOrDefault;
        // With a minimum of 3 and only two offers, least becomes 2; otherwise the player could
        // never choose enough.
        var least = Math.Min((int)hint.MinNumCards.ValueOrDefault, offers.Count);
        var info = controller.cards.GetOrCreate(card);
        var visual = CommonCard.GetBattleCardVisualInfo(info);
        Ask(new()
        {
            title = most == least ? I2L.select_max_cards : I2L.select_min_max_cards,
            description = $"{visual.lName}: {TranformDescWith(visual.lDesc, info.customs)}",
            cardInfos = offers,
            minNumber = least,
            maxNumber = most,
            needSubmit = true,
            cancelable = card.Cancelable,
            onSubmit = chosen => controller.connection.RequestSelectCardTarget(card.uniqueId, [.. chosen]),
            onCancel = () => controller.connection.RequestCancelPlayCard(card.uniqueId),
        });
    }

    /// <summary>Before the turn's cards have come, there would be nothing to choose from.</summary>
    public bool CanKeep => Own.LunarTributable && !IsTurnBeginning;

    /// <summary>The player may send cards back now and have them again in the next turn.</summary>
    public void LunarTributeClick()
    {
        // Checked here as well because the key comes this way through CheckAndToggleKeep.
        if (!CanKeep)
        {
            return;
        }
        var hand = controller.views.BlockOf(controller.mainViewTeam)?.handController.OrNull();
        // Left out are cards that are retained anyway, those already played in this turn and those
        // already kept.
        var offers = InfosOf(Own.GetCardsInHand().Where(card => card is { Retain: false } && !Own.castedCards.Contains(card.uniqueId) && !battleState.IsCardKept(card.uniqueId)));
        if (offers.Count == 0)
        {
            BattleEvents.Post(new BattleNotification(I2L.no_card_to_keep));
            return;
        }
        if (hand != null && HttpConstants.Current.battle.enableSortKeepCardsFollowHand)
        {
            // Sorted by place in the hand. A card that isn't found there has index -1 and so comes
            // first.
            offers = [.. offers.OrderBy(info => hand.Cards.ToList().FindIndex(card => card.uniqueId == info.uniqueId))];
        }
        Ask(new()
        {
            type = InGameSelectCardsPopup.PopupType.Keep,
            title = I2L.lunar_tribute_title,
            description = I2L.lunar_tribute_desc + (Own.FreeLunarTribute != 0 ? I2L.lunar_tribute_free_desc : ""),
            cardInfos = offers,
            minNumber = 1,
            maxNumber = Own.keepableCardsClient,
            needSubmit = true,
            cancelable = true,
            checker = chosen => chosen.Count <= Own.keepableCardsClient,
            onSubmit = chosen =>
            {
                // An empty choice sends nothing and gives no signal.
                if (chosen.Count > 0)
                {
                    controller.connection.RequestLunarTribute([.. chosen]);
                    SignalHub.Emit(new ReturnCardSignal());
                }
            },
        });
    }

    /// <summary>The key opens the question and closes it again.</summary>
    public void CheckAndToggleKeep()
    {
        // Opens the question only if no popup is on top and nothing covers the screen, and closes
        // only a keeping question. Under another popup the key does nothing.
        switch (UIManager.GetTopView(LayerType.Popup))
        {
            case null when !UIManager.IsCovered():
                LunarTributeClick();
                break;
            case InGameSelectCardsPopup { IsForKeeping: true } open:
                open.Hide();
                break;
        }
    }

    public void SaveKeptCards(uint[] cards)
    {
        // Kept cards are gathered by turn number, so a second call in the same turn adds to the
        // first list.
        if (!battleState.keptCardsInTurns.TryGetValue(battleState.TurnNumber, out var kept))
        {
            battleState.keptCardsInTurns[battleState.TurnNumber] = kept = [];
        }
        kept.AddRange(cards);
    }

    /// <summary>Puts what a card can do now in the place of its usual numbers, as in "&lt;1:3&gt;".</summary>
    public static string TranformDescWith(string text, int[] customs) => Numbers().Replace(text ?? "", match =>
    {
        // The first part is an index counted from 1, the second the usual number. With customs
        // [5], "<1:3>" becomes a green 5, "<x:3>" becomes 3, and "<2:3>" stays as it is because
        // there is no second custom. Without customs, "<1:3>" becomes 3.
        var usual = match.Groups[2].Value;
        return customs == null || !int.TryParse(match.Groups[1].Value, out var index) ? usual
            : index >= 1 && index <= customs.Length ? $"<color=green>{customs[index - 1]}</color>"
            : match.Value;
    });

    /// <summary>
    /// Neither part may hold a bracket or a colon, so a tag such as "&lt;color=green&gt;" doesn't
    /// match.
    /// </summary>
    [System.Text.RegularExpressions.GeneratedRegex("<([^<>:]*):([^<>:]*)>")]
    private static partial System.Text.RegularExpressions.Regex Numbers();

    /// <summary>
    /// Cards for which no info comes back are dropped, so there may be fewer offers than
    /// candidates.
    /// </summary>
    private List<BattleCardInfo> InfosOf(IEnumerable<CardState> cards) => [.. cards.Select(controller.cards.GetOrCreate).Where(info => info != null)];

    private void PlayWithoutCards(CardState card)
    {
        // Serves as the popup's answer and as a direct call: true plays the card with an empty
        // choice, false cancels the play.
        void Send(bool isPlayed)
        {
            if (isPlayed)
            {
                controller.connection.RequestSelectCardTarget(card.uniqueId, []);
            }
            else
            {
                controller.connection.RequestCancelPlayCard(card.uniqueId);
            }
        }
        // Only a play that can be cancelled is worth a question; any other is sent at once, and
        // the player is just told.
        if (card.Cancelable)
        {
            var text = I2L.SafeGet("confirm_play_card_without_draw_" + card.abilityId, I2L.confirm_play_card_without_draw);
            confirmPopups.Add(UIManager.ShowConfirmPopup(I2L.warning, text, false, Send));
            return;
        }
        Send(true);
        BattleEvents.Post(new BattleNotification(I2L.play_card_without_draw));
    }

    /// <summary>
    /// A popup counts as an open question only from the moment it is shown, when it joins
    /// confirmPopups.
    /// </summary>
    private void Ask(InGameSelectCardsPopup.ViewData question) =>
        UIManager.Open(UINames.Battle.InGameSelectCards, question, onShown: confirmPopups.Add);

    /// <returns>Null when the turn ended before all were chosen.</returns>
    private async Task<int[]> ChooseFighters(CardState card, int number)
    {
        var chosen = new List<FighterFigure>();
        BaseUIView popup = null;
        void Choose(FighterFigure figure)
        {
            // A click on a fighter the card can't target changes nothing.
            if (!card.CanTarget((uint)IndexOf(figure)))
            {
                return;
            }
            // A second click on the same fighter takes the choice back.
            if (!chosen.Remove(figure))
            {
                chosen.Add(figure);
            }
            figure.SetFocusMode(chosen.Contains(figure) ? FocusMode.Targeting : FocusMode.Highlighting);
        }
        Mark(card, null);
        UIManager.Open(
            UINames.Battle.InGameSelectFighters,
            new InGameSelectFightersPopup.ViewData { message = I2L.select_fighters_to_target.Replace("{number}", $"{number}"), onSelectFighter = Choose },
            onShown: view => confirmPopups.Add(popup = view));
        // The popup is null until it is shown, which doesn't end the wait; only a full choice or a
        // closed popup does.
        await controller.clock.Until(() => chosen.Count == number || popup is { IsOpen: false }, double.MaxValue, "chosen fighters");
        popup?.Hide();
        Unmark();
        // The count is checked again, since the wait also ends when the popup closes. The indexes
        // keep the order in which the fighters were clicked.
        return chosen.Count == number ? [.. chosen.Select(IndexOf)] : null;
    }

    private void CloseQuestions()
    {
        foreach (var popup in confirmPopups.Where(popup => popup is { IsOpen: true }).ToList())
        {
            popup.Hide();
        }
        confirmPopups.Clear();
    }
}
