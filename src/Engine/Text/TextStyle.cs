using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>How letters look, apart from their size and colour. Texts can name a registered one in a font tag.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    private static readonly Dictionary<string, TextStyle> Named = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>An installed font; the game's own when there is none of that name.</summary>
    public string? Font { get; init; }

    /// <summary>Gives all digits the same width, so that a running number stands still.</summary>
    public bool EqualDigits { get; init; }

    /// <summary>Drawn below the letters.</summary>
    public Color OutlineColor { get; init; }

    /// <summary>For letters of size 1; half of it is seen around them.</summary>
    public float OutlineWidth { get; init; }

    public static void Register(string name, TextStyle style) => Named[name] = style;

    public static TextStyle? Find(string name) => Named.GetValueOrDefault(name);
}
