using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>What a shape is cut from: one of the palette's papers, or one of the two colours that never change.</summary>
public enum Paper
{
    A,
    AShade,
    B,
    BShade,
    Line,
    White,
    Dark,
}

/// <param name="Color">Only in a drawing that brings its own colours; the paper means nothing then.</param>
public readonly record struct PaperShape(SKPath Path, Paper Paper, SKColor? Color = null);

/// <summary>Shapes that move together around one point.</summary>
/// <param name="On">The bone that carries it, if the drawing says so.</param>
/// <param name="Softness">How far it bends towards its tip, from 0 to 1.</param>
/// <param name="IsHidden">Another look, as closed eyes, that only motions show.</param>
public sealed record PaperGroup(string Bone, SKPoint Pivot, List<PaperShape> Shapes, string On = null, float Softness = 0, bool IsHidden = false);

/// <summary>
/// A drawing of the creature kit: an SVG of filled shapes whose class names their paper. Beside plain shapes it may hold
/// <list type="bullet">
/// <item>data-round on a polygon: its corners are rounded by that radius;</item>
/// <item>data-width on a polyline: a smooth strand through its points, with these widths along it;</item>
/// <item>data-fold="x1,y1 x2,y2" on any shape of paper a or b: a crease; what lies right of it or below is in the shade.</item>
/// </list>
/// A drawing with a style element has colours of its own, one for each class, and no palette changes them.
/// </summary>
public sealed partial class PaperDrawing
{
    private readonly Dictionary<string, string> attributes;
    private readonly Dictionary<string, XElement> named;
    private readonly Dictionary<string, SKColor> colors;

    public readonly List<PaperGroup> Groups = [];

    /// <param name="mirrored">Draws the other one of a pair. The light stays where it is.</param>
    public PaperDrawing(string file, bool mirrored = false)
    {
        try
        {
            // By its path XDocument would take it for an address, and find nothing in a folder such as "Mobu%20Game".
            using var text = File.OpenText(file);
            var root = XDocument.Load(text).Root;
            attributes = root.Attributes().Where(a => !a.IsNamespaceDeclaration).ToDictionary(a => a.Name.LocalName, a => a.Value);
            named = root.Descendants().Where(e => e.Attribute("id") != null).ToDictionary(e => e.Attribute("id").Value);
            colors = root.Descendants().Where(e => e.Name.LocalName == "style").SelectMany(e => ClassColor().Matches(e.Value))
                .ToDictionary(rule => rule.Groups[1].Value, rule => SKColor.Parse(rule.Groups[2].Value));
            var start = mirrored ? SKMatrix.CreateScale(-1, 1) : SKMatrix.Identity;
            foreach (var element in root.Elements())
            {
                if (element.Attribute("data-bone") is { } bone)
                {
                    var group = new PaperGroup(bone.Value, start.MapPoint(Points(element.Attribute("data-pivot")?.Value ?? "0 0")[0]), [],
                        element.Attribute("data-on")?.Value, Numbers(element.Attribute("data-soft")?.Value ?? "0")[0],
                        element.Attribute("display")?.Value == "none");
                    Groups.Add(group);
                    Read(element, start, group.Shapes);
                }
                else if (element.Name.LocalName is not ("defs" or "style"))
                {
                    var rest = Groups.Find(group => group.Bone == "");
                    if (rest == null)
                    {
                        Groups.Add(rest = new("", default, []));
                    }
                    Read(element, start, rest.Shapes);
                }
            }
        }
        catch (Exception e) when (e is not IOException)
        {
            throw new InvalidDataException($"{file}: {e.Message}", e);
        }
    }

    public string Attribute(string name) => attributes.GetValueOrDefault(name);

    private void Read(XElement element, SKMatrix place, List<PaperShape> shapes)
    {
        place = place.PreConcat(Transform(element.Attribute("transform")?.Value));
        switch (element.Name.LocalName)
        {
            case "g":
                foreach (var child in element.Elements())
                {
                    Read(child, place, shapes);
                }
                return;
            case "use":
                Read(named[element.Attribute("href").Value[1..]], place, shapes);
                return;
        }

        var path = Outline(element);
        path.Transform(place);
        if (colors.TryGetValue(element.Attribute("class")?.Value ?? "", out var color))
        {
            shapes.Add(new(path, default, color));
            return;
        }
        var paper = PaperOf(element.Attribute("class")?.Value);
        if (element.Attribute("data-fold") is not { } fold)
        {
            shapes.Add(new(path, paper));
            return;
        }
        // The whole shape lies in the shade, its lit part on top: so no gap opens along the crease.
        shapes.Add(new(path, paper == Paper.A ? Paper.AShade : paper == Paper.B ? Paper.BShade
            : throw new InvalidDataException($"a shape of paper {paper} has no crease")));
        var crease = Points(fold.Value).Select(place.MapPoint).ToArray();
        shapes.Add(new(path.Op(LitSide(crease[0], crease[1]), SKPathOp.Intersect), paper));
    }

    private static SKPath Outline(XElement element)
    {
        string Value(string name) => element.Attribute(name)?.Value ?? "0";
        float Number(string name) => float.Parse(Value(name), CultureInfo.InvariantCulture);
        switch (element.Name.LocalName)
        {
            case "path":
                return SKPath.ParseSvgPathData(Value("d")) ?? throw new InvalidDataException("a path that cannot be read");
            case "polygon":
                return RoundedPolygon(Points(Value("points")), Numbers(Value("data-round")));
            case "polyline":
                return Strand(Points(Value("points")), Numbers(Value("data-width")));
            case "circle":
            case "ellipse":
                float rx = element.Attribute("r") != null ? Number("r") : Number("rx");
                float ry = element.Attribute("r") != null ? Number("r") : Number("ry");
                var oval = new SKPathBuilder();
                oval.AddOval(new(Number("cx") - rx, Number("cy") - ry, Number("cx") + rx, Number("cy") + ry));
                return oval.Detach();
            default:
                throw new InvalidDataException($"<{element.Name.LocalName}> is not part of the kit");
        }
    }

