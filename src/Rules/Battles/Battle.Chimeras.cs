using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What chimeras do: they say what they are up to, and then they do it.</summary>
public sealed partial class Battle
{
    private readonly int lastWave;

    /// <summary>What the riddler among the chimeras asks. The list is only replaced, so that copies can share it.</summary>
    public IReadOnlyList<Riddle> Riddles { get; private set; } = [];

    /// <summary>Turns that the chimeras on the field have had.</summary>
    private int waveTurns;

    /// <summary>The wave of chimeras that is there, from 0.</summary>
    public int Wave { get; private set; }

    /// <summary>Chimeras of later waves.</summary>
    internal IEnumerable<Fighter> Coming => fighters.Where(fighter => fighter.Wave > Wave);

    private bool IsOfChimeras(Side side) => mode.HasChimeras && side.Index == 1;

    private void BringNextWave()
    {
        if (Winner != null || Wave >= lastWave || HasLiving(1))
        {
            return;
        }
        story?.Open();
        Wave++;
        waveTurns = 0;
        Welcome(Living(1));
        story?.CloseWave(Wave);
    }

    private void Welcome(List<Fighter> newcomers)
    {
        foreach (var fighter in newcomers)
        {
            TakeUp(fighter, 0);
            if (fighter.Mind!.Chimera.IsRiddler)
            {
                AskRiddles();
            }
            Announce(fighter);
        }
    }

    /// <summary>The riddles mean kinds of cards that the player has. Unstable ones may be of another kind when they are needed.</summary>
    private void AskRiddles()
    {
        var kinds = sides[0].Piles.All.Where(card => card.Ability.Class != "None" && !card.Ability.Has(Traits.Unstable)).OrderBy(card => card.Id).DistinctBy(card => (card.Ability.Type, card.Ability.Class)).ToList();
        chance.Shuffle(kinds);
        Riddles = [.. kinds.Take(2).Select(card => new Riddle(card.Ability.Type, card.Ability.Class, card.Id, IsSolved: false))];
    }

    /// <summary>Who plays a card that a riddle means makes the riddler forget her words.</summary>
    private void SolveRiddle(Ability ability)
    {
        if (!Riddles.Any(riddle => riddle.IsMeant(ability)) || Living(1).Find(fighter => fighter.Mind is { Chimera.IsRiddler: true }) is not { } riddler)
        {
            return;
        }
        Riddles = [.. Riddles.Select(riddle => riddle.IsMeant(ability) ? riddle with { IsSolved = true } : riddle)];
        Give(riddler, Status.Stunned, 1);
        if (Riddles.All(riddle => riddle.IsSolved))
        {
            Give(riddler, Status.Vulnerable, 2);
        }
    }

    /// <summary>A power begins to work.</summary>
    private void BeginToWork(Fighter fighter, Ability power)
    {
        foreach (var effect in power.Effects)
        {
            if (effect.Moment == Moment.Play)
            {
                Do(effect, fighter, isLasting: true);
            }
        }
    }

    private void TakeUp(Fighter fighter, int phase)
    {
        var mind = fighter.Mind!;
        (mind.Phase, mind.Step) = (phase, 0);
        if (mind.Chimera.Phases[phase].Rule is not { } rule)
        {
            return;
        }
        fighter.Rules = [.. fighter.Rules, rule];
        BeginToWork(fighter, rule);
    }

    private void Announce(Fighter fighter)
    {
        var mind = fighter.Mind!;
        if (mind.Phase + 1 < mind.Chimera.Phases.Count && fighter.IsHurt)
        {
            TakeUp(fighter, mind.Phase + 1);
        }
        var moves = mind.Chimera.Phases[mind.Phase].Moves;
        mind.Intent = moves[mind.Step++ % moves.Count];
        mind.Aimed = mind.Intent.Card.Aim == Aim.Foe ? Habitual(mind.Intent.Habit, Living(0))?.Index : null;
        story?.IntentChanged(fighter);
    }

