using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a graphic draws with.</summary>
public sealed class Painter
{
    private readonly SKPaint paint = new() { IsAntialias = true };

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>The rectangle of the graphic, y down.</summary>
    public SKRect Area { get; private set; }

    /// <summary>What the groups above leave of the graphic, from 0 to 1. It goes into the graphic's own paint.</summary>
    public float Alpha { get; private set; }

    /// <summary>Pixels of one unit along the graphic's larger scale, for pictures that are made in the size of use.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <summary>The one shared paint, filled with a colour. Nothing else of it may stay changed.</summary>
    public SKPaint Fill(Color color)
    {
        paint.ColorF = color.WithAlpha(color.A * Alpha);
        return paint;
    }

    internal void Begin(in DrawItem item)
    {
        var rect = item.Graphic.Transform.Rect;
        Area = new(rect.XMin, -rect.YMax, rect.XMax, -rect.YMin);
        Alpha = item.Alpha;
        var m = item.Map;
        PixelsPerUnit = float.Max(new Vector2(m.M11, m.M12).Length(), new Vector2(m.M21, m.M22).Length());
        Canvas.SetMatrix(ToSkia(m));
    }

    internal static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
