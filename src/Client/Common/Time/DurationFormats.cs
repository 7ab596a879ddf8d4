/*
 * Writes durations as clock times, rows of units or localized phrases. The methods split a count
 * of seconds by division and remainder with the constants below; the TimeSpan and DateTime
 * overloads first cut theirs to whole seconds. GetTimeLeft and GetLocalizedTimeAgo take their
 * wording from I2L and put the number in the place of "{number}".
 */
using System;
using System.Globalization;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Durations as the game writes them. The blanks behind the units are part of the forms.</summary>
public static partial class ExtensionUtils
{
    private const int Minute = 60;
    private const int Hour = 60 * Minute;
    private const int Day = 24 * Hour;

    /// <summary>"26:03:04".</summary>
    public static string FormatTime(this TimeSpan timeSpan) => FormatTimeFromSeconds((long)timeSpan.TotalSeconds);

    /// <summary>
    /// Hours run on past a day: 93784 seconds are 26 hours, 3 minutes and 4 seconds.
    /// </summary>
    public static string FormatTimeFromSeconds(long seconds) => $"{seconds / Hour:00}:{seconds % Hour / Minute:00}:{seconds % Minute:00}";

    /// <summary>The largest unit only: "23h ", "59s".</summary>
    public static string GetShortTimeFormat(long seconds) => seconds switch
    {
        >= Day => $"{seconds / Day}d ",
        >= Hour => $"{seconds / Hour}h ",
        >= Minute => $"{seconds / Minute}m ",
        _ => $"{seconds}s",
    };

    /// <summary>"2 d 5 h": the two largest units, in the player's language.</summary>
    public static string GetTimeLeft(long seconds)
    {
        (long Number, string Text)[] units =
        [
            (seconds / Day, I2L.time_days), (seconds % Day / Hour, I2L.time_hours), (seconds % Hour / Minute, I2L.time_minutes), (seconds % Minute, I2L.time_seconds),
        ];
        // Leading zeros are skipped before two units are taken, so the second is the direct
        // neighbour of the first. If it is 0 it is dropped, not replaced by a smaller one: 86405
        // seconds show the day alone. Zero or negative time leaves no unit and is shown as 0
        // seconds.
        var shown = units.SkipWhile(unit => unit.Number <= 0).Take(2).Where(unit => unit.Number > 0).DefaultIfEmpty((0, I2L.time_seconds));
        return string.Join(' ', shown.Select(unit => unit.Text.Replace("{number}", unit.Number.ToString(CultureInfo.InvariantCulture))));
    }

    /// <summary>
    /// A moment that has passed gives a negative count, which ends as 0 seconds.
    /// </summary>
    public static string GetTimeLeft(DateTime end) => GetTimeLeft((long)(end - Time.UtcNow).TotalSeconds);

    /// <summary>"2 hours ago", in the player's language.</summary>
    public static string GetLocalizedTimeAgo(long seconds)
    {
        // The first match wins, so the arms must run from large to small. The singular texts reach
        // to just below two units: 7199 seconds are one hour ago, 7200 are 2 hours. Anything under
        // 2 seconds, negative included, is one second ago.
        var (number, text) = seconds switch
        {
            >= 2 * Day => (seconds / Day, I2L.number_days_ago),
            >= Day => (1, I2L.one_day_ago),
            >= 2 * Hour => (seconds / Hour, I2L.number_hours_ago),
            >= Hour => (1, I2L.one_hour_ago),
            >= 2 * Minute => (seconds / Minute, I2L.number_minutes_ago),
            >= Minute => (1, I2L.one_minute_ago),
            >= 2 => (seconds, I2L.number_seconds_ago),
            _ => (1, I2L.one_second_ago),
        };
        return text.Replace("{number}", number.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>"1d 01h 01m 01s", without the larger units that are 0.</summary>
    /// <param name="haveSpace">One more blank behind each part.</param>
    public static string GetDetailTimeFormat(long seconds, bool haveSpace = false)
    {
        var space = haveSpace ? " " : "";
        var (days, hours, minutes) = (seconds / Day, seconds % Day / Hour, seconds % Hour / Minute);
        // Each unit is tested alone, so a 0 in the middle vanishes too: 86461 seconds give "1d 01m
        // 01s". The seconds stay even at 0.
        return (days > 0 ? $"{days}d {space}" : "")
            + (hours > 0 ? $"{hours:D2}h {space}" : "")
            + (minutes > 0 ? $"{minutes:D2}m {space}" : "")
            + $"{seconds % Minute:D2}s";
    }

    /// <summary>"1d 01:01:01", or "01:01:01" within a day.</summary>
    public static string GetSimpleTimeFormat(long seconds, bool haveSpace = false)
    {
        var space = haveSpace ? " " : "";
        // The extra blank also follows the colons: 90061 seconds give "1d  01: 01: 01" with it.
        return (seconds >= Day ? $"{seconds / Day}d {space}" : "")
            + $"{seconds % Day / Hour:D2}:{space}{seconds % Hour / Minute:D2}:{space}{seconds % Minute:D2}";
    }

    /// <summary>"01d 01h", or "01:01:01" within a day.</summary>
    public static string GetDayHourFormat(long seconds, bool haveSpace = false)
    {
        // Within a day haveSpace has no effect. From a day on minutes and seconds are left out,
        // and so are hours at 0: 86400 seconds give "01d " with its blank.
        if (seconds < Day)
        {
            return FormatTimeFromSeconds(seconds);
        }
        var space = haveSpace ? " " : "";
        var hours = seconds % Day / Hour;
        return $"{seconds / Day:D2}d {space}" + (hours > 0 ? $"{hours:D2}h{space}" : "");
    }
}
