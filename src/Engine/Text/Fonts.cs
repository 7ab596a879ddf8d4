using System;
using System.Collections.Generic;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Which font the letters come from: the game's own, or one of the player's for what it lacks. All of them are bold. Answers are kept, since layout asks again and again.</summary>
public static class Fonts
{
    /// <summary>Where the content has the font that the game is written in.</summary>
    private const string Folder = "fonts";

    private const int FirstEmoji = 0x1F000;

    private static readonly Dictionary<string, SKTypeface?> ByFamily = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<(int, bool), SKTypeface?> ByCharacter = [];
    private static readonly Dictionary<(SKTypeface, int), float> Widths = [];
    private static SKTypeface? own;
    private static string language = "en";

    static Fonts() => FontFallback.CharacterMatcher = new Matcher();

    /// <summary>The player's language, such as "ja". Han letters are shaped as it writes them.</summary>
    public static string Language
    {
        get => language;
        set
        {
            if (language == value)
            {
                return;
            }
            language = value;
            ByCharacter.Clear();
        }
    }

    internal static FontMapper Mapper { get; } = new StyleMapper();

    /// <summary>The font that the game is written in.</summary>
    public static SKTypeface Own
    {
        get => own ??= ReadOwn();
        set => own = value;
    }

    /// <summary>
    /// Sets and draws a first line, which takes most of a second: all that finds, shapes and breaks letters has to be read.
    /// It may run beside the start, as long as nobody else needs texts.
    /// </summary>
    public static void Prepare()
    {
        var layout = new TextLayout(TagReader.Read("Evening <b>1</b>", true, new() { Face = Own, FullSize = 16 }, TextAlign.Left), 1);
        layout.Set(new(200, 40), wrap: true, fit: true);
        using var surface = SKSurface.Create(new SKImageInfo(200, 40));
        using var ink = new TextInk(layout.Lines, null);
        ink.Draw(new Painter { Canvas = surface.Canvas }, Color.White);
    }

    /// <summary>An installed font, or the game's own when there is none of that name.</summary>
    internal static SKTypeface Find(string? family)
    {
        if (string.IsNullOrEmpty(family))
        {
            return Own;
        }
        if (!ByFamily.TryGetValue(family, out var face))
        {
            ByFamily[family] = face = Match(family);
        }
        return face ?? Own;
    }

    /// <summary>A font for a character that the game's own doesn't have.</summary>
    /// <param name="isEmoji">Take the coloured picture where there is also a letter-like one.</param>
    internal static SKTypeface? FindFor(int character, bool isEmoji = false)
    {
        isEmoji |= character >= FirstEmoji;
        var key = (character, isEmoji);
        if (!ByCharacter.TryGetValue(key, out var face))
        {
            ByCharacter[key] = face = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [isEmoji ? "und-Zsye" : Language], character);
        }
        return face;
    }

    internal static bool Has(SKTypeface face, int character)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(character);
    }

    /// <summary>Width of one character at size 1.</summary>
    internal static float WidthOf(SKTypeface face, int character)
    {
        if (Widths.TryGetValue((face, character), out float width))
        {
            return width;
        }
        using var font = new SKFont(face, 100);
        return Widths[(face, character)] = font.MeasureText(char.ConvertFromUtf32(character)) / 100;
    }

    private static SKTypeface ReadOwn()
    {
        foreach (string path in Content.List(Folder))
        {
            if (SKTypeface.FromFile(Content.Find(path)) is { } face)
            {
                return face;
            }
        }
        EngineLog.Warning("The content has no font, so the player's stands in.");
        return SKFontManager.Default.MatchFamily("sans-serif", SKFontStyle.Bold) ?? SKTypeface.Default;
    }

    private static SKTypeface? Match(string family)
    {
        // Some systems answer with any other font instead of none.
        var face = SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold);
        return string.Equals(face?.FamilyName, family, StringComparison.OrdinalIgnoreCase) ? face : null;
    }

    private sealed class StyleMapper : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => ((LetterStyle)style).Face;
    }

    private sealed class Matcher : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) => FindFor(character);
    }
}
