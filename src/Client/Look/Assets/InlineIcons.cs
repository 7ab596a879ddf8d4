/*
 * Builds the asset group for icons in texts: a grid texture and a JSON list of cells. Both come
 * from one list in one order, so an icon's index ties its name to its picture.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Core;
using Core.Asset;
using Engine;

namespace Mobu;

/// <summary>The picture with all icons that texts show between their letters, and the list of where each one stands in it.</summary>
internal static class InlineIcons
{
    public const string Group = "gph-sprite-asset";

    private const string List = "resources/AssetMap/InlineIcons.csv";
    private const int Cell = 96;
    /// <summary>
    /// Describe relies on this too: index 9 lies in column 1 of the second row from the top, at x =
    /// 96 and y = height - 192.
    /// </summary>
    private const int Columns = 8;

    public static PreloadedAssetGroup MakeGroup()
    {
        // Status icons come first, then the rows of the list without its first one. Each texture
        // is looked up only when its Lazy is read.
        var icons = Statuses().Concat(CSVSerializer.ParseCSV(Content.ReadBytes(List)).Skip(1).Select(row => (Name: row[0], Icon: row[1]))).ToList();
        var picture = new TextureGrid(Group, Cell, Columns, icons.ConvertAll(icon => new Lazy<Texture>(() => Icons.Find(icon.Icon).Texture)));
        return new(Group,
        [
            new("texture", picture),
            new("json", new TextAsset("json", Encoding.UTF8.GetBytes(Describe(icons.ConvertAll(icon => icon.Name), picture.Height)))),
        ]);
    }

    private static IEnumerable<(string Name, string Icon)> Statuses()
    {
        // Only the listed name changes: "status-burn" is listed as "status#burn" but still found
        // as "status-burn".
        const string prefix = "status-";
        return Icons.Names.Where(icon => icon.StartsWith(prefix, StringComparison.Ordinal)).Select(icon => ("status#" + icon[prefix.Length..], icon));
    }

    /// <summary>Places count from the lower left corner.</summary>
    private static string Describe(List<string> names, int height) => Json.Plain.Write(new
    {
        assets = names.Select((name, i) => new { x = i % Columns * Cell, y = height - (i / Columns + 1) * Cell, width = Cell, height = Cell, name }),
    });
}
