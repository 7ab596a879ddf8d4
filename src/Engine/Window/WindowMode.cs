namespace Engine;

public enum WindowMode
{
    Windowed,

    /// <summary>Covers the whole screen, without a change of its resolution.</summary>
    FullScreen,
}

/// <summary>A size that the screen can show.</summary>
public readonly record struct DisplayMode(int Width, int Height, float RefreshRate);
