/*
 * Defines packs of items, which serve as rewards, costs and contents, and the conversion of an
 * item into a pack. Other data names a pack by its id, and the pack owns its entries.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

public enum PackType
{
    /// <summary>Chance decides what comes out.</summary>
    Random,

    /// <summary>The player picks.</summary>
    Selection,
}

public sealed class ItemPackEntry : IItemRef
{
    [JsonProperty("iid")]
    public string itemId;
    /// <summary>
    /// The defaults let a short row stand for the plain case: an entry with only an item id is in
    /// group 1 and gives exactly one copy at 100 percent.
    /// </summary>
    [JsonProperty("gid")]
    public int groupId = 1;

    /// <summary>The chance in percent; 100 is always given.</summary>
    [JsonProperty("r")]
    public int rate = 100;
    [JsonProperty("min")]
    public int minQuantity = 1;
    [JsonProperty("max")]
    public int maxQuantity = 1;
    [JsonProperty("st")]
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime startTime;
    [JsonProperty("et")]
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime endTime;

    public string ItemId => itemId;
}

/// <summary>What a reward gives, a recipe costs or an opened item holds.</summary>
public sealed class ItemPackInfo : IIdentifiable
{
    public string id;
    public PackType packType;
    public string image;
    /// <summary>
    /// Starts empty, so a pack without entries can be looped over without a null check.
    /// </summary>
    public List<ItemPackEntry> entries = [];

    public string Id => id;
}

public sealed class ItemPackInfos : DataDict<ItemPackInfo>;

public sealed class ItemConvertInfo : IItemRef, IIdentifiable
{
    public string fromId;
    public string toPackId;
    public int fromQuantity;

    /// <summary>
    /// Keyed by the item that is given up, so look a conversion up by its source and not by
    /// toPackId.
    /// </summary>
    public string Id => fromId;

    public string ItemId => fromId;
}

public sealed class ItemConvertInfos : DataDict<ItemConvertInfo>;
