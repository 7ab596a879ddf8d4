/*
 * Holds the login events that PreloadDailyEventDataJob reads from the server's answer, each with
 * its days; the texts are looked up by keys that end in the event's id.
 */
using System.Collections.Generic;

namespace Mobu;

/// <summary>The events that reward a daily login.</summary>
public class DailyLoginInfo : DataList<DailyLoginInfoItem>;

public class DailyLoginInfoItem
{
    public string eventID;

    /// <summary>This and the end are Unix seconds.</summary>
    public long eventFrom;
    public long eventTo;
    public DailyLoginInfoAsset eventImage;
    /// <summary>
    /// Null or empty lets everyone take part; otherwise DailyEventService asks whether the player
    /// owns it.
    /// </summary>
    public string requiredItem;
    public List<DailyEventDataDetail> items = [];

    public string title2L => I2L.SafeGet("title_event_" + eventID);

    public string description2L => I2L.SafeGet("description_event_" + eventID);

    public string titleBanner2L => I2L.SafeGet("title_banner_event_" + eventID);
}

/// <summary>Where an event's pictures are.</summary>
public class DailyLoginInfoAsset
{
    public string home;
    public string icon;
    public string background;
    public string backgroundItem;
}

public class DailyEventDataDetail
{
    public string id;
    public long date;
    public List<UserItem> items = [];
    /// <summary>
    /// Only the first is charged and shown as the fee; an empty list means free.
    /// </summary>
    public List<UserItem> redemptionItems = [];
    public int day;
    /// <summary>
    /// Set anew by Content_LoginReward.ShowDays at each drawing, as is the day's number.
    /// </summary>
    public DailyRewardState state;
}
