using System;

/// <summary>Moments cross the program as Unix seconds. The clock of a date is taken as it is, whatever zone it names.</summary>
public static class DateTimeExtension
{
    public static long ToUnixTimeS(this DateTime value) => (long)Math.Round((value - DateTime.UnixEpoch).TotalSeconds);

    public static long ToUnixTimeMS(this DateTime value) => (long)Math.Round((value - DateTime.UnixEpoch).TotalMilliseconds);

    public static DateTime FromUnixTimeS(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    public static DateTime FromUnixTimeMS(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);

    /// <summary>The same clock, only marked as local.</summary>
    public static DateTime FromUnixTimeSLocal(long seconds) => DateTime.SpecifyKind(FromUnixTimeS(seconds), DateTimeKind.Local);

    public static DateTime FromUnixTimeMSLocal(long milliseconds) => DateTime.SpecifyKind(FromUnixTimeMS(milliseconds), DateTimeKind.Local);
}
