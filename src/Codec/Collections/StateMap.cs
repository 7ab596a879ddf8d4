/*
 * Keeps decoded values under numeric keys and lets a change log alter them one at a time. Fill
 * loads entries in bulk and raises no events, whereas ReplaceAt and ReplayMapRemove each apply one
 * change and tell the handlers before the dictionary is touched. StateReplayer reaches these two
 * by walking the tree with GetNested and GetWireType. How a value is read or made is left to the
 * shared Kind of its type.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Plenk.Codec;
using Plenk.State;
using Plenk.State.Event;

namespace Plenk.Collections;

/// <summary>A map that the change log patches in place, key by key.</summary>
/// <remarks>
/// The order of the entries shows on screen, as the order of cards in a pile: a new key takes the slot that was
/// freed last, else it comes last. That is how Dictionary keeps its entries.
/// </remarks>
public sealed class StateMap<T> : StateNode, IReadOnlyDictionary<uint, T>, IStateType<StateMap<T>>
{
    private static StateFactory.Kind<T> Kind => StateFactory.Kind<T>.Default;

    private readonly Dictionary<uint, T> items = [];

    public StateMap(Place place = default, IEnumerable<KeyValuePair<uint, T>>? items = null) : base(place)
    {
        Kind.Validate();
        foreach (var (key, value) in items ?? [])
        {
            // Assigned rather than added, so a repeated key does not throw: the last value wins,
            // in the slot of the first.
            this.items[key] = value;
        }
    }

    public static StateMap<T> At(Place place) => new(place);
    public static StateMap<T> Deserialize(IReader reader, Place place = default) => Filled(new StateMap<T>(place), reader);

    public event EventHandler<FieldUpdateEventArgs<T, StateMap<T>>>? OnUpdate;
    public event EventHandler<MapInsertEventArgs<T, StateMap<T>>>? OnInsert;
    public event EventHandler<MapRemoveEventArgs<T, StateMap<T>>>? OnRemove;

    public void ClearUpdateHandlers() => OnUpdate = null;
    public void ClearInsertHandlers() => OnInsert = null;
    public void ClearRemoveHandlers() => OnRemove = null;

    public int Count => items.Count;
    public T this[uint key] => items[key];
    public Dictionary<uint, T>.KeyCollection Keys => items.Keys;
    public Dictionary<uint, T>.ValueCollection Values => items.Values;
    IEnumerable<uint> IReadOnlyDictionary<uint, T>.Keys => items.Keys;
    IEnumerable<T> IReadOnlyDictionary<uint, T>.Values => items.Values;
    public bool ContainsKey(uint key) => items.ContainsKey(key);
    public bool TryGetValue(uint key, [MaybeNullWhen(false)] out T value) => items.TryGetValue(key, out value);
    public Dictionary<uint, T>.Enumerator GetEnumerator() => items.GetEnumerator();
    IEnumerator<KeyValuePair<uint, T>> IEnumerable<KeyValuePair<uint, T>>.GetEnumerator() => items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();

    /// <summary>
    /// Answers alike for keys not yet present, because StateReplayer drops an update whose tag has
    /// no wire type, and an insert would be lost.
    /// </summary>
    public override WireType? GetWireType(uint tag) => Kind.WireType;
    public override IState? GetNested(uint tag) => items.TryGetValue(tag, out var value) ? value as IState : null;

    public override void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify)
    {
        // Decoded in full before any handler runs, so a failed read leaves the map as it was.
        var value = Kind.Read(ByteReader.Over(reader), new Place(this, tag));
        if (shouldNotify)
        {
            if (items.TryGetValue(tag, out var old))
            {
                Raise(OnUpdate, this, tag, value, old);
            }
            else
            {
                OnInsert?.Invoke(this, new(tag, value, this));
            }
        }
        items[tag] = value;
    }

    public override void ReplayMapRemove(uint key)
    {
        if (!items.TryGetValue(key, out var value))
        {
            // A missing key throws here, unlike a path that leads nowhere, which StateReplayer
            // drops.
            throw new KeyNotFoundException();
        }
        OnRemove?.Invoke(this, new(key, value, this));
        items.Remove(key);
    }

    public override void Fill(ByteReader reader, bool shouldNotify)
    {
        var kind = Kind;
        while (!Reader.EndOfStream(reader))
        {
            uint key = Reader.ReadKey(reader).Tag;
            // Existing entries are not cleared, and a key that comes twice keeps its last value.
            // The place carries the key, from which a node derives its path.
            items[key] = kind.ReadNested(reader, new Place(this, key));
        }
    }
}
