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

    /// <summary>Seconds. Out of focus nobody sees a creature breathe, and what is drawn less often costs less.</summary>
    private const double Renewal = .2;

    private static readonly SKSamplingOptions Linear = new(SKFilterMode.Linear), Soft = new(SKCubicResampler.Mitchell);

    /// <summary>Each half as high as the one before; the first at most half as high as the screen.</summary>
    private readonly List<SKSurface> steps = [];
    private SKImage? picture;
    private Vector2 view;
    private Color tint;
    private double drawnAt;

    /// <summary>Something below looks different by now.</summary>
    public bool IsStale { get; set; } = true;

    public bool IsDue => IsStale && (steps.Count == 0 || Time.RealNow - drawnAt >= Renewal);

    /// <summary>From pixels of the screen to those that are drawn into.</summary>
    public Matrix3x2 ToDrawing => Matrix3x2.CreateScale(SizeOf(steps[0]) / view);

    /// <summary>From pixels of the picture to those of the screen.</summary>
    public Matrix3x2 ToScreen => Matrix3x2.CreateScale(view / SizeOf(steps[^2]));

    public SKCanvas Begin(Vector2 seen)
    {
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
        {
            Copy(steps[i - 1], steps[i], Linear);
        }
        DropPicture();
        (IsStale, drawnAt) = (false, Time.RealNow);
    }

    /// <summary>The picture in the colours of a material. They are changed here, since on the whole screen that takes ten times as long as drawing.</summary>
    public SKImage PictureFor(Material material, Color color)
    {
        if (picture is not null && color == tint)
        {
            return picture;
        }
        DropPicture();
        tint = color;
        using var colors = new SKPaint { ColorFilter = material.FilterFor(color) };
        Copy(steps[^1], steps[^2], Soft, colors);
        return picture = steps[^2].Snapshot();
    }

    private static void Copy(SKSurface from, SKSurface to, SKSamplingOptions sampling, SKPaint? paint = null)
    {
        using var picture = from.Snapshot();
        to.Canvas.DrawImage(picture, SKRect.Create(SizeOf(to).X, SizeOf(to).Y), sampling, paint);
    }

    private static Vector2 SizeOf(SKSurface surface)
    {
        var bounds = surface.Canvas.DeviceClipBounds;
        return new(bounds.Width, bounds.Height);
    }

    private void DropPicture()
    {
        picture?.Dispose();
        picture = null;
    }

    private void DropSteps()
    {
        foreach (var step in steps)
        {
            step.Dispose();
        }
        steps.Clear();
    }

    public void Dispose()
    {
        DropPicture();
        DropSteps();
    }
}
