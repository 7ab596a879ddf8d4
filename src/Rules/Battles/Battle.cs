using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>A card of the hand, by its number, and the fighter that it is aimed at.</summary>
public readonly record struct Move(uint Card, int? Target = null);

/// <summary>Why something isn't allowed.</summary>
public enum Refusal { None, NotYourTurn, NotInHand, CannotPlay, NotEnoughEnergy, WrongTarget, NoTribute }

/// <summary>
/// One battle. It changes through <see cref="StartTurn"/>, <see cref="Play(int, Move)"/>, <see cref="PayTribute"/>,
/// <see cref="EndTurn"/> and <see cref="Surrender"/> alone; the same seed and the same moves give the same battle.
/// </summary>
public sealed partial class Battle
{
    /// <summary>The winner when the last of both sides fell together.</summary>
    public const int Draw = 2;

    private readonly BattleTables tables;
    private readonly BattleMode mode;
    private readonly Chance chance;
    private Fighter[] fighters;
    private readonly Side[] sides;
    private readonly Story? story;
    private Status? weather;
    private uint lastCard;

    /// <summary>The turn's number; both sides' turns count.</summary>
    public int Turn { get; private set; } = 1;

    /// <summary>The side whose turn it is.</summary>
    public int Active { get; private set; }

    /// <summary>A turn has ended, or none has begun yet, and <see cref="StartTurn"/> is awaited.</summary>
    public bool IsBetweenTurns { get; private set; } = true;

    /// <summary>The side that has won, <see cref="Draw"/>, or null.</summary>
    public int? Winner { get; private set; }

    public bool HasChimeras => mode.HasChimeras;

    public IReadOnlyList<Fighter> Fighters => fighters;
    public IReadOnlyList<Side> Sides => sides;

    private Battle(Battle other, Chance chance)
    {
        (tables, mode, this.chance, weather, lastCard) = (other.tables, other.mode, chance, other.weather, other.lastCard);
        (Turn, Active, IsBetweenTurns, Winner) = (other.Turn, other.Active, other.IsBetweenTurns, other.Winner);
        (Wave, lastWave, waveTurns, Riddles) = (other.Wave, other.lastWave, other.waveTurns, other.Riddles);
        fighters = [.. other.fighters.Select(fighter => fighter.Copy())];
        sides = [.. other.sides.Select(side => side.Copy())];
    }

    /// <summary>What one viewer has been told, from the first turn on.</summary>
    public IReadOnlyList<Model.ActionMessage> Messages(Viewer viewer) => Told.Messages(viewer);

    /// <summary>The battle as one viewer knows it, all messages included.</summary>
    public Model.BattleState Known(Viewer viewer) => Told.Known(viewer);

    /// <summary>The whole battle as one viewer saw it: how it began, and all messages.</summary>
    public Model.BattleLog Recording(Viewer viewer) => Told.Recording(viewer);

    /// <summary>What one viewer may do now with the cards of the hand.</summary>
    public IEnumerable<Model.CardPlayHint> Hints(Viewer viewer) => Told.HintsFor(viewer);

    private Story Told => story ?? throw new System.InvalidOperationException("Copies of a battle tell nobody.");

    /// <summary>A battle of its own that goes on from here, and tells nobody.</summary>
    public Battle Copy() => new(this, chance.Copy());

    /// <summary>
    /// A copy in which everything that the active player can't know is dealt anew. Of the foe's secrets it knows nothing.
    /// </summary>
    public Battle Imagine(ulong seed)
    {
        var copy = new Battle(this, new(seed));
        copy.sides[1 - Active].Piles.Forget(copy.chance);
        copy.sides[Active].Piles.Shuffle(Pile.Draw, copy.chance);
        return copy;
    }

    /// <summary>The living fighters of a side that are there, by position.</summary>
    public List<Fighter> Living(int side)
    {
        var living = new List<Fighter>(5);
        foreach (var fighter in fighters)
        {
            if (fighter.Side == side && fighter.IsAlive && IsThere(fighter))
            {
                int place = living.Count;
                while (place > 0 && living[place - 1].Position > fighter.Position)
                {
                    place--;
                }
                living.Insert(place, fighter);
            }
        }
        return living;
    }

    public void Surrender(int side)
    {
        if (Winner != null)
        {
            return;
        }
        sides[side].HasSurrendered = true;
        story?.Surrendered(sides[side]);
        Winner = 1 - side;
        Publish();
    }

    /// <summary>What has happened since the last message becomes one.</summary>
    public void Publish()
    {
        if (story == null)
        {
            return;
        }
        if (mode.HasChimeras)
        {
            story.Open();
            // While the chimeras strike, the marks say what was announced.
            if (Active == 0 || Winner != null)
            {
                MarkAimed();
            }
            story.CloseIntents();
        }
        story.Publish();
    }

    /// <summary>A battle ends as soon as a side has nobody left.</summary>
    private void Judge()
    {
        if (Winner != null)
        {
            return;
        }
        bool first = HasLiving(0), second = HasLiving(1) || Wave < lastWave;
        Winner = first && second ? null : first ? 0 : second ? 1 : mode.HasChimeras ? 0 : Draw;
    }

    private bool HasLiving(int side)
    {
        foreach (var fighter in fighters)
        {
            if (fighter.Side == side && fighter.IsAlive && IsThere(fighter))
            {
                return true;
            }
        }
        return false;
    }

    internal bool IsThere(Fighter fighter) => fighter.Side == 0 || fighter.Wave == Wave;
}
