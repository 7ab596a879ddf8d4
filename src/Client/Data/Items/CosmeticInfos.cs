namespace Mobu;

public sealed class AvatarInfo : IItemRef, IIdentifiable
{
    public string itemId;
    public string image;

    /// <summary>Everybody may wear it.</summary>
    public bool unlocked;

    public string Id => itemId;

    public string ItemId => itemId;
}

public sealed class AvatarInfos : DataDict<AvatarInfo>;

public sealed class BorderInfo : IItemRef, IIdentifiable
{
    public string itemId;
    public string image;
    public bool unlocked;

    public string Id => itemId;

    public string ItemId => itemId;
}

public sealed class BorderInfos : DataDict<BorderInfo>;
