/*
 * Lists the files of three content folders and turns them into on-demand groups of references.
 * MakeMap reads no file; a reference reads its own when LoadAsync is called, and the ending and
 * the wanted type decide what comes out.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Core.Asset;
using Engine;

namespace Mobu;

/// <summary>
/// The assets that stand as files in the content folder: content/art/card/leaf.svg is "card/leaf". Their kind is what the
/// file holds.
/// </summary>
public static class ContentAssets
{
    private static readonly string[] _folders = ["art", "assets", "sounds"];

    /// <summary>
    /// The path art/card/leaf.svg loses its folder, which leaves card/leaf.svg: group "card", id
    /// "leaf". Files without a directory below the folder are left out, and equal directory names
    /// from different folders share a group.
    /// </summary>
    public static Core.AssetMap MakeMap() => new()
    {
        OnDemandGroups = _folders.SelectMany(folder => Content.List(folder).Select(path => path[(folder.Length + 1)..] is var inner ? (Path: path, Inner: inner) : default))
            .Where(file => file.Inner.Contains('/'))
            .GroupBy(file => file.Inner[..file.Inner.IndexOf('/')])
            .Select(group => new OnDemandAssetGroup(group.Key, group.Select(file => new AssetRefInfo(IdOf(file.Inner), new FileReference(file.Path))).ToList()))
            .ToList(),
    };

    private static string IdOf(string path) => Path.ChangeExtension(path[(path.IndexOf('/') + 1)..], null);

    private sealed class FileReference(string path) : IAssetReference
    {
        public object Asset { get; private set; }

        public async Task<object> LoadAsync(Type type)
        {
            var name = Path.GetFileNameWithoutExtension(path);
            var ending = Path.GetExtension(path).ToLowerInvariant();
            // Templates are loaded by their path without the ending, whatever type is asked for.
            if (ending == ".xml")
            {
                return Asset = Templates.Load(Path.ChangeExtension(path, null));
            }
            // Only the reading goes to the thread pool; the decoding follows after the await.
            var bytes = await Task.Run(() => Content.ReadBytes(path));
            return Asset = ending switch
            {
                ".svg" or ".png" or ".webp" or ".jpg" when type == typeof(Texture) => Texture.Read(name, bytes),
                ".svg" or ".png" or ".webp" or ".jpg" => new Sprite(Texture.Read(name, bytes)),
                _ => new TextAsset(name, bytes),
            };
        }

        public void Release() => Asset = null;
    }
}
