namespace Mobu;

public sealed class TutorialInfo : IItemRef, IItemPackRef, IIdentifiable
{
    public string id;

    /// <summary>The player must own it for the tutorial to run.</summary>
    public string itemId;
    public string reward;

    public string Id => id;

    public string ItemId => itemId;

    public string ItemPackId => reward;
}

public sealed class TutorialInfos : DataDict<TutorialInfo>;

/// <summary>A document inside the game data, such as the script of a tutorial.</summary>
public sealed class RawTextInfo : IIdentifiable
{
    public string id;
    public string text;

    public string Id => id;
}

public sealed class RawTextInfos : DataDict<RawTextInfo>;

/// <summary>Creatures that go well together, with a word of advice.</summary>
public sealed class GuideInfo
{
    public string guideId;
    public int displayOrder;
    public string text;
    public string mobu1;
    public string mobu2;
    public string mobu3;
}

public sealed class GuideInfos : DataList<GuideInfo>;

/// <summary>One row of pictures and texts on a guide's page.</summary>
public sealed class GuideDisplayInfo
{
    public string guideId;
    public int displayOrder;
    public string applyTitle;
    public string verticalSpace;
    public string leftImage;
    public string leftText;
    public string centerImage;
    public string centerText;
    public string rightImage;
    public string rightText;
}

public sealed class GuideDisplayInfos : DataList<GuideDisplayInfo>;
