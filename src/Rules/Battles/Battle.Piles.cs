using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>Energy, and cards on their way from pile to pile.</summary>
public sealed partial class Battle
{
    /// <summary>Energy never falls below 0.</summary>
    private void ChangeEnergy(Side side, int change)
    {
        int before = side.Energy;
        if (change == 0 || IsOfChimeras(side) || (before == 0 && change < 0))
        {
            return;
        }
        story?.Open();
        side.Energy = System.Math.Max(0, before + change);
        story?.CloseEnergy(side, side.Energy - before);
    }

    private void DrawCards(Side side, int count)
    {
        // Each turn tells of a draw, even if there is nothing to draw: the hand waits for it.
        if (count <= 0)
        {
            story?.Open();
            story?.CloseFailedDraw(side, isHandFull: false);
        }
        while (count > 0 && DrawCard(side))
        {
            count--;
        }
    }

    /// <returns>Whether another one can be drawn.</returns>
    private bool DrawCard(Side side)
    {
        var piles = side.Piles;
        story?.Open();
        if (piles[Pile.Hand].Count >= mode.HandLimit)
        {
            story?.CloseFailedDraw(side, isHandFull: true);
            return false;
        }
        if (piles[Pile.Draw].Count == 0)
        {
            Reshuffle(side);
        }
        if (piles[Pile.Draw].Count == 0)
        {
            story?.CloseFailedDraw(side, isHandFull: false);
            return false;
        }
        story?.Then();
        var card = piles[Pile.Draw][^1];
        var owner = fighters[card.Owner];
        if (chance.Next(10) < owner[Status.Jinx])
        {
            owner[Status.Jinx]--;
            MoveCard(side, card, Pile.Draw, Pile.Discard);
            card = NewCard(tables.ToolOf(Status.Jinx), card.Owner);
            story?.Then();
            AddCard(side, card, Pile.Hand);
        }
        else
        {
            if (card.WasDrawn && card.Ability.Has(Traits.Unstable))
            {
                card = Transform(side, card);
            }
            story?.Then();
            MoveCard(side, card, Pile.Draw, Pile.Hand);
        }
        piles.Change(card with { WasDrawn = true }, Pile.Hand);
        story?.Then();
        foreach (var effect in card.Ability.Effects)
        {
            if (effect.Moment == Moment.Drawn)
            {
                Do(effect, owner);
            }
        }
        story?.CloseDraw(side, card);
        return true;
    }

    /// <summary>Unstable cards turn into others of their kind, and stay unstable.</summary>
    private Card Transform(Side side, Card card)
    {
        var other = chance.Pick(tables.Kin(card.Ability.Class, card.Ability.Part, card.Ability.Stage).ToList());
        var next = NewCard(other with { Traits = other.Traits | Traits.Unstable }, card.Owner);
        side.Piles.Exchange(card, next, Pile.Draw);
        story?.CardTransformed(card, next);
        return next;
    }

    /// <summary>What was played this turn waits for the next one, so that no turn goes on for ever.</summary>
    private void Reshuffle(Side side)
    {
        var old = side.Piles[Pile.Discard].Where(card => card.Played != Turn).ToList();
        if (old.Count == 0)
        {
            return;
        }
        story?.Open();
        foreach (var card in old)
        {
            side.Piles.Move(card, Pile.Discard, Pile.Draw);
        }
        side.Piles.Shuffle(Pile.Draw, chance);
        story?.CloseReshuffle(side, old.Count);
    }

    /// <summary>Takes a card by lot. What the hand lacks is owed.</summary>
    private void TakeFromHand(Side side)
    {
        if (!IsOfChimeras(side))
        {
            if (side.Piles[Pile.Hand].Count > 0)
            {
                Discard(side, chance.Pick(side.Piles[Pile.Hand]));
            }
            else
            {
                side.DiscardsDue++;
            }
        }
        // Chimeras have no cards to lose.
        else if (Living(side.Index) is { Count: > 0 } chimeras)
        {
            Give(chance.Pick(chimeras), Status.Weak, 1);
        }
    }

