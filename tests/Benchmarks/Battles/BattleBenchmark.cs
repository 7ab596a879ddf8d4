using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Mobu.Rules;
using Mobu.Tests.Rules;

namespace Mobu.Benchmarks.Battles;

/// <summary>Whether battles are worth playing: how long they last, and who wins them.</summary>
internal static class BattleBenchmark
{
    private static readonly Teams teams = new(GameTables.All, GameTables.Folder);

    /// <summary>The strength of those who play the battles that are counted.</summary>
    private const int Player = 3;

    private static int failures;

    /// <param name="words">How many battles; 10,000 if nothing is said.</param>
    public static int Run(string[] words)
    {
        int count = words.Length > 0 ? int.Parse(words[0], CultureInfo.InvariantCulture) : 10_000;
        var watch = Stopwatch.StartNew();
        // Each ability is only in every ninth battle.
        Measure(4 * count);
        Console.WriteLine($"     in {watch.Elapsed.TotalSeconds:0} s");
        MeasureNewcomers(Math.Min(count, 400));
        MeasureSpeed(Math.Min(count, 1000));
        MeasureOpponents(Math.Min(count, 400));
        MeasureDecisions(Math.Min(count, 30));
        MeasureAdventure(Math.Min(count, 1000));
        return failures > 0 ? 1 : 0;
    }

    /// <summary>Random teams of equal level, played by opponents that look ahead.</summary>
    private static void Measure(int count)
    {
        Tally abilities = new(), classes = new(), beginners = new();
        var turns = new List<int>();
        int draws = 0;
        Parallel.For(0, count, i =>
        {
            var chance = new Chance((ulong)(i / 2));
            int stage = i / 2 % 4;
            var (first, second) = (teams.Random(chance, stage), teams.Random(chance, stage));
            // Each pair meets twice, so that both begin once.
            var battle = Fight(i % 2 == 0 ? [first, second] : [second, first], Brains.Of(Player, (ulong)i), Brains.Of(Player, (ulong)~i), i, isTold: false);
            lock (turns)
            {
                turns.Add(battle.Turn);
                draws += battle.Winner == Battle.Draw ? 1 : 0;
                beginners.Add("first", WinOf(battle, 0));
                foreach (var (side, team) in new[] { (i % 2, first), (1 - i % 2, second) })
                {
                    foreach (var fighter in team)
                    {
                        classes.Add(fighter.Class, WinOf(battle, side));
                    }
                    foreach (var card in team.SelectMany(fighter => fighter.Cards))
                    {
                        abilities.Add(card.Ability, WinOf(battle, side));
                    }
                }
            }
        });
        turns.Sort();
        Tell($"{turns.Count} battles ended, {draws} in a draw; the side that begins wins {beginners.Shares[0].Share:0.0%}", turns.Count == count);
        Tell($"median {turns[count / 2]} turns, eight of ten {turns[count / 10]} to {turns[count * 9 / 10]} (8 to 14)", turns[count / 2] is >= 8 and <= 14);
        Tell($"sides with a class win: {Ends(classes)} (at most 57 %)", classes.IsWithin(0, 0.57));
        Tell($"sides with an ability win: {Ends(abilities)} (40 to 60 %, give or take what is chance)", abilities.IsWithin(0.4, 0.6));
    }

