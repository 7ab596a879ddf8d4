using System.Numerics;
using SkiaSharp;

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

    /// <summary>How far it may draw beyond its rectangle.</summary>
    protected virtual float Reach => 64;

    /// <summary>What it may draw into, y down. Nothing is drawn while all of it lies outside the screen or its mask.</summary>
    protected internal virtual SKRect Extent
    {
        get
        {
            var (rect, reach) = (Transform.Rect, Reach);
            return new(rect.XMin - reach, -rect.YMax - reach, rect.XMax + reach, reach - rect.YMin);
        }
    }

    /// <summary>
    /// A number that changes with all that the picture is made of, besides place, size, colour and material. As long as it
    /// stays, the picture of the last frame may be kept. Null for what lives: it is drawn anew each time.
    /// </summary>
    protected internal virtual int? Look => null;

    /// <summary>Whether nothing shines through its rectangle, apart from what colour, material and groups make of it.</summary>
    protected internal virtual bool IsOpaque => false;

    internal Trace Trace;

    /// <summary>How far it carries what lies on it up from its place. Only drawing follows; places and sizes stay.</summary>
    protected internal virtual float Lift => 0;

    /// <summary>Whether a point of the own space lies on it.</summary>
    protected internal virtual bool IsHit(Vector2 point) => Transform.Rect.Contains(point);
}
