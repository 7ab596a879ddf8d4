namespace Mobu;

/// <summary>Another picture or text for a card when a creature of some kind or skin shows it. Unset fields fit everything.</summary>
public sealed class CardVisualReplacementInfo
{
    public int cardId = -1;
    public string mobuType;
    public string abilityId;
    public int skin = -1;
    public int stage = -1;
    public string overrideCardImage;
    public string overrideNameKey;
    public string overrideDescKey;

    /// <summary>The card, and the creature that shows it.</summary>
    public sealed record Condition(CardInfo card, string mobuType, int skin);
}

public sealed class CardVisualReplacementInfos : DataList<CardVisualReplacementInfo>;

public sealed record CardVisualInfo(string lName, string lDesc, string spriteName);
