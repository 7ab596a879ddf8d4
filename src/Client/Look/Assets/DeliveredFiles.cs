using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>What content stores have delivered, each file under the hash of its bytes, and the catalogue that names them.</summary>
internal static class DeliveredFiles
{
    /// <summary>Seconds for a file of no size, and the bytes for which the slowest line gets another one.</summary>
    private const int Patience = 10;
    private const int SlowestLine = 30_000;

    private static string Folder => Path.Combine(Platform.DataFolder, "assets");

    private static string CataloguePath => Path.Combine(Folder, AddressableSystem.kCatalogName + ".json");

    /// <summary>Null when there is none yet, or none that can be read.</summary>
    public static AssetCatalogue ReadCatalogue()
    {
        try
        {
            return File.Exists(CataloguePath) ? AssetCatalogue.Read(File.ReadAllText(CataloguePath)) : null;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }

    /// <summary>Remembers the catalogue, and lets go of every file that it doesn't name.</summary>
    public static void Keep(AssetCatalogue catalogue)
    {
        AtomicFile.WriteCopy(CataloguePath, Encoding.UTF8.GetBytes(Json.Shared.Write(catalogue)));
        var kept = catalogue.assets.Values.Select(location => location.sha256).Append(Path.GetFileName(CataloguePath)).ToHashSet();
        try
        {
            foreach (var path in Directory.GetFiles(Folder).Where(path => !kept.Contains(Path.GetFileName(path))))
            {
                File.Delete(path);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old assets stay on the disk: {e.Message}");
        }
    }

    public static bool IsHere(AssetCatalogue.Location location) => new FileInfo(PathOf(location)) is { Exists: true } file && file.Length == location.size;

    /// <summary>The bytes that the catalogue means, from this machine or else from the store; an exception for any others.</summary>
    public static async Task<byte[]> Get(AssetCatalogue.Location location, string url)
    {
        var path = PathOf(location);
        if (IsHere(location) && await File.ReadAllBytesAsync(path) is var known && IsMeant(location, known))
        {
            return known;
        }
        var bytes = await Download(url, Patience + (int)Math.Min(location.size / SlowestLine, 3600));
        if (!IsMeant(location, bytes))
        {
            throw new InvalidDataException($"{url} is not the file that the catalogue names.");
        }
        AtomicFile.WriteCopy(path, bytes);
        return bytes;
    }

    public static async Task<byte[]> Download(string url, int timeout)
    {
        using var request = new WebRequest(url) { timeout = timeout };
        await request.SendAsync();
        return request.isSuccess ? request.data : throw new IOException($"{url}: {request.error}");
    }

    private static string PathOf(AssetCatalogue.Location location) => Path.Combine(Folder, location.sha256);

    private static bool IsMeant(AssetCatalogue.Location location, byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes)) == location.sha256;
}
