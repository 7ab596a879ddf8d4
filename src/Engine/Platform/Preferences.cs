/*
 * Holds named texts in a dictionary that is read from preferences.json at the first access;
 * numbers are kept as culture-free text in the same place. Each real change is reported to Saved,
 * which gets the file's path and contents from two delegates. Forget drops the dictionary, so that
 * the next access reads the file again.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Small values that the game keeps by name. A change reaches the disk within a second, or at once with <see cref="Flush"/>.</summary>
public static class Preferences
{
    private static Dictionary<string, string>? values;
    /// <summary>
    /// Both delegates look up their values when called, so a changed DataFolder and later settings
    /// are seen.
    /// </summary>
    private static readonly SettingsFile Saved = new(static () => FilePath, static () => JsonConvert.SerializeObject(Values, Formatting.Indented));

    private static string FilePath => Path.Combine(Platform.DataFolder, "preferences.json");

    private static Dictionary<string, string> Values => values ??= Read();

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetText(string key, string missing = "") => Values.GetValueOrDefault(key, missing);

    public static void SetText(string key, string value)
    {
        // An equal value isn't reported, so setting the same thing repeatedly causes no saving.
        if (Values.TryGetValue(key, out var before) && before == value)
        {
            return;
        }
        Values[key] = value;
        Saved.Changed();
    }

    /// <summary>
    /// An absent key and text that is no int, such as "1.5" or "3000000000", both give the missing
    /// value.
    /// </summary>
    public static int GetNumber(string key, int missing = 0) =>
        int.TryParse(GetText(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : missing;

    public static void SetNumber(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Remove(string key)
    {
        if (Values.Remove(key))
        {
            Saved.Changed();
        }
    }

    public static void Flush() => Saved.Flush();

    internal static IEnumerator KeepSaving() => Saved.KeepSaving();

    /// <summary>
    /// The setter of Platform.DataFolder calls this once the new path is stored.
    /// </summary>
    internal static void Forget()
    {
        Saved.Forget();
        values = null;
    }

    private static Dictionary<string, string> Read()
    {
        try
        {
            if (File.Exists(FilePath))
            {
                // A file that holds only the JSON word null deserializes to null, hence the empty
                // dictionary.
                return JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(FilePath)) ?? [];
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Warning($"The preferences can't be read and start anew: {e.Message}");
        }
        return [];
    }
}
