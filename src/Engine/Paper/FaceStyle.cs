using System;
using System.Globalization;

namespace Engine;

/// <summary>How a sheet of paper looks: a panel, a button, a field, a bar. The theme names and fills these.</summary>
public sealed record FaceStyle
{
    public Paper Fill { get; init; } = new(Color.White);

    /// <summary>The two tones meet level at half the height, as on bars, and not in a rising crease.</summary>
    public bool Level { get; init; }

    /// <summary>Radius of the corners; half the height at most, so a large one makes a pill.</summary>
    public float Corner { get; init; } = 18;

    /// <summary>The radius as a part of the height, in place of <see cref="Corner"/> when it isn't 0.</summary>
    public float CornerShare { get; init; }

    /// <summary>How far the edge looks out below the face.</summary>
    public float Thickness { get; init; }
    public Color Edge { get; init; } = Color.Clear;

    public PaperShadow? Shadow { get; init; }

    /// <summary>Lies along the inner top edge.</summary>
    public Color LitLine { get; init; } = Color.Clear;

    /// <summary>A line along the inside of the outline.</summary>
    public Color Rim { get; init; } = Color.Clear;
    public float RimWidth { get; init; }

    /// <summary>Opacity of the shadow that the surroundings throw into a sunk face.</summary>
    public float Sunk { get; init; }

    /// <summary>Around the face, for what is chosen.</summary>
    public PaperRing? Ring { get; init; }

    /// <summary>How far the face and all that lies on it are moved up from their place.</summary>
    public float Lift { get; init; }

    /// <summary>Colour of the texts on it.</summary>
    public Color Ink { get; init; } = Color.White;

    /// <summary>What the icons on it are told of the paper.</summary>
    public Ground Ground { get; init; }

    /// <summary>Own looks of the states. Where one is missing, it is derived from the normal look.</summary>
    public FaceStyle? Hovered { get; init; }
    public FaceStyle? Pressed { get; init; }
    public FaceStyle? Off { get; init; }

    /// <summary>Worn in its place on cream paper.</summary>
    public FaceStyle? OnCream { get; init; }
}

/// <summary>The colours of a sheet from its upper edge to the crease, and from the crease to its lower edge.</summary>
public readonly record struct Paper(Color Lit, Color LitEnd, Color Shade, Color ShadeEnd)
{
    public Paper(Color flat) : this(flat, flat, flat, flat) { }

    public Paper(Color lit, Color shade) : this(lit, lit, shade, shade) { }

    public static Paper operator *(Paper paper, float brightness) =>
        new(paper.Lit * brightness, paper.LitEnd * brightness, paper.Shade * brightness, paper.ShadeEnd * brightness);

    /// <summary>Reads one colour (flat), two (lit, shade) or all four, parted by spaces.</summary>
    public static Paper Parse(string text)
    {
        var colors = Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Color.Parse);
        return colors.Length switch
        {
            1 => new(colors[0]),
            2 => new(colors[0], colors[1]),
            4 => new(colors[0], colors[1], colors[2], colors[3]),
            _ => throw new FormatException($"\"{text}\" is no paper: it takes one, two or four colours."),
        };
    }
}

/// <param name="X">To the right.</param>
/// <param name="Y">Down.</param>
/// <param name="Blur">Sigma.</param>
public sealed record PaperShadow(float X, float Y, float Blur, Color Color)
{
    public static readonly Color Dark = Color.FromBytes(0x12, 0x09, 0x2C);

    /// <summary>Reads "x y blur opacity", with a colour behind it for a glow.</summary>
    public static PaperShadow Parse(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is not (4 or 5))
        {
            throw new FormatException($"\"{text}\" is no shadow: it takes x, y, blur and opacity.");
        }
        var n = Array.ConvertAll(parts[..4], static p => float.Parse(p, CultureInfo.InvariantCulture));
        return new(n[0], n[1], n[2], (parts.Length == 5 ? Color.Parse(parts[4]) : Dark).WithAlpha(n[3]));
    }
}

/// <param name="Gap">Between the face and the ring.</param>
public sealed record PaperRing(Color Color, float Width = 3, float Gap = 0)
{
    /// <summary>Reads a colour, and a width and a gap behind it.</summary>
    public static PaperRing Parse(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float Number(int index, float missing) =>
            parts.Length > index ? float.Parse(parts[index], CultureInfo.InvariantCulture) : missing;
        return new(Color.Parse(parts[0]), Number(1, 3), Number(2, 0));
    }
}
