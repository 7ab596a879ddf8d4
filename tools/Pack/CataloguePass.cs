/*
 * Reads all files below a folder into memory and splits them by whether AssetCatalogue takes their
 * paths. The refused are named on the error stream, and the others get an entry with size and hash
 * under their address. The entry of the asset map follows, and then the version, a hash over all
 * entries, which is why it has to come after them.
 */
using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu.Pack;

/// <summary>Lists a folder of assets for the game's content store. A file's path without its ending is the asset's address.</summary>
public static class CataloguePass
{
    public static void Run(string folder)
    {
        string target = Path.Combine(folder, AddressableSystem.kCatalogName + ".json");
        // A file directly in the folder has no slash in its path and drops out, as does the
        // catalogue of an earlier run.
        var files = new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(file => (Path: Path.GetRelativePath(folder, file.FullName).Replace('\\', '/'), Bytes: File.ReadAllBytes(file.FullName)))
            .Where(file => file.Path.Contains('/')).OrderBy(file => file.Path, StringComparer.Ordinal).ToLookup(file => AssetCatalogue.Takes(file.Path));
        foreach (var (path, _) in files[false])
        {
            Console.Error.WriteLine($"{path} is left out: only pictures, sounds, templates and tables are delivered.");
        }

        // Files that differ only in their ending, such as a/b.png and a/b.svg, share an address,
        // and ToDictionary throws.
        var catalogue = new AssetCatalogue
        {
            assets = files[true].ToDictionary(file => Path.ChangeExtension(file.Path, null), file => new AssetCatalogue.Location
            {
                group = file.Path.Split('/')[0],
                file = $"{AssetCatalogue.Store}/{string.Join('/', file.Path.Split('/').Select(Uri.EscapeDataString))}",
                size = file.Bytes.Length,
                sha256 = Convert.ToHexStringLower(SHA256.HashData(file.Bytes)),
            }),
        };
        // The game asks for what stands in these groups without waiting.
        var ready = ContentAssets.MakeMap().PreloadGroups.Select(group => group.Id).ToHashSet();
        // The list is complete before this entry is added, so it doesn't name itself.
        catalogue.assets[AddressableSystem.kAssetMap] = new() { dependencies = [.. catalogue.assets.Where(asset => ready.Contains(asset.Value.group)).Select(asset => asset.Key)] };
        catalogue.version = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Json.Shared.Write(catalogue.assets))))[..16];
        AtomicFile.Write(target, Json.Shared.Write(catalogue, Formatting.Indented) + "\n");
        // The entry of the asset map isn't counted.
        Console.WriteLine($"{target} lists {catalogue.assets.Count - 1} assets");
    }
}
