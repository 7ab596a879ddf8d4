using System;
using SkiaSharp;

namespace Engine;

/// <summary>What the player saw last. It lies over what comes in its place and fades, so that nothing changes in one frame.</summary>
public static class AfterImage
{
    /// <summary>Whoever keeps it for something that never comes must not keep it for ever.</summary>
    private const float LongestHold = 4;

    /// <summary>The frame in which a new screen is made takes long, and would swallow the whole fading.</summary>
    private const float LongestStep = 1 / 30f;

    private static SKSurface? surface;
    private static SKImage? picture;
    private static float duration, left, held;
    private static Func<bool>? isReady;
    private static int takenIn;

    /// <summary>The player sees nothing else yet, so he can't reach what is below either.</summary>
    internal static bool CoversAll => picture is not null && isReady is not null;

    /// <summary>Another number whenever it looks different.</summary>
    internal static int Look => picture is null ? 0 : HashCode.Combine(takenIn, left);

    /// <summary>Keeps what is seen at this moment. Call it before anything goes.</summary>
    /// <param name="seconds">Time of its fading.</param>
    public static void Leave(float seconds)
    {
        if (Host.Current is not { } host || Time.Frame < 2)
        {
            return;
        }
        if (takenIn != Time.Frame && !CoversAll)
        {
            takenIn = Time.Frame;
            // An older one that still fades is part of what is seen.
            var seen = host.NewSurface(Screen.Width, Screen.Height);
            host.DrawTo(seen.Canvas);
            Drop();
            (surface, picture) = (seen, seen.Snapshot());
        }
        left = duration = Math.Max(seconds, CoversAll ? duration : 0);
    }

    /// <summary>Keeps it whole until the new screen stands.</summary>
    public static void HoldUntil(Func<bool> condition) => (isReady, held, left) = (condition, 0, duration);

    internal static void Draw(SKCanvas canvas)
    {
        if (picture is null)
        {
            return;
        }
        using var paint = new SKPaint { ColorF = Color.White.WithAlpha(Easing.Apply(Ease.InOutSine, left / duration)) };
        canvas.DrawImage(picture, SKRect.Create(Screen.Width, Screen.Height), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    internal static void Update()
    {
        if (picture is null)
        {
            isReady = null;
            return;
        }
        if (isReady is not null)
        {
            held += Time.UnscaledDelta;
            if (held < LongestHold && !isReady())
            {
                return;
            }
            isReady = null;
        }
        left -= Math.Min(Time.UnscaledDelta, LongestStep);
        if (left <= 0)
        {
            Drop();
        }
    }

    internal static void Reset()
    {
        Drop();
        (isReady, takenIn) = (null, 0);
    }

    private static void Drop()
    {
        picture?.Dispose();
        surface?.Dispose();
        (picture, surface) = (null, null);
    }
}
