/*
 * Runs the benchmark that the first argument names and returns its result as the exit code. A
 * missing or unknown name prints the choices to the error stream and returns 2.
 */
using System;
using Mobu.Benchmarks.Battles;
using Mobu.Benchmarks.Codec;
using Mobu.Benchmarks.Home;
using Mobu.Benchmarks.Screens;
using Mobu.Benchmarks.Store;

switch (args.Length > 0 ? args[0] : "")
{
    case "codec": return CodecBenchmark.Run();
    case "engine": return EngineBenchmark.Run();
    // Whatever the second argument says, its presence alone chooses the run without a window.
    case "home": return HomeBenchmark.Run(inMemory: args.Length > 1);
    case "screens": return ScreensBenchmark.Run(args[1..]);
    case "store": return StoreBenchmark.Run();
    case "battles": return BattleBenchmark.Run(args[1..]);
    case "battle-screen": return BattleScreenBenchmark.Run(args[1..]);
    case "record": return BattleRecorder.Run(args[1..]);
    default:
        Console.Error.WriteLine("Name a benchmark: codec, engine, home, screens, store, battles, battle-screen; or record FILE [seed] [pvp|pve] [player] for a battle");
        return 2;
}
