using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Engine;

/// <param name="Colors">What becomes of a picture's colours, by the values of a material and the colour of the graphic.</param>
/// <param name="Blurs">The picture is what lies below the graphic, out of focus.</param>
internal sealed record Effect(string Name, Func<Material, Color, ColorMatrix>? Colors = null, SKBlendMode Blend = SKBlendMode.SrcOver, bool Blurs = false);

/// <summary>What a <see cref="Material"/> can do, by name.</summary>
public static class Effects
{
    public const string Plain = "UI/Default";

    /// <summary>Puts a picture to sleep in the two tones of the night, by <see cref="GrayscaleAmount"/>.</summary>
    public const string Grayscale = "Custom/UI/Grayscale";
    public const string GrayscaleAmount = "_GrayScaleEffectAmount";

    /// <summary>Makes a picture brighter or darker by the factor in <see cref="Additive"/>; 1 leaves it.</summary>
    public const string Brighten = "UI/Additive";
    public const string Additive = "_Additive";

    /// <summary>Turns the hue, by values from 0 to 1: 0 keeps it. Saturation, brightness and contrast stay at .5.</summary>
    public const string HueSaturation = "Unlit/Texture HSBC";

    /// <summary>Adds its light to what lies below.</summary>
    public const string Light = "UI/Light";

    /// <summary>Shows what lies below, out of focus. The darker the graphic's colour, the deeper the night in front of it.</summary>
    public const string Blur = "UI/Blur";

    private static readonly Color Dimming = Color.Parse("#170E30");

    private static readonly ColorMatrix Night = new(
        .151f, .508f, .051f, 0, .15f,
        .153f, .515f, .052f, 0, .11f,
        .130f, .436f, .044f, 0, .30f,
        0, 0, 0, 1, 0);

    private static readonly Dictionary<string, Effect> All = [];

    static Effects()
    {
        Add(new(Plain));
        Add(new(Grayscale, static (m, tint) => ColorMatrix.Lerp(ColorMatrix.Identity, Night, m.Get(GrayscaleAmount)).After(ColorMatrix.Multiply(tint))));
        Add(new(Brighten, static (m, tint) => ColorMatrix.Scale(m.Get(Additive, 1), 0).After(ColorMatrix.Multiply(tint))));
        Add(new(HueSaturation, static (m, tint) => ColorMatrix.Scale(2 * m.Get("_Contrast", .5f), .5f)
            .After(ColorMatrix.Scale(2 * m.Get("_Brightness", .5f), 0))
            .After(ColorMatrix.Saturate(2 * m.Get("_Saturation", .5f)))
            .After(ColorMatrix.TurnHue(m.Get("_Hue")))
            .After(ColorMatrix.Multiply(tint))));
        Add(new(Light, Blend: SKBlendMode.Plus));
        Add(new(Blur, static (_, tint) => ColorMatrix.Before(Dimming, tint), Blurs: true));
    }

    internal static Effect? Find(string name) => All.GetValueOrDefault(name);

    private static void Add(Effect effect) => All.Add(effect.Name, effect);
}
