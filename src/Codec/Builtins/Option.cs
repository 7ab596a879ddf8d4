/*
 * Holds a flag and a value, and fills both from the wire, where an empty body means none and
 * anything else is read as the value. It raises no events and refuses patches by tag.
 */
using System;
using System.Collections.Generic;
using Plenk.Codec;
using Plenk.State;

namespace Plenk.Builtins;

/// <summary>An optional value that changes only when the field holding it gets a new one. On the wire none is empty.</summary>
public sealed class Option<T> : StateNode, IStateType<Option<T>>
{
    private static StateFactory.Kind<T> Kind => StateFactory.Kind<T>.Default;

    public Option(Place place = default) : base(place) { }

    /// <summary>
    /// The flag decides, not the value: a null handed in here still makes a some.
    /// </summary>
    public Option(Place place, T value) : base(place)
    {
        IsSome = true;
        ValueOrDefault = value;
    }

    public static Option<T> None(Place place = default) => new(place);
    public static Option<T> Some(Place place, T value) => new(place, value);
    public static implicit operator Option<T>(T value) => new(default, value);
    public static Option<T> At(Place place) => new(place);
    public static Option<T> Deserialize(IReader reader, Place place = default) => Filled(new Option<T>(place), reader);

    public new Path Path
    {
        get => base.Path;
        set => base.Path = value;
    }

    public bool IsSome { get; set; }
    public bool IsNone => !IsSome;
    public T? ValueOrDefault { get; set; }

    public bool Is(T value) => IsSome && EqualityComparer<T?>.Default.Equals(ValueOrDefault, value);

    public override string ToString() => IsSome ? $"Some({ValueOrDefault})" : "None";

    public override void ReplaceAt(uint tag, WireType wireType, IReader reader, bool shouldNotify) =>
        throw new NotSupportedException();

    public override void Fill(ByteReader reader, bool shouldNotify)
    {
        // Leaves the node as it is, which for a new one is none.
        if (Reader.EndOfStream(reader))
        {
            return;
        }
        ValueOrDefault = Kind.ReadNested(reader, new Place(this, 0));
        // Set last, so a failed read does not turn a new node into a some.
        IsSome = true;
    }
}
