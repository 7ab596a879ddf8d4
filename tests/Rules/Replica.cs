/*
 * Turns action messages into changes of a private battle state, so that tests can compare what a
 * client would know with what the rules hold. Play sends each message through its bytes, Records
 * flattens it into one sequence, and the raw records in it go entry by entry to StateReplayer. The
 * state builds up from call to call, so each message must be played once and in the order of the
 * battle.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Mobu.Rules.Model;
using Plenk.Codec;
using Plenk.State;

namespace Mobu.Tests.Rules;

/// <summary>A player's copy of a battle: it knows the start and replays the messages, in the order in which clients play them.</summary>
internal sealed class Replica(BattleState start)
{
    /// <summary>
    /// Reflection runs once per record type; the cache is static and so shared by all replicas,
    /// hence concurrent.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> lists = [];

    /// <summary>
    /// Writing and reading back gives a copy of its own, so replaying leaves start as it was. The
    /// field cannot be readonly, since Replay takes it by ref.
    /// </summary>
    private BattleState state = BattleState.Deserialize(new ByteReader(Writer.Bytes(start)));

    public BattleState State => state;

    public void Play(ActionMessage message)
    {
        foreach (var record in Records(ActionMessage.Deserialize(new ByteReader(Writer.Bytes(message)))))
        {
            if (record is Mobu.Rules.Model.Action.Raw raw)
            {
                foreach (var entry in raw.Entries)
                {
                    StateReplayer.Replay(ref state, entry);
                }
            }
            else if (record is Mobu.Rules.Model.Action.PlayerSecretRaw secret)
            {
                var own = state.PlayerSecrets[(int)secret.PlayerIndex];
                foreach (var entry in secret.Entries)
                {
                    StateReplayer.Replay(ref own, entry);
                }
            }
        }
    }

    /// <summary>All that a message tells, from the outside in.</summary>
    public static IEnumerable<object> Records(object? node) => node switch
    {
        Mobu.Rules.Model.Action action => Records(action.Variant),
        IWritable => ListsOf(node.GetType()).SelectMany(list => ((IEnumerable)list.GetValue(node)!).Cast<object>()).SelectMany(Records).Prepend(node),
        _ => [],
    };

    /// <summary>The lists of a record, as they stand in it.</summary>
    private static PropertyInfo[] ListsOf(Type type) => lists.GetOrAdd(type, _ => [.. type.GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        .Where(field => field.Name.EndsWith("Field", StringComparison.Ordinal))
        .Select(field => type.GetProperty(field.Name[..^"Field".Length])!)
        .Where(property => property.PropertyType.Name == "Vector`1" && property.PropertyType.GetGenericArguments()[0].IsAssignableTo(typeof(StateNode)))]);
}
