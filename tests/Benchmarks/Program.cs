using System;
using Mobu.Benchmarks.Codec;
using Mobu.Benchmarks.Screens;

switch (args.Length > 0 ? args[0] : "")
{
    case "codec": return CodecBenchmark.Run();
    case "engine": return EngineBenchmark.Run();
    default:
        Console.Error.WriteLine("Name a benchmark: codec, engine");
        return 2;
}
