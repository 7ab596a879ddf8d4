using System.Numerics;

namespace Engine;

/// <summary>One character of a label, in the label's own space. Callers may move its corners.</summary>
public struct TextCharacter
{
    /// <summary>Where it begins in <see cref="Label.ShownText"/>, and how much of it it stands for.</summary>
    public int Index;
    public int Length;

    /// <summary>Blanks are not.</summary>
    public bool IsVisible;
    public int Line;
    public float Baseline;
    public Vector2 BottomLeft, TopLeft, TopRight, BottomRight;
}
