/*
 * Looks texts up by key or index in the current language and tells the program when that language
 * changes. Init has to come first: it fills one map from key to index and another from language
 * code to a list of texts, and one index serves all the languages. A lookup by key goes through
 * the index to the list of the chosen language. Init and a successful ChangeLanguage both end in
 * Announce.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Core;

/// <summary>The texts of the game in the player's language. Who shows texts reads them again at each <see cref="LocalizationUpdateSignal"/>.</summary>
public sealed class L10NSystem
{
    private const string kLanguageKey = "L10N_LanguageCode";

    /// <summary>Told the new language before anybody reads his texts again.</summary>
    public static Action<LanguageCode>? Changing { get; set; }

    private readonly Dictionary<string, int> _keysToIndice = [];
    private readonly Dictionary<LanguageCode, List<string>> _texts = [];
    private LanguageCode _currentCode;

    public L10NData Data { get; private set; } = new();

    public IReadOnlyList<LanguageInfo> LanguageInfos => Data.languageInfos;

    /// <summary>The player's choice, which outlives the program. Use <see cref="ChangeLanguage"/> to change what is shown.</summary>
    public LanguageCode CurrentLanguageCode
    {
        get
        {
            // The value none means that the stored choice hasn't been read yet. If nothing usable
            // is stored, the parse leaves none, and the next read tries again.
            if (_currentCode == LanguageCode.none)
            {
                Enum.TryParse(Preferences.GetText(kLanguageKey), out _currentCode);
            }
            return _currentCode;
        }
        set
        {
            _currentCode = value;
            Preferences.SetText(kLanguageKey, value.ToString());
        }
    }

    /// <summary>Shows the keys of missing texts.</summary>
    public bool Debug { get; set; }

    /// <summary>Adds texts to those that are there.</summary>
    public void Init(L10NData data)
    {
        Data = data;
        for (var i = 0; i < data.keys.Count; i++)
        {
            _keysToIndice[data.keys[i]] = i;
        }
        foreach (var language in data.languageInfos)
        {
            _texts[language.code] = language.texts;
        }
        // A stored choice stays if its texts are loaded. Otherwise the detected language is taken,
        // and the setter stores it at once.
        if (!IsLanguageSupported(CurrentLanguageCode))
        {
            CurrentLanguageCode = AutoDetectLanguage();
        }
        Announce();
    }

    public bool IsLanguageSupported(LanguageCode code) => _texts.ContainsKey(code);

    /// <summary>The language of the player's system, else the first of the list.</summary>
    public LanguageCode AutoDetectLanguage()
    {
        var system = L10NUtility.FindLanguage(Platform.Language);
        // An unknown system language is null here and equals no entry, so the first of the list is
        // used; the list must not be empty then.
        return (LanguageInfos.FirstOrDefault(info => info.language == system && IsLanguageSupported(info.code)) ?? LanguageInfos[0]).code;
    }

    public void ChangeLanguage(LanguageCode code)
    {
        if (code == _currentCode)
        {
            return;
        }
        if (!IsLanguageSupported(code))
        {
            Log.Error($"[L10N] Language code [{code}] is not supported!");
            return;
        }
        CurrentLanguageCode = code;
        Announce();
    }

    public bool HasKey(string key) => _keysToIndice.ContainsKey(key);

    public string? GetKey(int index) => index >= 0 && index < Data.keys.Count ? Data.keys[index] : null;

    public string GetText(int index, LanguageCode code = LanguageCode.none)
    {
        // The language must have been loaded, or the dictionary throws. A bad index is milder: it
        // is logged and gives an empty text.
        var texts = _texts[code == LanguageCode.none ? CurrentLanguageCode : code];
        if (index >= 0 && index < texts.Count)
        {
            return texts[index];
        }
        Log.Error($"[L10N] Index [{index}] is out of bound [{texts.Count}]");
        return "";
    }

    /// <summary>
    /// A missing key gives an empty text without a word, unless Debug is on: then "menu.start"
    /// comes back as "&lt;menu.start&gt;", with a warning.
    /// </summary>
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
    /// True says that the key is known, not that this language has a text for it; a list that is
    /// too short still gives true with an empty text.
    /// </summary>
    public bool TryGetText(string key, out string text)
    {
        var isKnown = _keysToIndice.TryGetValue(key, out var index);
        text = isKnown ? GetText(index) : "";
        return isKnown;
    }

    private void Announce()
    {
        // The font language and the Changing handler come before the signal, because listeners
        // read their texts again when it arrives.
        Fonts.Language = CurrentLanguageCode.ToString();
        Changing?.Invoke(CurrentLanguageCode);
        SignalHub.Emit(new LocalizationUpdateSignal());
    }
}
