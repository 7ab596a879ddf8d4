/*
 * Turns pen strokes into closed shapes, and shapes into the whole-numbered contours that a font
 * holds. Follow widens a path into its outline, Join and Move assemble such outlines, and OnGrid
 * rounds the result to points. OnGrid then drops repeated points and specks and turns each contour
 * the right way, for which Area and Surrounds take handles for corners. Input that gives no usable
 * shape ends in a FormatException.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Mobu.Pack.Letters;

/// <summary>What a round pen leaves on the paper, and how pieces of it become one shape.</summary>
public static class Outlines
{
    /// <summary>More precision gives more points and, once they are rounded, dents.</summary>
    private const float Precision = 2;

    /// <param name="strokes">Lines and curves as in an SVG path.</param>
    public static SKPath Follow(string strokes, float pen, bool isFilled)
    {
        using var line = SKPath.ParseSvgPathData(strokes) ?? throw new FormatException($"\"{strokes.Trim()}\" is no path");
        using var paint = new SKPaint { Style = isFilled ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke, StrokeWidth = pen, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(line, Precision)?.Simplify() ?? throw new FormatException($"No outline comes of \"{strokes.Trim()}\"");
    }

    /// <summary>
    /// With an empty first path the result is b itself, not a copy, so disposing b would dispose
    /// the result too.
    /// </summary>
    public static SKPath Join(SKPath a, SKPath b) => a.IsEmpty ? b : a.Op(b, SKPathOp.Union) ?? throw new FormatException("Two of its pieces can't be joined");

    public static SKPath Move(SKPath path, Vector2 by)
    {
        // Transform changes the path it is called on, so the caller's path is copied first.
        var moved = new SKPath(path);
        moved.Transform(SKMatrix.CreateTranslation(by.X, by.Y));
        return moved;
    }

    /// <summary>The shape's closed lines on a whole-numbered grid: outer ones clockwise, holes the other way round.</summary>
    public static List<List<GridPoint>> OnGrid(SKPath path, float scale, float leastArea)
    {
        var contours = new List<List<GridPoint>>();
        var points = new SKPoint[4];
        // A segment's start comes in points[0] and is already in the list, so only the points
        // after it are added. Close adds nothing, since a contour's last point counts as joined to
        // its first.
        using var verbs = path.CreateRawIterator();
        for (SKPathVerb verb; (verb = verbs.Next(points)) != SKPathVerb.Done;)
        {
            switch (verb)
            {
                case SKPathVerb.Move:
                    contours.Add([Round(points[0])]);
                    break;
                case SKPathVerb.Line:
                    contours[^1].Add(Round(points[1]));
                    break;
                case SKPathVerb.Quad:
                    Bend(points[1], points[2]);
                    break;
                case SKPathVerb.Conic:
                    // The 1 splits the conic once, into two quadratic curves with five points:
                    // start, handle, end, handle, end. The loop takes them as the pairs (1, 2) and
                    // (3, 4).
                    SKPath.ConvertConicToQuads(points[0], points[1], points[2], verbs.ConicWeight(), out var bends, 1);
                    for (int i = 1; i + 1 < bends.Length; i += 2)
                    {
                        Bend(bends[i], bends[i + 1]);
                    }
                    break;
                case SKPathVerb.Cubic:
                    throw new FormatException("A curve of its outline has too many handles");
            }
        }
        foreach (var contour in contours)
        {
            DropRepeated(contour);
        }
        // The area is measured after scaling, so leastArea counts squares of the grid and not of
        // the drawing.
        contours.RemoveAll(contour => contour.Count < 3 || MathF.Abs(Area(contour)) < leastArea);
        foreach (var contour in contours)
        {
            // Counts the contours around this one. In a ring the outer line has 0 and must run
            // clockwise, the inner has 1 and must run the other way, and an island within the hole
            // has 2 and is clockwise again.
            int around = 0;
            foreach (var other in contours)
            {
                if (other != contour && Surrounds(other, contour[0]))
                {
                    around++;
                }
            }
            bool isClockwise = Area(contour) < 0;
            if (isClockwise != (around % 2 == 0))
            {
                contour.Reverse();
            }
        }
        return contours;

        GridPoint Round(SKPoint point, bool isHandle = false) => new((int)MathF.Round(point.X * scale), (int)MathF.Round(point.Y * scale), isHandle);

        void Bend(SKPoint handle, SKPoint end)
        {
            contours[^1].Add(Round(handle, isHandle: true));
            contours[^1].Add(Round(end));
        }
    }

    private static void DropRepeated(List<GridPoint> contour)
    {
        // Runs backwards, so that a removal doesn't shift the points still to be compared. The
        // modulo also compares the first point with the last, which repeat each other where a
        // curve closes the shape.
        for (int i = contour.Count - 1; i >= 0 && contour.Count > 1; i--)
        {
            var before = contour[(i + contour.Count - 1) % contour.Count];
            if (contour[i].X == before.X && contour[i].Y == before.Y)
            {
                // Past index 0, a handle gives way to a point on the line: of (0, 0), handle (5,
                // 5), (5, 5) the handle goes and a straight line stays.
                contour.RemoveAt(contour[i].IsHandle || i == 0 ? i : before.IsHandle ? (i + contour.Count - 1) % contour.Count : i);
            }
        }
    }

    /// <summary>Positive when it runs counter-clockwise.</summary>
    private static float Area(List<GridPoint> contour)
    {
        long twice = 0;
        for (int i = 0; i < contour.Count; i++)
        {
            var (a, b) = (contour[i], contour[(i + 1) % contour.Count]);
            // Summed as long because products of two coordinates can exceed an int. The square (0,
            // 0), (2, 0), (2, 2), (0, 2) gives 8, so an area of 4.
            twice += (long)a.X * b.Y - (long)b.X * a.Y;
        }
        return twice / 2f;
    }

    private static bool Surrounds(List<GridPoint> contour, GridPoint point)
    {
        bool isInside = false;
        for (int i = 0; i < contour.Count; i++)
        {
            var (a, b) = (contour[i], contour[(i + 1) % contour.Count]);
            // Counts the edges crossed on the way right from the point; an odd number means
            // inside. An edge with both ends on the same side is skipped, which also keeps level
            // edges from dividing by zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < (float)(b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
            {
                isInside = !isInside;
            }
        }
        return isInside;
    }
}

/// <param name="IsHandle">The line bends towards it without reaching it.</param>
public readonly record struct GridPoint(int X, int Y, bool IsHandle);
