using System;

namespace Mobu;

public static partial class StringExtension
{
    /// <summary>The address with the time in it, so that no cache on the way answers.</summary>
    public static string NoCache(this string url, string parameter = "v") =>
        $"{url}{(url.Contains('?') ? '&' : '?')}{parameter}={DateTime.UtcNow.ToFileTimeUtc()}";
}
