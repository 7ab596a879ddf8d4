using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Core;

public enum LanguageCode
{
    none,
    en,
    vi,
    es,
    pt,
    ja,
}

/// <summary>The languages of a player's system, with the numbers that the texts know them by.</summary>
public enum SystemLanguage
{
    English = 10,
    Japanese = 22,
    Portuguese = 28,
    Spanish = 34,
    Vietnamese = 39,
}

/// <summary>Every text of the game: a key's place in the list is the place of its text in each language.</summary>
public sealed class L10NData : Data
{
    public List<string> keys = [];
    public List<LanguageInfo> languageInfos = [];
}

public sealed class LanguageInfo
{
    public SystemLanguage language;
    public LanguageCode code;

    /// <summary>What its speakers call the language.</summary>
    public string? nativeText;
    public List<string> texts = [];
}

public static class L10NUtility
{
    public const string Entry = "localizations/localized_data.json";

    /// <summary>Finds the texts among the unpacked entries of the game-data archive.</summary>
    public static L10NData Parse(IReadOnlyDictionary<string, byte[]> content) =>
        Json.Shared.Read<L10NData>(Encoding.UTF8.GetString(content[Entry]).TrimStart('\uFEFF'));

    /// <summary>The language of a code such as "vi"; none for one that the game doesn't know.</summary>
    public static SystemLanguage? FindLanguage(string code) =>
        Enum.TryParse<SystemLanguage>(CultureInfo.GetCultureInfo(code).EnglishName, out var language) ? language : null;
}
