/*
 * Builds random instances of the server's model by reflection, for tests that encode, decode or
 * change them. Make chooses by type and calls itself through Fill, MakeUnion and MakeGeneric for
 * whatever lies inside, passing a depth that grows on the way down and thins out the lists. All
 * choices come from the Random passed in, so a fixed seed and the same order of calls give the
 * same values.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Plenk.Builtins;
using Plenk.Collections;
using Plenk.State;

namespace Mobu.Tests.Model;

/// <summary>Makes random values of the server's types.</summary>
internal sealed class RandomModel(Random random)
{
    private const int MostItems = 3;
    /// <summary>
    /// Beyond this depth a list or map is empty with a chance of (depth - 1) / depth: four in five
    /// at depth 5, nine in ten at depth 10. Otherwise it gets zero to three items.
    /// </summary>
    private const int DeepLists = 4;

    public T Make<T>() => (T)Make(typeof(T), 0)!;

    public object? Make(Type type, int depth)
    {
        if (type == typeof(bool))
        {
            return random.Next(2) == 1;
        }
        if (type == typeof(byte))
        {
            return (byte)random.Next(256);
        }
        if (type == typeof(ushort))
        {
            return (ushort)random.Next(65536);
        }
        if (type == typeof(uint))
        {
            // The random shift spreads values over all magnitudes, from 1 to 31 bits, where a
            // plain draw would nearly always be large.
            return (uint)(random.NextInt64() >> random.Next(32, 63));
        }
        if (type == typeof(int))
        {
            // A shift of 8 leaves more than 32 bits, and the cast wraps them over the whole int
            // range; a shift of 39 leaves only -2 to 1.
            return (int)(random.NextInt64(-1L << 40, 1L << 40) >> random.Next(8, 40));
        }
        if (type == typeof(long))
        {
            return random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(63);
        }
        if (type == typeof(string))
        {
            // The letter é takes two bytes in UTF-8, so a length counted in characters would not
            // pass for one in bytes.
            return random.Next(3) == 0 ? null : new string('é', random.Next(4)) + random.Next(100);
        }
        // Has to come before the general path below, which would create the entry and fill it
        // field by field.
        if (type == typeof(LogEntry))
        {
            return MakeLogEntry();
        }
        if (type.IsGenericType)
        {
            return MakeGeneric(type, type.GetGenericArguments()[0], depth);
        }
        // This first instance only tells whether the type is a union; a union is then made anew
        // with a random tag.
        object node = Activator.CreateInstance(type)!;
        if (node is IEnumState)
        {
            var cases = Cases(type);
            node = MakeUnion(type, cases[random.Next(cases.Count)], depth);
        }
        else
        {
            Fill(node, depth);
        }
        return node;
    }

    /// <summary>The tags of a union's cases.</summary>
    public static List<uint> Cases(Type union) =>
        [.. union.GetFields().Where(field => field.IsLiteral && field.Name.EndsWith("Tag")).Select(field => (uint)field.GetRawConstantValue()!)];

    public object MakeUnion(Type type, uint tag, int depth = 0)
    {
        // The constructor with a tag must also create the matching Variant, since Fill works on it
        // straight away.
        object union = Activator.CreateInstance(type, default(Place), tag)!;
        Fill(((IEnumState)union).Variant!, depth);
        return union;
    }

    private void Fill(object record, int depth)
    {
        foreach (var field in Shape.Fields(record.GetType()))
        {
            var property = Shape.Property(field, record.GetType());
            property.SetValue(record, Make(property.PropertyType, depth + 1));
        }
    }

    private object MakeGeneric(Type type, Type item, int depth)
    {
        if (type.GetGenericTypeDefinition() == typeof(Option<>) || type.GetGenericTypeDefinition() == typeof(Maybe<>))
        {
            object? value = random.Next(2) == 0 ? null : Make(item, depth + 1);
            // A value that comes out null, as a string may, also gives an empty option.
            return value == null ? Activator.CreateInstance(type, default(Place))! : Activator.CreateInstance(type, default(Place), value)!;
        }
        // Trees of actions would grow without end.
        int count = depth > DeepLists && random.Next(depth) > 0 ? 0 : random.Next(MostItems + 1);
        bool isMap = type.GetGenericTypeDefinition() == typeof(StateMap<>);
        var itemType = isMap ? typeof(KeyValuePair<,>).MakeGenericType(typeof(uint), item) : item;
        // The array needs the exact item type, because the constructor is found by the type of its
        // argument.
        var items = Array.CreateInstance(itemType, count);
        for (int i = 0; i < count; i++)
        {
            object value = Make(item, depth + 1) ?? "";
            // Map keys are drawn from 2^29 numbers, so the few in one map hardly ever coincide.
            items.SetValue(isMap ? Activator.CreateInstance(itemType, (uint)random.Next(1 << 29), value) : value, i);
        }
        return Activator.CreateInstance(type, default(Place), items)!;
    }

    private LogEntry MakeLogEntry()
    {
        // The path is random and belongs to no state: such an entry can be encoded and decoded,
        // not sensibly replayed.
        var path = Make<Vector<uint>>();
        var bytes = new Bytes(default, [1, 2, 3]);
        return random.Next(4) switch
        {
            0 => new() { Tag = LogEntry.UpdateTag, Variant = new LogEntry.Update { FlattenPath = path, Value = bytes } },
            1 => new() { Tag = LogEntry.ListPushTag, Variant = new LogEntry.ListPush { FlattenPath = path, Item = bytes } },
            2 => new() { Tag = LogEntry.ListPopTag, Variant = new LogEntry.ListPop { FlattenPath = path } },
            _ => new() { Tag = LogEntry.MapRemoveTag, Variant = new LogEntry.MapRemove { FlattenPath = path, Key = 7 } },
        };
    }
}
