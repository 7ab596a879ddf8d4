using System;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>The picture of a figure in one pose, for frames in which it only changes its place.</summary>
internal sealed class KeptFigure
{
    private SKSurface? surface;
    private SKImage? picture;
    private (int Pose, float ScaleX, float ScaleY, SKColorFilter? Colours) made;

    /// <summary>From the figure's place to the corner of the picture, in pixels.</summary>
    private SKPoint corner;

    /// <summary>Draws the figure at a canvas's place, or what was drawn of it before.</summary>
    /// <param name="bounds">In the figure's space, y down.</param>
    public void Draw(SKCanvas canvas, int pose, SKRect bounds, float alpha, SKColorFilter? colours, Action<SKCanvas> draw)
    {
        var place = canvas.TotalMatrix;
        var wanted = (pose, place.ScaleX, place.ScaleY, colours);
        if (picture is null || made != wanted)
        {
            made = wanted;
            var seen = SKRectI.Ceiling(SKRect.Inflate(place.MapRect(bounds), 1, 1), true);
            corner = new(seen.Left - place.TransX, seen.Top - place.TransY);
            picture?.Dispose();
            if (surface is null || surface.Canvas.DeviceClipBounds is var room && (room.Width < seen.Width || room.Height < seen.Height))
            {
                surface?.Dispose();
                surface = SKSurface.Create(new SKImageInfo(seen.Width, seen.Height));
            }
            surface.Canvas.Clear();
            surface.Canvas.SetMatrix(place with { TransX = -corner.X, TransY = -corner.Y });
            draw(surface.Canvas);
            picture = surface.Snapshot(new(0, 0, seen.Width, seen.Height));
        }
        using var paint = new SKPaint { ColorF = SKColors.White.WithAlpha((byte)MathF.Round(alpha * byte.MaxValue)) };
        int before = canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(picture, MathF.Round(place.TransX + corner.X), MathF.Round(place.TransY + corner.Y), SKSamplingOptions.Default, paint);
        canvas.RestoreToCount(before);
    }

    public void Drop()
    {
        picture?.Dispose();
        surface?.Dispose();
        (picture, surface) = (null, null);
    }
}
