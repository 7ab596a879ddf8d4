using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text.RegularExpressions;
using Engine;

namespace Core;

/// <summary>Where the records of a profile lie and how their files are called.</summary>
public static class DataStorageUtils
{
    public const string kFilePattern = @"(.+)\.([0-9]+)";

    /// <summary>The folder in which the program keeps everything that outlives it.</summary>
    public static string DataFolder
    {
        get => Platform.DataFolder;
        set => Platform.DataFolder = value;
    }

    public static void EnsureFolder(string profile) => Directory.CreateDirectory(GetFolderPath(profile));

    public static string GetFolderPath(string profile)
    {
        // The profile is a user id that a server sent.
        if (profile is "." or ".." || profile != Path.GetFileName(profile) || profile.Contains('\\'))
        {
            throw new ArgumentException($"\"{profile}\" can't be the name of a folder");
        }
        return Path.Combine(DataFolder, profile);
    }

    // Escaping leaves letters, digits, '-', '_', '.' and '~' as they are and keeps separators out of the name.
    public static string GetFileKey(Type type, string key) => $"{type.FullName}.{Uri.EscapeDataString(key)}";

    public static string GetFileKey(Data data) => GetFileKey(data.GetType(), data.Key);

    public static string GetFileName(string fileKey, long version) => string.Create(CultureInfo.InvariantCulture, $"{fileKey}.{version}");

    public static string GetFilePath(string profile, string fileKey, long version) =>
        Path.Combine(GetFolderPath(profile), GetFileName(fileKey, version));

    public static string GetFilePath(string profile, Data data) => GetFilePath(profile, GetFileKey(data), data.Version);

    public static Dictionary<string, List<long>> GetFileEntries(string profile)
    {
        var entries = new Dictionary<string, List<long>>();
        foreach (var path in Directory.EnumerateFiles(GetFolderPath(profile)))
        {
            var match = Regex.Match(Path.GetFileName(path), $"^{kFilePattern}$");
            if (match.Success && long.TryParse(match.Groups[2].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out var version))
            {
                var fileKey = match.Groups[1].Value;
                if (!entries.TryGetValue(fileKey, out var versions))
                {
                    entries[fileKey] = versions = [];
                }
                versions.Add(version);
            }
        }
        return entries;
    }

    public static bool IsTypeInherit(Type baseType, Type dataType) => baseType.IsAssignableFrom(dataType);
}
