/*
 * Makes a sprite for an address by drawing an SVG and keeps it, so later calls with the same
 * address get the same sprite. The drawing depends only on the file name without its ending, so
 * addresses that share it look alike.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Stands in for pictures that nobody has drawn yet: a shape in two tones of paper, always the same for a name.</summary>
public static class Emblems
{
    private static readonly string[] _tones = ["#FFB812", "#FF5341", "#FF8BBD", "#6CC000", "#00B8CE", "#DC8BE4", "#8FA4E8", "#C6BDD4", "#129092"];
    private static readonly Dictionary<string, Sprite> _known = [];

    public static Sprite For(string address)
    {
        if (string.IsNullOrEmpty(address))
        {
            return null;
        }
        if (!_known.TryGetValue(address, out var sprite))
        {
            _known[address] = sprite = new Sprite(Texture.FromSvg(address, Draw(Path.GetFileNameWithoutExtension(address))));
        }
        return sprite;
    }

    private static string Draw(string name)
    {
        // A hash of its own, because string.GetHashCode differs from run to run. The mask drops
        // the sign, since a negative number would give a negative index below.
        var number = name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter)) & int.MaxValue;
        var lit = Color.Parse(_tones[number % _tones.Length]);
        var shade = Color.Lerp(lit, Color.Parse("#2A1A5E"), .3f);
        // Dividing first keeps the shape from following the tone. For "a" the number is 17 * 31 +
        // 97 = 624: 624 % 9 picks tone 3, and 624 / 9 = 69, 69 % 3 = 0 picks the first shape.
        var shape = (number / _tones.Length % 3) switch
        {
            0 => "M64 8 L114 36 L114 92 L64 120 L14 92 L14 36 Z",
            1 => "M64 6 L122 64 L64 122 L6 64 Z",
            _ => "M34 10 L94 10 L118 34 L118 94 L94 118 L34 118 L10 94 L10 34 Z",
        };
        return $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128">
              <clipPath id="c"><path d="{shape}"/></clipPath>
              <g clip-path="url(#c)"><rect width="128" height="128" fill="#{lit}"/><path d="M0 76 L128 62 L128 128 L0 128 Z" fill="#{shade}"/></g>
            </svg>
            """;
    }
}
