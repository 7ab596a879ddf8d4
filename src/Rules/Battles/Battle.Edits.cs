using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>
/// What comes from outside the rules: players who leave their turns to the clock, and free battles in which things are tried
/// out. Players hear of it with <see cref="Publish"/>.
/// </summary>
public sealed partial class Battle
{
    public void SetAway(int side, bool isAway)
    {
        story?.Left(sides[side], isAway);
        Publish();
    }

    public void SetEnergy(int side, int energy) => sides[side].Energy = Math.Clamp(energy, 0, 99);

    /// <param name="health">At 0 the fighter falls.</param>
    public void SetHealth(int fighter, int health)
    {
        if (health <= 0)
            Lose(fighters[fighter], fighters[fighter].Health);
        else if (fighters[fighter].IsAlive)
            fighters[fighter].Health = Math.Min(health, fighters[fighter].MaxHealth);
    }

    public void SetShield(int fighter, int shield) => fighters[fighter].Shield = Math.Clamp(shield, 0, 9999);

    /// <param name="amount">Turns or stacks; 0 takes the status away.</param>
    public void SetStatus(int fighter, Status status, int amount)
    {
        if (fighters[fighter].IsAlive)
            fighters[fighter][status] = amount;
    }

    /// <summary>Puts a new tool into the hand.</summary>
    /// <returns>Whether there is such a tool.</returns>
    public bool GiveTool(int fighter, string code)
    {
        if (!tables.Tools.Any(tool => tool.Tool == code))
            return false;
        AddCard(tables.Tool(code), fighter, Pile.Hand);
        return true;
    }

    /// <summary>Brings cards of the side into a pile, wherever they are. The first one named lies on top.</summary>
    public void Arrange(int side, Pile pile, IEnumerable<uint> cards)
    {
        var piles = sides[side].Piles;
        foreach (uint id in cards.Distinct().Reverse())
            foreach (var from in Enum.GetValues<Pile>())
                if (piles.Find(from, id) is { } card)
                {
                    piles.Move(card, from, pile);
                    break;
                }
    }

    /// <summary>Goes on as if it were this turn. The same player stays on.</summary>
    public void GoToTurn(int turn)
    {
        Turn = Math.Clamp(turn, 1, 999);
        story?.TurnPassed();
    }
}
