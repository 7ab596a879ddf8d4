/*
 * Holds either none or some as a nested node, with a tag that says which. A whole value and a new
 * case both go through Take, which builds the case aside, tells listeners and only then swaps it
 * in. Some keeps its value in F0 and replaces it in a Take of its own, so the value can change
 * while the case stays.
 */
using System;
using System.Collections.Generic;
using Plenk.Codec;
using Plenk.State;
using Plenk.State.Event;

namespace Plenk.Builtins;

/// <summary>An optional value that the change log can patch in place: a union of none and some.</summary>
public sealed class Maybe<T> : StateNode, IEnumState, IStateType<Maybe<T>>
{
    private static StateFactory.Kind<T> Kind => StateFactory.Kind<T>.Default;

    public const uint NoneTag = 0;
    public const uint SomeTag = 1;

    private IState? variant;

    public Maybe(Place place = default) : base(place) => Kind.Validate();

    public Maybe(Place place, T value) : this(place)
    {
        Tag = SomeTag;
        variant = new Some(new Place(this, SomeTag)) { F0 = value };
    }

    public static implicit operator Maybe<T>(T value) => new(default, value);
    public static Maybe<T> At(Place place) => new(place);
    public static Maybe<T> Deserialize(IReader reader, Place place = default) => Filled(new Maybe<T>(place), reader);

    /// <summary>
    /// Shared by all nodes of the same T; the sender tells which one changes.
    /// </summary>
    public static event EventHandler<VariantUpdateEventArgs<Maybe<T>>>? OnUpdate;
    public static void ClearUpdateHandlers() => OnUpdate = null;

    public new Path Path
    {
        get => base.Path;
        set => base.Path = value;
    }

    /// <summary>
    /// Goes with Variant: GetNested looks at the tag but IsSome at the variant, so code that sets
    /// one must set the other.
    /// </summary>
    public uint Tag { get; set; }

    public IState Variant
    {
        get => variant ??= new None(new Place(this, NoneTag));
        set => variant = value;
    }

    /// <summary>
    /// A null variant is a none not built yet, so this asks the field and builds nothing.
    /// </summary>
    public bool IsSome => variant is Some;
    public bool IsNone => Variant is None;
    public Some? SomeVariant => variant as Some;
    public None? NoneVariant => Variant as None;
    public T? ValueOrDefault => variant is Some some ? some.F0 : default;

    /// <summary>
    /// None equals no value, not even a default: for an int, a none compared with 0 gives false.
    /// </summary>
    public bool Is(T value) => variant is Some some && EqualityComparer<T?>.Default.Equals(some.F0, value);
    public bool Is(Maybe<T> other) => other.variant is Some some ? Is(some.F0!) : !IsSome;

    public override WireType? GetWireType(uint tag) => tag <= SomeTag ? WireType.Sized : null;
    public override IState? GetNested(uint tag) => tag == Tag ? Variant : null;

    public override void Fill(ByteReader reader, bool shouldNotify) =>
        Take(Reader.ReadUInt32(reader), WireType.Sized, reader, shouldNotify);

    protected override bool Take(uint tag, WireType wireType, ByteReader reader, bool shouldNotify)
    {
        if (tag > SomeTag)
        {
            // An unknown case is read past and counts as taken; the old value stays.
            Reader.SkipToEnd(reader);
            return true;
        }
        var place = new Place(this, tag);
        StateNode value = tag == SomeTag ? new Some(place) : new None(place);
        // Filled before it is stored, so a failure while reading leaves the old case in place. It
        // is filled quietly, as the event below reports the whole case.
        value.Fill(reader, shouldNotify: false);
        if (shouldNotify)
        {
            // Raised before the swap, so during the call this node still holds the old case.
            OnUpdate?.Invoke(this, new(tag, value, Tag, Variant, this));
        }
        Tag = tag;
        variant = value;
        return true;
    }

    public sealed class None(Place place = default) : EmptyCase(place);

    public sealed class Some(Place place = default) : StateNode(place)
    {
        private bool isSet;

        public static event EventHandler<FieldUpdateEventArgs<T?, Some>>? OnF0Update;
        public static void ClearF0UpdateHandlers() => OnF0Update = null;
        public static void ClearUpdateHandlers() => OnF0Update = null;

        public T? F0
        {
            get
            {
                if (!isSet)
                {
                    // Stored through the setter, so the next read gets the same object and changes
                    // to it are kept.
                    F0 = Kind.Construct(new Place(this, 0));
                }
                return field;
            }
            internal set
            {
                field = value;
                isSet = true;
            }
        }

        public override WireType? GetWireType(uint tag) => tag == 0 ? Kind.WireType : null;
        public override IState? GetNested(uint tag) => tag == 0 ? F0 as IState : null;

        protected override bool Take(uint tag, WireType wireType, ByteReader reader, bool shouldNotify)
        {
            // Refused before anything is read, so the reader has not moved.
            if (tag != 0 || wireType != Kind.WireType)
            {
                return false;
            }
            var value = Kind.Read(ByteReader.Over(reader), new Place(this, 0));
            if (shouldNotify)
            {
                Raise(OnF0Update, this, 0, value, F0);
            }
            F0 = value;
            return true;
        }
    }
}
