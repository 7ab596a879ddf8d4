using System.Globalization;
using Engine;

namespace Mobu;

public static class GlyphonExtensions
{
    /// <summary>Shows another text with a little jump.</summary>
    /// <param name="punchUp">The text swells; else it shrinks.</param>
    public static void SetPunchableText(this Label label, string text, bool punchUp)
    {
        if (label.IsMissing())
        {
            return;
        }
        var jump = label.GetOrAddComponent<PuchableText>();
        jump.punch = float.CopySign(jump.punch, punchUp ? 1 : -1);
        jump.SetPunchableText(text);
    }

    public static void SetPunchableText(this Label label, long number) =>
        label.SetPunchableText(number.ToString(CultureInfo.InvariantCulture), punchUp: true);
}
