using Core;

/// <summary>The texts of the program itself, by name.</summary>
public static partial class I2L
{
    /// <summary>The text of the key with the postfix, else of the key alone, else the default.</summary>
    public static string SafeGet(string key, string defaultValue = null, string postfix = null)
    {
        var system = Locator<L10NSystem>.Instance;
        if (system == null)
        {
            return defaultValue ?? "";
        }
        if (!string.IsNullOrEmpty(postfix) && system.TryGetText($"{key}_{postfix}", out var text) && text.Length > 0)
        {
            return text;
        }
        return system.TryGetText(key, out text) && text.Length > 0 ? text : defaultValue;
    }
}
