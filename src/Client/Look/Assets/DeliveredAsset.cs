/*
 * Turns one catalogue entry into an asset: DeliveredFiles supplies the bytes, and the ending of
 * the catalogue's file name decides how they are read.
 */
using System;
using System.IO;
using System.Text;
using System.Threading.Tasks;
using Core.Asset;
using Engine;

namespace Mobu;

/// <summary>An asset that a content store offers. It is fetched when somebody asks for it.</summary>
internal sealed class DeliveredAsset(string address, AssetCatalogue.Location location, string url) : IAssetReference
{
    public object Asset { get; private set; }

    public async Task<object> LoadAsync(Type type)
    {
        // The filter looks for an own file only after a failure. If there is none, the exception
        // goes on to the caller and Asset keeps its earlier value.
        try
        {
            return Asset = await ReadAsync(type);
        }
        catch (Exception e) when (ContentAssets.Find(address) is { } own)
        {
            Log.Warning($"\"{address}\" is shown as it came with the game: {e.Message}");
            return Asset = await new ContentFile(own).LoadAsync(type);
        }
    }

    public async Task<object> ReadAsync(Type type)
    {
        var bytes = await DeliveredFiles.Get(location, url);
        var isTemplate = Path.GetExtension(location.file).Equals(".xml", StringComparison.OrdinalIgnoreCase);
        // Templates are parsed without Task.Run; other kinds are decoded on a pool thread.
        return isTemplate ? Templates.Read(Encoding.UTF8.GetString(bytes), Path.GetFileName(address)) : await Task.Run(() => ContentFile.Read(location.file, bytes, type));
    }

    public Task DownloadAsync() => DeliveredFiles.Get(location, url);

    public void Release() => Asset = null;
}
