using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Mobu.Benchmarks.Screens;
using UIManagement;

namespace Mobu.Benchmarks.Home;

/// <summary>What home costs at rest, in a large window without a graphics card. Processor time counts, since other programs run too.</summary>
static class HomeBenchmark
{
    const int Frames = 240;
    const double Patience = 60;

    public static int Run(bool inMemory)
    {
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-benchmark").FullName;
        using var display = inMemory ? null : VirtualDisplay.OpenIfNeeded();
        var starting = Task.Run(() => Launch.StartAsync());
        using var host = inMemory ? new Host(1920, 1080) : new WindowHost("Benchmark", 1920, 1080);
        Launch.ReadFirstScene();
        var launch = starting.GetAwaiter().GetResult();
        launch.OpenFirstScene();
        WaitFor(host, static () => UIManager.GetCurrentView() is LoginPopup_v2);
        ((LoginPopup_v2)UIManager.GetCurrentView()).OnClick_Play();
        WaitFor(host, static () => UIManager.GetCurrentView() is HomeCentreView { IsStanding: true });
        var end = Stopwatch.StartNew();
        WaitFor(host, () => end.Elapsed.TotalSeconds > 4);

        var process = Process.GetCurrentProcess();
        var before = process.TotalProcessorTime;
        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        process.Refresh();
        double work = (process.TotalProcessorTime - before).TotalMilliseconds / Frames;
        Array.Sort(times);
        Console.WriteLine(FormattableString.Invariant(
            $"home at {Screen.Width} x {Screen.Height}: a frame takes {times[Frames / 2]:F1} ms, the quickest tenth {times[Frames / 10]:F1} ms, and {work:F1} ms of all processors; {process.WorkingSet64 >> 20} MB"));
        Task.Run(async () => await launch.DisposeAsync()).GetAwaiter().GetResult();
        return times[Frames / 2] <= 1000 / 60.0 ? 0 : 1;
    }

    static void WaitFor(Host host, Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); host.Step())
        {
            if (watch.Elapsed.TotalSeconds > Patience)
                throw new TimeoutException("Home never came.");
            Thread.Sleep(5);
        }
    }
}
