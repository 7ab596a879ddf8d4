using System.Collections.Generic;
using Plenk.Codec;

namespace Plenk.State;

public static class State
{
    /// <summary>Fills a node from the reader: a union from its case tag and the case's fields, a record from its keyed fields.</summary>
    public static void Replace(StateNode state, IReader reader, bool shouldNotify) =>
        state.Fill(ByteReader.Over(reader), shouldNotify);

    /// <summary>The node that a path of tags leads to, if it leads to one.</summary>
    public static IState? GetNested(IState state, IEnumerable<uint> path)
    {
        IState? node = state;
        foreach (uint tag in path)
        {
            node = node.GetNested(tag);
            if (node == null)
            {
                break;
            }
        }
        return node;
    }
}