    /// <param name="radii">One for each corner, the last one for all that follow.</param>
    private static SKPath RoundedPolygon(SKPoint[] corners, float[] radii)
    {
        var path = new SKPathBuilder();
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            float radius = radii[Math.Min(i, radii.Length - 1)];
            SKPoint Towards(SKPoint other)
            {
                float length = SKPoint.Distance(corner, other);
                float part = length == 0 ? 0 : Math.Min(radius / length, 0.5f);
                return new(corner.X + (other.X - corner.X) * part, corner.Y + (other.Y - corner.Y) * part);
            }
            var from = Towards(corners[(i + corners.Length - 1) % corners.Length]);
            if (i == 0)
            {
                path.MoveTo(from);
            }
            else
            {
                path.LineTo(from);
            }
            path.QuadTo(corner, Towards(corners[(i + 1) % corners.Length]));
        }
        path.Close();
        return path.Detach();
    }

    /// <summary>A smooth line through all points, as wide at each part of its way as the widths tell, with round ends.</summary>
    private static SKPath Strand(SKPoint[] points, float[] widths)
    {
        const int steps = 12;
        var line = new List<SKPoint>();
        SKPoint At(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
        for (int i = 0; i < points.Length - 1; i++)
        {
            for (int s = 0; s < steps; s++)
            {
                line.Add(new(Smooth(At(i - 1).X, At(i).X, At(i + 1).X, At(i + 2).X, s / (float)steps),
                    Smooth(At(i - 1).Y, At(i).Y, At(i + 1).Y, At(i + 2).Y, s / (float)steps)));
            }
        }
        line.Add(points[^1]);

        float HalfWidth(int i)
        {
            float at = i / (float)(line.Count - 1) * (widths.Length - 1);
            int left = Math.Min((int)at, Math.Max(widths.Length - 2, 0));
            return (widths[left] + (widths[Math.Min(left + 1, widths.Length - 1)] - widths[left]) * (at - left)) / 2;
        }
        SKPoint Side(int i, float side)
        {
            var a = line[Math.Max(i - 1, 0)];
            var b = line[Math.Min(i + 1, line.Count - 1)];
            float length = Math.Max(SKPoint.Distance(a, b), 0.001f);
            float half = HalfWidth(i) * side;
            return new(line[i].X - (b.Y - a.Y) / length * half, line[i].Y + (b.X - a.X) / length * half);
        }

        var path = new SKPathBuilder();
        path.MoveTo(Side(0, 1));
        for (int i = 1; i < line.Count; i++)
        {
            path.LineTo(Side(i, 1));
        }
        path.ArcTo(HalfWidth(line.Count - 1), HalfWidth(line.Count - 1), 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise,
            Side(line.Count - 1, -1).X, Side(line.Count - 1, -1).Y);
        for (int i = line.Count - 2; i >= 0; i--)
        {
            path.LineTo(Side(i, -1));
        }
        path.ArcTo(HalfWidth(0), HalfWidth(0), 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, Side(0, 1).X, Side(0, 1).Y);
        path.Close();
        return path.Detach();
    }

    private static float Smooth(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    /// <summary>The half of the plane that the evening sun reaches: it stands on the left.</summary>
    private static SKPath LitSide(SKPoint from, SKPoint to)
    {
        const float far = 2000;
        float length = SKPoint.Distance(from, to);
        SKPoint along = new((to.X - from.X) / length * far, (to.Y - from.Y) / length * far);
        SKPoint aside = new(along.Y, -along.X);
        if (aside.X + 0.6f * aside.Y > 0)
        {
            aside = new(-aside.X, -aside.Y);
        }
        var half = new SKPathBuilder();
        half.AddPoly([from - along, to + along, to + along + aside, from - along + aside], true);
        return half.Detach();
    }

    private static Paper PaperOf(string name) => name switch
    {
        "a" => Paper.A,
        "a-shade" => Paper.AShade,
        "b" => Paper.B,
        "b-shade" => Paper.BShade,
        "line" => Paper.Line,
        "white" => Paper.White,
        "dark" => Paper.Dark,
        _ => throw new InvalidDataException($"\"{name}\" is no paper"),
    };

    private static SKMatrix Transform(string text)
    {
        var matrix = SKMatrix.Identity;
        foreach (Match step in TransformStep().Matches(text ?? ""))
        {
            float[] n = Numbers(step.Groups[2].Value);
            matrix = matrix.PreConcat(step.Groups[1].Value switch
            {
                "translate" => SKMatrix.CreateTranslation(n[0], n.ElementAtOrDefault(1)),
                "rotate" => SKMatrix.CreateRotationDegrees(n[0], n.ElementAtOrDefault(1), n.ElementAtOrDefault(2)),
                "scale" => SKMatrix.CreateScale(n[0], n.Length > 1 ? n[1] : n[0]),
                _ => throw new InvalidDataException($"transform {step.Value}"),
            });
        }
        return matrix;
    }

    public static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    private static SKPoint[] Points(string text) => [.. Numbers(text).Chunk(2).Select(pair => new SKPoint(pair[0], pair[1]))];

    [GeneratedRegex(@"\.([\w-]+)\s*\{\s*fill:\s*(#\w+)")]
    private static partial Regex ClassColor();

    [GeneratedRegex(@"(\w+)\(([^)]*)\)")]
    private static partial Regex TransformStep();
}
