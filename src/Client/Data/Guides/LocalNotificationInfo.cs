/*
 * Describes notifications that the device shows, with the kind of trigger and the times that go
 * with it. Rows have no id and are kept as a list.
 */
using System;
using System.Globalization;
using Newtonsoft.Json;

namespace Mobu;

public enum NotificationTrigger
{
    /// <summary>
    /// The first value, so a row that names no trigger gets it.
    /// </summary>
    Exact,
    From,
    RecurringTime,
    ForagingBoxFull,
    UnlockCraftRecipe,
}

public sealed class LocalNotificationInfo
{
    public bool enable = true;
    public string messageKey;
    public NotificationTrigger triggerType;
    public DateTimeKind timeKind = DateTimeKind.Utc;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime dateTime;

    /// <summary>days.hours:minutes:seconds</summary>
    public string timeSpan;
    public long delay;

    /// <summary>
    /// Parsed anew at each read: "1.02:30:00" is 26.5 hours, and a bare "12" means twelve days.
    /// Null or malformed text throws, so read it only where timeSpan is filled.
    /// </summary>
    public TimeSpan ConvertedTimeSpan => TimeSpan.Parse(timeSpan, CultureInfo.InvariantCulture);
}

public sealed class LocalNotificationInfos : DataList<LocalNotificationInfo>;
