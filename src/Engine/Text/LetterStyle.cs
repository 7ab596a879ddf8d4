using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>All that tells one stretch of letters from the next.</summary>
internal sealed record LetterStyle : IStyle
{
    public required SKTypeface Face { get; init; }

    /// <summary>Size of the letters around, which small raised ones stand between.</summary>
    public required float FullSize { get; init; }

    /// <summary>Less than 1 for what is raised or lowered.</summary>
    public float Reduction { get; init; } = 1;

    /// <summary>Above the line, for letters of full size 1.</summary>
    public float Rise { get; init; }

    /// <summary>The label's own colour when there is none.</summary>
    public Color? Color { get; init; }
    public Color OutlineColor { get; init; }
    public float OutlineWidth { get; init; }
    public bool Bold { get; init; }
    public bool Italic { get; init; }
    public bool Underlined { get; init; }
    public bool Struck { get; init; }
    public bool EqualDigits { get; init; }
    public TextMark? Mark { get; init; }
    public string? Link { get; init; }

    /// <summary>What links look like; without one they are told from the text by their tags alone.</summary>
    public Color? LinkColor { get; init; }

    /// <summary>Stands in the room of the letter.</summary>
    public TextPicture? Picture { get; init; }

    /// <summary>Room behind each letter.</summary>
    public float Spacing { get; init; }

    /// <summary>Moves the letters to the right, without a change of their room.</summary>
    public float Shift { get; init; }

    public float Size => FullSize * Reduction;

    /// <summary>Width of the line around the letters in their own colour. All fonts are bold, the game's own more than others, so this is what makes some bolder.</summary>
    public float Stroke => Size * ((Size < 18 ? 0 : Face == Fonts.Own ? .02f : .03f) + (Bold ? .035f : 0));

    string IStyle.FontFamily => Face.FamilyName;
    float IStyle.FontSize => Size;
    int IStyle.FontWeight => 700;
    SKFontStyleWidth IStyle.FontWidth => SKFontStyleWidth.Normal;
    bool IStyle.FontItalic => Italic;
    UnderlineStyle IStyle.Underline => UnderlineStyle.None;
    StrikeThroughStyle IStyle.StrikeThrough => StrikeThroughStyle.None;
    float IStyle.LineHeight => 1;
    SKColor IStyle.TextColor => SKColors.Black;
    SKColor IStyle.BackgroundColor => SKColor.Empty;
    SKColor IStyle.HaloColor => SKColor.Empty;
    float IStyle.HaloWidth => 0;
    float IStyle.HaloBlur => 0;
    float IStyle.LetterSpacing => Spacing;
    FontVariant IStyle.FontVariant => FontVariant.Normal;
    TextDirection IStyle.TextDirection => TextDirection.Auto;
    char IStyle.ReplacementCharacter => '\0';
}

/// <summary>A coloured ground below letters. It grows by the padding, in hundredths of the letters' size, and moves nothing.</summary>
internal sealed record TextMark(Color Color, float Left, float Right, float Top, float Bottom);
