/*
 * Holds the data of check-in events, of their collections and of their rewards, each in a
 * dictionary of its own. The event turns its stored seconds into dates and its localizeKey into
 * texts whenever they are read, so nothing is cached.
 */
using System;
using System.Globalization;

namespace Mobu;

/// <summary>An event for which players check their creatures in day by day. Its times are Unix seconds.</summary>
public sealed class MobuCheckinInfo : IIdentifiable
{
    public int eventId;
    public long startTime;
    public long endTime;
    public string checkinType;
    public long resetTime;
    public long recordDuration;
    public string localizeKey;

    /// <summary>
    /// The invariant culture keeps the key the same on every device, whatever the player's
    /// language.
    /// </summary>
    public string Id => eventId.ToString(CultureInfo.InvariantCulture);

    public DateTime StartTime => DateTimeExtension.FromUnixTimeS(startTime);

    public DateTime EndTime => DateTimeExtension.FromUnixTimeS(endTime);

    /// <summary>
    /// The three texts differ only in prefix: with the key "spring" this one asks for
    /// "title_event_spring".
    /// </summary>
    public string title2L => I2L.SafeGet("title_event_" + localizeKey);

    public string description2L => I2L.SafeGet("description_event_" + localizeKey);

    public string titleBanner2L => I2L.SafeGet("title_banner_event_" + localizeKey);
}

public sealed class MobuCheckinInfos : DataDict<MobuCheckinInfo>;

public sealed class MobuCheckinCollectionInfo : IIdentifiable
{
    public string id;
    public string mobuCollection;
    public int tier;
    public int collectionId;

    public string Id => id;
}

public sealed class MobuCheckinCollectionInfos : DataDict<MobuCheckinCollectionInfo>;

public sealed class MobuCheckinRewardInfo : IIdentifiable
{
    public int id;
    public int eventId;
    public string collection;
    public int collectionId;
    public string baseRewardPack;
    public string reclaimRewardPack;
    public string reclaimFee;
    public int allowVstarBonusPercent;
    public int allowVstarBonusStat;
    public int allowCollectiblePartBonusPercent;
    public int allowCollectiblePartBonusStat;

    /// <summary>
    /// Rows go by their own number and not by eventId, so several rewards can belong to one event.
    /// </summary>
    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public sealed class MobuCheckinRewardInfos : DataDict<MobuCheckinRewardInfo>;
