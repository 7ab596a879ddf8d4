using System.Globalization;
using System.IO;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Mobu;

/// <summary>For developers: saves a part of what a camera sees.</summary>
public sealed class CaptureCameraToFile : Component
{
    public Camera captureCamera;
    public RenderTexture renderTexture;

    /// <summary>In pixels, from the lower left.</summary>
    public Rect captureRect = new(261, 192, 456, 706);

    protected override void Start() => captureCamera.Target = renderTexture;

    /// <param name="fileName">Empty for the seconds since the start.</param>
    public void Capture(string fileName)
    {
        if (string.IsNullOrEmpty(fileName))
        {
            fileName = Time.RealNow.ToString(CultureInfo.InvariantCulture) + ".png";
        }
        captureCamera.Render();
        var (width, height) = ((int)captureRect.Width, (int)captureRect.Height);
        var area = SKRectI.Create((int)captureRect.Min.X, renderTexture.Height - (int)captureRect.Min.Y - height, width, height);
        var part = renderTexture.Copy().PixelsAt(Vector2.One).Subset(area)
            ?? throw new InvalidDataException($"The picture of {renderTexture.Width} x {renderTexture.Height} has no part {area}");
        File.WriteAllBytes(fileName, new Texture(fileName, part).ToPng());
    }
}
