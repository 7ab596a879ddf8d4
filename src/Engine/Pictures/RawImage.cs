namespace Engine;

/// <summary>Shows a whole texture in its rectangle; without one, the plain colour.</summary>
public class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    protected override float Reach => 2;

    protected internal override int? Look => Texture?.Look ?? 0;

    protected internal override void Draw(Painter painter)
    {
        if (painter.Area.Width <= 0 || painter.Area.Height <= 0)
        {
            return;
        }
        if (Texture is { } texture)
        {
            painter.Draw(texture, new(0, 0, texture.Width, texture.Height), painter.Area, Color);
        }
        else
        {
            painter.Canvas.DrawRect(painter.Area, painter.Fill(Color));
        }
    }
}

/// <summary>Is not seen, but the pointer finds it.</summary>
public class HitArea : Graphic
{
    protected override float Reach => 0;

    protected internal override int? Look => 0;

    protected internal override void Draw(Painter painter) { }
}
