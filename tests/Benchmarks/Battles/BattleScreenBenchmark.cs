/*
 * Checks the battle screen against the battle state and measures what its frames cost. Run
 * measures first, then replays seeds from 1 upwards, each recorded by BattleRecorder and loaded by
 * Open. Replay steps the game and calls Compare whenever the screen has come to rest after a
 * message. Differences, standstills and engine errors all reach Tell, which adds them to one
 * shared list under the name of the battle being played. The exit code is 0 only if that list is
 * empty and the frames met their limits.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using Engine;
using Mobu.Benchmarks.Home;
using Mobu.Benchmarks.Screens;
using Tovren;
using Tovren.State;

namespace Mobu.Benchmarks.Battles;

/// <summary>
/// Plays recorded battles through the real scene. After each message the screen must show what the state says. Then one
/// battle is drawn in a window without a graphics card, with all that a battle can hold.
/// </summary>
internal static class BattleScreenBenchmark
{
    /// <summary>
    /// Seconds per step, coarser than the 1/60 used for measuring, so Patience runs out after about
    /// 600 steps in which no root message ended.
    /// </summary>
    private const double FrameOfReplay = .1;

    /// <summary>Seconds of a battle's own time in which something must happen.</summary>
    private const double Patience = 60;

    /// <summary>What a card needs to come to rest.</summary>
    private const int FramesOfRest = 5;
    /// <summary>
    /// At 1/60 s a step these are ten seconds, in which the statuses are posted ten times.
    /// </summary>
    private const int DrawnFrames = 600;
    private const int StatusesOfEach = 10;
    /// <summary>
    /// The limit is per living figure: six of them may need 660 bytes a frame.
    /// </summary>
    private const int RestingFrames = 300, FramesOfCalm = 20, BytesOfFigure = 110;
    /// <summary>
    /// Limits only what is printed. Later faults are still counted and still fail the run.
    /// </summary>
    private const int MostFaultsTold = 20;

    private static readonly List<string> faults = [];
    private static string playing = "";

    /// <param name="words">How many battles; 20 if nothing is said.</param>
    public static int Run(string[] words)
    {
        int count = words.Length > 0 ? int.Parse(words[0], CultureInfo.InvariantCulture) : 20;
        using var display = VirtualDisplay.OpenIfNeeded();
        using var game = new GameAtHome(() => new WindowHost("Benchmark", 1280, 720));
        // From here on an engine message of level Error or above is a fault, told under whatever
        // battle is named in playing at that moment.
        EngineLog.Written += static (level, text) =>
        {
            if (level >= LogLevel.Error)
            {
                Tell(text);
            }
        };
        // Must come before RenderInterval is raised below, or the measured frames would not be
        // drawn at the usual interval.
        bool isQuick = MeasureFrames(game);
        var watch = Stopwatch.StartNew();
        int checks = 0;
        Screen.RenderInterval = int.MaxValue;
        for (int seed = 1; seed <= count; seed++)
        {
            // Every fourth seed is an adventure battle: 4, 8, 12, 16 and 20 of the usual twenty.
            playing = $"seed {seed}{(seed % 4 == 0 ? " pve" : "")}";
            checks += Replay(game, (ulong)seed, isPve: seed % 4 == 0);
        }
        Console.WriteLine(FormattableString.Invariant($"{count} battles, {checks} looks at the screen, {faults.Count} faults, in {watch.Elapsed.TotalSeconds:0} s"));
        return faults.Count == 0 && isQuick ? 0 : 1;
    }

    private static BattleController Open(GameAtHome game, ulong seed, bool isPve)
    {
        // The controller of the last battle can still be found while the new scene loads. Waiting
        // for a different one that is initialized keeps Replay from reading the old battle. At the
        // first call this is null.
        var before = Scenes.Find<BattleController>();
        MatchMaker.LoadBattleScene(CardBattleReplayStage.Create(BattleLog.Create(BattleRecorder.Record(seed, isPve)), new BattleReplayData()));
        game.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true } now && now != before);
        return Scenes.Find<BattleController>()!;
    }

    /// <returns>How often the screen was looked at.</returns>
    private static int Replay(GameAtHome game, ulong seed, bool isPve)
    {
        var battle = Open(game, seed, isPve);
        var (checks, rest, silent) = (0, 0, 0.0);
        bool wasSeen = false;
        // The end of a root message allows one more look at the next rest and starts the patience
        // anew.
        battle.playback.RootEnded += _ => (wasSeen, silent) = (false, 0);
        // Between two messages the battle waits long enough for everything to come to rest.
        while (!battle.end.isGameOver)
        {
            game.Host.Step(FrameOfReplay);
            // Counts frames in a row without playback or a change of wave; one busy frame sets it
            // back to 0. The look comes at the fifth, half a second into the rest.
            rest = battle.playback.IsBusy || battle.waves.changingWave ? 0 : rest + 1;
            if (rest == FramesOfRest && !wasSeen)
            {
                Compare(battle);
                wasSeen = true;
                checks++;
            }
            silent += FrameOfReplay;
            // Without this a battle that hangs would keep the loop running forever. The looks made
            // so far still count.
            if (silent > Patience)
            {
                Tell($"the battle stands still in turn {battle.battleState.TurnNumber}");
                break;
            }
        }
        return checks;
    }

    /// <summary>
    /// Takes the state as the truth and reports where the views differ from it, without changing
    /// either.
    /// </summary>
    private static void Compare(BattleController battle)
    {
        var state = battle.battleState;
        foreach (var fighter in state.Fighters)
        {
            var figure = battle.views.GetFighterView(fighter.FighterId);
            // A missing figure is right for the dead and for chimeras of another wave. It is a
            // fault for a living fighter that is no chimera, or is one of the current wave.
            if (figure == null || !figure.Owner.Active)
            {
                if (fighter.IsAlive && (fighter.ChimeraInfo.IsNone || fighter.ChimeraInfo.ValueOrDefault?.Wave == state.ChimeraWaveNumber))
                {
                    Differ("fighter", fighter.FighterId, "nobody");
                }
                continue;
            }
            string? health = figure.hpBar?.hpText?.Text;
            // Health is compared only when both sides agree that the fighter lives. A missing
            // health text is null, differs from every number and so is reported.
            if (fighter.IsAlive != figure.IsAlive())
            {
                Differ("whether it stands, " + fighter.FighterId, fighter.IsAlive, figure.IsAlive());
            }
            else if (fighter.IsAlive && health != $"{fighter.Hp}")
            {
                Differ("health of " + fighter.FighterId, fighter.Hp, health);
            }
        }
        foreach (var player in state.Players)
        {
            // A player whose hand isn't active on the screen is skipped altogether, piles and
            // energy included.
            if (battle.views.BlockOf(player.PlayerIndex) is not { handController: { Owner.ActiveInHierarchy: true } hand } block)
            {
                continue;
            }
            // Both sides are sorted by Ids, so only which cards are held matters, not their order
            // in the hand.
            Compare("hand", Ids(player.GetCardsInHand().OfType<CardState>().Select(card => $"{card.uniqueId}")), Ids(hand.Cards.Select(card => card.uniqueId)));
            Compare("draw pile", $"{player.DrawPileSize}", block.drawPileView?.text.Text);
            // A card on its way there isn't seen in the number yet.
            Compare("discard pile", $"{player.DiscardPileSize}", block.discardPileView?.totalCard.ToString(CultureInfo.InvariantCulture));
            Compare("energy", $"{player.Energy}", block.energyText?.Text);

            // Null means that the screen has no such display, which is no fault here, unlike with
            // health.
            void Compare(string what, string told, string? seen)
            {
                if (seen != null && told != seen)
                {
                    Differ($"{what} of {player.PlayerIndex}", told, seen);
                }
            }
        }

        static string Ids(IEnumerable<string> ids) => string.Join(' ', ids.Order());

        void Differ(string what, object told, object? seen) => Tell($"turn {state.TurnNumber}, {what}: {told}, but the screen shows {seen}");
    }

    private static void Tell(string fault)
    {
        faults.Add(fault);
        if (faults.Count <= MostFaultsTold)
        {
            Console.WriteLine($"{playing}: {fault}");
        }
    }

    /// <summary>Six fighters with ten statuses each, while a battle goes on.</summary>
    private static bool MeasureFrames(GameAtHome game)
    {
        playing = "drawn battle";
        game.Resize(1280, 720);
        var battle = Open(game, 1, isPve: false);
        // May hold fewer than ten if the table has fewer rows that show stacks and are no forms.
        var codes = Locators.DataSystem.Get<StatusInfos>().Where(row => row.showStack && !FighterHpBar.IsForm(row.Id)).Take(StatusesOfEach).ToList();
        var times = new double[DrawnFrames];
        var process = Process.GetCurrentProcess();
        var before = process.TotalProcessorTime;
        for (int i = 0; i < DrawnFrames; i++)
        {
            // Each post raises the stacks, from 2 at frame 0 to 11 at frame 540, so the numbers to
            // show keep changing. It happens before the clock starts and is missing from the frame
            // times, but not from the processor time.
            if (i % 60 == 0)
            {
                foreach (var fighter in battle.battleState.Fighters)
                {
                    BattleEvents.Post(new SetAllBuffsParam { fighterId = fighter.FighterId, statuses = [.. codes.Select((row, place) => StatusOf(row.Id, (uint)place, (uint)(i / 60 + 2)))] });
                }
            }
            long start = Stopwatch.GetTimestamp();
            game.Host.Step(1 / 60.0);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Drops what the Process object has cached. The processor time covers all threads, so it
        // can exceed the time a frame takes.
        process.Refresh();
        double work = (process.TotalProcessorTime - before).TotalMilliseconds / DrawnFrames;
        // Once sorted, index 300 is the median and index 594 the time that one frame in a hundred
        // reaches or exceeds.
        Array.Sort(times);
        Console.WriteLine(FormattableString.Invariant(
            $"a busy battle at {Screen.Width} x {Screen.Height}: a frame takes {times[DrawnFrames / 2]:F1} ms, one of a hundred {times[DrawnFrames * 99 / 100]:F1} ms or more, and {work:F1} ms of all processors"));
        // The single & runs MeasureRest even when the median is above 16.7 ms, so both results get
        // printed.
        return times[DrawnFrames / 2] <= 1000 / 60.0 & MeasureRest(game, battle);
    }

    /// <summary>What the frames need between two messages, when only the figures breathe.</summary>
    private static bool MeasureRest(GameAtHome game, BattleController battle)
    {
        var needs = new List<long>();
        int figures = battle.battleState.Fighters.Count(fighter => fighter.IsAlive);
        // Ends with 300 samples or with the battle. A frame is a candidate only after more than 20
        // in a row without playback.
        for (int rest = 0; needs.Count < RestingFrames && !battle.end.isGameOver; rest = battle.playback.IsBusy ? 0 : rest + 1)
        {
            // Counts this thread only; what other threads allocate during the step is not in it.
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Host.Step(1 / 60.0);
            long need = GC.GetAllocatedBytesForCurrentThread() - before;
            // The borders of special cards are alive too, and what the wind carries.
            if (rest > FramesOfCalm && !Scenes.FindAll<CardAttributeVFXPresenter>().Exists(static border => border.IsRunning)
                && !Scenes.FindAll<ParticleSystem>().Exists(static effect => effect.Count > 0))
            {
                needs.Add(need);
            }
        }
        needs.Sort();
        // Without a single sample the median becomes the greatest long, so the check fails instead
        // of passing unmeasured.
        long median = needs.Count > 0 ? needs[needs.Count / 2] : long.MaxValue;
        Console.WriteLine($"a battle at rest: a frame needs {median} bytes for {figures} figures");
        return median <= BytesOfFigure * figures;
    }

    /// <summary>
    /// A place in the list gets the same id at each post, so repeated posts change the stacks
    /// alone.
    /// </summary>
    private static StatusState StatusOf(string code, uint id, uint stacks) => new()
    {
        Stacks = stacks,
        Duration = Duration.NewInfinity(),
        Info = new() { Id = 100_000 + id, CodeString = code },
    };
}
