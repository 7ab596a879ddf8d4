using System;
using System.Globalization;

namespace Mobu.Server;

/// <summary>Days begin at midnight UTC, weeks on Monday.</summary>
internal static class Periods
{
    public static DateTimeOffset Start(this Period period, DateTimeOffset now) => period switch
    {
        Period.Day => Midnight(now),
        Period.Week => Midnight(now).AddDays(-(((int)now.UtcDateTime.DayOfWeek + 6) % 7)),
        _ => DateTimeOffset.UnixEpoch,
    };

    /// <returns>The next beginning; for what comes once, the epoch, which the client reads as "never".</returns>
    public static DateTimeOffset End(this Period period, DateTimeOffset now) => period switch
    {
        Period.Day => period.Start(now).AddDays(1),
        Period.Week => period.Start(now).AddDays(7),
        _ => DateTimeOffset.UnixEpoch,
    };

    /// <summary>Whether it is the turn of something that is there in one of so many periods.</summary>
    public static bool IsTurn(this Period period, DateTimeOffset now, int turn, int turns) =>
        turns == 0 || (period.Start(now) - DateTimeOffset.UnixEpoch).Days / (period == Period.Week ? 7 : 1) % turns == turn;

    /// <summary>The name by which a day is kept, the same in every country: "2026-03-05".</summary>
    public static string Name(DateTimeOffset day) => day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static DateTimeOffset Midnight(DateTimeOffset now) => new(now.UtcDateTime.Date, TimeSpan.Zero);
}