    private Fighter? Habitual(string habit, List<Fighter> who) => who.Count == 0 ? null : habit switch
    {
        "weakest" => who.MinBy(fighter => fighter.Health),
        "strongest" => who.MaxBy(fighter => fighter.Health),
        "any" => chance.Pick(who),
        _ => who[0],
    };

    private void ActAsChimeras()
    {
        waveTurns++;
        foreach (var fighter in Living(1))
        {
            if (waveTurns > mode.Patience)
            {
                Give(fighter, Status.Rage, 1);
            }
        }
        foreach (var fighter in Living(1))
        {
            if (Winner == null && fighter.IsAlive)
            {
                Act(fighter);
                Publish();
            }
        }
        if (Winner != null)
        {
            return;
        }
        Regrow();
        story?.Open();
        foreach (var fighter in Living(1))
        {
            Announce(fighter);
        }
        if (story != null)
        {
            MarkAimed();
        }
        story?.CloseIntents();
        FinishTurn(sides[1]);
    }

    private void Act(Fighter fighter)
    {
        var card = new Card(0, fighter.Mind!.Intent!.Card, fighter.Index);
        if (fighter.Has(Status.Doubt))
        {
            card = card with { Ability = Halved(card.Ability) };
        }
        if (!CanPlay(card))
        {
            return;
        }
        var target = TargetOf(fighter, card);
        if (card.Ability.Aim == Aim.Foe && fighter.Has(Status.Stumble))
        {
            fighter[Status.Stumble]--;
            target = chance.Pick(Living(0));
        }
        Carry(card, fighter, target);
        Judge();
    }

    /// <summary>Whoever it aimed at, unless that one has fallen, hides, or somebody taunts it.</summary>
    private Fighter? TargetOf(Fighter fighter, Card card) => card.Ability.Aim switch
    {
        Aim.Friend => Living(1).MinBy(friend => friend.Health),
        Aim.Foe => Targets(card) is var targets && targets.Find(foe => foe.Index == fighter.Mind!.Aimed) is { } aimed ? aimed : targets.FirstOrDefault(),
        _ => null,
    };

    private static Ability Halved(Ability ability) =>
        ability with { Attack = ability.Attack / 2, Defense = ability.Defense / 2, Healing = ability.Healing / 2 };

    /// <summary>Some come back a turn after they fell, if a friend still stands.</summary>
    private void Regrow()
    {
        foreach (var fighter in fighters)
        {
            if (fighter.Mind is { WillRegrow: true } mind)
            {
                mind.WillRegrow = false;
                if (fighter.Wave != Wave || !HasLiving(1))
                {
                    continue;
                }
                fighter.Health = fighter.MaxHealth / 2;
                (mind.Phase, mind.Step) = (0, 0);
            }
        }
    }

    /// <summary>
    /// Marks who is aimed at with the damage that is coming, before shields and bubbles. The chimeras' next turn is played on
    /// a copy, since one of them may strengthen the others first, and some statuses end before it.
    /// </summary>
    private void MarkAimed()
    {
        var after = Winner == null ? Copy() : null;
        after?.PassToChimeras();
        foreach (var fighter in fighters)
        {
            if (fighter.Side == 0)
            {
                // Poison may be quicker.
                fighter[Status.Aimed] = after?.fighters[fighter.Index] is { IsAlive: true } aimed ? Plenty - aimed.Health : 0;
            }
        }
    }

    /// <summary>More health than a turn can take.</summary>
    private const int Plenty = 1_000_000;

    /// <summary>The chimeras have their next turn, against creatures without shields that can't fall.</summary>
    private void PassToChimeras()
    {
        if (Active == 1)
        {
            FinishTurn(sides[1]);
        }
        StartTurn();
        EndTurn(0);
        foreach (var fighter in Living(0))
        {
            (fighter.MaxHealth, fighter.Health, fighter.Shield, fighter[Status.Bubble]) = (Plenty, Plenty, 0, 0);
        }
        StartTurn();
    }
}
