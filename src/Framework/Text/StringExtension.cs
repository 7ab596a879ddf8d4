/*
 * Tests texts for null or empty, in a way that also tells the compiler when they can't be null,
 * and makes small conversions. Casing and number parsing don't depend on the machine's culture.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Mobu;

/// <summary>Tests and small changes of texts.</summary>
public static partial class StringExtension
{
    public static bool IsOk([NotNullWhen(true)] this string? str) => !string.IsNullOrEmpty(str);

    public static bool IsNotOk([NotNullWhen(false)] this string? str) => string.IsNullOrEmpty(str);

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? str) => string.IsNullOrEmpty(str);

    public static string ToBase64(this string regularString) => Convert.ToBase64String(Encoding.UTF8.GetBytes(regularString));

    /// <summary>
    /// Throws a FormatException when the text isn't Base64.
    /// </summary>
    public static string FromBase64(this string base64string) => Encoding.UTF8.GetString(Convert.FromBase64String(base64string));

    /// <summary>
    /// Null and empty both give null.
    /// </summary>
    public static string? Capitalize(this string? self) => self.IsOk() ? char.ToUpperInvariant(self[0]) + self[1..] : null;

    public static string? CamelCase(this string? self) => self.IsOk() ? char.ToLowerInvariant(self[0]) + self[1..] : null;

    /// <summary>"1.2.3" gives 1.23. Only good to tell versions apart: "1.10" comes before "1.9".</summary>
    public static float VersionToFloat(this string self, float defaultValue = 0)
    {
        var parts = self.Split('.', StringSplitOptions.TrimEntries);
        // A float takes only one point, so the parts behind the first are joined: "1.2.3" becomes
        // "1." and "23". What still can't be parsed, such as "1.2b", gives defaultValue.
        var number = parts.Length == 1 ? parts[0] : $"{parts[0]}.{string.Concat(parts[1..])}";
        return float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;
    }

    /// <summary>
    /// Null comes back as null. The dots are added on top, so a cut text has maxLength + 3
    /// characters.
    /// </summary>
    public static string? TrimIfLongerThanMaxLength(this string? text, int maxLength) =>
        text?.Length > maxLength ? text[..maxLength] + "..." : text;

    public static bool isUuid(this string id) => Guid.TryParse(id, out _);
}
