/*
 * Plays one battle between two greedy computer players and turns its recording into bytes. Run
 * takes its choices from the command words, writes the bytes to a file and prints a summary, while
 * Record hands them straight to a caller such as BattleScreenBenchmark. Both go through Play,
 * where one seed feeds the choice of teams, the battle and both brains.
 */
using System;
using System.IO;
using System.Linq;
using Mobu.Rules;
using Mobu.Rules.Model;
using Mobu.Tests.Rules;

namespace Mobu.Benchmarks.Battles;

/// <summary>Writes a battle between computer players, as replays are stored.</summary>
internal static class BattleRecorder
{
    /// <param name="words">File, seed, "pvp" or "pve", and "player" for what the first player saw instead of everything.</param>
    public static int Run(string[] words)
    {
        // The seed may stand anywhere: each word that is no number counts as 0 and the greatest
        // number wins, so "out.bin pve 7" gives 7.
        ulong seed = words.Select(word => ulong.TryParse(word, out ulong number) ? number : 0).Max();
        var viewer = words.Contains("player") ? Viewer.FirstPlayer : Viewer.Spectator;
        var battle = Play(seed, isPve: words.Contains("pve"));
        byte[] log = Writer.Bytes(battle.Recording(viewer));
        File.WriteAllBytes(words[0], log);
        Console.WriteLine($"{words[0]}: {battle.Turn} turns, {battle.Messages(viewer).Count} messages, {log.Length} bytes, winner {battle.Winner}");
        return 0;
    }

    /// <summary>A battle with everything that happened in it.</summary>
    public static byte[] Record(ulong seed, bool isPve) => Writer.Bytes(Play(seed, isPve).Recording(Viewer.Spectator));

    private static Battle Play(ulong seed, bool isPve)
    {
        var chance = new Chance(seed);
        var teams = new Teams(GameTables.All, GameTables.Folder);
        var own = Teams.Player("Ann", teams.Starters("ann", Teams.Newcomers));
        // The node runs from 1 to 12 and also picks the foes: seed 25 gives 1 + 25 % 12 = 2.
        var setup = isPve
            ? new BattleSetup
            {
                Mode = BattleMode.Adventure, BattleType = "pve", Players = [own], Seed = seed,
                Chimeras = chance.Pick(GameTables.All.Teams[(1, 1 + (int)(seed % 12))].ToList()), Node = 1 + (int)(seed % 12),
            }
            : new BattleSetup { Mode = BattleMode.Duel, Players = [own, Teams.Player("Bo", teams.Random(chance, 0))], Seed = seed };
        var battle = new Battle(GameTables.All, setup);
        Arena.Run(battle, new GreedyBrain(new(seed)), new GreedyBrain(new(seed)));
        return battle;
    }
}
