/*
 * Remembers in the preferences whether the console's button shows, and lets a KeyCheater flip it.
 * The component makes itself the shared instance when it is created, and the listener is active
 * just while that instance exists.
 */
using Engine;

namespace Mobu;

/// <summary>Hides the console's button until a developer asks for it.</summary>
public class ConsoleCheat : Component
{
    private const string key = "log_button";
    private const bool builtinValue = false;

    /// <summary>
    /// Null until the first read or write; after that the preferences aren't read again for the
    /// value.
    /// </summary>
    private static bool? cacheValue;

    public SceneObject root;

    public static ConsoleCheat instance { get; private set; }

    public static bool userValue
    {
        get => cacheValue ??= Preferences.GetNumber(key) == 1;
        set
        {
            cacheValue = value;
            Preferences.SetNumber(key, value ? 1 : 0);
        }
    }

    /// <summary>
    /// Without a stored choice the built-in value decides, so the button starts hidden.
    /// </summary>
    private static bool shouldShow => Preferences.Has(key) ? userValue : builtinValue;

    public void SwitchActive()
    {
        userValue = !userValue;
        root.SafeActive(userValue);
    }

    protected override void Created()
    {
        instance = this;
        root.SafeActive(shouldShow);
    }
}

public class ConsoleCheatListener : KeyCheater
{
    protected override bool IsListening => !ConsoleCheat.instance.IsMissing();

    protected override void Execute() => ConsoleCheat.instance.SwitchActive();
}
