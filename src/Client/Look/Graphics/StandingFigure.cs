using Engine;
using Engine.Figures;
using SkiaSharp;

namespace Mobu;

/// <summary>A figure in the low evening sun: its long shadow falls behind it onto the ground, and leaps with it.</summary>
public class StandingFigure : SkeletonGraphic
{
    /// <summary>How far the shadow leans away for each unit of the figure's height, and how far it reaches down.</summary>
    private const float Lean = .55f, Height = .2f;

    private const string Oval = "shadow";

    private static readonly SKColorFilter _dark = SKColorFilter.CreateBlendMode(SKColor.Parse("#1A0F3A"), SKBlendMode.SrcIn);

    private readonly SKPaint _paint = new() { ColorFilter = _dark };
    private Skeleton _standing;

    /// <summary>How dark it is; 0 leaves the figure the small one below its feet.</summary>
    public float shadow = .34f;

    protected override SKRect Extent
    {
        get
        {
            var figure = base.Extent;
            return shadow > 0 ? SKRect.Union(figure, Fall.MapRect(figure)) : figure;
        }
    }

    /// <summary>From the figure, y down, to its shadow on the ground.</summary>
    private SKMatrix Fall => new(1, Skeleton is { ScaleX: < 0 } ? Lean : -Lean, 0, 0, -Height, 0, 0, 0, 1);

    protected override void Draw(Painter painter)
    {
        if (shadow > 0 && Skeleton is { } figure && _standing != figure)
        {
            _standing = figure;
            if (figure.FindSlot(Oval) is { } oval)
            {
                oval.Attachment = null;
            }
        }
        base.Draw(painter);
    }

    protected override void DrawBelow(Painter painter, Skeleton figure)
    {
        if (shadow <= 0)
        {
            return;
        }
        var canvas = painter.Canvas;
        var before = canvas.Save();
        canvas.Concat(Fall);
        var bounds = figure.GetBounds();
        _paint.ColorF = SKColors.White.WithAlpha((byte)(byte.MaxValue * shadow * Color.A * painter.Alpha));
        canvas.SaveLayer(new SKRect(bounds.XMin, -bounds.YMax, bounds.XMax, -bounds.YMin), _paint);
        DrawAgain(canvas, painter.PixelsPerUnit / 2);
        canvas.RestoreToCount(before);
    }
}
