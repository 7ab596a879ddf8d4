/*
 * Strokes a line through world points, wherever the graphic itself stands. SetPoints copies them;
 * Extent and Draw each bring them into the graphic's space by the inverse of FlatToWorld and
 * negate y, which the canvas counts downwards. Fewer than two points, or a transform without an
 * inverse, give an empty extent and no line.
 */
using System;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A line through points of the world.</summary>
public class PolyLine : Graphic
{
    private Vector2[] points = [];

    /// <summary>In units of the graphic.</summary>
    public float Width { get; set; } = 4;

    public ReadOnlySpan<Vector2> Points => points;

    public PolyLine() => TakesHits = false;

    public void SetPoints(ReadOnlySpan<Vector2> places) => points = places.ToArray();

    protected internal override SKRect Extent
    {
        get
        {
            var extent = SKRect.Empty;
            if (points.Length < 2 || !Matrix3x2.Invert(Transform.FlatToWorld, out var toOwn))
            {
                return extent;
            }
            for (int i = 0; i < points.Length; i++)
            {
                var at = Vector2.Transform(points[i], toOwn);
                // The stroke reaches half of Width from a point, so this leaves room: at Width 4,
                // (10, 5) gives 6 to 14 across and -9 to -1 down.
                var spot = new SKRect(at.X - Width, -at.Y - Width, at.X + Width, -at.Y + Width);
                // The first spot replaces the empty rectangle, as a union with it would pull in
                // the origin.
                extent = i == 0 ? spot : SKRect.Union(extent, spot);
            }
            return extent;
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (points.Length < 2 || !Matrix3x2.Invert(Transform.FlatToWorld, out var toOwn))
        {
            return;
        }
        using var path = new SKPathBuilder();
        for (int i = 0; i < points.Length; i++)
        {
            var at = Vector2.Transform(points[i], toOwn);
            if (i == 0)
            {
                path.MoveTo(at.X, -at.Y);
            }
            else
            {
                path.LineTo(at.X, -at.Y);
            }
        }
        using var line = path.Detach();
        var paint = painter.Fill(Color);
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (SKPaintStyle.Stroke, Width, SKStrokeCap.Round, SKStrokeJoin.Round);
        painter.Canvas.DrawPath(line, paint);
        (paint.Style, paint.StrokeCap, paint.StrokeJoin) = (SKPaintStyle.Fill, SKStrokeCap.Butt, SKStrokeJoin.Miter);
    }
}
