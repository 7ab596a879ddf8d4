using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>Moments and what is left until they come.</summary>
public static partial class TimestampUtils
{
    private static readonly (double Hours, string Color)[] _urgencies = [(1, "C60307"), (24, "DE7904")];

    public static DateTime FromSeconds(long timestamp) => DateTimeExtension.FromUnixTimeS(timestamp);

    /// <summary>Whole days from now; negative in the past.</summary>
    public static int Offset(long timestamp) => (int)Offset_Days(FromSeconds(timestamp), Time.UtcNow);

    /// <summary>The first minus the second, as in all of these.</summary>
    public static TimeSpan Offset(DateTime from, DateTime to) => from - to;

    public static double Offset_Days(DateTime from, DateTime to) => Offset(from, to).TotalDays;

    public static double Offset_Hours(DateTime from, DateTime to) => Offset(from, to).TotalHours;

    public static double Offset_Minutes(DateTime from, DateTime to) => Offset(from, to).TotalMinutes;

    public static double Offset_Milisecs(DateTime from, DateTime to) => Offset(from, to).TotalMilliseconds;

    /// <summary>The end is no longer in it.</summary>
    public static bool InPeriod(long startTime, long endTime) => InPeriod(startTime, endTime, Time.UtcNow.ToUnixTimeS());

    public static bool InPeriod(long startTime, long endTime, long currentTime) => currentTime >= startTime && currentTime < endTime;

    /// <summary>"1d 0h": so many units, from the largest one that is not 0.</summary>
    public static string Format_Remaining(DateTime from, DateTime to, string delimiter, int componentCount)
    {
        var span = Offset(from, to);
        (int Number, char Unit)[] components = [(span.Days, 'd'), (span.Hours, 'h'), (span.Minutes, 'm'), (span.Seconds, 's')];
        var taken = new List<string>();
        foreach (var (number, unit) in components)
        {
            if (number != 0 || taken.Count > 0 || unit == 's')
            {
                taken.Add(string.Create(CultureInfo.InvariantCulture, $"{number}{unit}"));
            }
            if (taken.Count > 0 && taken.Count >= componentCount)
            {
                break;
            }
        }
        return string.Join(delimiter, taken);
    }

    /// <summary>The largest unit only: "1 days".</summary>
    public static string Format_Countdown(DateTime from, DateTime to)
    {
        var span = Offset(from, to);
        return span.TotalDays >= 1 ? $"{(long)span.TotalDays} days"
            : span.TotalHours >= 1 ? $"{(long)span.TotalHours} hours"
            : span.TotalMinutes >= 1 ? $"{(long)span.TotalMinutes} minutes"
            : $"{(long)span.TotalSeconds} seconds";
    }

    public static string Format_Event(DateTime datetime, string customFormat = null) =>
        datetime.ToString(string.IsNullOrWhiteSpace(customFormat) ? "yyyy-M-d" : customFormat, CultureInfo.CurrentCulture);

    /// <summary>Red in the last hour, orange on the last day.</summary>
    public static string TimeColoring(string text, double totalHours)
    {
        var (_, color) = Array.Find(_urgencies, urgency => totalHours < urgency.Hours);
        return color == null ? text : $"<color=#{color}>{text}</color>";
    }
}
