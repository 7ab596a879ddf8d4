using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>All that tells one stretch of letters from the next.</summary>
internal sealed record LetterStyle : IStyle
{
    public required SKTypeface Face { get; init; }
    public required float Size { get; init; }

    /// <summary>The label's own colour when there is none.</summary>
    public Color? Color { get; init; }
    public Color OutlineColor { get; init; }
    public float OutlineWidth { get; init; }
    public bool EqualDigits { get; init; }

    /// <summary>Room behind each letter.</summary>
    public float Spacing { get; init; }

    /// <summary>Moves the letters to the right, without a change of their room.</summary>
    public float Shift { get; init; }

    /// <summary>Width of the line around the letters in their own colour, which makes them heavier and softer.</summary>
    public float Stroke => Size >= 18 ? .03f * Size : 0;

    string IStyle.FontFamily => Face.FamilyName;
    float IStyle.FontSize => Size;
    int IStyle.FontWeight => 700;
    SKFontStyleWidth IStyle.FontWidth => SKFontStyleWidth.Normal;
    bool IStyle.FontItalic => false;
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
