using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

public enum DailyRewardState
{
    Claimed,
    Claimable,

    /// <summary>Its day is still to come.</summary>
    UnClaimable,
    Missed,
}

/// <summary>How far the player is in each event that rewards a daily login, by the event's id.</summary>
public class UserDailyEventResponseData : ResponseData
{
    public Dictionary<string, UserDailyEventData> userDailyEventDatas = [];
}

public class UserDailyEventData
{
    public string eventId;

    [JsonProperty("_items", NullValueHandling = NullValueHandling.Ignore)]
    public List<UserDailyEventDetail> items = [];
}

public class UserDailyEventDetail
{
    public string id;

    /// <summary>Unix seconds.</summary>
    public int date;
    public DailyRewardState status;
}
