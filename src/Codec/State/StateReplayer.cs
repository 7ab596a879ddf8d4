/*
 * Decodes log entries one by one and applies each to the tree as the entries before it left it, so
 * their order matters. GetPath gives the tags to follow, State.GetNested walks them, and the node
 * found there decodes the new value and raises the event itself. An exception ends the run with
 * the earlier entries already applied.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Plenk.Codec;

namespace Plenk.State;

/// <summary>Applies the server's change log to a decoded tree; each entry raises one change event.</summary>
public static class StateReplayer
{
    public static void Replay<T>(ref T root, IReader reader) where T : IState
    {
        while (!Reader.EndOfStream(reader))
        {
            Replay(ref root, LogEntry.Deserialize(Reader.GetNested(reader)));
        }
    }

    /// <summary>Applies one entry. One that leads nowhere is dropped; an update without a path replaces the root.</summary>
    public static void Replay<T>(ref T root, LogEntry entry) where T : IState
    {
        if (entry.IsUnknown)
        {
            Console.Error("A change of an unknown kind was dropped.");
            return;
        }
        IEnumerable<uint> path = GetPath(entry);
        if (entry.UpdateVariant is { } update)
        {
            var value = new ByteReader(update.Value);
            if (update.FlattenPath.Count == 0)
            {
                // The new root is a fresh tree at the old root's path; no event is raised, and
                // handlers on the old tree do not carry over.
                root = StateFactory.Deserialize<T>(value, root.Path);
                return;
            }
            uint tag = update.FlattenPath[^1];
            // The walk stops one tag short, since the target may be a plain value or a new map
            // key: for 3, 7, 2 the node at 3/7 replaces its tag 2.
            var holder = State.GetNested(root, path.SkipLast(1));
            if (holder?.GetWireType(tag) is { } wireType)
            {
                holder.ReplaceAt(tag, wireType, value, shouldNotify: true);
            }
            return;
        }
        var node = State.GetNested(root, path);
        if (entry.ListPushVariant is { } push)
        {
            node?.ReplayListPush(new ByteReader(push.Item));
        }
        else if (entry.MapRemoveVariant is { } remove)
        {
            node?.ReplayMapRemove(remove.Key);
        }
        else
        {
            // Only a pop is left here: updates have returned, and GetPath throws for tags it does
            // not list.
            node?.ReplayListPop();
        }
    }

    public static IReadOnlyList<uint> GetPath(LogEntry entry) => entry.Tag switch
    {
        LogEntry.UpdateTag => entry.UpdateVariant!.FlattenPath,
        LogEntry.ListPushTag => entry.ListPushVariant!.FlattenPath,
        LogEntry.ListPopTag => entry.ListPopVariant!.FlattenPath,
        LogEntry.MapRemoveTag => entry.MapRemoveVariant!.FlattenPath,
        _ => throw new InvalidOperationException($"Unknown log entry tag {entry.Tag}"),
    };
}
