/*
 * Keeps shared colours in two forms, hex text and engine colours, the latter parsed from hex once
 * when ColorConstants is initialised. GameDefines.ColorFromClass picks from MobuClassColors by the
 * number of a class and takes the last entry for numbers outside the array, so both the order of
 * that array and its closing clear entry matter.
 */
using Engine;

namespace Mobu;

public static class ColorCodeConstants
{
    /// <summary>
    /// DefaultText is parsed from this same text, so one edit here changes both forms.
    /// </summary>
    public const string DefaultTextCode = "#FDE5D2";
    public const string Red = "#FF0000";
    public const string White = "#FFFFFF";
}

public static partial class ColorConstants
{
    public static readonly Color AvatarFrameAlly = ColorFromHex("#31BCEC");
    public static readonly Color AvatarFrameEnemy = ColorFromHex("#FF6572");
    public static readonly Color StarterAvatarFrameAlly = ColorFromHex("#808080");
    public static readonly Color StarterAvatarFrameEnemy = ColorFromHex("#808080");
    public static readonly Color LineLight = ColorFromHex("#475D69");
    public static readonly Color LineBold = ColorFromHex("#3B4F5A");

    /// <summary>A price that the player can pay.</summary>
    public static readonly Color DefaultText = ColorFromHex(ColorCodeConstants.DefaultTextCode);

    /// <summary>Behind the icon of a class, in the order of the classes; the last stands for none.</summary>
    public static readonly Color[] MobuClassColors =
    [
        ColorFromHex("#f39230"),
        ColorFromHex("#1e8bc2"),
        ColorFromHex("#459a10"),
        ColorFromHex("#e9567b"),
        ColorFromHex("#cf2d37"),
        ColorFromHex("#7442b3"),
        ColorFromHex("#8a7ab5"),
        ColorFromHex("#236f71"),
        ColorFromHex("#236f71"),
        Color.Clear,
    ];

    public static Color ColorFromHex(string text) => text.HexToColor();
}
