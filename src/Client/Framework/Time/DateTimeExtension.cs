using System;

/// <summary>Moments cross the program as Unix seconds.</summary>
public static class DateTimeExtension
{
    public static long ToUnixTimeS(this DateTime value) => (long)Math.Round((value - DateTime.UnixEpoch).TotalSeconds);

    public static DateTime FromUnixTimeS(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);
}
