using System;
using System.Collections.Generic;
using System.Linq;
using Plenk.Builtins;
using Plenk.Codec;
using Plenk.Collections;
using Plenk.State;

namespace Mobu.Rules.Model;

/// <summary>
/// Holds a battle's state. Every change of it is made here: it is written once, applied to the state from those bytes
/// and kept for the players, whose copies can therefore never differ.
/// </summary>
public sealed class BattleChanges(BattleState start)
{
    // Decoded, so that every node knows its path.
    private BattleState state = BattleState.Deserialize(new ByteReader(Writer.Bytes(start)));
    private readonly List<(uint? Player, List<LogEntry> Entries)> pending = [];

    public BattleState State => state;

    /// <summary>Whether nothing has changed since the last <see cref="Take"/>.</summary>
    public bool IsEmpty => pending.Count == 0;

    public void Set<TNode, TValue>(TNode node, Field<TNode, TValue> field, TValue value) where TNode : StateNode =>
        Update(node, field.Tag, field.Format, value);

    /// <summary>Stores a value in a list or map; in a map the key may be new.</summary>
    public void Set<T>(StateList<T> list, uint index, T value) => Update(list, index, Format.Of<T>(), value);
    public void Set<T>(StateMap<T> map, uint key, T value) => Update(map, key, Format.Of<T>(), value);

    public void Push<T>(StateList<T> list, T item)
    {
        var bytes = new Bytes(default, Writer.Bytes(Format.Of<T>(), item));
        Make(PathTo(list), path => new()
        {
            Tag = LogEntry.ListPushTag,
            Variant = new LogEntry.ListPush { FlattenPath = path, Item = bytes },
        });
    }

    public void Pop<T>(StateList<T> list) => Make(PathTo(list), path => new()
    {
        Tag = LogEntry.ListPopTag,
        Variant = new LogEntry.ListPop { FlattenPath = path },
    });

    public void Remove<T>(StateMap<T> map, uint key) => Make(PathTo(map), path => new()
    {
        Tag = LogEntry.MapRemoveTag,
        Variant = new LogEntry.MapRemove { FlattenPath = path, Key = key },
    });

    /// <summary>
    /// The changes since the last call, in order, to be put where they belong in the tree of actions. Those of a
    /// player's secrets are only for that player.
    /// </summary>
    public Vector<Action> Take()
    {
        var actions = pending.Select(changes => changes.Player is { } player
            ? (Action)new Action.PlayerSecretRaw { PlayerIndex = player, Entries = new(default, changes.Entries) }
            : new Action.Raw { Entries = new(default, changes.Entries) });
        var taken = new Vector<Action>(default, actions);
        pending.Clear();
        return taken;
    }

    private void Update<T>(StateNode node, uint tag, IFormat<T> format, T value)
    {
        var bytes = new Bytes(default, Writer.Bytes(format, value));
        Make([.. PathTo(node), tag], path => new()
        {
            Tag = LogEntry.UpdateTag,
            Variant = new LogEntry.Update { FlattenPath = path, Value = bytes },
        });
    }

    private void Make(uint[] path, Func<Vector<uint>, LogEntry> entry)
    {
        StateReplayer.Replay(ref state, entry([.. path]));
        uint? player = path.Length > 2 && path[0] == BattleState.PlayerSecretsField.Tag ? path[1] : null;
        if (pending.Count == 0 || pending[^1].Player != player)
        {
            pending.Add((player, []));
        }
        pending[^1].Entries.Add(entry([.. player == null ? path : path[2..]]));
    }

    private uint[] PathTo(StateNode node)
    {
        var tags = new List<uint>();
        for (var path = node.Path; path.Parent != null; path = path.Parent)
        {
            tags.Insert(0, path.Tag!.Value);
        }
        return Plenk.State.State.GetNested(state, tags) == node
            ? [.. tags]
            : throw new ArgumentException($"The {node.GetType().Name} at \"{node.Path}\" is not part of this battle any more.");
    }
}
