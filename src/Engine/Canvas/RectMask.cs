using SkiaSharp;

namespace Engine;

/// <summary>Cuts off what lies below it and outside its rectangle, for the eye and for the pointer.</summary>
public class RectMask : Component
{
    private SKRoundRect? outline;

    /// <summary>Radius of the corners, which only the eye sees.</summary>
    public float Corner { get; set; }

    /// <summary>Room around the rectangle in which things are still seen, such as the shadows of a list's rows.</summary>
    public Padding Margin { get; set; }

    /// <summary>What it leaves to be seen, y down.</summary>
    internal SKRect Area
    {
        get
        {
            var rect = Transform.Rect;
            return new(rect.XMin - Margin.Left, -rect.YMax - Margin.Top, rect.XMax + Margin.Right, Margin.Bottom - rect.YMin);
        }
    }

    internal SKRoundRect Outline(SKRect area)
    {
        outline ??= new();
        outline.SetRect(area, Corner, Corner);
        return outline;
    }
}
