using System;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;

namespace Mobu;

public static partial class TimestampUtils
{
    /// <summary>Patterns come from the services; one that never ends must not hold the game.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromMilliseconds(200);

    /// <summary>Shows the moments in a text of the services, such as "&lt;t:1700000000:D&gt;", in the player's own time.</summary>
    /// <param name="formatName">The kind of text, which decides the frame around a moment.</param>
    public static string ConvertTimestampToLocal(string content, string formatName)
    {
        if (string.IsNullOrEmpty(content))
        {
            return content;
        }
        var config = HttpConstants.Current.timestampConfig;
        var frame = config.tmpFormatContents.SafeGet(formatName ?? "") ?? config.tmpFormatContents.Values.FirstOrDefault() ?? "{content}";
        foreach (var format in config.timestampFormats)
        {
            try
            {
                content = Regex.Replace(content, format.regexPattern, match => Show(match, format.dateTimeFormat, frame), RegexOptions.None, _patience);
            }
            catch (Exception e) when (e is ArgumentException or FormatException or RegexMatchTimeoutException)
            {
                EngineLog.Warning($"Moments of the form \"{format.regexPattern}\" stay as they are: {e.Message}");
            }
        }
        return content;
    }

    private static string Show(Match match, string dateTimeFormat, string frame)
    {
        if (!long.TryParse(match.Groups[1].Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds)
            || seconds < DateTimeOffset.MinValue.ToUnixTimeSeconds() || seconds > DateTimeOffset.MaxValue.ToUnixTimeSeconds())
        {
            return match.Value;
        }
        var local = FromSeconds(seconds).ToLocalTime().ToString(dateTimeFormat, CultureInfo.CurrentCulture);
        return frame.Replace("{content}", $"{local} {I2L.timestamp_local_time}");
    }
}
