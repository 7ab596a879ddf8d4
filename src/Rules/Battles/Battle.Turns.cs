using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What a turn does: energy, drawing, what happens when it begins and ends.</summary>
public sealed partial class Battle
{
    private static readonly Status[] growing = [Status.DamageAscent, Status.ShieldAscent, Status.TurnScaling];

    /// <summary>Begins the turn of the active side. Chimeras make their moves and end it as well.</summary>
    public void StartTurn()
    {
        if (!IsBetweenTurns || Winner != null)
        {
            return;
        }
        IsBetweenTurns = false;
        if (Turn % 2 == 1 && Turn >= mode.MoonTurn)
        {
            RaiseMoon(5 * ((Turn - mode.MoonTurn) / 2 + 1));
        }
        if (Winner == null)
        {
            BeginTurn(sides[Active]);
        }
        Publish();
        if (mode.HasChimeras && Active == 1 && Winner == null)
        {
            ActAsChimeras();
        }
    }

    private void BeginTurn(Side side)
    {
        story?.Open();
        var (energy, draws) = GainsOf(side);
        foreach (var fighter in Living(side.Index))
        {
            Refresh(fighter);
            fighter[Status.Meditate] = 0;
        }
        story?.TurnPromises(side, energy, draws);
        ChangeEnergy(side, energy);
        foreach (var fighter in Living(side.Index))
        {
            foreach (var power in PowersOf(fighter))
            {
                foreach (var effect in power.Effects)
                {
                    if (effect.Moment == Moment.EachTurn)
                    {
                        Do(effect, fighter);
                    }
                }
            }
        }
        if (!IsOfChimeras(side))
        {
            DrawCards(side, draws);
        }
        for (; side.DiscardsDue > 0 && side.Piles[Pile.Hand].Count > 0; side.DiscardsDue--)
        {
            Discard(side, side.Piles[Pile.Hand][^1]);
        }
        story?.CloseTurnStart(side);
    }

    /// <summary>What this turn gives to a side, with all that its fighters do for it.</summary>
    private (int Energy, int Draws) GainsOf(Side side)
    {
        int energy = side.EnergyPerTurn ?? BattleMode.At(mode.Energy, Turn);
        int draws = (side.DrawsPerTurn ?? BattleMode.At(mode.Draws, Turn)) + (weather == Status.SummerBreeze ? 1 : 0);
        foreach (var fighter in Living(side.Index))
        {
            energy += (fighter.Has(Status.EnergyBoost) ? 1 : 0) + ((Turn + 1) / 2 % 2 == 0 ? fighter[Status.EnergyBoostEvenRound] : 0);
            draws += fighter[Status.CardDrawer] - (fighter.Has(Status.DrawBinding) ? 1 : 0) + (fighter.Has(Status.Meditate) ? 2 : 0);
        }
        return (energy, Math.Max(draws, 0));
    }

    /// <summary>What its statuses do for a fighter when its turn begins.</summary>
    private void Refresh(Fighter fighter)
    {
        bool keepsShield = fighter.Has(Status.Stalwart) || fighter.Has(Status.Barricade);
        fighter.Shield = (keepsShield ? Math.Max(0, fighter.Shield - 2 * fighter[Status.Rusty]) : 0) + fighter[Status.AutoShield];
        // Before the first blow there is nothing to heal, but on who came wounded. No leaf falls for that.
        bool isTooEarly = Turn == 1 && fighter.Health == fighter.MaxHealth;
        Heal(fighter, 2 * fighter[Status.Leaf] + (fighter.Has(Status.Regeneration) ? 5 : 0) + (weather == Status.CoolRain ? 3 : 0));
        fighter[Status.Leaf] = Math.Max(0, fighter[Status.Leaf] - (isTooEarly ? 0 : 1));
    }

    /// <summary>Ends the turn of the active side. The next one begins with <see cref="StartTurn"/>.</summary>
    public Refusal EndTurn(int side)
    {
        if (side != Active || IsBetweenTurns || Winner != null)
        {
            return Refusal.NotYourTurn;
        }
        FinishTurn(sides[side]);
        return Refusal.None;
    }

    private void FinishTurn(Side side)
    {
        story?.Open();
        foreach (var card in side.Piles[Pile.Hand].ToArray())
        {
            LeaveInHand(side, card);
        }
        foreach (var card in side.Piles[Pile.Returned].ToArray())
        {
            side.Piles.Move(card, Pile.Returned, Pile.Draw);
        }
        story?.Then();
        foreach (var fighter in Living(side.Index))
        {
            Suffer(fighter);
        }
        ChangeEnergy(side, -side.Energy);
        story?.Then();
        foreach (var fighter in fighters)
        {
            if (fighter.Side == side.Index)
            {
                (fighter.WasHit, fighter.CardsPlayed) = (false, 0);
            }
        }
        (side.CardsPlayed, side.HasPaidTribute) = (0, false);
        Turn++;
        Active = 1 - side.Index;
        IsBetweenTurns = true;
        // The sign of the next turn says what is new in it.
        Promise(sides[Active]);
        story?.TurnPassed();
        story?.CloseTurnEnd();
        BringNextWave();
        Publish();
    }

