using System;
using Mobu.Benchmarks.Codec;

switch (args.Length > 0 ? args[0] : "")
{
    case "codec": return CodecBenchmark.Run();
    default:
        Console.Error.WriteLine("Name a benchmark: codec");
        return 2;
}
