using Plenk.Codec;

namespace Plenk.State;

/// <summary>A node of a state tree. What a node cannot do fails as not supported.</summary>
public interface IState
{
    Path Path { get; }

    /// <summary>How the value under a tag travels; none when the node has no such tag.</summary>
    WireType? GetWireType(uint tag);

    /// <summary>The child node under a tag, if there is one.</summary>
    IState? GetNested(uint tag);

    /// <summary>Takes a new value for a tag from the reader. The change event comes before the value is stored.</summary>
    void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify);

    void ReplayListPush(IReader reader);
    void ReplayListPop();
    void ReplayMapRemove(uint key);
}

/// <summary>A node that holds one of several cases.</summary>
public interface IEnumState : IState
{
    uint Tag { get; }
    IState? Variant { get; }
}

/// <summary>What the codec needs to make nodes of a type on its own, as list elements or optional values.</summary>
public interface IStateType<TSelf> where TSelf : StateNode
{
    /// <summary>An empty node.</summary>
    static abstract TSelf At(Place place);
}
