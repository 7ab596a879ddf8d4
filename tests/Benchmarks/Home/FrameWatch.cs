/*
 * Collects what each frame costs that is stepped through it, so that a benchmark can ask for
 * averages, the worst and the sum afterwards. Step reads the clock and the thread's work, runs the
 * given action and one step of the host, and keeps both differences as a pair. Average, Worst and
 * AverageOnClock throw while no frame was stepped, but Total is then 0.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Runtime.InteropServices;
using Engine;

namespace Mobu.Benchmarks.Home;

/// <summary>Milliseconds that frames take, on the clock and of the main thread's own work, which other programs don't lengthen.</summary>
internal sealed class FrameWatch(Host host)
{
    private readonly List<(double Clock, double Work)> frames = [];

    public double Average => frames.Average(frame => frame.Work);

    public double Worst => frames.Max(frame => frame.Work);

    public double AverageOnClock => frames.Average(frame => frame.Clock);

    public double Total => frames.Sum(frame => frame.Work);

    public void Step(Action? before = null)
    {
        long start = Stopwatch.GetTimestamp();
        double work = Work;
        before?.Invoke();
        host.Step();
        frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, Work - work));
    }

    private static double Work
    {
        get
        {
            const int ThisThread = 3;
            // Elsewhere, or when the call fails, the wall clock stands in, and Work then also
            // counts time in which the thread waits.
            return OperatingSystem.IsLinux() && Read(ThisThread, out var time) == 0
                ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
                : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int Read(int clock, out Moment time);

    /// <summary>
    /// The layout must match what clock_gettime writes: two integers of native size, the seconds
    /// first.
    /// </summary>
    private struct Moment
    {
        public nint Seconds, Nanoseconds;
    }
}
