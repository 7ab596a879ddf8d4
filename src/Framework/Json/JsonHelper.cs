/*
 * Forwards short reader names to the tolerant extension readers of a JSON node, and tells whether
 * a string parses to a JSON object or to a JSON array. Both tests share one generic method, which
 * parses the whole text and looks at the type of the root token.
 */
using Core;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>The tolerant readers under their short names, and tests of what a text holds.</summary>
public static class JsonHelper
{
    public static string? GetString(JToken node, string key, string? defaultValue = null) => node.SafeGetString(key, defaultValue);

    public static float GetFloat(JToken node, string key, float defaultValue = 0) => node.SafeGetFloat(key, defaultValue);

    public static int GetInt(JToken node, string key, int defaultValue = 0) => node.SafeGetInt(key, defaultValue);

    public static long GetLong(JToken node, string key, long defaultValue = 0) => node.SafeGetLong(key, defaultValue);

    public static bool GetBool(JToken node, string key, bool defaultValue = false) => node.SafeGetBool(key, defaultValue);

    public static Color GetColor(JToken node, string key, Color defaultValue = default) => node.SafeGetColor(key, defaultValue);

    public static bool IsJObjectString(string data) => Holds<JObject>(data);

    public static bool IsJArrayString(string data) => Holds<JArray>(data);

    private static bool Holds<T>(string data)
    {
        try
        {
            // The root alone decides: "[1]" passes the array test and fails the object test. Null
            // or empty text never reaches the parser.
            return !string.IsNullOrEmpty(data) && Json.Plain.Read<JToken>(data) is T;
        }
        catch (JsonException)
        {
            // Malformed text is a plain no; exceptions of other kinds still reach the caller.
            return false;
        }
    }
}
