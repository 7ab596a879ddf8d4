using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Engine;

namespace Mobu.Pack;

/// <summary>The pictures that tables may name: those of the game, and those that players are sent between two versions.</summary>
public sealed class DrawnPictures
{
    private const string Delivered = "server/addr2/";

    // Portraits of foes are no drawings: the build makes them.
    private static readonly HashSet<string> columns =
    [
        "image", "background", "passive_icon", "chest_icon", "left_image", "center_image", "right_image", "mobu_1", "mobu_2", "mobu_3", "override_card_image",
    ];

    private readonly AssetDB assets = new();

    public DrawnPictures() => assets.Add(ContentAssets.MakeMap(), remote: false);

    public static bool AreIn(string table, string column) => columns.Contains(column) || (table, column) == (nameof(ChimeraInfos), "asset");

    public bool Contain(string name)
    {
        var address = MasterAssetDB.FormatAddress(name);
        return assets.Exist(address) || Content.List(Delivered).Any(file => Path.ChangeExtension(file, null) == Delivered + address);
    }

    /// <summary>Where a drawing of that name belongs.</summary>
    public static string FileOf(string name) => $"art/{name.Replace("status/", "icons/status-")}.svg";
}
