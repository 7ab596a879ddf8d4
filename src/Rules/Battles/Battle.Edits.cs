using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>
/// What comes from outside the rules: players who leave their turns to the clock, and free battles in which things are tried
/// out.
/// </summary>
public sealed partial class Battle
{
    public void SetAway(int side, bool isAway)
    {
        story?.Left(sides[side], isAway);
        Publish();
    }

    /// <summary>All other changes from outside are made in here, and told together.</summary>
    public void Edit(Action change)
    {
        story?.Open();
        change();
        Judge();
        story?.CloseEdit();
        Publish();
    }

    public void SetEnergy(int side, int energy) => sides[side].Energy = Math.Clamp(energy, 0, 99);

    /// <summary>What the side gets in all turns to come.</summary>
    public void SetEnergyPerTurn(int side, int energy)
    {
        sides[side].EnergyPerTurn = Math.Clamp(energy, 0, 99);
        Promise(sides[side]);
    }

    /// <summary>What the side draws in all turns to come.</summary>
    public void SetDrawsPerTurn(int side, int draws)
    {
        sides[side].DrawsPerTurn = Math.Clamp(draws, 0, mode.HandLimit);
        Promise(sides[side]);
    }

    public void SetFreeTribute(int side, bool isFree) => sides[side].HasFreeTribute = isFree;

    /// <summary>Players see them; no rule asks for them.</summary>
    public void SetRemnants(int side, int remnants, int most) => story?.RemnantsChanged(sides[side], Math.Clamp(remnants, 0, 99), Math.Clamp(most, 0, 99));

    /// <param name="health">At 0 the fighter falls.</param>
    public void SetHealth(int fighter, int health, int most)
    {
        var it = fighters[fighter];
        if (!it.IsAlive)
        {
            return;
        }
        it.MaxHealth = Math.Clamp(most, 1, 9999);
        if (health <= 0)
        {
            Lose(it, it.Health);
        }
        else
        {
            it.Health = Math.Min(health, it.MaxHealth);
        }
    }

    public void SetShield(int fighter, int shield) => fighters[fighter].Shield = Math.Clamp(shield, 0, 9999);

    /// <param name="amount">Turns or stacks; 0 takes the status away.</param>
    /// <param name="delay">Turns of the fighter until it begins.</param>
    /// <param name="knownTo">The only side that hears of it.</param>
    public void SetStatus(int fighter, Status status, int amount, bool isLasting = false, int delay = 0, int? knownTo = null)
    {
        if (!fighters[fighter].IsAlive)
        {
            return;
        }
        if (knownTo is { } side)
        {
            story?.HideStatus(fighters[fighter], status, side);
        }
        fighters[fighter].Put(status, amount, isLasting, delay);
    }

    /// <summary>Puts a new tool into the hand.</summary>
    public void GiveTool(int fighter, string code) => AddCard(tables.Tool(code), fighter, Pile.Hand);

    /// <summary>Somebody without cards comes to fight. Who stands at that place falls.</summary>
    public void Summon(int side, int position, string code, string @class, int health, int maxHealth, int shield)
    {
        var old = Living(side).Find(fighter => fighter.Position == position);
        story?.Open();
        if (old != null)
        {
            old.Clear(_ => true);
            Remove(old, old.Health, cause: null);
        }
        story?.Then();
        maxHealth = Math.Clamp(maxHealth, 1, 9999);
        var newcomer = new Fighter
        {
            Name = code,
            Side = side,
            Index = fighters.Length,
            Position = position,
            Wave = side == 0 ? 0 : Wave,
            MaxHealth = maxHealth,
            Health = Math.Clamp(health, 1, maxHealth),
            Shield = Math.Clamp(shield, 0, 9999),
        };
        fighters = [.. fighters, newcomer];
        story?.FighterCame(newcomer, code, @class);
        // Where nobody else was left, the cards have waited for an heir.
        if (old != null)
        {
            Bequeath(old);
        }
        story?.CloseSummoning(newcomer);
    }

    /// <summary>Brings cards of the side into a pile, wherever they are. The first one named lies on top.</summary>
    public void Arrange(int side, Pile pile, IEnumerable<uint> cards)
    {
        foreach (uint id in cards.Distinct().Reverse())
        {
            foreach (var from in Enum.GetValues<Pile>())
            {
                if (from != pile && sides[side].Piles.Find(from, id) is { } card)
                {
                    MoveCard(sides[side], card, from, pile);
                    break;
                }
            }
        }
    }

    /// <summary>Puts cards of a draw pile on its top, the first one named uppermost.</summary>
    public void OrderDrawPile(IEnumerable<uint> cards)
    {
        var wanted = cards.Distinct().Reverse().ToList();
        foreach (var side in sides)
        {
            var found = wanted.Select(id => side.Piles.Find(Pile.Draw, id)).OfType<Card>().ToList();
            foreach (var card in found)
            {
                side.Piles.Move(card, Pile.Draw, Pile.Draw);
            }
            if (found.Count > 0)
            {
                story?.DrawPileOrdered(side);
            }
        }
    }

    /// <summary>Goes on as if it were this turn. The same player stays on.</summary>
    public void GoToTurn(int turn)
    {
        Turn = Math.Clamp(turn, 1, 999);
        story?.TurnPassed();
    }

    private void Promise(Side side)
    {
        if (story != null)
        {
            var (energy, draws) = GainsOf(side);
            story.TurnPromises(side, energy, draws);
        }
    }
}
