using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>What the player does with the mouse, wherever it points.</summary>
public static partial class Utils
{
    /// <summary>Any key or button is held.</summary>
    public static bool HasAnyInput() => Input.AnyKeyHeld;

    public static bool IsTapDown() => Input.IsPressed(MouseButton.Left);

    public static bool IsTapUp() => Input.IsReleased(MouseButton.Left);

    /// <summary>In pixels from the lower left.</summary>
    public static Vector2 GetTapPosition() => Input.MousePosition;
}
