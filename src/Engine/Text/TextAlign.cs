namespace Engine;

public enum TextAlign
{
    Left = 1,
    Center = 2,
    Right = 4,

    /// <summary>In the middle while it is short; more than three lines begin at the left, where the eye finds them.</summary>
    Message = 8,
}

public enum VerticalAlign { Top = 1, Middle = 2, Bottom = 4 }
