namespace Plenk.State;

/// <summary>
/// Where a new node stands: below another node, or at a path. A decoded tree has thousands of nodes and hardly anybody
/// asks for their paths, so they are made when they are first read. The default place is the root.
/// </summary>
public readonly struct Place
{
    internal readonly object? Above;
    internal readonly uint Tag;

    public Place(StateNode owner, uint tag)
    {
        Above = owner;
        Tag = tag;
    }

    private Place(Path? path) => Above = path;

    public static implicit operator Place(Path? path) => new(path);
}
