/*
 * Lets an action be read and walked by a description instead of a class of its own.
 * DynamicActionInfo tells under which tags up to five lists of actions stand, and DynamicAction
 * keeps the tags and the lists in two arrays that share their index. ListAt turns a tag into that
 * index, on which both Take, which stores an arriving list, and GetNested, which hands one out,
 * depend.
 */
using System;
using System.Collections.Generic;
using Plenk.Codec;
using Plenk.Collections;
using Plenk.State;
using Plenk.State.Event;

namespace Tovren.State;

/// <summary>Describes an action that this program has no class for.</summary>
public class DynamicActionInfo
{
    public uint tag;

    // The tags of its lists of actions in playing order; negative for a list that it lacks.
    public int actions1Tag;
    public int actions2Tag;
    public int actions3Tag;
    public int actions4Tag;
    public int actions5Tag;
    public Dictionary<uint, WireType> wireTypes = [];
}

public sealed partial class Action
{
    /// <summary>An action whose lists stand where a description from the configuration says.</summary>
    public class DynamicAction : IAction
    {
        private const int Lists = 5;

        private readonly Vector<Action>[] actions = new Vector<Action>[Lists];
        private readonly int[] tags;

        public DynamicAction(DynamicActionInfo info, Place place = default) : base(place)
        {
            Info = info;
            tags = [info.actions1Tag, info.actions2Tag, info.actions3Tag, info.actions4Tag, info.actions5Tag];
            for (int i = 0; i < Lists; i++)
            {
                // A list that the description lacks still gets a vector, only without a place
                // under this action, so walking the lists needs no null test.
                actions[i] = new(tags[i] < 0 ? default : new Place(this, (uint)tags[i]));
            }
        }

        public static DynamicAction Deserialize(DynamicActionInfo info, IReader reader, Place place = default) =>
            Filled(new DynamicAction(info, place), reader);

        /// <summary>
        /// These events are static: a handler hears of every DynamicAction, whatever its
        /// description, and has to tell them apart by Info.
        /// </summary>
        public static event EventHandler<FieldUpdateEventArgs<Vector<Action>, DynamicAction>> OnActions1Update;
        public static event EventHandler<FieldUpdateEventArgs<Vector<Action>, DynamicAction>> OnActions2Update;
        public static event EventHandler<FieldUpdateEventArgs<Vector<Action>, DynamicAction>> OnActions3Update;
        public static event EventHandler<FieldUpdateEventArgs<Vector<Action>, DynamicAction>> OnActions4Update;
        public static event EventHandler<FieldUpdateEventArgs<Vector<Action>, DynamicAction>> OnActions5Update;

        public DynamicActionInfo Info { get; }
        public Vector<Action> Actions1 => actions[0];
        public Vector<Action> Actions2 => actions[1];
        public Vector<Action> Actions3 => actions[2];
        public Vector<Action> Actions4 => actions[3];
        public Vector<Action> Actions5 => actions[4];

        public override WireType? GetWireType(uint tag) => Info.wireTypes.TryGetValue(tag, out var wireType) ? wireType : null;

        public override IState GetNested(uint tag) => ListAt(tag) is >= 0 and var list ? actions[list] : null;

        /// <summary>
        /// False for a tag that belongs to no list or a wire type other than Sized; the reader is
        /// then left where it was.
        /// </summary>
        protected override bool Take(uint tag, WireType wireType, ByteReader reader, bool shouldNotify)
        {
            int list = ListAt(tag);
            if (list < 0 || wireType != WireType.Sized)
            {
                return false;
            }
            var value = Vector<Action>.Deserialize(reader, new Place(this, tag));
            if (shouldNotify)
            {
                // This has to come before the assignment below, since it passes on both the new
                // list and the one being replaced.
                Raise(UpdateHandlers(list), this, tag, value, actions[list]);
            }
            actions[list] = value;
            return true;
        }

        protected override void AddChildren(List<IState> list)
        {
            foreach (var children in actions)
            {
                AddAll(list, children);
            }
        }

        /// <summary>
        /// With the tags 3, 5, -1, -1, -1, tag 5 gives 1 and tag 4 gives -1. Should two lists share
        /// a tag, the first gets it.
        /// </summary>
        private int ListAt(uint tag) => Array.FindIndex(tags, own => own >= 0 && own == tag);

        private static EventHandler<FieldUpdateEventArgs<Vector<Action>, DynamicAction>> UpdateHandlers(int list) => list switch
        {
            0 => OnActions1Update,
            1 => OnActions2Update,
            2 => OnActions3Update,
            3 => OnActions4Update,
            _ => OnActions5Update,
        };
    }
}
