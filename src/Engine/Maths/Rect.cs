/*
 * Builds on a corner and a size; the edges, centre and results of the operations are computed from
 * these, and nothing makes the size positive.
 */
using System.Numerics;

namespace Engine;

/// <summary>A rectangle in a space whose y runs up: (X, Y) is the lower left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 corner, Vector2 size) : this(corner.X, corner.Y, size.X, size.Y) { }

    public float XMin => X;
    public float YMin => Y;
    public float XMax => X + Width;
    public float YMax => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(XMax, YMax);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public static Rect Between(Vector2 min, Vector2 max) => new(min, max - min);

    /// <summary>
    /// Lower edges belong to it and upper ones do not, so a point on the border of two adjoining
    /// rectangles lies in just one.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= XMin && point.X < XMax && point.Y >= YMin && point.Y < YMax;

    public bool Overlaps(in Rect other) => other.XMax > XMin && other.XMin < XMax && other.YMax > YMin && other.YMin < YMax;

    public Rect Grow(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    public static Rect Intersect(in Rect a, in Rect b)
    {
        var min = Vector2.Max(a.Min, b.Min);
        // Without a common area the size becomes zero instead of negative: widths 0 to 2 and 5 to
        // 6 give X 5, Width 0.
        return new(min, Vector2.Max(Vector2.Zero, Vector2.Min(a.Max, b.Max) - min));
    }
}
