using System;
using Plenk.Codec;
using Plenk.State.Event;

namespace Plenk.State;

/// <summary>The base of every node. By itself it is a record without fields, which skips what it is sent.</summary>
public class StateNode(Place place) : IState
{
    // The node above until somebody asks for the path, then the path.
    private object? above = place.Above;
    private readonly uint tagAbove = place.Tag;

    public Path Path
    {
        get
        {
            if (above is StateNode owner)
            {
                above = owner.Path.GetNested(tagAbove);
            }
            return above as Path ?? Path.Root;
        }
        protected set => above = value;
    }

    public virtual WireType? GetWireType(uint tag) => null;
    public virtual IState? GetNested(uint tag) => null;

    public virtual void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify)
    {
        var bytes = ByteReader.Over(reader);
        if (!Take(tag, GetWireType(tag) ?? wireType, bytes, shouldNotify))
        {
            Reader.SkipField(bytes, wireType);
        }
    }

    public virtual void ReplayListPush(IReader reader) => throw new NotSupportedException();
    public virtual void ReplayListPop() => throw new NotSupportedException();
    public virtual void ReplayMapRemove(uint key) => throw new NotSupportedException();

    /// <summary>Takes all that the reader holds: a record its keyed fields, other nodes their own content.</summary>
    public virtual void Fill(ByteReader reader, bool shouldNotify)
    {
        while (!Reader.EndOfStream(reader))
        {
            var (tag, wireType) = Reader.ReadKey(reader);
            if (wireType == WireType.Varint)
            {
                if (!Take(tag, wireType, reader, shouldNotify))
                {
                    Skip(tag, wireType, reader);
                }
                continue;
            }
            int outerEnd = reader.Enter();
            if (!Take(tag, wireType, reader, shouldNotify))
            {
                Skip(tag, wireType, reader);
            }
            reader.Leave(outerEnd);
        }
    }

    /// <summary>Reads a new value for a record's field; false when no field has this tag and wire type.</summary>
    protected virtual bool Take(uint tag, WireType wireType, ByteReader reader, bool shouldNotify) => false;

    private void Skip(uint tag, WireType wireType, ByteReader reader)
    {
        if (GetWireType(tag) is { } expected && reader.MayReport())
        {
            Console.Information($"Expected wire type {expected} for path {Path.GetNested(tag)}, got {wireType}.");
        }
        Reader.SkipField(reader, wireType);
    }

    protected static T Filled<T>(T node, IReader reader) where T : StateNode
    {
        node.Fill(ByteReader.Over(reader), shouldNotify: false);
        return node;
    }

    /// <summary>Reads what stands behind the tag of a case without fields.</summary>
    protected static void SkipCase(ByteReader reader, bool isKnown)
    {
        if (Reader.EndOfStream(reader))
        {
            return;
        }
        if (isKnown)
        {
            new StateNode(default).Fill(reader, shouldNotify: false);
        }
        else
        {
            Reader.SkipToEnd(reader);
        }
    }

    protected static void Raise<TValue, TNode>(
        EventHandler<FieldUpdateEventArgs<TValue, TNode>>? handlers, TNode node, uint tag, TValue newValue, TValue oldValue) =>
        handlers?.Invoke(node, new FieldUpdateEventArgs<TValue, TNode>(tag, newValue, oldValue, node));
}

/// <summary>A case without fields.</summary>
public class EmptyCase(Place place) : StateNode(place)
{
    /// <summary>There is nothing to clear; every case has this operation.</summary>
    public static void ClearUpdateHandlers() { }
}
