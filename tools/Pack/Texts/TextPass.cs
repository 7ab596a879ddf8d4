/*
 * Reads one sheet per language into dictionaries, numbers the English keys, and writes all texts
 * out as JSON in that numbering. Other passes turn keys into numbers with IndexOf and ask MarksOf
 * what a description speaks of. MarksOf also remembers the key as a description, and Write puts
 * bold names only into remembered ones, so it has to come after those calls. Mistakes in the
 * sheets are gathered in the shared Faults and don't stop the reading.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Core;

namespace Mobu.Pack;

/// <summary>
/// The texts of every language, from one sheet each with a key and its text. English has every key;
/// what another language lacks is shown in English. "\n" begins a new line.
/// </summary>
public sealed partial class TextPass
{
    // In the order of the language menu.
    private static readonly (LanguageCode Code, SystemLanguage System, string Name)[] languages =
    [
        (LanguageCode.en, SystemLanguage.English, "English"),
        (LanguageCode.vi, SystemLanguage.Vietnamese, "Tiếng Việt"),
        (LanguageCode.es, SystemLanguage.Spanish, "Español"),
        (LanguageCode.pt, SystemLanguage.Portuguese, "Português"),
        (LanguageCode.ja, SystemLanguage.Japanese, "日本語"),
    ];

    /// <summary>
    /// Read looks in here for English while it reads the other languages, so this fills up in the
    /// order of the languages above.
    /// </summary>
    private readonly Dictionary<LanguageCode, Dictionary<string, string>> texts = [];
    /// <summary>
    /// Each English key with its place in the written lists: the first key is 0, the next 1.
    /// Nothing is ever removed, which keeps the numbers without gaps.
    /// </summary>
    private readonly Dictionary<string, int> indices = [];
    /// <summary>
    /// Keys that MarksOf was asked about; a text whose key isn't here is written with its marks as
    /// they stand.
    /// </summary>
    private readonly HashSet<string> descriptions = [];
    private readonly Faults faults;

    public TextPass(string folder, Faults faults)
    {
        this.faults = faults;
        foreach (var (code, _, _) in languages)
        {
            // English has to be read first. While its own sheet is read there is no English entry
            // yet, so the comparison in Read is skipped for it and made for the languages that
            // follow.
            texts[code] = Read(Path.Combine(folder, $"{code}.csv"));
        }
        foreach (var key in texts[LanguageCode.en].Keys)
        {
            indices[key] = indices.Count;
        }
    }

    public int Count => indices.Count;

    /// <summary>The place of a text that a table names.</summary>
    public int IndexOf(string key, Place place)
    {
        if (!indices.TryGetValue(key, out var index))
        {
            faults.Add(place, $"No English text has the key \"{key}\"");
        }
        // After a fault this is 0, the number of the first key, so the caller can go on and more
        // faults come to light in one run.
        return index;
    }

    /// <summary>What the description under the key speaks of.</summary>
    public IEnumerable<Mark> MarksOf(string key)
    {
        descriptions.Add(key);
        // Marks are taken from the English text alone. They compare by value, so a status named
        // twice comes out once; an unknown key gives none and no fault.
        return texts[LanguageCode.en].TryGetValue(key, out var text) ? Mark.In(text).Distinct() : [];
    }

    /// <param name="nameOf">The place of the name of a row that a description speaks of.</param>
    public byte[] Write(Func<Mark, int> nameOf)
    {
        // The list must have the order of the numbers in indices, because tables refer to texts by
        // place and Shown looks names up by it.
        var keys = indices.Keys.ToList();

        // Only a key that is lacking falls back to English; an empty text is kept, since it isn't
        // null.
        string Text(LanguageCode code, string key) => texts[code].GetValueOrDefault(key) ?? texts[LanguageCode.en][key];

        // A mark becomes a number through nameOf, then a key, then the name in the same language,
        // so a Spanish description gets Spanish names, or English ones where the Spanish is
        // lacking.
        string Shown(LanguageCode code, string key) =>
            descriptions.Contains(key) ? Mark.Replace(Text(code, key), mark => Text(code, keys[nameOf(mark)])) : Text(code, key);

        return Encoding.UTF8.GetBytes(Json.Shared.Write(new L10NData
        {
            keys = keys,
            languageInfos = languages.Select(language => new LanguageInfo
            {
                code = language.Code,
                language = language.System,
                nativeText = language.Name,
                texts = keys.Select(key => Shown(language.Code, key)).ToList(),
            }).ToList(),
        }));
    }

    private Dictionary<string, string> Read(string path)
    {
        var read = new Dictionary<string, string>();
        // A language without a sheet is no fault: its dictionary stays empty and it is shown in
        // English throughout.
        if (!File.Exists(path))
        {
            return read;
        }
        foreach (var row in new Sheet(path, faults).Rows)
        {
            if (row.Count != 2)
            {
                faults.Add(row[0].Place, "A row of texts is a key and its text, nothing else");
            }
            else if (!read.TryAdd(row[0].Text, row[1].Text.Replace("\\n", "\n")))
            {
                faults.Add(row[0].Place, $"The key \"{row[0].Text}\" stands here a second time");
            }
            else if (texts.TryGetValue(LanguageCode.en, out var english))
            {
                // The row is already added at this point; a fault here reports it but doesn't take
                // it out.
                if (!english.TryGetValue(row[0].Text, out var original))
                {
                    faults.Add(row[0].Place, $"No English text has the key \"{row[0].Text}\"");
                }
                else if (!BracesOf(original).SetEquals(BracesOf(row[1].Text)))
                {
                    // Compared as sets, so order and repetition don't count: "{name} hits {name}"
                    // agrees with "{name}", but not with a text that has no braces.
                    faults.Add(row[1].Place, $"The English text has {string.Join(' ', BracesOf(original))} in it, no more and no less");
                }
            }
        }
        return read;
    }

    /// <summary>What the game fills in, such as {name}.</summary>
    private static HashSet<string> BracesOf(string text) => Braces().Matches(text).Select(match => match.Value).ToHashSet();

    /// <summary>
    /// Unlike the pattern in Mark, this one also finds "{}" with nothing inside.
    /// </summary>
    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Braces();
}
