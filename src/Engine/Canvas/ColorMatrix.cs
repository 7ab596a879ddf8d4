using System;

namespace Engine;

/// <summary>Turns colours into others: four rows of r, g, b, a and a constant.</summary>
internal readonly struct ColorMatrix(params float[] values)
{
    public static readonly ColorMatrix Identity = Multiply(Color.White);

    public float[] Values { get; } = values;

    public static ColorMatrix Multiply(Color c) => new(c.R, 0, 0, 0, 0, 0, c.G, 0, 0, 0, 0, 0, c.B, 0, 0, 0, 0, 0, c.A, 0);

    /// <summary>A picture before a ground of another colour; each part of the picture is seen as much as <paramref name="seen"/> tells.</summary>
    public static ColorMatrix Before(Color ground, Color seen) => new(
        seen.R, 0, 0, 0, ground.R * (1 - seen.R),
        0, seen.G, 0, 0, ground.G * (1 - seen.G),
        0, 0, seen.B, 0, ground.B * (1 - seen.B),
        0, 0, 0, 1, 0);

    /// <summary>Stretches the colours around a middle value.</summary>
    public static ColorMatrix Scale(float by, float middle)
    {
        float rest = middle * (1 - by);
        return new(by, 0, 0, 0, rest, 0, by, 0, 0, rest, 0, 0, by, 0, rest, 0, 0, 0, 1, 0);
    }

    /// <summary>0 gives grey, 1 changes nothing.</summary>
    public static ColorMatrix Saturate(float by)
    {
        float r = .213f * (1 - by), g = .715f * (1 - by), b = .072f * (1 - by);
        return new(r + by, g, b, 0, 0, r, g + by, b, 0, 0, r, g, b + by, 0, 0, 0, 0, 0, 1, 0);
    }

    /// <summary>Walks around the circle of colours; 1 is a whole turn.</summary>
    public static ColorMatrix TurnHue(float by)
    {
        var (s, c) = MathF.SinCos(by * MathF.Tau);
        return new(
            .213f + c * .787f - s * .213f, .715f - c * .715f - s * .715f, .072f - c * .072f + s * .928f, 0, 0,
            .213f - c * .213f + s * .143f, .715f + c * .285f + s * .140f, .072f - c * .072f - s * .283f, 0, 0,
            .213f - c * .213f - s * .787f, .715f - c * .715f + s * .715f, .072f + c * .928f + s * .072f, 0, 0,
            0, 0, 0, 1, 0);
    }

    public static ColorMatrix Lerp(ColorMatrix from, ColorMatrix to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        var mixed = new float[20];
        for (int i = 0; i < 20; i++)
        {
            mixed[i] = float.Lerp(from.Values[i], to.Values[i], t);
        }
        return new(mixed);
    }

    /// <summary>This change, made to what another one gives.</summary>
    public ColorMatrix After(ColorMatrix first)
    {
        var both = new float[20];
        for (int row = 0; row < 20; row += 5)
        {
            for (int column = 0; column < 5; column++)
            {
                for (int i = 0; i < 4; i++)
                {
                    both[row + column] += Values[row + i] * first.Values[i * 5 + column];
                }
            }
            both[row + 4] += Values[row + 4];
        }
        return new(both);
    }
}
