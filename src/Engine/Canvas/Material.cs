using System;
using System.Collections.Generic;
using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>An effect with its values, for any number of graphics. Neutral values leave a picture as it is.</summary>
public sealed class Material
{
    private static readonly Dictionary<(string Effect, string Value, float Amount), Material> SharedOnes = [];

    private readonly Dictionary<string, float> values = [];
    private readonly Effect effect;
    private SKColorFilter? filter;
    private Color filterTint;

    /// <param name="effect">One of <see cref="Effects"/>.</param>
    public Material(string effect) => this.effect = Effects.Find(effect) ?? throw new ArgumentException($"There is no effect \"{effect}\".");

    /// <summary>A private copy.</summary>
    public Material(Material other)
    {
        effect = other.effect;
        foreach (var (name, value) in other.values)
        {
            values[name] = value;
        }
    }

    /// <summary>Reads an effect and its values: "UI/Additive; _Additive=1.2".</summary>
    public static Material Parse(string text)
    {
        var parts = text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var material = new Material(parts.Length > 0 ? parts[0] : "");
        foreach (string part in parts[1..])
        {
            int equals = part.IndexOf('=');
            if (equals < 0 || !float.TryParse(part[(equals + 1)..], CultureInfo.InvariantCulture, out float value))
            {
                throw new FormatException($"\"{part}\" is no value of a material.");
            }
            material.Set(part[..equals].Trim(), value);
        }
        return material;
    }

    public string Effect => effect.Name;

    /// <summary>The one material for all that need this effect with this value.</summary>
    public static Material Shared(string effect, string name, float value)
    {
        if (!SharedOnes.TryGetValue((effect, name, value), out var material))
        {
            SharedOnes[(effect, name, value)] = material = new(effect);
            material.Set(name, value);
        }
        return material;
    }

    public float Get(string name, float missing = 0) => values.GetValueOrDefault(name, missing);

    public void Set(string name, float value)
    {
        if (values.TryGetValue(name, out float before) && before == value)
        {
            return;
        }
        values[name] = value;
        Version++;
        DropFilter();
    }

    internal int Version { get; private set; }

    internal SKBlendMode Blend => effect.Blend;

    /// <summary>Whether it shows what lies below the graphic, out of focus.</summary>
    internal bool Blurs => effect.Blurs;

    /// <summary>The colours of a picture after the tint and the effect.</summary>
    internal SKColorFilter? FilterFor(Color tint)
    {
        if (effect.Colors is null)
        {
            return null;
        }
        if (filter is null || filterTint != tint)
        {
            DropFilter();
            filterTint = tint;
            filter = SKColorFilter.CreateColorMatrix(effect.Colors(this, tint).Values);
        }
        return filter;
    }

    private void DropFilter()
    {
        filter?.Dispose();
        filter = null;
    }
}