    private void Discard(Side side, Card card)
    {
        story?.Open();
        MoveCard(side, card, Pile.Hand, Pile.Discard);
        side.Piles.Change(card with { IsKept = false }, Pile.Discard);
        story?.CloseDiscard(side, card);
    }

    private void Banish(Side side, Card card)
    {
        story?.Open();
        MoveCard(side, card, Pile.Hand, Pile.Banished);
        story?.CloseBanish(side, card);
    }

    private void MoveCard(Side side, Card card, Pile from, Pile to)
    {
        story?.Open();
        side.Piles.Move(card, from, to);
        story?.CloseMove(side, card, from, to);
    }

    /// <summary>Brings a card into the battle.</summary>
    internal Card AddCard(Ability ability, int owner, Pile pile)
    {
        var card = NewCard(ability, owner);
        AddCard(sides[fighters[owner].Side], card, pile);
        return card;
    }

    private void AddCard(Side side, Card card, Pile pile, int? place = null)
    {
        story?.Open();
        side.Piles.Add(card, pile, place);
        story?.CloseAddition(side, card, pile);
    }

    private Card NewCard(Ability ability, int owner) => new(NextCardNumber(), ability, owner);

    internal uint NextCardNumber() => ++lastCard;

    /// <summary>How many cards the lunar tribute could send back now.</summary>
    public int CardsToReturn(Side side) => mode.TributePrice == null || IsOfChimeras(side) || side.HasPaidTribute || side.Index != Active || IsBetweenTurns || Winner != null ? 0
        : side.Energy / System.Math.Max(1, mode.TributePrice.Value) + (side.HasFreeTribute ? 1 : 0);

    private IEnumerable<Ability> PowersOf(Fighter fighter) =>
        fighter.Rules.Concat(sides[fighter.Side].Piles[Pile.Powers].Where(card => card.Owner == fighter.Index).Select(card => card.Ability)).ToList();

    /// <summary>
    /// The cards of a fallen fighter become last cards, played by the next living friend. Its powers and secrets go to
    /// the discard pile. Curses leave the battle, and banished cards stay out.
    /// </summary>
    private void Bequeath(Fighter fallen)
    {
        var side = sides[fallen.Side];
        foreach (var pile in new[] { Pile.Powers, Pile.Secrets })
        {
            foreach (var card in side.Piles[pile].Where(card => card.Owner == fallen.Index).ToList())
            {
                MoveCard(side, card, pile, card.Ability.Has(Traits.Banish | Traits.Exile) ? Pile.Banished : Pile.Discard);
            }
        }
        // By number: new numbers in the order of the draw pile would tell what comes next.
        var left = new[] { Pile.Hand, Pile.Draw, Pile.Discard, Pile.Returned }
            .SelectMany(pile => side.Piles[pile].Where(card => card.Owner == fallen.Index).Select(card => (Card: card, Pile: pile))).OrderBy(one => one.Card.Id).ToList();
        foreach (var (card, pile) in left)
        {
            if (card.Ability.Type == CardType.Curse)
            {
                MoveCard(side, card, pile, Pile.Banished);
            }
            else
            {
                Inherit(side, card, pile);
            }
        }
    }

    private void Inherit(Side side, Card card, Pile pile)
    {
        if (HeirOf(fighters[card.Owner]) is not { } heir)
        {
            return;
        }
        var last = NewCard(tables.LeftOf(card.Ability), heir.Index) with { WasDrawn = card.WasDrawn, Played = card.Played };
        story?.Open();
        side.Piles.Exchange(card, last, pile);
        story?.CloseInheritance(side, card, last, pile);
    }

    /// <returns>The next living friend, the one behind it first.</returns>
    private Fighter? HeirOf(Fighter fallen)
    {
        var friends = Living(fallen.Side);
        return friends.Find(friend => friend.Index > fallen.Index) ?? friends.FirstOrDefault();
    }
}
