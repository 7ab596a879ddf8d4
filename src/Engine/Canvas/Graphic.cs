using System.Numerics;

namespace Engine;

/// <summary>Something that is seen on a canvas.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Changes how it is drawn; others may share it.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether the pointer finds it.</summary>
    public bool TakesHits { get; set; } = true;

    /// <summary>Draws in units, x right, y down, with the pivot at (0, 0): see <see cref="Painter.Area"/>.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>How far it may draw beyond its rectangle. What lies outside the screen or its mask by more isn't drawn.</summary>
    protected internal virtual float Reach => 64;

    /// <summary>How far it carries what lies on it up from its place. Only drawing follows; places and sizes stay.</summary>
    protected internal virtual float Lift => 0;

    /// <summary>Whether a point of the own space lies on it.</summary>
    protected internal virtual bool IsHit(Vector2 point) => Transform.Rect.Contains(point);
}
