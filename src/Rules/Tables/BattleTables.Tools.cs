using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

public sealed partial class BattleTables
{
    /// <summary>Statuses that put a tool into the piles.</summary>
    private static readonly Dictionary<Status, string> toolsOfStatuses = new()
    {
        [Status.Jinx] = "Jinx",
        [Status.ExplodeAndShuffleGoo] = "Goo",
        [Status.ShieldBrokenAddGoo] = "Goo",
    };

    /// <summary>Those that can turn up in a battle: something gives their status, or the fallen leave them.</summary>
    public IEnumerable<Ability> ToolsInPlay
    {
        get
        {
            var phases = Chimeras.Values.SelectMany(chimera => chimera.Phases).ToList();
            var givers = Abilities.Concat(Boons.Values.Select(boon => boon.Power))
                .Concat(phases.Select(phase => phase.Rule).OfType<Ability>()).Concat(phases.SelectMany(phase => phase.Moves).Select(move => move.Card));
            var statuses = givers.SelectMany(card => card.Effects).Where(effect => effect.Verb == Verb.Give).Select(effect => effect.Status)
                .Concat(Runes.Values.Where(rune => rune.Stacks > 0).Select(rune => rune.Status));
            return statuses.Where(toolsOfStatuses.ContainsKey).Select(ToolOf).Concat(Abilities.Select(LeftOf)).Distinct();
        }
    }

    public Ability ToolOf(Status status) => Tool(toolsOfStatuses[status]);

    /// <summary>What a card becomes when its creature has fallen.</summary>
    public Ability LeftOf(Ability card) => Tool(card.Type == CardType.Power ? "DeadPower2" : $"Dead{card.Type}{Math.Min(3, card.Energy)}");
}
