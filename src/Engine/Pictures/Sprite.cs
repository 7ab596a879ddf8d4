using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A part of a texture that is shown as a picture of its own.</summary>
public sealed class Sprite
{
    /// <summary>Pixels of a texture that fill one unit of a canvas, times 100.</summary>
    public const float UsualPixelsPerUnit = 100;

    /// <param name="rect">In pixels of the texture, counted from its lower left corner.</param>
    /// <param name="pivot">As a part of the size, from the lower left corner.</param>
    /// <param name="border">What a sliced image doesn't stretch, in pixels: left, bottom, right, top.</param>
    public Sprite(Texture texture, Rect rect, Vector2 pivot, Vector4 border = default, float pixelsPerUnit = UsualPixelsPerUnit, string? name = null)
    {
        (Texture, Rect, Border, PixelsPerUnit) = (texture, rect, border, pixelsPerUnit);
        Pivot = pivot * rect.Size;
        Name = name ?? texture.Name;
    }

    /// <summary>The whole texture, held in its middle.</summary>
    public Sprite(Texture texture, Vector4 border = default)
        : this(texture, new(0, 0, texture.Width, texture.Height), new(.5f, .5f), border) { }

    public string Name { get; }

    public Texture Texture { get; }

    public Rect Rect { get; }

    /// <summary>In pixels from the lower left corner of <see cref="Rect"/>.</summary>
    public Vector2 Pivot { get; }

    public Vector4 Border { get; }

    public float PixelsPerUnit { get; }

    /// <summary>What it covers in the world, around its pivot.</summary>
    public Rect Bounds => new(-Pivot / PixelsPerUnit, Rect.Size / PixelsPerUnit);

    /// <summary>The size on a canvas that shows it as it was drawn.</summary>
    public Vector2 NativeSize => Rect.Size * CanvasScale;

    /// <summary>Units of a canvas that one pixel fills.</summary>
    internal float CanvasScale => UsualPixelsPerUnit / PixelsPerUnit;

    /// <summary>The part of the texture, y down.</summary>
    internal SKRect Source => new(Rect.XMin, Texture.Height - Rect.YMax, Rect.XMax, Texture.Height - Rect.YMin);

    public override string ToString() => Name;
}
