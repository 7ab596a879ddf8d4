/*
 * Routes pointer events to components by the interfaces they implement. Find climbs from an object
 * through its parents to the first that handles a kind, and Tell delivers the event to the
 * components of one object without climbing further. Both rest on the same private test, which
 * matches the kind to an interface and then lets IPointerClaims decline it. Call casts without
 * checking, so it depends on that test having passed.
 */
using System;

namespace Engine;

/// <summary>Finds who handles a kind of pointer event, and tells him.</summary>
public static class PointerHandlers
{
    /// <summary>Something is clicked. Told before it is, since the click may close it.</summary>
    public static event Action<SceneObject>? Clicking;

    /// <summary>The nearest object, from this one upwards, that handles the kind.</summary>
    public static SceneObject? Find(SceneObject? from, PointerKind kind)
    {
        for (var at = from.OrNull(); at is not null; at = at.Parent)
        {
            if (Handles(at, kind))
            {
                return at;
            }
        }
        return null;
    }

    public static bool Handles(SceneObject at, PointerKind kind)
    {
        var components = at.Components;
        for (int i = 0; i < components.Count; i++)
        {
            // A component that isn't running doesn't count, so an object whose only handler is
            // stopped lets Find go on to its parent.
            if (components[i].IsRunning && Handles(components[i], kind))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Tells all components of an object that handle the kind.</summary>
    public static void Tell(SceneObject? at, PointerKind kind, PointerEvent pointer)
    {
        if (at.IsMissing())
        {
            return;
        }
        if (kind == PointerKind.Click)
        {
            // Raised for any object that isn't missing, even when none of its components handles
            // clicks.
            Clicking?.Invoke(at);
        }
        var components = at.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            // Tested anew for each component, since a handler called earlier in this loop may have
            // changed the state of the later ones.
            if (!component.IsCreated || !component.IsRunning || !Handles(component, kind))
            {
                continue;
            }
            // The try lies inside the loop, so a handler that throws is logged and the components
            // after it still hear of the event.
            try
            {
                Call(component, kind, pointer);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, $"{component.GetType().Name} on \"{at.Name}\" and the pointer");
            }
        }
    }

    /// <summary>
    /// Claims is asked only after the interface matched. A component with IDrag whose Claims(Drag)
    /// gives false doesn't handle Drag, and Find moves on upwards. Scroll is the one kind left for
    /// the default.
    /// </summary>
    private static bool Handles(Component component, PointerKind kind) => kind switch
    {
        PointerKind.Enter => component is IPointerEnter,
        PointerKind.Exit => component is IPointerExit,
        PointerKind.Down => component is IPointerDown,
        PointerKind.Up => component is IPointerUp,
        PointerKind.Click => component is IPointerClick,
        PointerKind.PotentialDrag => component is IPotentialDrag,
        PointerKind.BeginDrag => component is IBeginDrag,
        PointerKind.Drag => component is IDrag,
        PointerKind.EndDrag => component is IEndDrag,
        _ => component is IScroll,
    } && (component is not IPointerClaims claims || claims.Claims(kind));

    /// <summary>
    /// Must pair each kind with the same interface as the test above. A kind added to only one of
    /// the two switches would fall into the Scroll case of the other.
    /// </summary>
    private static void Call(Component component, PointerKind kind, PointerEvent pointer)
    {
        switch (kind)
        {
            case PointerKind.Enter: ((IPointerEnter)component).OnPointerEnter(pointer); break;
            case PointerKind.Exit: ((IPointerExit)component).OnPointerExit(pointer); break;
            case PointerKind.Down: ((IPointerDown)component).OnPointerDown(pointer); break;
            case PointerKind.Up: ((IPointerUp)component).OnPointerUp(pointer); break;
            case PointerKind.Click: ((IPointerClick)component).OnPointerClick(pointer); break;
            case PointerKind.PotentialDrag: ((IPotentialDrag)component).OnPotentialDrag(pointer); break;
            case PointerKind.BeginDrag: ((IBeginDrag)component).OnBeginDrag(pointer); break;
            case PointerKind.Drag: ((IDrag)component).OnDrag(pointer); break;
            case PointerKind.EndDrag: ((IEndDrag)component).OnEndDrag(pointer); break;
            default: ((IScroll)component).OnScroll(pointer); break;
        }
    }
}
