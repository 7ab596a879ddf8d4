using System;
using Newtonsoft.Json;

namespace Mobu;

public sealed class PotionInfo : IIdentifiable
{
    public string id;

    /// <summary>What the potion raises; a booster names the blessing that it feeds.</summary>
    public string gain;
    public int minValue;
    public int maxValue;
    public int capacity;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime expiresAt;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime unlockAt;

    public string Id => id;
}

public sealed class PotionInfos : DataDict<PotionInfo>;
