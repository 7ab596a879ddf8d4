using Engine;

namespace Mobu;

public partial class FighterHpBar : Component
{
    /// <summary>The colours between two fractions of the full health.</summary>
    public readonly record struct ColorRange(float from, float to, Color fromColor, Color toColor);
}
