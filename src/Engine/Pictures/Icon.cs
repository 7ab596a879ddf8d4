namespace Engine;

/// <summary>One of the game's icons, in the colours that fit the paper below it; or any picture that code gives it.</summary>
public class Icon : Image
{
    private string name = "";
    private Ground ground;
    private Color? tone;

    public Icon() => PreserveAspect = true;

    /// <summary>Empty for a picture that is no icon.</summary>
    public string Name
    {
        get => name;
        set
        {
            if (name == value)
            {
                return;
            }
            name = value;
            base.Sprite = Icons.Find(name, ground, tone);
        }
    }

    public override Sprite? Sprite
    {
        get => base.Sprite;
        set
        {
            name = Icons.NameOf(value) ?? "";
            base.Sprite = value;
            Recolor();
        }
    }

    /// <summary>A <see cref="Face"/> below it keeps this right when it changes its paper.</summary>
    public Ground Ground
    {
        get => ground;
        set
        {
            if (ground == value)
            {
                return;
            }
            ground = value;
            Recolor();
        }
    }

    /// <summary>One colour for all of it, in place of its own ones.</summary>
    public Color? Tone
    {
        get => tone;
        set
        {
            if (tone == value)
            {
                return;
            }
            tone = value;
            Recolor();
        }
    }

    private void Recolor()
    {
        if (name.Length > 0)
        {
            base.Sprite = Icons.Find(name, ground, tone);
        }
    }
}
