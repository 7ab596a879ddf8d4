using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What lies below a graphic, out of focus. It is drawn small, shrunk further and brought back softly, which costs far less than a blur.</summary>
internal sealed class Backdrop : IDisposable
{
    /// <summary>The smallest picture is so many pixels high on every screen, so that all see the same softness.</summary>
    private const int Smallest = 90;

    private static readonly SKSamplingOptions Linear = new(SKFilterMode.Linear), Soft = new(SKCubicResampler.Mitchell);

    /// <summary>Each half as high as the one before; the first at most half as high as the screen.</summary>
    private readonly List<SKSurface> steps = [];
    private Vector2 view;

    /// <summary>Index of the graphic that it is made for.</summary>
    public int Item { get; set; }

    /// <summary>From pixels of the screen to those that are drawn into.</summary>
    public Matrix3x2 ToDrawing => Matrix3x2.CreateScale(SizeOf(steps[0]) / view);

    /// <summary>Lives until the next frame begins to draw.</summary>
    public SKImage? Picture { get; private set; }

    /// <summary>From pixels of <see cref="Picture"/> to those of the screen.</summary>
    public Matrix3x2 ToScreen => Matrix3x2.CreateScale(view / new Vector2(Picture!.Width, Picture.Height));

    public SKCanvas Begin(Vector2 seen)
    {
        DropPicture();
        if (seen != view)
        {
            DropSteps();
            view = seen;
            int height = Smallest;
            do
            {
                int width = Math.Max(1, (int)MathF.Round(height * seen.X / seen.Y));
                steps.Insert(0, Host.Current!.NewSurface(width, height));
                height *= 2;
            }
            while (height <= seen.Y / 2 || steps.Count < 2);
        }
        steps[0].Canvas.Clear(SKColors.Black);
        return steps[0].Canvas;
    }

    public void End()
    {
        for (int i = 1; i < steps.Count; i++)
            Copy(steps[i - 1], steps[i], Linear);
        Copy(steps[^1], steps[^2], Soft);
        Picture = steps[^2].Snapshot();
    }

    private static void Copy(SKSurface from, SKSurface to, SKSamplingOptions sampling)
    {
        using var picture = from.Snapshot();
        to.Canvas.DrawImage(picture, SKRect.Create(SizeOf(to).X, SizeOf(to).Y), sampling);
    }

    private static Vector2 SizeOf(SKSurface surface)
    {
        var bounds = surface.Canvas.DeviceClipBounds;
        return new(bounds.Width, bounds.Height);
    }

    private void DropPicture()
    {
        Picture?.Dispose();
        Picture = null;
    }

    private void DropSteps()
    {
        foreach (var step in steps)
            step.Dispose();
        steps.Clear();
    }

    public void Dispose()
    {
        DropPicture();
        DropSteps();
    }
}
