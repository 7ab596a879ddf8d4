using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Sprites from the files of the content folder, each loaded once.</summary>
public static class Pictures
{
    private static readonly string[] Folders = ["", "art/", "resources/"];
    private static readonly string[] Endings = ["", ".svg", ".png", ".webp"];
    private static readonly Dictionary<string, Sprite?> Known = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The picture at a path such as "scenes/home", with or without its ending; null when there is none.</summary>
    public static Sprite? Find(string path)
    {
        if (Known.TryGetValue(path, out var sprite))
        {
            return sprite;
        }
        if (path.StartsWith("icons/", StringComparison.OrdinalIgnoreCase))
        {
            return Known[path] = Icons.Find(path["icons/".Length..]);
        }
        foreach (string folder in Folders)
        {
            foreach (string ending in Endings)
            {
                if (Content.Find(folder + path + ending) is { } file && System.IO.Path.HasExtension(file))
                {
                    return Known[path] = new Sprite(Texture.Read(path, System.IO.File.ReadAllBytes(file)));
                }
            }
        }
        return Known[path] = null;
    }

    internal static void Forget() => Known.Clear();
}
