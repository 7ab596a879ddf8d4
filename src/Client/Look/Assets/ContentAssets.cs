/*
 * Makes the asset map of what lies in the content folders. Card pictures, inline icons and icons
 * under all their names become preloaded groups; other files become groups that are read on
 * demand. Icons and Files yield plain pairs of address and source, and Groups cuts each address
 * into group and id. Find searches the same pairs as the on-demand part of the map.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Core.Asset;
using Engine;

namespace Mobu;

/// <summary>
/// The assets that come with the game. A file is found by its folder and name: content/art/rarity/star-1.svg is
/// "rarity/star-1", and the icon "status-burn" is "status/burn", too. Other icons have more names in a list.
/// </summary>
public static class ContentAssets
{
    private const string Map = "resources/AssetMap/AssetMap.csv";
    private const string IconFolder = "art/icons/";
    private const string Status = "status-";
    private const string Cards = CardPictures.Group + "/";

    /// <summary>
    /// The order counts for Find: when two folders hold the same address, the file of the earlier
    /// one is taken.
    /// </summary>
    private static readonly string[] _folders = ["art", "assets", "sounds", "figures"];

    public static AssetMap MakeMap()
    {
        // The first row is skipped as the heading. Rows under "card/" go to CardPictures, the
        // others are further names of icons; a lookup gives an empty sequence for a missing key,
        // so either kind may be absent.
        var named = CSVSerializer.ParseCSV(Content.ReadBytes(Map)).Skip(1).Select(row => (Address: row[0], Icon: row[1]))
            .ToLookup(row => row.Address.StartsWith(Cards, StringComparison.Ordinal));
        // For the named icons, a source with a slash is looked up among the pictures, one without
        // among the icons.
        return new()
        {
            PreloadGroups =
            [
                CardPictures.MakeGroup(named[true].Select(row => (row.Address[Cards.Length..], row.Icon))),
                InlineIcons.MakeGroup(),
                .. Groups(
                    Icons().Concat(named[false]),
                    (id, icon) => new AssetInfo(id, new Lazy<object>(() => icon.Contains('/') ? Pictures.Find(icon) : Engine.Icons.Find(icon))),
                    (id, infos) => new PreloadedAssetGroup(id, infos)),
            ],
            OnDemandGroups = Groups(
                Files(),
                (id, path) => new AssetRefInfo(id, new ContentFile(path)),
                (id, infos) => new OnDemandAssetGroup(id, infos)),
        };
    }

    /// <summary>The file of an asset that is read when somebody asks for it; null when the game has none.</summary>
    public static string Find(string address) => Files().FirstOrDefault(file => file.Address == address).Path;

    private static IEnumerable<(string Address, string Icon)> Icons()
    {
        foreach (var icon in Engine.Icons.Names)
        {
            yield return ("icons/" + icon, icon);
            if (icon.StartsWith(Status, StringComparison.Ordinal))
            {
                yield return ("status/" + icon[Status.Length..], icon);
            }
        }
    }

    /// <summary>
    /// Icons are left out because they are listed by Icons. The top folder is cut off, so a file
    /// right inside it has no slash left to name a group and is dropped: "art/a.svg" would be just
    /// "a".
    /// </summary>
    private static IEnumerable<(string Address, string Path)> Files() =>
        from folder in _folders
        from path in Content.List(folder)
        where !path.StartsWith(IconFolder, StringComparison.OrdinalIgnoreCase)
        let address = Path.ChangeExtension(path[(folder.Length + 1)..], null)
        where address.Contains('/')
        select (address, path);

    /// <summary>
    /// Only the first slash cuts: "a/b/c" becomes id "b/c" in group "a". Every address must have
    /// one, since IndexOf would give -1 and the range would throw.
    /// </summary>
    private static List<TGroup> Groups<TInfo, TGroup>(IEnumerable<(string Address, string Source)> assets, Func<string, string, TInfo> asset, Func<string, List<TInfo>, TGroup> group) =>
        assets.Select(found => (Slash: found.Address.IndexOf('/'), found.Address, found.Source))
            .GroupBy(found => found.Address[..found.Slash], found => asset(found.Address[(found.Slash + 1)..], found.Source))
            .Select(found => group(found.Key, found.ToList()))
            .ToList();
}
