using System;
using System.Threading;

namespace Engine;

/// <summary>The one clock of the game. It moves once a frame; tests move it by hand.</summary>
public static class Time
{
    /// <summary>A longer frame moves scaled time by no more than this, so that nothing jumps after a stall.</summary>
    private const float LongestStep = 1 / 3f;

    private static float scale = 1;

    /// <summary>Speed of <see cref="Now"/>. 0 stops waits, timers and tweens on scaled time.</summary>
    public static float Scale
    {
        get => scale;
        set => scale = Math.Max(0, value);
    }

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Real seconds since the start, as of this frame.</summary>
    public static double RealNow { get; private set; }

    /// <summary>Number of the frame; the first is 1.</summary>
    public static int Frame { get; private set; }

    /// <summary>Gives the current date. The local server gets the same one.</summary>
    public static TimeProvider Provider { get; set; } = TimeProvider.System;

    public static DateTime UtcNow => Provider.GetUtcNow().UtcDateTime;

    internal static void Advance(double seconds)
    {
        Frame++;
        UnscaledDelta = (float)seconds;
        Delta = Math.Min(UnscaledDelta, LongestStep) * Scale;
        RealNow += seconds;
        Now += Delta;
        (Provider as SteppedClock)?.Advance(TimeSpan.FromSeconds(seconds));
    }

    internal static void Reset()
    {
        Scale = 1;
        Delta = UnscaledDelta = 0;
        Now = RealNow = 0;
        Frame = 0;
    }
}

/// <summary>A date that moves with the frames instead of by itself.</summary>
public sealed class SteppedClock(DateTimeOffset start) : TimeProvider
{
    private long ticks = start.UtcTicks;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref ticks), TimeSpan.Zero);

    public void Advance(TimeSpan by) => Interlocked.Add(ref ticks, by.Ticks);
}