    /// <summary>The three that win least, and the three that win most.</summary>
    private static string Ends(Tally tally) => string.Join(" .. ", new[] { tally.Shares.Take(3), tally.Shares.TakeLast(3) }.Select(end =>
        string.Join(", ", end.Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.What} {one.Share:0.0%}")))));

    /// <summary>All newcomers have the same three, who shield and heal so well that hardly anybody wins before the blood moon.</summary>
    private static void MeasureNewcomers(int count)
    {
        var medians = new List<int>();
        double draws = 0, begun = 0;
        for (int strength = 0; strength <= Brains.Strongest; strength++)
        {
            int both = strength;
            var battles = ParallelEnumerable.Range(0, count).Select(i => Fight(
                [teams.Starters("ann", Teams.Newcomers), teams.Starters("bo", Teams.Newcomers)], Brains.Of(both, (ulong)i), Brains.Of(both, (ulong)~i), i, isTold: false)).ToList();
            medians.Add(battles.Select(battle => battle.Turn).Order().ElementAt(count / 2));
            draws = Math.Max(draws, battles.Average(battle => battle.Winner == Battle.Draw ? 1 : 0));
            begun += battles.Average(battle => WinOf(battle, 0)) / (Brains.Strongest + 1);
        }
        Tell($"newcomers against newcomers, by strength: median {string.Join(", ", medians)} turns (at most 20)", medians.Max() <= 20);
        Tell($"up to {draws:0.0%} of these end in a draw (at most 2 %); the side that begins wins {begun:0.0%} (45 to 55 %)", draws <= 0.02 && begun is >= 0.45 and <= 0.55);
    }

    /// <summary>With everything that the players are told.</summary>
    private static void MeasureSpeed(int count)
    {
        var watch = Stopwatch.StartNew();
        Parallel.For(0, count, i => Fight([teams.Random(new((ulong)i), i % 4), teams.Random(new((ulong)~i), i % 4)], Brains.Of(0, 1), Brains.Of(0, 2), i, isTold: true));
        Tell($"{count} battles between the quickest opponents take {watch.Elapsed.TotalSeconds:0.0} s (under 60)", watch.Elapsed.TotalSeconds < 60);
    }

    private static void MeasureOpponents(int count)
    {
        var all = Enumerable.Range(0, Brains.Strongest + 1).ToList();
        double[] wins = new double[all.Count];
        foreach (int strength in all.Skip(1))
        {
            Parallel.For(0, count, i =>
            {
                var team = teams.Random(new((ulong)(i / 2)), i / 2 % 4);
                var other = teams.Random(new((ulong)~(i / 2)), i / 2 % 4);
                int side = i % 2;
                var stronger = Brains.Of(strength, (ulong)i);
                var weaker = Brains.Of(strength == Brains.Strongest ? 0 : strength - 1, (ulong)~i);
                var battle = Fight([team, other], side == 0 ? stronger : weaker, side == 0 ? weaker : stronger, i, isTold: false);
                lock (all)
                {
                    wins[strength] += WinOf(battle, side) / count;
                }
            });
        }
        Tell($"each opponent beats the one below: {string.Join(", ", wins[1..^1].Select(win => win.ToString("0%", CultureInfo.InvariantCulture)))}", wins[1..^1].All(win => win > 0.5));
        Tell($"the best opponent beats the weakest in {wins[^1]:0.0%} (at least 80 %)", wins[^1] >= 0.8);
    }

    /// <summary>How long the best opponent thinks. One at a time, and only the processor's time counts.</summary>
    private static void MeasureDecisions(int count)
    {
        var players = new[] { 1ul, 2ul }.Select(seed => new Timed(Brains.Of(Brains.Strongest, seed))).ToList();
        for (int i = 0; i < count; i++)
        {
            Fight([teams.Random(new((ulong)i), i % 4), teams.Random(new((ulong)~i), i % 4)], players[0], players[1], i, isTold: false);
        }
        var times = players.SelectMany(player => player.Times).Order().ToList();
        double slow = times[times.Count * 99 / 100];
        Tell($"99 of 100 decisions take {slow:0} ms or less, half of them {times[times.Count / 2]:0} ms (at most 50)", slow <= 50);
    }

    /// <summary>Whole roads, with starters and boons by lot: the first level is for them, the last one isn't.</summary>
    private static void MeasureAdventure(int count)
    {
        double first = ShareWon(1), last = ShareWon(GameTables.All.Teams.Max(team => team.Key.Level));
        Tell($"a simple player with starters wins the adventure's first level in {first:0.0%} (60 to 80 %)", first is >= 0.6 and <= 0.8);
        Tell($"and its last one in {last:0.0%} (at most 2 %)", last <= 0.02);

        double ShareWon(int level)
        {
            int won = 0;
            Parallel.For(0, count, i =>
            {
                if (Journey.Go(teams, level, new((ulong)i), new GreedyBrain(new((ulong)i))) == Journey.Lanterns)
                {
                    Interlocked.Increment(ref won);
                }
            });
            return (double)won / count;
        }
    }

    /// <param name="isTold">Whether the players get their messages, as on the server.</param>
    private static Battle Fight(List<FighterSetup>[] sides, IBrain first, IBrain second, int seed, bool isTold)
    {
        var battle = new Battle(GameTables.All, new()
        {
            Mode = BattleMode.Duel, Seed = (ulong)seed, Players = [.. sides.Select(team => Teams.Player("", team))],
        });
        if (!isTold)
        {
            battle = battle.Copy();
        }
        Arena.Run(battle, first, second);
        return battle;
    }

    private static double WinOf(Battle battle, int side) => battle.Winner == Battle.Draw ? 0.5 : battle.Winner == side ? 1 : 0;

    private static void Tell(string what, bool isWanted)
    {
        Console.WriteLine($"{(isWanted ? "ok  " : "MISS")} {what}");
        failures += isWanted ? 0 : 1;
    }

    private sealed class Timed(IBrain brain) : IBrain
    {
        /// <summary>In milliseconds.</summary>
        public List<double> Times { get; } = [];

        public Move? Choose(Battle battle)
        {
            var start = Environment.CpuUsage.TotalTime;
            var move = brain.Choose(battle);
            Times.Add((Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
            return move;
        }
    }
}
