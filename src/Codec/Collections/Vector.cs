/*
 * Stores list elements in an array that may be longer than the list, with Count marking the used
 * part. Fill appends decoded elements and grows the array, while the reading members go through
 * Items or pass Count, so unused slots stay hidden. Single changes are not taken: ReplaceAt
 * throws, and push and pop throw in the base class.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Plenk.Codec;
using Plenk.State;

namespace Plenk.Collections;

/// <summary>A list that changes only when the field holding it gets a new one.</summary>
[CollectionBuilder(typeof(ListBuilder), nameof(ListBuilder.Vector))]
public sealed class Vector<T> : StateNode, IReadOnlyList<T>, IStateType<Vector<T>>
{
    private static StateFactory.Kind<T> Kind => StateFactory.Kind<T>.Default;

    private T[] items;

    public Vector(Place place = default, IEnumerable<T>? items = null) : base(place)
    {
        Kind.Validate();
        this.items = items == null ? [] : [.. items];
        Count = this.items.Length;
    }

    public static Vector<T> At(Place place) => new(place);
    public static Vector<T> Deserialize(IReader reader, Place place = default) => Filled(new Vector<T>(place), reader);

    public int Count { get; private set; }
    public T this[int index] => Items[index];
    /// <summary>
    /// Bounded by Count, else looking for 0 in a list of numbers could hit an unused slot.
    /// </summary>
    public int IndexOf(T item) => Array.IndexOf(items, item, 0, Count);
    public bool Contains(T item) => IndexOf(item) >= 0;
    public ArraySegment<T>.Enumerator GetEnumerator() => Items.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private ArraySegment<T> Items => new(items, 0, Count);

    public override void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify) =>
        throw new NotSupportedException();

    public override void Fill(ByteReader reader, bool shouldNotify)
    {
        var kind = Kind;
        while (!Reader.EndOfStream(reader))
        {
            if (Count == items.Length)
            {
                // From an empty list the capacity goes 0, 2, 4, 8; the minimum of 2 is needed
                // because doubling 0 gives 0.
                Array.Resize(ref items, Math.Max(2, 2 * Count));
            }
            items[Count] = kind.ReadNested(reader, new Place(this, (uint)Count));
            Count++;
        }
    }
}
