using System;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A sheet of paper that folds from corner to corner: the sign that something is awaited.</summary>
public class FoldingSheet : Graphic
{
    private float phase;

    /// <summary>From 0 to 1, once through a round of folding and unfolding.</summary>
    public float Phase
    {
        get => phase;
        set => phase = value - MathF.Floor(value);
    }

    protected internal override void Draw(Painter painter)
    {
        bool isOnCream = GetAbove<Face>()?.Worn.Ground.IsCream() == true;
        var lit = Theme.Current.Color(isOnCream ? "news" : "cream");
        var shade = isOnCream ? lit * .75f : Theme.Current.Color("cream-shade");
        var area = painter.Area;
        Vector2 from = new(area.Left, area.Top), to = new(area.Right, area.Bottom);
        Vector2 one = new(area.Right, area.Top), other = new(area.Left, area.Bottom);
        float turn = phase * 2;
        // The near half folds over to the far one, then the one below it opens.
        bool opens = turn >= 1;
        float way = MathF.Cos((turn - (opens ? 1 : 0)) * MathF.PI);
        way = opens ? -way : way;
        var centre = (from + to) / 2;
        var tip = centre + (from - centre) * way;
        // The halves overlap a little, or a hair of the ground would shine through.
        var overlap = Vector2.Normalize(from - to) * .5f;
        Fill(painter, [one + overlap, to, other + overlap], lit);
        Fill(painter, [one, tip, other], Color.Lerp(shade, lit, Math.Max(way, 0)));
    }

    private static void Fill(Painter painter, ReadOnlySpan<Vector2> corners, Color color)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0].X, corners[0].Y);
        path.LineTo(corners[1].X, corners[1].Y);
        path.LineTo(corners[2].X, corners[2].Y);
        path.Close();
        using var triangle = path.Detach();
        painter.Canvas.DrawPath(triangle, painter.Fill(color));
    }
}
