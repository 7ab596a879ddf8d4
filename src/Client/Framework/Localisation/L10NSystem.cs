/*
 * Finds texts in two steps: a key gives an index, and the index gives the text in the list of a
 * language. Init fills both maps and has to run before any text is asked for. The lists of all
 * languages must therefore follow the order of the keys.
 */
using System.Collections.Generic;

namespace Core;

/// <summary>The texts of the game in the player's language.</summary>
public sealed class L10NSystem
{
    private readonly Dictionary<string, int> _keysToIndice = [];
    private readonly Dictionary<LanguageCode, List<string>> _texts = [];

    public L10NData Data { get; private set; }

    public IReadOnlyList<LanguageInfo> LanguageInfos => Data.languageInfos;

    public LanguageCode CurrentLanguageCode { get; set; }

    /// <summary>Shows the keys of missing texts.</summary>
    public bool Debug { get; set; }

    public void Init(L10NData data)
    {
        Data = data;
        for (var i = 0; i < data.keys.Count; i++)
        {
            // Of a key that occurs twice, the later index wins.
            _keysToIndice[data.keys[i]] = i;
        }
        foreach (var language in data.languageInfos)
        {
            _texts[language.code] = language.texts;
        }
        // A language chosen before Init stays if it has texts; otherwise the first of the data
        // takes over.
        if (!IsLanguageSupported(CurrentLanguageCode))
        {
            CurrentLanguageCode = data.languageInfos[0].code;
        }
    }

    public bool IsLanguageSupported(LanguageCode code) => _texts.ContainsKey(code);

    public bool HasKey(string key) => _keysToIndice.ContainsKey(key);

    public string GetKey(int index) => index >= 0 && index < Data.keys.Count ? Data.keys[index] : null;

    public string GetText(int index, LanguageCode code = LanguageCode.none)
    {
        // The language must be one that Init has loaded, or the lookup throws; only the index is
        // checked.
        var texts = _texts[code == LanguageCode.none ? CurrentLanguageCode : code];
        if (index >= 0 && index < texts.Count)
        {
            return texts[index];
        }
        Log.Error($"[L10N] Index [{index}] is out of bound [{texts.Count}]");
        return "";
    }

    public string GetText(string key, LanguageCode code = LanguageCode.none)
    {
        if (key != null && _keysToIndice.TryGetValue(key, out var index))
        {
            return GetText(index, code);
        }
        if (!Debug)
        {
            return "";
        }
        Log.Warning($"[L10N] Key [{key}] not found!");
        return $"<{key}>";
    }

    /// <summary>
    /// True means that the key is known, yet its text may still be empty, which is why I2L also
    /// checks the length. Unlike in GetText, the key must not be null.
    /// </summary>
    public bool TryGetText(string key, out string text)
    {
        var isKnown = _keysToIndice.TryGetValue(key, out var index);
        text = isKnown ? GetText(index) : "";
        return isKnown;
    }
}
