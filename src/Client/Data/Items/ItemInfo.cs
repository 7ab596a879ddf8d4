/*
 * Defines the items that players own, with the kinds and categories that sort them. The short JSON
 * names such as "c" and "inv" must match the data, or the fields keep their defaults.
 */
using System;
using Newtonsoft.Json;

namespace Mobu;

public enum ItemType
{
    Unknown,
    Currency,
    Mobu,
    Feature,
    Pack,
    Rune,
    Charm,
    Avatar,
    Border,
    Sticker,
    Material,
    MxpPotion,
    Booster,
}

public enum ItemCategory
{
    None,
    Resource,
    Pack,
    Material,
    Mobu,
    Special,
    Cosmetic,
}

/// <summary>Anything that a player can own.</summary>
public sealed class ItemInfo : TooltipRefInfo, IIdentifiable
{
    public string id;
    public string image;
    [JsonProperty("c")]
    public ItemCategory category;
    [JsonProperty("order")]
    public int displayOrder;
    [JsonProperty("inv")]
    public bool inventoryDisplay;
    [JsonProperty("col")]
    public bool collectionDisplay;
    /// <summary>
    /// Stays at -1 when the data gives no number.
    /// </summary>
    public int maxCopies = -1;

    /// <summary>What opening the item gives.</summary>
    public string packId;
    public Rarity rarity;
    public bool seasonal;
    public bool isNft;
    /// <summary>
    /// DateTime.MinValue, the default, means that the item does not expire; CanExpire tests for
    /// just that.
    /// </summary>
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime expiresAt;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime usableAt;
    /// <summary>
    /// Not taken from the CSV, so it is Unknown until something else sets it.
    /// </summary>
    [CSVIgnore]
    public ItemType itemType;

    public string Id => id;
}

public sealed class ItemInfos : DataDict<ItemInfo>;
