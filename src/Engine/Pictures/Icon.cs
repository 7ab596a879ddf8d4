namespace Engine;

/// <summary>One of the game's icons, in the colours that fit the paper below it.</summary>
public class Icon : Image
{
    private string name = "";
    private Ground ground;
    private Color? tone;

    public Icon() => PreserveAspect = true;

    public string Name
    {
        get => name;
        set
        {
            name = value;
            Show();
        }
    }

    /// <summary>A <see cref="Face"/> below it keeps this right when it changes its paper.</summary>
    public Ground Ground
    {
        get => ground;
        set
        {
            if (ground == value)
                return;
            ground = value;
            Show();
        }
    }

    /// <summary>One colour for all of it, in place of its own ones.</summary>
    public Color? Tone
    {
        get => tone;
        set
        {
            if (tone == value)
                return;
            tone = value;
            Show();
        }
    }

    private void Show() => Sprite = Icons.Find(name, ground, tone);
}
