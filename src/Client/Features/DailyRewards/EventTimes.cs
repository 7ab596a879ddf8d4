using System;
using Mobu;

namespace Home.Rewards;

public static class EventTimes
{
    private const string Day = "MMM dd, yyyy";

    /// <summary>"Dec 20, 2026 - Jan 02, 2027".</summary>
    public static string Format(DateTime from, DateTime to) => $"{TimestampUtils.Format_Event(from, Day)} - {TimestampUtils.Format_Event(to, Day)}";
}
