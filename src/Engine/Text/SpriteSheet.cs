using System.Collections.Generic;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures that texts show between their letters, each by its name.</summary>
public class SpriteSheet(string name)
{
    private static SpriteSheet? standard;

    private Dictionary<string, SpriteCharacter>? byName;

    /// <summary>The one that all texts take their pictures from.</summary>
    public static SpriteSheet? Default
    {
        get => standard;
        set
        {
            standard = value;
            Revision++;
        }
    }

    /// <summary>Grows whenever texts have to look their pictures up again.</summary>
    internal static int Revision { get; private set; }

    public string Name { get; } = name;

    public Texture? Texture { get; set; }

    public List<SpriteGlyph> Glyphs { get; } = [];

    public List<SpriteCharacter> Characters { get; } = [];

    /// <summary>To be called after changes: texts that show its pictures are set anew.</summary>
    public void TellChanged()
    {
        byName = null;
        Revision++;
    }

    public SpriteCharacter? Find(string name)
    {
        if (byName is null)
        {
            byName = [];
            foreach (var character in Characters)
            {
                byName.TryAdd(character.Name, character);
            }
        }
        return byName.GetValueOrDefault(name);
    }
}

/// <summary>A name for a glyph.</summary>
public sealed class SpriteCharacter(string name, SpriteGlyph glyph)
{
    /// <summary>Stands for "none".</summary>
    public const uint NoCodePoint = 0xFFFE;

    public string Name { get; } = name;
    public SpriteGlyph Glyph { get; set; } = glyph;
    public uint CodePoint { get; set; } = NoCodePoint;
    public float Scale { get; set; } = 1;
}

/// <summary>A picture of the sheet, and how it stands on the line. All but the scale is in pixels of the sheet.</summary>
public sealed class SpriteGlyph
{
    public uint Index { get; set; }

    public Sprite? Sprite { get; set; }

    /// <summary>Its place in the texture, counted from the lower left corner.</summary>
    public Rect Rect { get; set; }

    public float Width { get; set; }
    public float Height { get; set; }

    /// <summary>From the place on the line to the picture's left edge.</summary>
    public float BearingX { get; set; }

    /// <summary>From the line up to the picture's upper edge.</summary>
    public float BearingY { get; set; }

    /// <summary>To the next letter.</summary>
    public float Advance { get; set; }

    /// <summary>At 1 it is as high as a line's letters, with all that hangs below.</summary>
    public float Scale { get; set; } = 1;
}

/// <summary>A picture between letters of size 1.</summary>
internal sealed record TextPicture(Texture Texture, SKRect Part, SKRect Area, float Advance)
{
    private const float Height = 1.15f;

    /// <summary>How far a picture that stands on the line reaches below it, so that its middle is that of capitals.</summary>
    private const float Drop = .22f;

    public static TextPicture? Find(string? name)
    {
        if (name is null || SpriteSheet.Default is not { } sheet || sheet.Find(name) is not { } character)
        {
            return null;
        }
        var glyph = character.Glyph;
        if (glyph.Sprite?.Texture is not { } texture && (texture = sheet.Texture) is null || glyph.Height <= 0)
        {
            return null;
        }
        float unit = Height * character.Scale * glyph.Scale / glyph.Height;
        var part = new SKRect(glyph.Rect.XMin, texture.Height - glyph.Rect.YMax, glyph.Rect.XMax, texture.Height - glyph.Rect.YMin);
        // A sheet that lowers its pictures itself needs no help.
        float drop = glyph.BearingY < glyph.Height ? 0 : Drop;
        var area = SKRect.Create(glyph.BearingX * unit, drop - glyph.BearingY * unit, glyph.Width * unit, glyph.Height * unit);
        return new(texture, part, area, glyph.Advance * unit);
    }
}
