using System;
using Mobu.Benchmarks.Codec;
using Mobu.Benchmarks.Screens;
using Mobu.Benchmarks.Store;

switch (args.Length > 0 ? args[0] : "")
{
    case "codec": return CodecBenchmark.Run();
    case "engine": return EngineBenchmark.Run();
    case "store": return StoreBenchmark.Run();
    default:
        Console.Error.WriteLine("Name a benchmark: codec, engine, store");
        return 2;
}
