using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json;

namespace Engine;

/// <summary>The paper that an icon lies on, which decides its colours. Off and pale are what can't be pressed, on indigo and on cream.</summary>
public enum Ground { Indigo, Cream, Ember, Off, Pale }

/// <summary>The game's icons by name. They are drawn in roles; a palette gives each role its colour.</summary>
public static class Icons
{
    /// <summary>Width and height of an icon's drawing.</summary>
    public const int Size = 64;

    private const string Folder = "art/icons/";

    /// <summary>The light ones among the classes' colours would fade away there.</summary>
    private static readonly Color EmblemsOnCream = Color.Parse("#3A1E66");

    /// <summary>The evening lies in every shade.</summary>
    private static readonly Color Evening = Color.Parse("#2A1A5E");

    /// <summary>What colours fade into where nothing can be pressed.</summary>
    private static readonly Color OffPaper = Color.Parse("#3A3066"), PalePaper = Color.Parse("#F3E6D6");

    private static readonly Dictionary<(string Name, Ground Ground, Color? Tone), Sprite?> Made = [];
    private static readonly Dictionary<Sprite, string> MadeNames = [];
    private static Dictionary<string, Dictionary<string, string>>? palettes;

    public static IEnumerable<string> Names =>
        Content.List(Folder).Where(file => file.EndsWith(".svg", StringComparison.OrdinalIgnoreCase)).Select(static file => Path.GetFileNameWithoutExtension(file));

    /// <summary>The icon, or null when there is none of that name.</summary>
    /// <param name="tone">One colour for all of it, in place of its own ones.</param>
    public static Sprite? Find(string name, Ground ground = Ground.Indigo, Color? tone = null)
    {
        if (!Made.TryGetValue((name, ground, tone), out var sprite))
        {
            Made[(name, ground, tone)] = sprite = Make(name, ground, tone);
        }
        return sprite;
    }

    /// <summary>The name of the icon that a picture shows, in whatever colours; null for all other pictures.</summary>
    internal static string? NameOf(Sprite? sprite) => sprite is null ? null : MadeNames.GetValueOrDefault(sprite);

    private static Sprite? Make(string name, Ground ground, Color? tone)
    {
        if (Read(name + ".svg") is not { } svg)
        {
            return null;
        }
        bool hasOwnColors = Palettes.ContainsKey(name) || tone is not null;
        foreach (var (role, color) in PaletteOf(name, ground))
        {
            var seen = Color.Parse(color);
            if (ground.IsCream() && name.StartsWith("class-", StringComparison.Ordinal))
            {
                seen = Color.Lerp(seen, EmblemsOnCream, .18f);
            }
            if (tone is { } own && role is "a" or "a-shade" or "b" or "b-shade")
            {
                seen = role.EndsWith("-shade", StringComparison.Ordinal) ? Color.Lerp(own, Evening, .3f) : own;
            }
            if (ground == Ground.Pale || ground == Ground.Off && hasOwnColors)
            {
                seen = Color.Lerp(seen, ground == Ground.Off ? OffPaper : PalePaper, .55f);
            }
            svg = svg.Replace($"class=\"{role}\"", $"fill=\"#{seen}\"", StringComparison.Ordinal);
        }
        var sprite = new Sprite(Texture.FromSvg(name, svg));
        MadeNames.Add(sprite, name);
        return sprite;
    }

    private static Dictionary<string, Dictionary<string, string>> Palettes =>
        palettes ??= JsonConvert.DeserializeObject<Dictionary<string, Dictionary<string, string>>>(Read("palettes.json") ?? "{}")!;

    private static Dictionary<string, string> PaletteOf(string name, Ground ground) =>
        Palettes.GetValueOrDefault(name)
        ?? Palettes.GetValueOrDefault(ground switch { Ground.Cream or Ground.Pale => "dark", Ground.Ember => "ember", Ground.Off => "off", _ => "light" })
        ?? [];

    internal static bool IsCream(this Ground ground) => ground is Ground.Cream or Ground.Pale;

    private static string? Read(string file) => Content.ReadText(Folder + file);
}
