namespace Mobu;

/// <summary>One text, to be read and copied.</summary>
public class TextPage(string title, string text) : ConsolePage
{
    public override string Title => title;

    protected virtual string Text => text;

    public override void Build(ConsoleRows rows, LogConsole console)
    {
        var shown = Text;
        rows.AddButton("Copy", () => Utils.CopyToClipboard(shown));
        rows.AddText(shown);
    }
}

/// <summary>What a report of trouble has to tell about the player and his program.</summary>
public class PlayerReport() : TextPage("Player And Program", null)
{
    protected override string Text => Main.InjectCustomInfos();
}
