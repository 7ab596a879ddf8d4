using Engine;

namespace Mobu;

public static class HtmlColors
{
    /// <summary>Reads "#RRGGBB", its longer and shorter forms, or a colour's name. What is no colour is transparent.</summary>
    public static Color HexToColor(this string hexCode)
    {
        if (hexCode.IsNotOk())
        {
            return Color.Clear;
        }
        if (hexCode.StartsWith('#'))
        {
            return Color.TryParse(hexCode, out var color) ? color : Color.Clear;
        }
        var named = System.Drawing.Color.FromName(hexCode);
        return Color.FromBytes(named.R, named.G, named.B, named.A);
    }
}
