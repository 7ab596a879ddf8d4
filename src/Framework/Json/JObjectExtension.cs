/*
 * Typed getters for members of a JSON object. Member finds the value, Text makes a string of it,
 * and each getter parses that string or falls back to its default. The number getters first pass
 * it through NumberText, which drops leading text. Parsing uses the invariant culture, so the
 * player's language doesn't change the result.
 */
using System;
using System.Globalization;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Reads one value of a loosely typed reply; what is missing or makes no sense gives the default.</summary>
public static class JObjectExtension
{
    private const NumberStyles Whole = NumberStyles.Integer;
    private const NumberStyles Fraction = NumberStyles.Float;

    /// <summary>
    /// Other values come as compact JSON: the number 12 gives "12", and an object gives its whole
    /// text.
    /// </summary>
    public static string? SafeGetString(this JToken node, string key, string? defaultValue = null) =>
        Text(node, key) ?? defaultValue;

    public static float SafeGetFloat(this JToken node, string key, float defaultValue = 0) =>
        float.TryParse(NumberText(node, key, "-."), Fraction, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    /// <summary>
    /// "Level 12" gives 12. The rest must be a whole number within range: "12 kg", 3.5 and
    /// 3000000000 give the default.
    /// </summary>
    public static int SafeGetInt(this JToken node, string key, int defaultValue = 0) =>
        int.TryParse(NumberText(node, key, "-"), Whole, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public static long SafeGetLong(this JToken node, string key, long defaultValue = 0) =>
        long.TryParse(NumberText(node, key, "-"), Whole, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    /// <summary>
    /// A whole number is true unless it is 0. Otherwise only "true" or "false" counts, in any case,
    /// so the text "1" gives the default.
    /// </summary>
    public static bool SafeGetBool(this JToken node, string key, bool defaultValue = false)
    {
        var value = Member(node, key);
        if (value?.Type == JTokenType.Integer)
        {
            return Text(node, key) != "0";
        }
        return bool.TryParse(Text(node, key), out var flag) ? flag : defaultValue;
    }

    /// <summary>From exactly six digits "RRGGBB".</summary>
    public static Color SafeGetColor(this JToken node, string key, Color defaultValue = default) =>
        Text(node, key) is { Length: 6 } text && Color.TryParse(text, out var color) ? color : defaultValue;

    /// <summary>
    /// A node that is no object, a missing key and a JSON null all give null here, so the getters
    /// treat them alike. The key must match in case.
    /// </summary>
    private static JToken? Member(JToken node, string key) =>
        node is JObject members && members.TryGetValue(key, out var value) && value.Type != JTokenType.Null ? value : null;

    private static string? Text(JToken node, string key)
    {
        var value = Member(node, key);
        // Strings are taken by cast, since ToString with a Formatting would keep their quotation
        // marks.
        return value?.Type == JTokenType.String ? (string?)value : value?.ToString(Formatting.None);
    }

    /// <summary>
    /// Cuts off what stands before the first digit or allowed sign. Without one it gives an empty
    /// text, which no number parser accepts, so the default follows.
    /// </summary>
    private static string NumberText(JToken node, string key, string signs)
    {
        var text = Text(node, key) ?? "";
        var start = text.AsSpan().IndexOfAny("0123456789" + signs);
        return start < 0 ? "" : text[start..];
    }
}
