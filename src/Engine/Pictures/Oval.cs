using System;
using SkiaSharp;

namespace Engine;

/// <summary>Fills its rectangle with a round shape. A soft one is a light, or the shadow of what stands on the ground.</summary>
public class Oval : Graphic
{
    private const int Steps = 8;

    private float soft;
    private SKShader? fading;

    public Oval() => TakesHits = false;

    /// <summary>How much of the way from the edge to the middle it fades, from 0 to 1.</summary>
    public float Soft
    {
        get => soft;
        set
        {
            soft = Math.Clamp(value, 0, 1);
            fading?.Dispose();
            fading = null;
        }
    }

    protected override float Reach => 2;

    protected internal override int? Look => soft.GetHashCode();

    protected internal override void Draw(Painter painter)
    {
        if (soft <= 0)
        {
            painter.Canvas.DrawOval(painter.Area, painter.Fill(Color));
            return;
        }
        int before = painter.Canvas.Save();
        painter.Canvas.Translate(painter.Area.MidX, painter.Area.MidY);
        painter.Canvas.Scale(painter.Area.Width / 2, painter.Area.Height / 2);
        var paint = painter.Tint(Color);
        paint.Shader = fading ??= Fading(soft);
        painter.Canvas.DrawCircle(0, 0, 1, paint);
        paint.Shader = null;
        painter.Canvas.RestoreToCount(before);
    }

    /// <summary>Falls slowly at first and at the end, as a blurred edge does.</summary>
    private static SKShader Fading(float soft)
    {
        var (colors, places) = (new SKColor[Steps + 1], new float[Steps + 1]);
        for (int i = 0; i <= Steps; i++)
        {
            float t = (float)i / Steps;
            places[i] = 1 - soft + soft * t;
            colors[i] = SKColors.White.WithAlpha((byte)MathF.Round(255 * (1 - t * t * (3 - 2 * t))));
        }
        return SKShader.CreateRadialGradient(default, 1, colors, places, SKShaderTileMode.Clamp);
    }
}
