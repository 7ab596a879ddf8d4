/*
 * Describes how values become bytes: a format couples a wire type with a delegate that writes the
 * bare content through a Writer. Scalars are varints; texts, nodes, lists, maps, options and
 * unions are sized. Composite formats take the format of their item and hand it back to
 * Writer.Element, which puts a length before sized content, so nesting needs no extra care here.
 * BattleChanges picks formats with Of or from a Field to encode the values of its log entries.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Plenk.Builtins;
using Plenk.Codec;
using Plenk.Collections;

namespace Mobu.Rules.Model;

/// <summary>How the values of a type are written.</summary>
public interface IFormat<in T>
{
    /// <summary>
    /// Decides whether Writer.Element puts a length in front, and goes into the key before a field.
    /// </summary>
    WireType WireType { get; }

    /// <summary>Writes the value alone: no key, no length.</summary>
    void Write(Writer writer, T value);
}

/// <summary>A field of a record type.</summary>
public sealed record Field<TNode, TValue>(uint Tag, IFormat<TValue> Format);

public static class Format
{
    public static readonly IFormat<bool> Boolean = Number<bool>((writer, value) => writer.Varint(value ? 1u : 0));
    public static readonly IFormat<byte> Byte = Number<byte>((writer, value) => writer.Varint(value));
    public static readonly IFormat<ushort> UInt16 = Number<ushort>((writer, value) => writer.Varint(value));
    public static readonly IFormat<uint> UInt32 = Number<uint>((writer, value) => writer.Varint(value));
    /// <summary>
    /// Signed numbers go through zigzag, so -1 becomes 1 and 1 becomes 2; the unsigned ones above
    /// are plain varints. Mixing the two would change values without an error.
    /// </summary>
    public static readonly IFormat<int> Int32 = Number<int>((writer, value) => writer.Zigzag(value));
    public static readonly IFormat<long> Int64 = Number<long>((writer, value) => writer.Zigzag(value));
    public static readonly IFormat<string> String = Sized<string>((writer, value) => writer.Text(value));
    public static readonly IFormat<IWritable> Node = Sized<IWritable>((writer, value) => value.Write(writer));
    /// <summary>
    /// Copies content that is already encoded, such as the value in a log entry; the length comes
    /// from Element.
    /// </summary>
    public static readonly IFormat<Bytes> Bytes = Sized<Bytes>((writer, value) => writer.Raw(value.ToArray()));

    public static readonly IFormat<Plenk.State.LogEntry> LogEntry = Sized<Plenk.State.LogEntry>(WriteLogEntry);

    /// <summary>How the elements of a state list or map are written: numbers, flags or nodes.</summary>
    public static IFormat<T> Of<T>() =>
        (IFormat<T>)(typeof(T) == typeof(uint) ? UInt32 : typeof(T) == typeof(bool) ? Boolean : (object)Node);

    /// <summary>
    /// Items follow one another without keys or a count; the reader finds the end by the length of
    /// the whole list.
    /// </summary>
    public static IFormat<IReadOnlyList<T>> List<T>(IFormat<T> item) => Sized<IReadOnlyList<T>>((writer, list) =>
    {
        foreach (var value in list)
        {
            writer.Element(item, value);
        }
    });

    public static IFormat<StateMap<T>> StateMap<T>(IFormat<T> item) => Sized<StateMap<T>>((writer, map) =>
    {
        foreach (var (key, value) in map)
        {
            // The map's key takes the place of a field tag, so an entry looks like a field of a
            // record.
            writer.Key(key, item.WireType);
            writer.Element(item, value);
        }
    });

    /// <summary>No value is no content.</summary>
    public static IFormat<Option<T>> Option<T>(IFormat<T> item) => Sized<Option<T>>((writer, option) =>
    {
        // A present 0 still differs from nothing: as an element it is the bytes 1, 0, while none
        // is a single 0 for the length.
        if (option.IsSome)
        {
            writer.Element(item, option.ValueOrDefault!);
        }
    });

    /// <summary>A union: the case tag, then the value as field 0.</summary>
    public static IFormat<Maybe<T>> Maybe<T>(IFormat<T> item) => Sized<Maybe<T>>((writer, maybe) =>
    {
        writer.Varint(maybe.Tag);
        if (maybe.SomeVariant is not { } some)
        {
            // Without a value the case tag is the whole content.
            return;
        }
        writer.Key(0, item.WireType);
        writer.Element(item, some.F0!);
    });

    private static void WriteLogEntry(Writer writer, Plenk.State.LogEntry entry)
    {
        writer.Varint(entry.Tag);
        writer.Key(0, WireType.Sized);
        // The path is a list of varints behind its length: 5, 1, 300 becomes 4, 5, 1, 172, 2.
        writer.Element(List(UInt32), Plenk.State.StateReplayer.GetPath(entry));
        // An update and a push both carry an encoded value as field 1; a pop ends after its path.
        if ((entry.UpdateVariant?.Value ?? entry.ListPushVariant?.Item) is { } value)
        {
            writer.Key(1, WireType.Sized);
            writer.Element(Bytes, value);
        }
        // Here field 1 is the map key itself, a varint instead of sized bytes.
        if (entry.MapRemoveVariant is { } removed)
        {
            writer.Key(1, WireType.Varint);
            writer.Varint(removed.Key);
        }
    }

    private static Writes<T> Number<T>(Action<Writer, T> write) => new(WireType.Varint, write);
    private static Writes<T> Sized<T>(Action<Writer, T> write) => new(WireType.Sized, write);

    private sealed class Writes<T>(WireType wireType, Action<Writer, T> write) : IFormat<T>
    {
        public WireType WireType => wireType;
        void IFormat<T>.Write(Writer writer, T value) => write(writer, value);
    }
}
