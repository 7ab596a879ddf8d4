/*
 * Turns a hexadecimal text into a colour by way of HexToColor.
 */
using Engine;

namespace Mobu;

public static partial class Utils
{
    public static Color ColorFromHex(string hex) => hex.HexToColor();
}
