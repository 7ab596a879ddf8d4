using SkiaSharp;

namespace Engine;

/// <summary>Cuts off what lies below it and outside its rectangle, for the eye and for the pointer.</summary>
public class RectMask : Component
{
    private SKRoundRect? outline;

    /// <summary>Radius of the corners, which only the eye sees.</summary>
    public float Corner { get; set; }

    internal SKRoundRect Outline(SKRect area)
    {
        outline ??= new();
        outline.SetRect(area, Corner, Corner);
        return outline;
    }
}
