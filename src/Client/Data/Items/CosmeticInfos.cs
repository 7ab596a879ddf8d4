/*
 * Holds the avatars and borders with which players adorn themselves. Both are keyed by their item
 * and implement ICosmetic, so that one piece of code can handle either kind.
 */
namespace Mobu;

/// <summary>Something that a player shows to others.</summary>
public interface ICosmetic : IItemRef
{
    string Image { get; }

    /// <summary>Everybody may use it.</summary>
    bool IsUnlocked { get; }
}

public sealed class AvatarInfo : ICosmetic, IIdentifiable
{
    public string itemId;
    public string image;

    /// <summary>Everybody may wear it.</summary>
    public bool unlocked;

    public string Id => itemId;

    public string ItemId => itemId;

    /// <summary>
    /// Explicit, because the public field already carries the value under a lower-case name.
    /// </summary>
    string ICosmetic.Image => image;

    bool ICosmetic.IsUnlocked => unlocked;
}

public sealed class AvatarInfos : DataDict<AvatarInfo>;

public sealed class BorderInfo : ICosmetic, IIdentifiable
{
    public string itemId;
    public string image;
    public bool unlocked;

    public string Id => itemId;

    public string ItemId => itemId;

    string ICosmetic.Image => image;

    bool ICosmetic.IsUnlocked => unlocked;
}

public sealed class BorderInfos : DataDict<BorderInfo>;
