using System.Numerics;
using Engine;
using SkiaSharp;

namespace Mobu.Tests;

/// <summary>Puts graphics on a canvas by their place from the top left, and tells the colour that is seen at a place.</summary>
internal static class Stage
{
    public static SceneObject NewCanvas(int order = 0)
    {
        var canvas = new SceneObject("Canvas " + order).Add<Canvas>();
        canvas.Order = order;
        return canvas.Owner;
    }

    public static T Put<T>(SceneObject parent, float x, float y, float width, float height) where T : Component, new()
    {
        var place = new SceneObject(typeof(T).Name, parent).Transform;
        place.SetAnchors(Vector2.UnitY, Vector2.UnitY);
        place.Pivot = Vector2.UnitY;
        place.SizeDelta = new(width, height);
        place.AnchoredPosition = new(x, -y);
        return place.Owner.Add<T>();
    }

    /// <summary>The colour of the last frame at a place in units from the top left.</summary>
    public static string ColorAt(this Host host, float x, float y)
    {
        using var picture = SKBitmap.FromImage(host.Snapshot());
        var pixel = picture.GetPixel((int)(x * Screen.PixelsPerUnit), (int)(y * Screen.PixelsPerUnit));
        return Color.FromBytes(pixel.Red, pixel.Green, pixel.Blue).ToString();
    }
}
