/*
 * Holds bytes in a private list and hands the list operations straight to it, without raising an
 * event. Filling takes everything the reader has left, while a patch by tag is refused, so single
 * bytes cannot be replaced from the wire.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Plenk.Codec;
using Plenk.State;

namespace Plenk.Builtins;

/// <summary>Raw bytes. They change as a list, or when the field holding them gets new ones.</summary>
public sealed class Bytes : StateNode, IList<byte>, IReadOnlyList<byte>, IStateType<Bytes>
{
    private readonly List<byte> items;

    /// <summary>
    /// The bytes are copied, so later changes to the source do not reach this node; null gives an
    /// empty list.
    /// </summary>
    public Bytes(Place place = default, IEnumerable<byte>? bytes = null) : base(place) =>
        items = bytes == null ? [] : [.. bytes];

    public static Bytes At(Place place) => new(place);
    public static Bytes Deserialize(IReader reader, Place place = default) => Filled(new Bytes(place), reader);

    public new Path Path
    {
        get => base.Path;
        set => base.Path = value;
    }

    public int Count => items.Count;
    public bool IsReadOnly => false;

    public byte this[int index]
    {
        get => items[index];
        set => items[index] = value;
    }

    public void Add(byte item) => items.Add(item);
    public void AddRange(IEnumerable<byte> bytes) => items.AddRange(bytes);
    public void Insert(int index, byte item) => items.Insert(index, item);
    public bool Remove(byte item) => items.Remove(item);
    public void RemoveAt(int index) => items.RemoveAt(index);
    public void Clear() => items.Clear();
    public int IndexOf(byte item) => items.IndexOf(item);
    public bool Contains(byte item) => items.Contains(item);
    public void CopyTo(byte[] array, int arrayIndex) => items.CopyTo(array, arrayIndex);
    public IEnumerator<byte> GetEnumerator() => items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();

    public override void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify) =>
        throw new NotSupportedException();

    /// <summary>
    /// No length is read here, so the reader must end where the value ends. The bytes are appended:
    /// a node with 1, 2 that reads 3 holds 1, 2, 3.
    /// </summary>
    public override void Fill(ByteReader reader, bool shouldNotify) => items.AddRange(Reader.ReadToEnd(reader));
}
