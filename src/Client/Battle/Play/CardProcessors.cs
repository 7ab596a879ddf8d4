/*
 * Shows what happens to cards: moves between piles, draws, plays, additions and revelations. A
 * draw or a play holds its moves as nested actions, so PlayLists leads from there to
 * CardMoveProcessor, which looks up through the parents to learn why a card leaves the hand. State
 * changes come first and pictures are built from the state they leave. Each processor decides
 * which pictures the battle waits for: some are awaited, others run on beside it.
 */
#nullable enable
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>A card goes from one pile to another. What is shown depends on why it goes.</summary>
public sealed class CardMoveProcessor : StateProcessor<BattleAction.CardMove>
{
    public override async Task Play(BattleAction.CardMove move)
    {
        await PlayLists(move.BeforeCardMove, move.Move);
        battleState.SetPlayerNFighterToCards();
        controller.hints.Apply(move.MessageIndex);
        var (from, to) = (move.SourcePile.PileType.PileType, move.TargetPile.PileType.PileType);
        // The target is asked first, so a move from hand to hand counts as a draw. Moves that
        // don't touch the hand, such as from draw to discard pile, change only the state.
        if (to == PileType.Hand)
        {
            // As this isn't awaited, AfterCardMove is played while the card may still be flying,
            // and an error in the flight doesn't reach the catch in BattlePlayback.
            Draw(move, from).Watch();
        }
        else if (from == PileType.Hand)
        {
            await LeaveHand(move, to);
        }
        await PlayLists(move.AfterCardMove);
    }

    /// <summary>The next card doesn't wait until this one lies in the hand.</summary>
    private async Task Draw(BattleAction.CardMove move, PileType from)
    {
        if (battleState.GetCard(move.CardId) is not { } card || controller.cards.GetOrCreate(card) is not { } info)
        {
            return;
        }
        card.playerState?.castedCards.Remove(move.CardId);
        if (controller.views.BlockOf((int)move.TargetPile.PlayerIndex)?.handController is { } hand)
        {
            // The start is null when the source block or its place is missing; an added card is
            // also given to the hand without one.
            await hand.AddNewCard(info, controller.views.BlockOf((int)move.SourcePile.PlayerIndex)?.PlaceOf(from), from);
        }
    }

    /// <summary>A played card stays in the slot until its play is over.</summary>
    private Task LeaveHand(BattleAction.CardMove move, PileType to)
    {
        // Only the played card itself is meant. Another card that leaves the hand during the same
        // play has a different id and goes on to the cases below.
        if (move.GetParentOfType<BattleAction.CardPlay>()?.CardId == move.CardId)
        {
            controller.casting.Show(move.CardId, (int)move.TargetPile.PlayerIndex);
            controller.casting.DropAfterPlay(move.CardId, move.TargetPile.PileType);
            return Task.CompletedTask;
        }
        // Without a discard above it, the left side of the comparison is null and differs from any
        // id. So a card is destroyed unless it returns to the draw pile or is itself the one
        // discarded.
        if (to != PileType.Draw && move.GetParentOfType<BattleAction.CardDiscard>()?.CardId != move.CardId)
        {
            var isBanished = move.GetParentOfType<BattleAction.CardBanish>() is { } banish && banish.CardId == move.CardId;
            // A banish is shown at once only when it is the root action, as the move then has no
            // grandparent. A banish within a card play has one.
            return controller.casting.Destroy(move.CardId, isBanished, isAtOnce: isBanished && move.parent?.parent == null);
        }
        var isEndOfTurn = move.HasParentsOfType<BattleAction.EndTurn>();
        var flight = controller.casting.Drop(move.CardId, move.TargetPile.PileType);
        // At the end of a turn the flight has begun but isn't waited for, so the cards of the hand
        // leave together and not one after another.
        return isEndOfTurn ? Task.CompletedTask : flight;
    }
}

public sealed class CardDrawProcessor : StateProcessor<BattleAction.CardDraw>
{
    public override async Task Play(BattleAction.CardDraw draw)
    {
        var start = Time.Now;
        if (draw.Reshuffle.Count > 0)
        {
            AudioManager.instance.PlaySfxSound("card_shuffle");
        }
        await PlayLists(draw.Reshuffle, draw.BeforeDraw, draw.Draw, draw.AfterDraw);
        if (draw.FullCardsInHand)
        {
            TellFullHand(draw.PlayerIndex);
        }
        // Input begins after all four lists, when the state holds every drawn card, though flights
        // may still be under way.
        controller.casting.BeginInput((int)draw.PlayerIndex);
        if (controller.IsOwnTurn)
        {
            // Only the rest of the minimum is waited for. With a minimum of .5, lists that took .3
            // leave .2; after .8 the result is negative and Wait returns at once.
            await clock.Wait(HttpConstants.Current.battleSpeed.cardDrawMin - (Time.Now - start));
        }
    }
}

public sealed class CardPlayProcessor : StateProcessor<BattleAction.CardPlay>
{
    /// <summary>The player hasn't seen the other one's card before; it lies there so long before it does anything.</summary>
    private const double ReadingTime = .45;

