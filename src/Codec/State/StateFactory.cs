/*
 * Turns a type parameter into a way of reading and making its values. The work is in Kind, which
 * exists once per type and decides in its constructor between two delegates: one that makes an
 * empty node, one that reads a primitive. The public reading methods pick the Kind and wrap the
 * reader, while StateMap and Vector use Kind directly. An unsupported type leaves both delegates
 * null, which Validate reports early and ReadPrimitive on the first read.
 */
using System;
using System.Collections.Generic;
using Plenk.Codec;

namespace Plenk.State;

/// <summary>
/// Reads and makes values of a type that is only known as a type parameter: the elements of lists and maps
/// and optional values. They are numbers, booleans, texts or nodes.
/// </summary>
public static class StateFactory
{
    /// <summary>
    /// Each method must take an IReader and return exactly the key's type, because Kind casts the
    /// delegate back to that signature.
    /// </summary>
    private static readonly Dictionary<Type, Delegate> Primitives = new()
    {
        [typeof(byte)] = Reader.ReadByte,
        [typeof(ushort)] = Reader.ReadUInt16,
        [typeof(uint)] = Reader.ReadUInt32,
        [typeof(ulong)] = Reader.ReadUInt64,
        [typeof(sbyte)] = Reader.ReadSByte,
        [typeof(short)] = Reader.ReadInt16,
        [typeof(int)] = Reader.ReadInt32,
        [typeof(long)] = Reader.ReadInt64,
        [typeof(bool)] = Reader.ReadBoolean,
        [typeof(string)] = Reader.ReadString,
    };

    public static bool IsStateType(Type type) => typeof(IState).IsAssignableFrom(type);

    public static bool IsPrimitiveType(Type type) => Primitives.ContainsKey(type);

    public static void ValidateType(Type type)
    {
        if (!IsStateType(type) && !IsPrimitiveType(type))
        {
            throw new InvalidOperationException($"{type.FullName} is expected to be a primitive or an IState type.");
        }
    }

    /// <summary>An empty node, or the default of a primitive type.</summary>
    public static T? Construct<T>(Place place) => Kind<T>.Default.Construct(place);

    /// <summary>A value that fills the reader.</summary>
    public static T Deserialize<T>(IReader reader, Place place) => Kind<T>.Default.Read(ByteReader.Over(reader), place);

    /// <summary>
    /// Throws for node types, as their Kind has no primitive reader.
    /// </summary>
    public static T DeserializePrimitive<T>(IReader reader) => Kind<T>.Default.ReadPrimitive(ByteReader.Over(reader));

    public static T DeserializeState<T>(IReader reader, Place place) where T : StateNode, IStateType<T> =>
        Deserialize<T>(reader, place);

    public static T Deserialize<T>(IReader reader, Path path, uint tag) => Deserialize<T>(reader, path.GetNested(tag));

    /// <summary>A value among others: nodes and texts stand behind their length.</summary>
    public static T DeserializeNested<T>(IReader reader, Path path, uint tag) =>
        Kind<T>.Default.ReadNested(ByteReader.Over(reader), path.GetNested(tag));

    /// <summary>How values of one type are read and made.</summary>
    internal sealed class Kind<T>
    {
        public static readonly Kind<T> Default = new();

        private readonly Func<Place, T>? newNode;
        private readonly Func<IReader, T>? readPrimitive;
        private readonly bool isSized;

        private Kind()
        {
            if (IsStateType(typeof(T)))
            {
                // The lookup by reflection runs once per type; later nodes come from the delegate.
                // A node type needs a public static At that takes a Place, or its Kind cannot be
                // built.
                newNode = typeof(T).GetMethod(nameof(IStateType<StateNode>.At), [typeof(Place)])!.CreateDelegate<Func<Place, T>>();
            }
            else
            {
                // Stays null for an unsupported type instead of throwing, so that Validate can
                // name the type in its message.
                readPrimitive = (Func<IReader, T>?)Primitives.GetValueOrDefault(typeof(T));
            }
            WireType = newNode != null ? WireType.Sized : WireType.Varint;
            isSized = newNode != null || typeof(T) == typeof(string);
        }

        public WireType WireType { get; }

        public void Validate()
        {
            if (newNode == null && readPrimitive == null)
            {
                ValidateType(typeof(T));
            }
        }

        public T? Construct(Place place) => newNode != null ? newNode(place) : default;

        public T Read(ByteReader reader, Place place)
        {
            if (newNode == null)
            {
                return ReadPrimitive(reader);
            }
            // Fill reads up to the reader's end, so the caller must have narrowed the reader to
            // this one value.
            var node = newNode(place);
            ((StateNode)(object)node!).Fill(reader, shouldNotify: false);
            return node;
        }

        public T ReadPrimitive(ByteReader reader) => readPrimitive != null
            ? readPrimitive(reader)
            : throw new NotSupportedException($"`{typeof(T).FullName}` deserialization is not supported.");

        public T ReadNested(ByteReader reader, Place place)
        {
            if (!isSized)
            {
                return Read(reader, place);
            }
            // With a size of 3 and the offset then at 11, Enter sets the end to 14, and Leave
            // moves the offset to 14 and restores the outer end, even if Read left bytes over.
            int outerEnd = reader.Enter();
            var value = Read(reader, place);
            reader.Leave(outerEnd);
            return value;
        }
    }
}
