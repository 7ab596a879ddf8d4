using System;
using System.IO;
using System.Text;
using System.Threading.Tasks;
using Core.Asset;
using Engine;
using Mobu.Look;

namespace Mobu;

/// <summary>An asset that is read from a file of the content folder. Its ending tells what it holds.</summary>
internal sealed class ContentFile(string path) : IAssetReference
{
    public object Asset { get; private set; }

    public async Task<object> LoadAsync(Type type)
    {
        var address = Path.ChangeExtension(path, null);
        if (path.StartsWith(StoredFigures.Folder, StringComparison.OrdinalIgnoreCase))
        {
            Asset = StoredFigures.Load(address[StoredFigures.Folder.Length..]);
        }
        else
        {
            // Templates share their styles and pictures, so they are read here.
            Asset = Path.GetExtension(path).Equals(".xml", StringComparison.OrdinalIgnoreCase)
                ? Templates.Load(address)
                : await Task.Run(() => Read(path, Content.ReadBytes(path), type));
        }
        return Asset;
    }

    public Task DownloadAsync() => Task.CompletedTask;

    public void Release() => Asset = null;

    /// <param name="path">Its ending tells what the bytes hold.</param>
    public static object Read(string path, byte[] bytes, Type type)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        return Path.GetExtension(path).ToLowerInvariant() switch
        {
            ".svg" or ".png" or ".webp" or ".jpg" when type == typeof(Texture) => Texture.Read(name, bytes),
            ".svg" or ".png" or ".webp" or ".jpg" => new Sprite(Texture.Read(name, bytes)),
            ".ogg" or ".wav" => AudioClip.Read(name, bytes),
            ".material" => Material.Parse(Encoding.UTF8.GetString(bytes)),
            _ => new TextAsset(name, bytes),
        };
    }
}
