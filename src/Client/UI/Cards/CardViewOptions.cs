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

    /// <summary>In the colours of the creature's part that brings the card.</summary>
    public static CardViewOptions Of(BaseMobuData creature, Part part) =>
        new() { mobuType = MobuTypeUtils.GetString(creature.mobuType), skin = part.skin, isMorphed = part.isMorphed };
}
