/*
 * Simulates one adventure of up to twelve battles with a single party. For each lantern Go picks
 * foes, lets Arena play the battle, carries the health that is left over to the party and has
 * GiveBoon strengthen one creature. The first battle that player 0 doesn't win ends the run.
 */
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;
using Mobu.Tests.Rules;

namespace Mobu.Benchmarks.Battles;

/// <summary>A run of the adventure, from lantern to lantern.</summary>
internal static class Journey
{
    public const int Lanterns = 12;

    private static readonly string[] boons = [.. GameTables.All.Boons.Keys.Where(id => id.StartsWith("pve_"))];

    /// <returns>Lanterns that were won.</returns>
    public static int Go(Teams teams, int level, Chance chance, IBrain brain)
    {
        var party = teams.Starters("ann", Teams.Newcomers);
        for (int lantern = 1; lantern <= Lanterns; lantern++)
        {
            // A creature with nothing left sits the battle out but keeps its place in the party.
            var awake = party.Where(creature => creature.Left != 0).ToList();
            var battle = new Battle(GameTables.All, new()
            {
                Mode = BattleMode.Adventure, Players = [Teams.Player("", awake)], Seed = (ulong)chance.Next(int.MaxValue),
                Chimeras = chance.Pick(GameTables.All.Teams[(level, lantern)].ToList()),
            }).Copy();
            Arena.Run(battle, brain, brain);
            if (battle.Winner != 0)
            {
                return lantern - 1;
            }
            // Relies on the battle listing the party's fighters first, in the order of awake. Zip
            // stops at the shorter list, which leaves out the foes behind them.
            foreach (var (creature, fighter) in awake.Zip(battle.Fighters))
            {
                party[party.IndexOf(creature)] = creature with { Left = fighter.Health };
            }
            GiveBoon(party, chance);
        }
        return Lanterns;
    }

    /// <summary>Who sleeps gets it, and wakes up.</summary>
    private static void GiveBoon(List<FighterSetup> party, Chance chance)
    {
        // FindIndex gives -1 when nobody sleeps, and then chance picks the carrier. A sleeper with
        // 480 health wakes with 240.
        int carrier = party.FindIndex(creature => creature.Left == 0) is >= 0 and var sleeper ? sleeper : chance.Next(party.Count);
        var creature = party[carrier];
        party[carrier] = creature with { Left = creature.Left == 0 ? creature.Health / 2 : creature.Left, Boons = [.. creature.Boons, chance.Pick(boons)] };
    }
}