    public override async Task Play(BattleAction.CardPlay play)
    {
        var start = Time.Now;
        // Stands before the lookup, so a play is counted even when its card isn't known to the
        // state.
        CardCasting.CountCast(play.CardId, battleState.Players[(int)play.PlayerIndex]);
        if (battleState.GetCard(play.CardId) is { } card)
        {
            controller.casting.Show(play.CardId, (int)card.PlayerIndex);
            AudioManager.instance.PlaySfxSound("card_play");
            if (controller.rules.Plays && card.PlayerIndex != controller.mainViewTeam)
            {
                await clock.Wait(ReadingTime);
            }
            // Has to come before the lists, so that the effect is seen before the damage is
            // applied.
            ShowOwnerlessHits(play, card);
        }
        await PlayLists(play.BeforeCardPlay, play.EnergyLoss, play.AbilityUse, play.CardMove, play.AfterCardPlay);
        // The card is read anew, because the lists just played may have changed it or made it
        // known.
        if (battleState.GetCard(play.CardId) is { Info.AbilityType.IsSecret: true, FighterIndex.IsSome: true } secret)
        {
            FigureOf(secret.FighterIndex.ValueOrDefault)?.fighterEffect?.PlayBuff("secret_apply");
        }
        // The reading time counts towards the minimum: if that were 1, a pause of .45 would leave
        // .55 for all the rest.
        await clock.Wait(HttpConstants.Current.battleSpeed.cardPlayMin - (Time.Now - start));
    }

    /// <summary>Nobody strikes with a card that belongs to no fighter, so its effect lies on those whom it hurts.</summary>
    private void ShowOwnerlessHits(BattleAction.CardPlay play, CardState card)
    {
        if (card.FighterIndex.IsSome || SkillVfxManager.GetSkill(card.abilityId) is not { } skill)
        {
            return;
        }
        // A fighter that the play hurts three times gets the effect once.
        foreach (var target in play.GetChildrenActions().OfType<BattleAction.Damage>().Select(damage => damage.TargetFighterIndex).Distinct())
        {
            FigureOf(target)?.fighterEffect?.PlayBuff(skill.vfx);
        }
    }
}

public sealed class CardAdditionProcessor : StateProcessor<BattleAction.CardAddition>
{
    public override async Task Play(BattleAction.CardAddition addition)
    {
        var pile = addition.Pile.ValueOrDefault;
        var isToHand = pile?.PileType.PileType == PileType.Hand;
        var speed = HttpConstants.Current.battleSpeed.cardAddition;
        // Tells the surrounding action how long to wait at least; the hand and the other piles
        // have their own values.
        delayFinishParent = isToHand ? speed.delayToHand : speed.delayToOther;
        await PlayLists(addition.BeforeCardAddition, addition.TheCardAddition);
        // Asked only after TheCardAddition, which may be what brings the card into the state.
        // Without a pile or a known card nothing is shown, but AfterCardAddition is still played.
        if (addition.CardId.IsSome && pile != null && controller.cards.GetOrCreate(battleState.GetCard(addition.CardId.ValueOrDefault)) is { } info)
        {
            if (!isToHand)
            {
                controller.casting.ShowNewCard(info, pile.PileType.PileType);
            }
            else if (controller.views.BlockOf((int)pile.PlayerIndex)?.handController is { } hand)
            {
                // Unlike a drawn card, an added one is awaited, so AfterCardAddition follows once
                // the hand has taken it.
                await hand.AddNewCard(info, null, PileType.None);
            }
        }
        await PlayLists(addition.AfterCardAddition);
        if (addition.FullCardsInHand)
        {
            TellFullHand(addition.PlayerIndex);
        }
    }
}

/// <summary>
/// The viewing player gets to see cards of a pile. The battle goes on when he has closed them; for who watches they close by
/// themselves.
/// </summary>
public sealed class CardRevelationProcessor : StateProcessor<BattleAction.CardRevelation>
{
    private const int SecondsToWatch = 10;

    public override async Task Play(BattleAction.CardRevelation revelation)
    {
        await PlayLists(revelation.BeforeCardRevelation);
        // These conditions decide only about the popup. Both lists are played in any case, so the
        // state stays complete for the other player's turn too.
        if (controller.IsOwnTurn && revelation.Pile.ValueOrDefault is { } pile && revelation.Cards.Count > 0)
        {
            await Show(revelation, pile);
        }
        await PlayLists(revelation.AfterCardRevelation);
    }

    private async Task Show(BattleAction.CardRevelation revelation, CardPile pile)
    {
        var isClosed = false;
        // Who watches reads the owner's name in the title, who plays reads "your" or the
        // opponent's form. Cards without card info are dropped from the list, while the number
        // still counts all that were revealed.
        UIManager.Open(UINames.Battle.InGameShowCards, new InGameShowCardsPopup.ViewData
        {
            title = I2L.reveal_card_in_pile
                .Replace("{number}", $"{revelation.Cards.Count}")
                .Replace("{player}", !controller.rules.Plays ? I2L.possessive_case_of_player.Replace("{name}", TextTags.Escape(battleState.Players[(int)pile.PlayerIndex].Info.Name))
                    : pile.PlayerIndex == controller.mainViewTeam ? I2L.your : I2L.opponent_possessive_case)
                .Replace("{pileName}", pile.PileType.PileType.ToString().ToLowerInvariant()),
            cardInfos = [.. battleState.GetCards(revelation.Cards).Select(controller.cards.GetOrCreate).OfType<BattleCardInfo>()],
            onHide = () => isClosed = true,
            timeout = controller.rules is { IsRecording: true } or { IsSpectator: true } ? SecondsToWatch : 0,
        });
        // The clock polls the flag that onHide sets. The limit is practically out of reach, so the
        // wait ends when the popup is hidden or, in a battle with a clock, when the turn's
        // remaining time falls below 0.
        await clock.Until(() => isClosed || controller.HasClock && battleState.turnRemainTime < 0, double.MaxValue, "shown cards");
    }
}
