using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>What a content store offers, by address. Of its texts none becomes a path on this machine: a file is kept under its hash.</summary>
public sealed class AssetCatalogue
{
    /// <summary>Stands in the catalogue for the store's own address.</summary>
    public const string Store = "http://remote_url";

    /// <summary>In bytes. With more, the sum of all sizes could run over.</summary>
    private const int LargestFile = 500_000_000;

    private static readonly string[] _endings = [".svg", ".png", ".webp", ".jpg", ".ogg", ".wav", ".xml", ".csv", ".json"];

    /// <summary>Another one whenever anything in it is another.</summary>
    public string version;

    public Dictionary<string, Location> assets = [];

    public sealed class Location
    {
        public string group;
        public string file;
        public long size;
        public string sha256;

        /// <summary>The addresses that have to be there before this one is of use.</summary>
        public List<string> dependencies;
    }

    /// <summary>Pictures, sounds, templates and tables.</summary>
    public static bool Takes(string file) => _endings.Contains(Path.GetExtension(file), StringComparer.OrdinalIgnoreCase);

    /// <summary>Leaves out what no store of this game would offer.</summary>
    public static AssetCatalogue Read(string text)
    {
        var catalogue = Json.Shared.Read<AssetCatalogue>(text);
        if (catalogue?.version == null || catalogue.assets.GetValueOrDefault(AddressableSystem.kAssetMap)?.dependencies == null)
        {
            throw new InvalidDataException("This is no catalogue of assets.");
        }
        foreach (var (address, location) in catalogue.assets.ToList())
        {
            if (address != AddressableSystem.kAssetMap && !IsSound(address, location))
            {
                Log.Warning($"The catalogue's asset \"{address}\" is left out.");
                catalogue.assets.Remove(address);
            }
        }
        return catalogue;
    }

    private static bool IsSound(string address, Location location) =>
        location is { group.Length: > 0, file: not null, size: > 0 and <= LargestFile, sha256.Length: 64 }
        && address.StartsWith(location.group + "/", StringComparison.Ordinal)
        && location.file.StartsWith(Store + "/", StringComparison.Ordinal) && Takes(location.file)
        && location.sha256.All(char.IsAsciiHexDigitLower);
}
