using System;
using System.Diagnostics;
using SDL;

namespace Engine;

/// <summary>Holds the game at 60 frames a second, also where the screen doesn't.</summary>
internal sealed class FramePacer
{
    private const double Frame = 1 / 60.0;

    private long last = Stopwatch.GetTimestamp();
    private double owed;

    /// <summary>Waits until the next frame is due and tells the time since the last one.</summary>
    /// <param name="screenPaces">Showing a picture waits for a screen of about 60 a second. An equal wait here would miss some of them.</param>
    public double Next(bool screenPaces)
    {
        double left = (screenPaces ? .9 : 1) * Frame - Stopwatch.GetElapsedTime(last).TotalSeconds;
        if (left > 0)
        {
            SDL3.SDL_DelayPrecise((ulong)(left * 1e9));
        }
        long now = Stopwatch.GetTimestamp();
        double passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        return Even(passed);
    }

    /// <summary>Frames are worked out a little early or late but seen evenly, so small differences are made up for later.</summary>
    private double Even(double passed)
    {
        double exact = passed + owed;
        double told = Math.Abs(exact - Frame) < Frame / 4 ? Frame : Math.Max(exact, 0);
        owed = exact - told;
        return told;
    }
}
