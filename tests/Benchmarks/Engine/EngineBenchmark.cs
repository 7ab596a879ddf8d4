/*
 * Times the engine against fixed limits: frames of a busy screen whose drawing is only recorded,
 * the memory that an idle frame takes, frames in a window, and the launch of the built game. Run
 * makes the measurements one after another, and each hands its figure to Tell, which prints it and
 * notes a miss in the shared flag that becomes the exit code. Platform.DataFolder is set before
 * all of them, and the launched game gets the same folder.
 */
using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using Engine;
using SkiaSharp;

namespace Mobu.Benchmarks.Screens;

/// <summary>What the engine may take for a busy screen.</summary>
internal static class EngineBenchmark
{
    /// <summary>
    /// Tell only ever sets it, so one missed limit decides the exit code even when later
    /// measurements keep theirs.
    /// </summary>
    private static bool missed;

    public static int Run()
    {
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-benchmark").FullName;
        MeasureFrame();
        MeasureIdleFrame();
        MeasureWindow();
        MeasureStart();
        return missed ? 1 : 0;
    }

    /// <summary>Keeps the drawing commands of a frame and doesn't carry them out.</summary>
    private sealed class RecordingHost : Host
    {
        private readonly SKPictureRecorder recorder = new();

        protected override void Draw()
        {
            DrawTo(recorder.BeginRecording(SKRect.Create(Screen.Width, Screen.Height)));
            // The picture is disposed at once, or its native memory would pile up over the 420
            // frames of FrameTime.
            recorder.EndRecording().Dispose();
        }
    }

    private static void MeasureFrame()
    {
        using var host = new RecordingHost();
        BusyScreen.Build(alive: true);
        Tell($"update, layout and recording of {BusyScreen.Objects} objects", FrameTime(host), 4, "ms");
    }

    private static void MeasureIdleFrame()
    {
        using var host = new Host();
        BusyScreen.Build(alive: false);
        // The result is dropped. These frames only make sure that one-time work, such as compiling
        // and filling caches, isn't counted below.
        FrameTime(host);
        const int Frames = 20;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            host.Step();
        }
        // The division is one of whole numbers: 19 bytes over all 20 frames still give 0 and keep
        // the limit, while 20 bytes give 1 and miss it.
        Tell("memory of an idle frame", (GC.GetAllocatedBytesForCurrentThread() - before) / Frames, 0, "bytes");
    }

    private static void MeasureWindow()
    {
        using var display = VirtualDisplay.OpenIfNeeded();
        using var host = new WindowHost("Benchmark");
        BusyScreen.Build(alive: true);
        Tell("a busy screen in software OpenGL", FrameTime(host), 1000 / 60.0, "ms");
    }

    /// <summary>The game itself tells how long it took.</summary>
    private static void MeasureStart()
    {
        using var display = VirtualDisplay.OpenIfNeeded();
        string output = AppContext.BaseDirectory, repository = output[..output.IndexOf("tests", StringComparison.Ordinal)];
        // From /r/tests/Benchmarks/bin/Release/x/ this makes
        // /r/src/Game/bin/Release/x/Mobu.Game.dll, so the game must be built in the same
        // configuration as the benchmark.
        string game = Path.Combine(repository, "src", "Game", output[output.IndexOf("bin", StringComparison.Ordinal)..], "Mobu.Game.dll");
        using var running = Process.Start(new ProcessStartInfo("dotnet", $"\"{game}\"")
        {
            RedirectStandardOutput = true,
            Environment = { ["XDG_DATA_HOME"] = Platform.DataFolder },
        })!;
        // Stays infinite when the game ends without the awaited line, so a failed launch counts as
        // a miss.
        double seconds = double.PositiveInfinity;
        while (running.StandardOutput.ReadLine() is { } line)
        {
            if (!line.StartsWith("First picture after ", StringComparison.Ordinal))
            {
                continue;
            }
            // "First picture after 0.8 s" splits into First, picture, after and 0.8, so the number
            // has index 3.
            seconds = double.Parse(line.Split(' ')[3], CultureInfo.InvariantCulture);
            break;
        }
        running.Kill();
        Tell("from the start to the first picture", seconds, 1, "s");
    }

    /// <summary>Milliseconds of a usual frame, in the best of some rounds, since other programs run too.</summary>
    private static double FrameTime(Host host)
    {
        const int Rounds = 7, Frames = 60;
        double best = double.PositiveInfinity;
        var times = new double[Frames];
        for (int round = 0; round < Rounds; round++)
        {
            for (int i = 0; i < Frames; i++)
            {
                long start = Stopwatch.GetTimestamp();
                host.Step();
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(times);
            // After sorting, index 30 of 60 is the median, which a few slow frames can't move.
            best = Math.Min(best, times[Frames / 2]);
        }
        return best;
    }

    private static void Tell(string what, double value, double limit, string unit)
    {
        bool kept = value <= limit;
        missed |= !kept;
        Console.WriteLine(FormattableString.Invariant($"{what,-60} {value,9:F2} {unit,-5}  limit {limit:F2}  {(kept ? "kept" : "MISSED")}"));
    }
}
