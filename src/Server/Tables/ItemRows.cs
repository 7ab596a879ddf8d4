/*
 * Rows for items, packs, potions, conversions and cosmetics, filled from JSON when GameTables
 * first converts their table. A field that the data leaves out keeps the initial value given here,
 * so these defaults are part of the rules. Items and pack entries also tell whether they apply at
 * a given time, each with its own treatment of zero and of the last moment.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu.Server;

internal enum Rarity { Common, Rare, Epic, Mystic }

internal enum PackType { Random, Selection }

internal sealed class ItemRow
{
    public string ID { get; init; } = "";
    public string ItemType { get; init; } = "";

    /// <summary>Below 0 stands for any number.</summary>
    public int MaxCopies { get; init; } = -1;

    public string? PackID { get; init; }
    public Rarity Rarity { get; init; }
    public bool IsNft { get; init; }
    public long ExpiresAt { get; init; }
    public long UsableAt { get; init; }

    /// <summary>
    /// The start counts and the end doesn't: with UsableAt 100 and ExpiresAt 200, it holds at 100
    /// and 199 but not at 200. An ExpiresAt of 0 means no end.
    /// </summary>
    public bool IsInUse(long now) => now >= UsableAt && (ExpiresAt == 0 || now < ExpiresAt);
}

internal sealed class PackRow
{
    public string ID { get; init; } = "";
    public PackType PackType { get; init; }
    public List<PackEntryRow> Entries { get; init; } = [];
}

internal sealed class PackEntryRow
{
    [JsonProperty("iid")]
    public string ItemID { get; init; } = "";

    [JsonProperty("gid")]
    public int Group { get; init; } = 1;

    /// <summary>In percent; 100 is always given.</summary>
    [JsonProperty("r")]
    public int Rate { get; init; } = 100;

    [JsonProperty("min")]
    public int MinQuantity { get; init; } = 1;

    [JsonProperty("max")]
    public int MaxQuantity { get; init; } = 1;

    [JsonProperty("st")]
    public long StartTime { get; init; }

    [JsonProperty("et")]
    public long EndTime { get; init; }

    /// <summary>
    /// Here both ends count, and a 0 in either one lifts the whole window: with StartTime 100 and
    /// EndTime 0, the entry is offered at 50 as well.
    /// </summary>
    public bool IsOffered(long now) => StartTime == 0 || EndTime == 0 || (now >= StartTime && now <= EndTime);
}

internal sealed class PotionRow
{
    public string ID { get; init; } = "";

    /// <summary>What it raises; a booster names its blessing.</summary>
    public string Gain { get; init; } = "";

    public int MinValue { get; init; }
    public int MaxValue { get; init; }
    public int Capacity { get; init; }
    public long ExpiresAt { get; init; }
    public long UnlockAt { get; init; }
}

internal sealed class ConversionRow
{
    public string FromID { get; init; } = "";
    public string ToPackID { get; init; } = "";
    public int FromQuantity { get; init; } = 1;
}

internal sealed class CosmeticRow
{
    public string ItemID { get; init; } = "";

    /// <summary>Free for everyone.</summary>
    public bool Unlocked { get; init; }
}
