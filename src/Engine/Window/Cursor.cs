using System.Numerics;

namespace Engine;

/// <summary>The picture that follows the mouse.</summary>
public static class Cursor
{
    /// <summary>The system's own arrow where none is set.</summary>
    public static Texture? Picture { get; private set; }

    /// <summary>The point that points, in units from the upper left of the picture.</summary>
    public static Vector2 Hotspot { get; private set; }

    public static void Set(Texture? picture, Vector2 hotspot) => (Picture, Hotspot) = (picture, hotspot);
}
