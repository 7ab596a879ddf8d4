namespace Plenk.State;

/// <summary>The address of a node in its state tree, from the root down.</summary>
public sealed class Path
{
    public static readonly Path Root = new(null, null);

    private Path(Path? parent, uint? tag)
    {
        Parent = parent;
        Tag = tag;
    }

    public Path(Path parent, uint tag) : this(parent, (uint?)tag) { }

    public Path? Parent { get; }

    /// <summary>The field tag, case tag, list index or map key below the parent; none at the root.</summary>
    public uint? Tag { get; }

    public Path GetNested(uint tag) => new(this, tag);

    public override string ToString() => Parent == null ? "" : $"{Parent}/{Tag}";
}
