using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Small values that the game keeps by name. They reach the disk with <see cref="Flush"/> and when the game ends.</summary>
public static class Preferences
{
    private static Dictionary<string, string>? values;
    private static bool changed;

    private static string File => Path.Combine(Platform.DataFolder, "preferences.json");

    private static Dictionary<string, string> Values => values ??= Read();

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetText(string key, string missing = "") => Values.GetValueOrDefault(key, missing);

    public static void SetText(string key, string value)
    {
        if (Values.TryGetValue(key, out var before) && before == value)
        {
            return;
        }
        Values[key] = value;
        changed = true;
    }

    public static int GetNumber(string key, int missing = 0) =>
        int.TryParse(GetText(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : missing;

    public static void SetNumber(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Remove(string key) => changed |= Values.Remove(key);

    public static void Flush()
    {
        if (!changed)
        {
            return;
        }
        try
        {
            Directory.CreateDirectory(Platform.DataFolder);
            AtomicFile.Write(File, JsonConvert.SerializeObject(Values, Formatting.Indented), isPrivate: true);
            changed = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preferences can't be saved: {e.Message}");
        }
    }

    internal static void Forget() => (values, changed) = (null, false);

    private static Dictionary<string, string> Read()
    {
        try
        {
            if (System.IO.File.Exists(File))
            {
                return JsonConvert.DeserializeObject<Dictionary<string, string>>(System.IO.File.ReadAllText(File)) ?? [];
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Warning($"The preferences can't be read and start anew: {e.Message}");
        }
        return [];
    }
}
