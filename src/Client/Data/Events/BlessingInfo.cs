/*
 * Holds the data of blessings: when each one runs, what its stacks give and how it is shown.
 * BlessingInfo owns a list of stacks, and each stack owns its items.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A bonus for some time, whose stacks grow as the player feeds it boosters.</summary>
public sealed class BlessingInfo : IBlessingRef, IIdentifiable
{
    [JsonProperty("blessingID")]
    public string blessingId;
    public List<BlessingStack> stacks = [];
    public BlessingMetadata metadata;

    /// <summary>Unix seconds.</summary>
    public long startDate;
    /// <summary>
    /// Without an end in the data the blessing stays valid for good once it has started, since
    /// IsValid compares the present with this value.
    /// </summary>
    public long endDate = long.MaxValue;

    /// <summary>
    /// Id, BlessingId and this all return the same field.
    /// </summary>
    public string idc => blessingId;

    public string Id => blessingId;

    public string BlessingId => blessingId;
}

public sealed class BlessingInfos : DataDict<BlessingInfo>;

public sealed class BlessingStack
{
    public int stack;
    public List<BlessingStackItem> items = [];
}

public sealed class BlessingStackItem
{
    public string itemID;
    public int value;
    public string unit;
    public string condition;
}

public sealed class BlessingMetadata
{
    public string iconURL;
    public string link;
    public bool isDisplayOnInactive;
}
