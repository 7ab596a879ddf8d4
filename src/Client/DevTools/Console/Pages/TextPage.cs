namespace Mobu;

/// <summary>One text, to be read and copied.</summary>
public class TextPage(string title, string text) : ConsolePage
{
    /// <summary>Of each line; only the copy has all of it.</summary>
    private const int MostLetters = 1500;

    public override string Title => title;

    protected virtual string Text => text;

    public override void Build(ConsoleRows rows, LogConsole console)
    {
        var shown = Text;
        rows.AddButton("Copy", () => Utils.CopyToClipboard(shown));
        foreach (var line in shown.Split('\n'))
        {
            rows.AddText(line.Length > MostLetters ? line[..MostLetters] + "…" : line);
        }
    }
}

/// <summary>What a report of trouble has to tell about the player and his program.</summary>
public class PlayerReport() : TextPage("Player And Program", null)
{
    protected override string Text => Main.InjectCustomInfos();
}
