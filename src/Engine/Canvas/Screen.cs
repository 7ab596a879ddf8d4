using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>The picture that the game is drawn into, in pixels.</summary>
public static class Screen
{
    /// <summary>The size that all screens are laid out for. A window of another shape shows more, never less.</summary>
    public static readonly Vector2 Reference = new(1280, 720);

    /// <summary>After so many frames without another size, the player is done with it.</summary>
    private const int FramesOfRest = 15;

    private static Rect? safeArea;
    private static int lastChange;
    private static bool changesAgain;

    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    /// <summary>Pixels from the lower left that nothing covers; the whole screen unless it is set.</summary>
    public static Rect SafeArea
    {
        get => safeArea ?? new(0, 0, Width, Height);
        set => safeArea = value;
    }

    public static bool IsPhone { get; set; }

    /// <summary>Of so many frames one is drawn. More than 1 saves power while nothing happens; the game itself goes on at its pace.</summary>
    public static int RenderInterval { get; set; } = 1;

    /// <summary>Pixels of one canvas unit.</summary>
    public static float PixelsPerUnit => MathF.Min(Width / Reference.X, Height / Reference.Y);

    /// <summary>The size of a canvas that fills the screen, in units.</summary>
    public static Vector2 CanvasSize => new Vector2(Width, Height) / PixelsPerUnit;

    public static WindowMode WindowMode => Host.Current?.WindowMode ?? WindowMode.Windowed;

    /// <summary>The sizes that the display can show; none without a window.</summary>
    public static IReadOnlyList<DisplayMode> DisplayModes => Host.Current?.DisplayModes ?? [];

    /// <summary>The largest window that fits on the screen.</summary>
    public static DisplayMode Room => Host.Current?.Room ?? Host.Unlimited;

    /// <summary>In the units of <see cref="SetWindow"/>.</summary>
    public static DisplayMode WindowSize => Host.Current?.WindowSize ?? new(Width, Height, 60);

    /// <summary>Asks for another window. Its new size comes with one of the next frames.</summary>
    public static void SetWindow(int width, int height, WindowMode mode) => Host.Current?.SetWindow(width, height, mode);

    /// <summary>Whether the player draws the window larger or smaller. One change alone, as to full screen, doesn't count.</summary>
    internal static bool IsResizing => changesAgain && Time.Frame - lastChange < FramesOfRest;

    internal static void SetSize(int width, int height)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        if ((width, height) == (Width, Height))
        {
            return;
        }
        (Width, Height) = (width, height);
        changesAgain = Time.Frame - lastChange < FramesOfRest;
        lastChange = Time.Frame;
    }

    internal static void Reset()
    {
        RenderInterval = 1;
        lastChange = -FramesOfRest;
    }
}
