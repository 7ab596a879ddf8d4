namespace Mobu;

public sealed class StickerInfo : ICosmetic, IIdentifiable
{
    [CSVHeader("item_id")]
    public string id;
    public string image;

    /// <summary>Everybody may send it.</summary>
    public bool unlocked;
    public string prefab;

    public string Id => id;

    public string ItemId => id;

    string ICosmetic.Image => image;

    bool ICosmetic.IsUnlocked => unlocked;
}

public sealed class StickerInfos : DataDict<StickerInfo>;

/// <summary>A fighter that is called into a battle; its code is the tag.</summary>
public sealed class SummonerInfo : IIdentifiable
{
    public string tag;
    public string asset;

    public string Id => tag;
}

public sealed class SummonerInfos : DataDict<SummonerInfo>;
