namespace Engine;

public enum FaceState { Normal, Hovered, Pressed, Off }

/// <summary>A sheet of paper in one of the theme's styles.</summary>
public class Face : Graphic
{
    public FaceStyle Style { get; set; } = new();

    /// <summary>Set by the control that the face belongs to.</summary>
    public FaceState State { get; set; }

    /// <summary>Whether keys go to its control, which a ring shows.</summary>
    public bool HasFocus { get; set; }

    protected internal override void Draw(Painter painter)
    {
        float corner = Style.CornerShare > 0 ? Style.CornerShare * painter.Area.Height : Style.Corner;
        painter.Canvas.DrawRoundRect(painter.Area, corner, corner, painter.Fill(Style.Fill.LitEnd * Color));
    }
}
