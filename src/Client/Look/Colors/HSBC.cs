using System;

namespace Mobu;

/// <summary>A change of colours as the game's makers write it; the small names are the effect's own values, from 0 to 1.</summary>
public readonly record struct HSBC(int Hue, int Saturation, int Brightness, int Contrast)
{
    public float fHue => Math.Clamp(Hue / 100f, 0, 1);

    public float fSaturation => Part(Saturation);

    public float fBrightness => Part(Brightness);

    public float fContrast => Part(Contrast);

    private static float Part(int value) => Math.Clamp((value + 50) / 100f, 0, 1);
}
