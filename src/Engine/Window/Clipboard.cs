namespace Engine;

/// <summary>What was copied last. Without a window it stays inside the program.</summary>
public static class Clipboard
{
    public static string Text { get; set; } = "";
}
