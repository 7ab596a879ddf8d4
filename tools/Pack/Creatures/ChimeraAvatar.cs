/*
 * Loads a drawing as XML and builds a new picture of 128 by 128 around copies of its style and
 * visible groups. The root's data-avatar tells which square to cut out and data-sky the colour
 * behind it; without either, Write throws before anything is saved.
 */
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>Cuts the face out of a chimera's drawing and lays it on a sky with a crease, as the avatars of players are.</summary>
public static class ChimeraAvatar
{
    private static readonly SKColor Shade = SKColor.Parse("#2A1A5E");

    public static void Write(string drawing, string avatar)
    {
        var root = XDocument.Load(drawing).Root!;
        XNamespace svg = root.Name.Namespace;
        XElement Element(string name, params object[] content) => new(svg + name, content);
        XAttribute Set(string name, object value) => new(name, value);
        string Told(string name) => root.Attribute(name)?.Value ?? throw new InvalidDataException($"{drawing} has no {name}");
        float[] cut = PaperDrawing.Numbers(Told("data-avatar"));
        // The third number of the cut is its width: "40 60 256" gives scale 0.5. The translation
        // applies before the scale, so the point 40, 60 lands in the corner and 296 across at the
        // right edge.
        string scale = (128 / cut[2]).ToString("0.####", CultureInfo.InvariantCulture);
        var sky = SKColor.Parse(Told("data-sky"));
        // Takes 82 parts of the sky and 18 of the shade and drops the fraction: 200 and 42 give
        // 171.
        static byte Mixed(byte a, byte b) => (byte)(a * 0.82f + b * 0.18f);
        var shaded = new SKColor(Mixed(sky.Red, Shade.Red), Mixed(sky.Green, Shade.Green), Mixed(sky.Blue, Shade.Blue));

        // New elements take the drawing's own namespace, so that they match the copied ones. A
        // group with any display attribute is left out, whatever its value.
        Element("svg", Set("viewBox", "0 0 128 128"), root.Element(svg + "style")!,
            Element("clipPath", Set("id", "sheet"), Element("rect", Set("width", 128), Set("height", 128), Set("rx", 36))),
            Element("g", Set("clip-path", "url(#sheet)"),
                Element("path", Set("fill", Hex(sky)), Set("d", "M0 0H128V128H0Z")),
                Element("path", Set("fill", Hex(shaded)), Set("d", "M0 76L128 62V128H0Z")),
                Element("g", Set("transform", string.Create(CultureInfo.InvariantCulture, $"scale({scale}) translate({-cut[0]} {-cut[1]})")),
                    root.Elements(svg + "g").Where(group => group.Attribute("display") == null))))
            .Save(avatar);
    }

    private static string Hex(SKColor color) => $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}";
}
