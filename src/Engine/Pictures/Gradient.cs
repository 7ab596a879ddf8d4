namespace Engine;

/// <summary>Gives the image on its object two tones of paper, which meet at half its height.</summary>
public class Gradient : Component
{
    public Color FromColor { get; set; } = Color.White;

    public Color ToColor { get; set; } = Color.White;
}
