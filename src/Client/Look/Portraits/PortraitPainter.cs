using System;
using System.Numerics;
using Engine;
using Engine.Figures;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>Draws the face of a creature on the evening sky of its class. It may do so on any thread.</summary>
public static class PortraitPainter
{
    /// <summary>What a portrait shows of the kit's drawings, around the middle of the eyes.</summary>
    private const float View = 497;

    private const string Eyes = "@eyes", Shadow = "shadow";

    /// <summary>From a small face to the whole figure, for those without eyes.</summary>
    private static readonly Vector2 _faceOfBounds = new(.45f, .62f);

    private static readonly Color _shade = Color.Parse("#2A1A5E");

    /// <param name="figure">None leaves the sky alone.</param>
    public static SKImage Draw(SkeletonData figure, PortraitLook look)
    {
        var size = look.Size;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        using var outline = new SKRoundRect(SKRect.Create(size, size), look.Corner * size);
        canvas.ClipRoundRect(outline, antialias: true);
        DrawSky(canvas, Color.Parse(look.Subject.Sky), size);
        if (figure is { Bones.Count: > 0 })
        {
            var skeleton = new Skeleton(figure) { ScaleX = look.FaceRight ? -1 : 1 };
            if (skeleton.FindSlot(Shadow) is { } shadow)
            {
                shadow.Attachment = null;
            }
            skeleton.UpdateWorld();
            var (middle, view) = FaceOf(skeleton);
            canvas.Translate(size / 2f, size / 2f);
            canvas.Scale(size / view);
            canvas.Translate(-middle.X, middle.Y);
            skeleton.Draw(canvas, size / view);
        }
        return surface.Snapshot();
    }

    /// <summary>The square that a portrait shows.</summary>
    public static (Vector2 Middle, float View) FaceOf(Skeleton skeleton)
    {
        if (skeleton.FindBone(Eyes) is { } eyes)
        {
            return (new(eyes.WorldX, eyes.WorldY), View * skeleton.Data.Scale);
        }
        var bounds = skeleton.GetBounds();
        return (bounds.Min + bounds.Size * _faceOfBounds, Math.Min(bounds.Width, bounds.Height) * .8f);
    }

    /// <summary>Lit above the crease, shaded below it.</summary>
    private static void DrawSky(SKCanvas canvas, Color sky, int size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = sky };
        canvas.DrawPaint(paint);
        using var below = new SKPathBuilder();
        below.AddPoly([new(0, .6f * size), new(size, .495f * size), new(size, size), new(0, size)], true);
        using var path = below.Detach();
        paint.Color = Color.Lerp(sky, _shade, .18f);
        canvas.DrawPath(path, paint);
    }
}
