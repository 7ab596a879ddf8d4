/*
 * Describes one upgrade of runes: what goes in, what it costs and what comes out. A rune finds its
 * row when its upgradeRefId equals upgradeFromId, which serves as the Id.
 */
using System;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Several copies of runes that share an upgrade become one better rune.</summary>
public sealed class UpgradeRuneInfo : IIdentifiable, IItemPackRef
{
    [CSVHeader("upgrade_id")]
    public string upgradeFromId;
    public int copyRequired;
    public float successRate;
    public string materialRequired;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime unlockAt;
    [CSVHeader("rune_upgraded_id")]
    public string upgradeToId;

    public string Id => upgradeFromId;

    /// <summary>
    /// The material is the id of an item pack, not of a single item.
    /// </summary>
    public string ItemPackId => materialRequired;
}

public sealed class UpgradeRuneInfos : DataDict<UpgradeRuneInfo>;
