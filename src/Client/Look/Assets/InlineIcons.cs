using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;
using Core;
using Core.Asset;
using Engine;
using SkiaSharp;

namespace Mobu;

/// <summary>The picture with all icons that texts show between their letters, and the list of where each one stands in it.</summary>
internal static class InlineIcons
{
    public const string Group = "gph-sprite-asset";

    private const string List = "resources/AssetMap/InlineIcons.csv";
    private const int Cell = 96;
    private const int Columns = 8;

    public static PreloadedAssetGroup MakeGroup()
    {
        var icons = CSVSerializer.ParseCSV(Content.ReadBytes(List)).Skip(1).Select(row => (Name: row[0], Icon: row.ElementAtOrDefault(1))).ToList();
        return new(Group,
        [
            new("texture", new Lazy<object>(() => Draw(icons))),
            new("json", new TextAsset("json", Encoding.UTF8.GetBytes(Describe(icons.Select(icon => icon.Name))))),
        ]);
    }

    private static int RowsFor(int count) => (count + Columns - 1) / Columns;

    private static Texture Draw(List<(string Name, string Icon)> icons)
    {
        var area = SKRect.Create(Columns * Cell, RowsFor(icons.Count) * Cell);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(area);
        for (var i = 0; i < icons.Count; i++)
        {
            // What has no icon yet gets its emblem, as everywhere.
            var sprite = string.IsNullOrEmpty(icons[i].Icon) ? Emblems.For(icons[i].Name.Replace('#', '/')) : Icons.Find(icons[i].Icon);
            canvas.DrawImage(
                sprite.Texture.PixelsAt(new Vector2(2)),
                SKRect.Create(i % Columns * Cell, i / Columns * Cell, Cell, Cell),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        return new Texture(Group, recorder.EndRecording(), area);
    }

    /// <summary>Places count from the lower left corner.</summary>
    private static string Describe(IEnumerable<string> names)
    {
        var all = names.ToList();
        return Json.Plain.Write(new
        {
            assets = all.Select((name, i) => new { x = i % Columns * Cell, y = (RowsFor(all.Count) - 1 - i / Columns) * Cell, width = Cell, height = Cell, name }),
        });
    }
}
