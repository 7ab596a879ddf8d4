namespace Engine;

/// <summary>The text that was copied last, here or in another program.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => Host.Current?.ClipboardText ?? "";
        set
        {
            if (Host.Current is { } host)
            {
                host.ClipboardText = value;
            }
        }
    }
}
