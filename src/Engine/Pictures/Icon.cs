namespace Engine;

/// <summary>One of the game's icons, in the colours that fit the paper below it.</summary>
public class Icon : Image
{
    private string name = "";
    private Ground ground;

    public Icon() => PreserveAspect = true;

    public string Name
    {
        get => name;
        set
        {
            name = value;
            Sprite = Icons.Find(name, ground);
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
            Sprite = Icons.Find(name, ground);
        }
    }
}
