/*
 * Mirrors a list whose changes arrive as replayed steps: ReplaceAt swaps an element,
 * ReplayListPush and ReplayListPop work at the end, and Fill reads whole contents. Elements read
 * from the wire are built with this list and their index as their place, which stays right because
 * nothing is inserted or removed in the middle. The replayed steps call their listeners before the
 * list changes, so a handler sees the old contents.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Plenk.Codec;
using Plenk.State;
using Plenk.State.Event;

namespace Plenk.Collections;

/// <summary>A list that the change log patches in place: it replaces elements, and adds and removes them at the end.</summary>
[CollectionBuilder(typeof(ListBuilder), nameof(ListBuilder.StateList))]
public sealed class StateList<T> : StateNode, IReadOnlyList<T>, IStateType<StateList<T>>
{
    private static StateFactory.Kind<T> Kind => StateFactory.Kind<T>.Default;

    private readonly List<T> items;

    public StateList(Place place = default, IEnumerable<T>? items = null) : base(place)
    {
        Kind.Validate();
        this.items = items == null ? [] : [.. items];
    }

    public static StateList<T> At(Place place) => new(place);
    public static StateList<T> Deserialize(IReader reader, Place place = default) => Filled(new StateList<T>(place), reader);

    public event EventHandler<FieldUpdateEventArgs<T, StateList<T>>>? OnUpdate;
    public event EventHandler<ListPushEventArgs<T, StateList<T>>>? OnPush;
    public event EventHandler<ListPopEventArgs<T, StateList<T>>>? OnPop;

    public void ClearUpdateHandlers() => OnUpdate = null;
    public void ClearPushHandlers() => OnPush = null;
    public void ClearPopHandlers() => OnPop = null;

    public int Count => items.Count;
    public T this[int index] => items[index];
    public int IndexOf(T item) => items.IndexOf(item);
    public bool Contains(T item) => items.Contains(item);
    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();

    /// <summary>
    /// All elements have one type, so the tag, which is the index, makes no difference and is not
    /// checked.
    /// </summary>
    public override WireType? GetWireType(uint tag) => Kind.WireType;

    public override IState? GetNested(uint tag)
    {
        if (tag < Count)
        {
            // Null for plain elements such as int, which have nothing inside to patch.
            return items[(int)tag] as IState;
        }
        Console.Error($"StateList<{typeof(T).FullName}>: Invalid index {tag}, count {Count}");
        return null;
    }

    public override void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify)
    {
        // Checked before anything is read: with 3 elements the tags 0 to 2 pass.
        if (tag >= Count)
        {
            throw new IndexOutOfRangeException();
        }
        var item = Kind.Read(ByteReader.Over(reader), new Place(this, tag));
        if (shouldNotify)
        {
            Raise(OnUpdate, this, tag, item, items[(int)tag]);
        }
        items[(int)tag] = item;
    }

    public override void ReplayListPush(IReader reader)
    {
        // The index the element will have once it is added: with 3 elements in the list it is 3.
        uint index = (uint)Count;
        var item = Kind.Read(ByteReader.Over(reader), new Place(this, index));
        OnPush?.Invoke(this, new(index, item, this));
        items.Add(item);
    }

    public override void ReplayListPop()
    {
        if (Count < 1)
        {
            throw new InvalidOperationException("Cannot pop from an empty `StateList`.");
        }
        int index = Count - 1;
        // The element is still in the list while the handlers run, and a handler that throws keeps
        // it there.
        OnPop?.Invoke(this, new((uint)index, items[index], this));
        items.RemoveAt(index);
    }

    public override void Fill(ByteReader reader, bool shouldNotify)
    {
        var kind = Kind;
        while (!Reader.EndOfStream(reader))
        {
            // The count grows with each element, so a new list numbers them 0, 1, 2. They are
            // added behind what is there, and no push is reported.
            items.Add(kind.ReadNested(reader, new Place(this, (uint)items.Count)));
        }
    }
}
