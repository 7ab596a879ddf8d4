namespace Mobu;

/// <summary>Something that the console offers in its menu.</summary>
public abstract class ConsoleEntry
{
    public abstract string Title { get; }

    /// <summary>Called when the console is made.</summary>
    public virtual void Restore()
    {
    }

    public abstract void Choose(LogConsole console);
}

/// <summary>Does something at once, and leaves the view to what comes of it.</summary>
public class ConsoleCommand(string title, Action execute) : ConsoleEntry
{
    public override string Title => title;

    public override void Choose(LogConsole console)
    {
        console.Close();
        execute();
    }
}

/// <summary>A page of rows beside the menu.</summary>
public abstract class ConsolePage : ConsoleEntry
{
    public sealed override void Choose(LogConsole console) => console.Open(this);

    /// <summary>Before each showing, onto an empty page.</summary>
    public abstract void Build(ConsoleRows rows, LogConsole console);
}
