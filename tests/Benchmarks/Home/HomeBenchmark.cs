/*
 * Measures the resting home screen at 1920 x 1080, in a window or only in memory. Run brings the
 * game home, lets it settle, times 240 frames and reads the processor time of the whole process
 * around them. Only the median decides the exit code: up to 1000 / 60, about 16.7 ms, gives 0.
 */
using System;
using System.Diagnostics;
using Engine;
using Mobu.Benchmarks.Screens;

namespace Mobu.Benchmarks.Home;

/// <summary>What home costs at rest, in a large window without a graphics card. Processor time counts, since other programs run too.</summary>
internal static class HomeBenchmark
{
    private const int Frames = 240;

    public static int Run(bool inMemory)
    {
        using var display = inMemory ? null : VirtualDisplay.OpenIfNeeded();
        using var game = new GameAtHome(() => inMemory ? new Host(1920, 1080) : new WindowHost("Benchmark", 1920, 1080));
        var host = game.Host;
        game.Resize(1920, 1080);
        var end = Stopwatch.StartNew();
        // Waiting through WaitFor keeps the frames running, so that whatever still moves after the
        // arrival can finish.
        game.WaitFor(() => end.Elapsed.TotalSeconds > 4);

        var process = Process.GetCurrentProcess();
        var before = process.TotalProcessorTime;
        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Process keeps figures that it has read, so it must be refreshed before the memory is
        // printed.
        process.Refresh();
        double work = (process.TotalProcessorTime - before).TotalMilliseconds / Frames;
        // Once sorted, index 120 is the median, and index 24 has a tenth of the frames before it.
        Array.Sort(times);
        Console.WriteLine(FormattableString.Invariant(
            $"home at {Screen.Width} x {Screen.Height}: a frame takes {times[Frames / 2]:F1} ms, the quickest tenth {times[Frames / 10]:F1} ms, and {work:F1} ms of all processors; {process.WorkingSet64 >> 20} MB"));
        return times[Frames / 2] <= 1000 / 60.0 ? 0 : 1;
    }
}
