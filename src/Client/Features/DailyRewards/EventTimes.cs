using System;
using Mobu;

namespace Home.Rewards;

public static class EventTimes
{
    /// <summary>What goes on for longer needs no dates.</summary>
    private static readonly TimeSpan _year = TimeSpan.FromDays(366);

    /// <summary>"Dec 20, 2026 - Jan 02, 2027".</summary>
    public static string Format(DateTime from, DateTime to) => to - from > _year ? "" : $"{Write(from, I2L.event_date)} - {Write(to, I2L.event_date)}";

    /// <summary>"Dec 20".</summary>
    public static string Format(DateTime day) => Write(day, I2L.event_day);

    private static string Write(DateTime time, string format) => TimestampUtils.Format_Event(time, format);
}
