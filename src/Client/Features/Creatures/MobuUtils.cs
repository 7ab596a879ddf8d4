using System;

namespace Mobu;

/// <summary>A creature's health and its colours.</summary>
public static class MobuUtils
{
    private static readonly FighterHpBar.ColorRange[] _hpColors =
    [
        Range(.75f, 999, "#00FFC2", "#8FFF00"),
        Range(.5f, .75f, "#FFB800", "#EBFF00"),
        Range(.25f, .5f, "#FF5C00", "#FF9900"),
        Range(-999, .25f, "#EA0000", "#FF4D00"),
    ];

    /// <summary>With what its rune and charms add, also when they have expired. Each adds to the health that it was born with.</summary>
    public static int GetMaxHp(BaseMobuData mobu, MobuConfig config) =>
        mobu == null || config == null ? mobu?.stats.hp ?? 0 : mobu.stats.With(config);

    /// <param name="percent">What is left of the full health, from 0 to 1.</param>
    public static FighterHpBar.ColorRange GetHpColors(float percent)
    {
        var index = Array.FindIndex(_hpColors, range => range.from < percent && percent <= range.to);
        return _hpColors[Math.Max(0, index)];
    }

    private static FighterHpBar.ColorRange Range(float from, float to, string fromColor, string toColor) =>
        new(from, to, fromColor.HexToColor(), toColor.HexToColor());
}