    /// <summary>
    /// Takes health from everybody at once, so that both sides can fall together. Nothing heals it again: every battle ends.
    /// </summary>
    private void RaiseMoon(int health)
    {
        story?.Open();
        foreach (var fighter in fighters)
        {
            if (fighter.IsAlive && IsThere(fighter))
            {
                fighter[Status.BloodMoon] = health;
                fighter.MaxHealth = Math.Max(1, fighter.MaxHealth - health);
                Remove(fighter, health, Status.BloodMoon);
            }
        }
        Judge();
        story?.CloseMoon();
        BringNextWave();
    }

    /// <summary>What becomes of a card that is still in the hand when the turn ends.</summary>
    private void LeaveInHand(Side side, Card card)
    {
        foreach (var effect in card.Ability.Effects)
        {
            if (effect.Moment == Moment.Held)
            {
                Do(effect, fighters[card.Owner]);
            }
        }
        // Its creature may have fallen from that, and with it the card.
        if (side.Piles.Find(Pile.Hand, card.Id) is not { } held)
        {
            return;
        }
        if (held.Ability.Has(Traits.Retain))
        {
            side.Piles.Change(held with { IsKept = true }, Pile.Hand);
        }
        else if (held.Ability.Has(Traits.Ethereal))
        {
            Banish(side, held);
        }
        else
        {
            Discard(side, held);
        }
    }

    /// <summary>What its statuses do to a fighter at the end of its turn, and what becomes of them.</summary>
    private void Suffer(Fighter fighter)
    {
        Lose(fighter, 2 * fighter[Status.Poison] / (fighter.Has(Status.PoisonResistance) ? 2 : 1), Status.Poison);
        fighter[Status.Poison] = Math.Max(0, fighter[Status.Poison] - 1);
        Lose(fighter, 4 * fighter[Status.Burn], Status.Burn);
        fighter[Status.Burn] = 0;
        for (var status = default(Status); (int)status < Statuses.Count; status++)
        {
            if (status.IsTimed() && fighter.CountDown(status))
            {
                TimeIsUp(fighter, status);
            }
        }
        foreach (var status in growing)
        {
            fighter[status] += fighter.Has(status) ? 1 : 0;
        }
        fighter.BringStatusesCloser();
        Judge();
    }

    private void TimeIsUp(Fighter fighter, Status status)
    {
        switch (status)
        {
            case Status.DeathMark:
                Lose(fighter, 20, status);
                break;
            case Status.BubbleBomb:
                Hurt(fighter, 12);
                break;
            case Status.SelfDestruction:
                foreach (var foe in Living(1 - fighter.Side))
                {
                    Hurt(foe, 40, source: fighter);
                }
                Lose(fighter, fighter.Health, status);
                break;
        }
    }

    /// <summary>Sends cards back and draws as many others. They come back next turn.</summary>
    public Refusal PayTribute(int player, IReadOnlyCollection<uint> ids)
    {
        var side = sides[player];
        if (player != Active || IsBetweenTurns || Winner != null)
        {
            return Refusal.NotYourTurn;
        }
        var cards = ids.Distinct().Select(id => side.Piles.Find(Pile.Hand, id)).OfType<Card>().ToList();
        if (cards.Count != ids.Count)
        {
            return Refusal.NotInHand;
        }
        if (mode.TributePrice is not { } price || side.HasPaidTribute || cards.Count == 0 || cards.Exists(card => card.Ability.Has(Traits.Retain)))
        {
            return Refusal.NoTribute;
        }
        int cost = price * (cards.Count - (side.HasFreeTribute ? 1 : 0));
        if (cost > side.Energy)
        {
            return Refusal.NotEnoughEnergy;
        }

        story?.Open();
        ChangeEnergy(side, -cost);
        (side.HasFreeTribute, side.HasPaidTribute) = (false, true);
        // The first one named comes back first, from the top of the pile.
        foreach (var card in Enumerable.Reverse(cards))
        {
            side.Piles.Change(card with { IsKept = true }, Pile.Hand);
            MoveCard(side, side.Piles.Find(Pile.Hand, card.Id)!, Pile.Hand, Pile.Returned);
        }
        DrawCards(side, cards.Count);
        story?.CloseTribute(side, cards);
        Publish();
        return Refusal.None;
    }
}
