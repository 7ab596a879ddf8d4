namespace Plenk.State;

/// <summary>One change of the battle state: where, and what happens there.</summary>
public sealed partial class LogEntry
{
    /// <summary>
    /// The entry is of a kind that this program does not know. It looks like an update without a path, which would
    /// replace the whole state by an empty one.
    /// </summary>
    internal bool IsUnknown { get; private set; }

    /// <summary>The name of the entry's case.</summary>
    public string Type => CaseName;

    partial void OnUnknownCase() => IsUnknown = true;
}
