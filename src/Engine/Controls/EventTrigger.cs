/*
 * Turns pointer callbacks into listener lists kept per kind of event. On hands out the list of a
 * kind, each OnX method passes its event through Tell to that list, and Claims answers from the
 * same lists and from the methods a derived class overrides. What a class overrides is looked up
 * once per type and shared by all instances.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>Pointer events as listeners. It claims only the kinds that somebody listens to or a derived class handles.</summary>
public class EventTrigger : Component, IPointerClaims, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick,
    IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private static readonly Dictionary<Type, PointerKind[]> Overridden = [];

    private readonly Dictionary<PointerKind, Listeners<PointerEvent>> entries = [];

    /// <summary>
    /// The list is made on first request and stays; while it is empty, it claims nothing.
    /// </summary>
    public Listeners<PointerEvent> On(PointerKind kind)
    {
        if (!entries.TryGetValue(kind, out var listeners))
        {
            entries[kind] = listeners = new();
        }
        return listeners;
    }

    public virtual bool Claims(PointerKind kind) =>
        entries.TryGetValue(kind, out var listeners) && listeners.Count > 0 || Array.IndexOf(OverriddenBy(GetType()), kind) >= 0;

    private static PointerKind[] OverriddenBy(Type type)
    {
        if (!Overridden.TryGetValue(type, out var kinds))
        {
            // The method's name is built from the kind, so Click gives OnPointerClick and Drag
            // gives OnDrag. Kinds up to Click need the longer prefix, so the enum's order and
            // names must match these public methods; a kind without one throws here. An override
            // is declared by a class other than EventTrigger.
            Overridden[type] = kinds = [.. Enum.GetValues<PointerKind>().Where(kind =>
                type.GetMethod((kind <= PointerKind.Click ? "OnPointer" : "On") + kind, [typeof(PointerEvent)])!.DeclaringType != typeof(EventTrigger))];
        }
        return kinds;
    }

    /// <summary>
    /// An override that doesn't call the base method keeps the event from the listeners.
    /// </summary>
    public virtual void OnPointerEnter(PointerEvent pointer) => Tell(PointerKind.Enter, pointer);
    public virtual void OnPointerExit(PointerEvent pointer) => Tell(PointerKind.Exit, pointer);
    public virtual void OnPointerDown(PointerEvent pointer) => Tell(PointerKind.Down, pointer);
    public virtual void OnPointerUp(PointerEvent pointer) => Tell(PointerKind.Up, pointer);
    public virtual void OnPointerClick(PointerEvent pointer) => Tell(PointerKind.Click, pointer);
    public virtual void OnPotentialDrag(PointerEvent pointer) => Tell(PointerKind.PotentialDrag, pointer);
    public virtual void OnBeginDrag(PointerEvent pointer) => Tell(PointerKind.BeginDrag, pointer);
    public virtual void OnDrag(PointerEvent pointer) => Tell(PointerKind.Drag, pointer);
    public virtual void OnEndDrag(PointerEvent pointer) => Tell(PointerKind.EndDrag, pointer);
    public virtual void OnScroll(PointerEvent pointer) => Tell(PointerKind.Scroll, pointer);

    private void Tell(PointerKind kind, PointerEvent pointer)
    {
        if (entries.TryGetValue(kind, out var listeners))
        {
            listeners.Invoke(pointer);
        }
    }
}
