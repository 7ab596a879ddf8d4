namespace Mobu;

/// <summary>How a card is shown apart from what stands on it.</summary>
public class CardViewOptions
{
    /// <summary>The charm that its part wears, or null.</summary>
    public CharmInfo charmInfo;

    /// <summary>Off where the charm stands beside the card.</summary>
    public bool showsCharm = true;
    public string mobuType;

    /// <summary>-1 for none.</summary>
    public int skin = -1;
    public bool grayscaleCard;
    public bool isMorphed;
}
