/*
 * Holds a colour as four floats and converts it to and from hex text and Skia's colours. The parts
 * are not clamped when a colour is made; that happens on the way to bytes, while SKColorF gets
 * them as they are. ToString goes through the byte form, so text keeps only 256 steps for each
 * part.
 */
using System;
using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>A colour with straight alpha, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>How light it looks, from 0 to 1.</summary>
    public float Luminance => .299f * R + .587f * G + .114f * B;

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// Alpha is mixed like the other parts: halfway from opaque red to Clear, which is black
    /// underneath, gives (.5, 0, 0, .5).
    /// </summary>
    public static Color Lerp(Color from, Color to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new(from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Brighter or darker; the alpha stays.</summary>
    public static Color operator *(Color color, float brightness) =>
        new(Math.Min(1, color.R * brightness), Math.Min(1, color.G * brightness), Math.Min(1, color.B * brightness), color.A);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "#RGB", "#RRGGBB" or "#RRGGBBAA", with or without "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        text = text.Trim().TrimStart('#');
        // The length is checked without the "#"; on failure the caller gets false and a colour of
        // all zeros.
        if (text.Length is not (3 or 4 or 6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
        {
            return false;
        }
        if (text.Length <= 4)
        {
            int shift = text.Length == 4 ? 4 : 0;
            uint alpha = text.Length == 4 ? value & 15 : 15;
            // Times 17 doubles a hex digit, as 8 * 17 = 136 = 0x88, so "F80" gives 255, 136, 0.
            // With four digits the shift skips the last one, which is alpha.
            color = FromBytes((byte)((value >> (8 + shift) & 15) * 17), (byte)((value >> (4 + shift) & 15) * 17), (byte)((value >> shift & 15) * 17), (byte)(alpha * 17));
            return true;
        }
        if (text.Length == 6)
        {
            // Appends an opaque alpha, so "FF8000" is read on as FF8000FF.
            value = value << 8 | 255;
        }
        color = FromBytes((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour.");

    /// <summary>"RRGGBB", or "RRGGBBAA" when it is not opaque.</summary>
    public override string ToString()
    {
        // Alpha is compared after rounding, so .999 becomes 255 and counts as opaque.
        SKColor c = this;
        string rgb = $"{c.Red:X2}{c.Green:X2}{c.Blue:X2}";
        return c.Alpha == 255 ? rgb : rgb + c.Alpha.ToString("X2", CultureInfo.InvariantCulture);
    }

    public static implicit operator SKColor(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    public static implicit operator SKColorF(Color c) => new(c.R, c.G, c.B, c.A);

    /// <summary>
    /// The cast cuts off the fraction, so adding .5 rounds to the nearest: .5 gives 128. Clamping
    /// first keeps the result within 0 to 255.
    /// </summary>
    private static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + .5f);
}
