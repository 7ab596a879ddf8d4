/*
 * Makes random changes to a server state through BattleChanges, sends the resulting actions as
 * bytes and replays them on a client copy, which must end up equal. Pick chooses a node, Change
 * alters it, and Replay applies each entry while counting events. The constructor subscribes
 * counters to the client's static field events and Dispose takes them off again; lists and maps
 * get theirs only around a single replay. All handlers share the field events, which is reset
 * before each entry.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Mobu.Rules.Model;
using Plenk.Codec;
using Plenk.Collections;
using Plenk.State;
using Xunit;

namespace Mobu.Tests.Model;

/// <summary>A client that replays the server's changes ends with the server's state.</summary>
public sealed class ReplicaTests : IDisposable
{
    private const int States = 500;
    private const int ChangesPerState = 100;

    private readonly Random random = new(3);
    private readonly RandomModel make;
    private int events;

    public ReplicaTests()
    {
        make = new(random);
        foreach (var change in FieldEvents())
        {
            change.AddEventHandler(null, Counter(change));
        }
    }

    public void Dispose()
    {
        foreach (var change in FieldEvents())
        {
            // A new delegate removes the old one because delegates with the same method and target
            // are equal. Static events would otherwise keep this object alive and counting.
            change.RemoveEventHandler(null, Counter(change));
        }
    }

    [Fact]
    public void ReplayedChangesGiveTheServersState()
    {
        for (int n = 0; n < States; n++)
        {
            var server = new BattleChanges(make.Make<BattleState>());
            var client = Tovren.State.BattleState.Deserialize(new ByteReader(Writer.Bytes(server.State)));
            for (int i = 0; i < ChangesPerState; i++)
            {
                // Change returns false for a node without fields, so another is picked until one
                // change succeeds.
                while (!Change(server, Pick(server.State))) { }
                // Over the wire, as the actions that bring them.
                foreach (var action in server.Take())
                {
                    Replay(client, Tovren.State.Action.Deserialize(new ByteReader(Writer.Bytes(action))));
                }
            }
            // States are compared once, after all 100 changes, so a difference may stem from any
            // of them.
            Assert.Null(Shape.Difference(server.State, client, $"state {n}"));
        }
    }

    private void Replay(Tovren.State.BattleState client, Tovren.State.Action action)
    {
        foreach (var entry in action.RawVariant?.Entries ?? action.PlayerSecretRawVariant.Entries)
        {
            // Entries of a player's secret have paths that start at that player's secret state,
            // not at the battle.
            IState root = action.RawVariant != null ? client : client.PlayerSecrets[(int)action.PlayerSecretRawVariant.PlayerIndex];
            var path = StateReplayer.GetPath(entry);
            // The last step of an update's path names the field, index or key to write, so it is
            // dropped to reach the holder. Other entries' paths already end at the list or map
            // itself.
            var holder = Plenk.State.State.GetNested(root, entry.Tag == LogEntry.UpdateTag ? path.SkipLast(1) : path);
            // Lists and maps have events of their own.
            var own = holder is IEnumerable ? holder.GetType().GetEvents() : [];
            foreach (var change in own)
            {
                change.AddEventHandler(holder, Counter(change));
            }
            // Reset after subscribing and just before the replay, so that exactly one event per
            // entry can be demanded, be it from a field or from a list or map.
            events = 0;
            StateReplayer.Replay(ref root, entry);
            Assert.Equal(1, events);
            foreach (var change in own)
            {
                // Handlers left behind would count the next change to the same holder twice.
                change.RemoveEventHandler(holder, Counter(change));
            }
        }
    }

    /// <summary>Walks down from a node at random.</summary>
    private StateNode Pick(StateNode node)
    {
        // Goes one level deeper with a chance of three in four, so the root itself is returned at
        // least a quarter of the time.
        while (random.Next(4) > 0)
        {
            // The order of the cases matters: unions are writable too, and lists are enumerable
            // like maps. IReadOnlyList<StateNode> covers lists of any node type by covariance,
            // which doesn't extend to value types, so uint is named separately.
            object[] below = node switch
            {
                IEnumState union => [union.Variant!],
                IWritable => [.. Shape.Fields(node.GetType()).Select(field => Shape.Property(field, node.GetType()).GetValue(node)!)],
                IEnumerable list and (IReadOnlyList<StateNode> or IReadOnlyList<uint>) => [.. list.Cast<object>()],
                IEnumerable map => [.. map.Cast<object>().Select(pair => pair.GetType().GetProperty("Value")!.GetValue(pair)!)],
                _ => [],
            };
            // OfType also drops nulls and plain values, leaving only nodes.
            var nodes = below.OfType<StateNode>().Where(IsChangeable).ToList();
            if (nodes.Count == 0)
            {
                break;
            }
            node = nodes[random.Next(nodes.Count)];
        }
        return node;
    }

    /// <summary>
    /// A map with another value type is not picked until it is listed here.
    /// </summary>
    private static bool IsChangeable(StateNode node) =>
        node is IWritable || node.GetType().Name is "StateList`1" || node is StateMap<bool> or StateMap<uint> or StateMap<CardState> or StateMap<FighterSecretState>;

    /// <summary>Changes the node through the generic operation that fits; false when the node cannot change.</summary>
    private bool Change(BattleChanges server, StateNode node)
    {
        var type = node.GetType();
        if (type.IsGenericType)
        {
            var item = type.GetGenericArguments()[0];
            // Starting at depth 5 keeps most lists inside the new value empty, so the state
            // doesn't swell over 100 changes.
            object value = make.Make(item, 5)!;
            // Maps give their real keys; lists give 0 to count - 1.
            uint[] keys = node is IEnumerable and not IReadOnlyList<object> and not IReadOnlyList<uint>
                ? [.. ((IEnumerable)node).Cast<object>().Select(pair => (uint)pair.GetType().GetProperty("Key")!.GetValue(pair)!)]
                : [.. Enumerable.Range(0, ((IEnumerable)node).Cast<object>().Count()).Select(i => (uint)i)];
            uint key = keys.Length == 0 ? 0 : keys[random.Next(keys.Length)];
            bool isMap = type.Name == "StateMap`1";
            // When the node is empty, the guards turn the first two choices away and the default
            // adds an item. Otherwise removing, overwriting and adding are equally likely.
            switch (random.Next(3))
            {
                case 0 when keys.Length > 0: Call(isMap ? "Remove" : "Pop", isMap ? [node, key] : [node]); break;
                case 1 when keys.Length > 0: Call("Set", [node, key, value]); break;
                default: Call(isMap ? "Set" : "Push", isMap ? [node, (uint)random.Next(1 << 29), value] : [node, value]); break;
            }
            // Set exists for lists and maps alike, so the name of the first parameter's type
            // decides. Single throws if this leaves none or several.
            void Call(string name, object[] arguments) => typeof(BattleChanges).GetMethods()
                .Single(method => method.Name == name && method.GetParameters()[0].ParameterType.Name == type.Name)
                .MakeGenericMethod(item).Invoke(server, arguments);
            return true;
        }
        var fields = Shape.Fields(type);
        if (fields.Length == 0)
        {
            return false;
        }
        var field = fields[random.Next(fields.Length)];
        var property = Shape.Property(field, type);
        object? newValue = make.Make(property.PropertyType, 5) ?? "";
        // The Set for record fields is told from the others by its two type arguments, the record
        // and the value.
        typeof(BattleChanges).GetMethods().Single(method => method.Name == "Set" && method.GetGenericArguments().Length == 2)
            .MakeGenericMethod(type, property.PropertyType).Invoke(server, [node, field.GetValue(null), newValue]);
        return true;
    }

    private static IEnumerable<EventInfo> FieldEvents() => typeof(Tovren.State.BattleState).Assembly.GetTypes()
        .Where(type => typeof(StateNode).IsAssignableFrom(type))
        .SelectMany(type => type.GetEvents(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly));

    /// <summary>
    /// Closes Count over the event's argument type and binds it to this object, so one method
    /// serves events of every type.
    /// </summary>
    private Delegate Counter(EventInfo change) => typeof(ReplicaTests).GetMethod(nameof(Count), BindingFlags.NonPublic | BindingFlags.Instance)!
        .MakeGenericMethod(change.EventHandlerType!.GetGenericArguments()[0]).CreateDelegate(change.EventHandlerType, this);

    private void Count<T>(object? sender, T change) => events++;
}
