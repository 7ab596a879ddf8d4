namespace Engine;

/// <summary>Draws nothing and is found by the pointer.</summary>
public class HitArea : Graphic
{
    protected internal override void Draw(Painter painter) { }
}
