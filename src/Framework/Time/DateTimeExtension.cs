using System;

/// <summary>Moments cross the program as Unix seconds. The clock of a date is taken as it is, whatever zone it names.</summary>
public static class DateTimeExtension
{
    private const long LastSecond = 253402300799;

    public static long ToUnixTimeS(this DateTime value) => (long)Math.Round((value - DateTime.UnixEpoch).TotalSeconds);

    public static long ToUnixTimeMS(this DateTime value) => (long)Math.Round((value - DateTime.UnixEpoch).TotalMilliseconds);

    /// <summary>The last moment of the calendar stands for all later ones, as services write "for ever".</summary>
    public static DateTime FromUnixTimeS(long seconds) => DateTime.UnixEpoch.AddSeconds(Math.Clamp(seconds, DateTime.MinValue.ToUnixTimeS(), LastSecond));

    public static DateTime FromUnixTimeMS(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);

    /// <summary>The same clock, only marked as local.</summary>
    public static DateTime FromUnixTimeSLocal(long seconds) => DateTime.SpecifyKind(FromUnixTimeS(seconds), DateTimeKind.Local);

    public static DateTime FromUnixTimeMSLocal(long milliseconds) => DateTime.SpecifyKind(FromUnixTimeMS(milliseconds), DateTimeKind.Local);
}
