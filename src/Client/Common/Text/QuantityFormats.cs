using System;
using System.Globalization;
using System.Linq;

namespace Mobu;

/// <summary>Numbers, quantities and durations in the forms of the shop, the workshop and the mails.</summary>
public static partial class Utils
{
    private const string Enough = "#A0E900";
    private const string TooFew = "#FA4F45";

    /// <summary>"1.234.567". Negative numbers are not grouped.</summary>
    public static string FormatNumber(int number, string delimiter = ".") =>
        number < 0 ? number.ToString(CultureInfo.InvariantCulture) : ((long)number).ToSeprateNumber(delimiter);

    /// <summary>What the player has over what he needs: "3/5", the first in red or green.</summary>
    /// <param name="partCount">Anything but 2 leaves out what he needs.</param>
    public static string FormatQuantity(int available, int required, int partCount = 2, bool coloring = true) =>
        (coloring ? FormatQuantity(available, available >= required) : $"{available}") + (partCount == 2 ? $"/{required}" : "");

    /// <summary>Green when it is good, else red.</summary>
    public static string FormatQuantity(int quantity, bool positive) => $"<color={(positive ? Enough : TooFew)}>{quantity}</color>";

    /// <summary>"1h 2m": so many units. Without the short form small durations begin with zeros, as "0m 59s".</summary>
    public static string FormatTime(long seconds, int numOfPart, bool isShort = false)
    {
        var span = TimeSpan.FromSeconds(seconds);
        return FormatTime(span.Days, span.Hours, span.Minutes, span.Seconds, numOfPart, isShort);
    }

    public static string FormatTime(TimeSpan span, int numOfPart, bool isShort = false) =>
        FormatTime(Math.Max(0, span.Days), Math.Max(0, span.Hours), Math.Max(0, span.Minutes), Math.Max(0, span.Seconds), numOfPart, isShort);

    public static string FormatTime(int day, int hour, int minute, int second, int numOfPart, bool isShort = false)
    {
        (int Number, char Unit)[] parts = [(day, 'd'), (hour, 'h'), (minute, 'm'), (second, 's')];
        var dropped = 0;
        while (dropped < parts.Length && parts[dropped].Number == 0 && (isShort || parts.Length - dropped > numOfPart))
        {
            dropped++;
        }
        return string.Join(' ', parts.Skip(dropped).Take(numOfPart).Select(part => $"{part.Number}{part.Unit}"));
    }

    /// <summary>"st" for the 1st, 21st and 31st.</summary>
    public static string GetDaySuffix(int day) => day switch
    {
        1 or 21 or 31 => "st",
        2 or 22 => "nd",
        3 or 23 => "rd",
        _ => "th",
    };

    /// <summary>The two ends of a long id.</summary>
    public static string GetShortenName(string id, int len) => len >= id.Length ? id : $"{id[..len]}***{id[^len..]}";
}
