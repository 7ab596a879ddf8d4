using System.Collections.Generic;
using Core;

/// <summary>The texts of the program itself, by name, in the player's language. Before any are loaded they are English.</summary>
public static partial class I2L
{
    /// <summary>Without a text of its own, it says what the event hub says.</summary>
    public static string collectible_ends_after => SafeGet("collectible_ends_after", event_hub_end_after);

    /// <summary>The text of the key with the postfix, else of the key alone, else the default, else the English that is built in.</summary>
    public static string SafeGet(string key, string defaultValue = null, string postfix = null)
    {
        defaultValue ??= English.GetValueOrDefault(key ?? "");
        var system = Locator<L10NSystem>.Instance;
        if (system == null)
        {
            return defaultValue ?? "";
        }
        if (!string.IsNullOrEmpty(postfix) && system.TryGetText($"{key}_{postfix}", out var variant))
        {
            return variant;
        }
        var text = system.GetText(key);
        return string.IsNullOrEmpty(text) ? defaultValue : text;
    }
}
