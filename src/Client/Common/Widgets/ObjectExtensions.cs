/*
 * Copies template objects below a chosen parent and empties lists of views. The CreateInstance
 * overloads all lead to the first one, which settles where the copy stands; the generic ones then
 * switch the copy on or off and return the components asked for. DestroyChildren clears the
 * caller's own list after destroying the objects or running a callback.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Makes and removes copies of template objects.</summary>
public static partial class ObjectExtensions
{
    /// <param name="worldPositionStays">The copy stands where the template stands; else it has the same place below its new parent.</param>
    public static SceneObject CreateInstance(this SceneObject template, Transform parent, bool worldPositionStays)
    {
        if (!worldPositionStays)
        {
            return template.Copy(parent?.Owner);
        }
        // The copy is first made beside the template, where the same local place is also the same
        // world place; the move to the new parent then keeps it.
        var copy = template.Copy(template.Parent);
        copy.Transform.SetParent(parent, keepWorldPlace: true);
        return copy;
    }

    public static SceneObject CreateInstance(this Transform template, Transform parent, bool worldPositionStays) =>
        template.Owner.CreateInstance(parent, worldPositionStays);

    public static T CreateInstance<T>(this SceneObject template, Transform parent, bool worldPositionStays, bool active = true)
        where T : class
    {
        var copy = template.CreateInstance(parent, worldPositionStays);
        // Set in either case, so a copy of a hidden template is switched on unless the caller
        // passes false.
        copy.Active = active;
        return copy.Get<T>();
    }

    public static (T1, T2) CreateInstance<T1, T2>(this SceneObject template, Transform parent, bool worldPositionStays, bool active = true)
        where T1 : class
        where T2 : class
    {
        // The Transform is asked for only as a way back to the copied object, from which the
        // components are then read.
        var first = template.CreateInstance<Transform>(parent, worldPositionStays, active).Owner;
        return (first.Get<T1>(), first.Get<T2>());
    }

    public static (T1, T2, T3) CreateInstance<T1, T2, T3>(this SceneObject template, Transform parent, bool worldPositionStays, bool active = true)
        where T1 : class
        where T2 : class
        where T3 : class
    {
        var copy = template.CreateInstance<Transform>(parent, worldPositionStays, active).Owner;
        return (copy.Get<T1>(), copy.Get<T2>(), copy.Get<T3>());
    }

    public static T CreateInstance<T>(this T template, Transform parent, bool worldPositionStays, bool active = true)
        where T : Component => template.Owner.CreateInstance<T>(parent, worldPositionStays, active);

    /// <summary>Destroys the objects of these views and empties the list.</summary>
    public static void DestroyChildren<T>(this List<T> views)
        where T : Component => views.DestroyChildren(view => view.ObjectOf()?.Destroy());

    /// <summary>Empties the list when the callback has taken care of each one.</summary>
    public static void DestroyChildren<T>(this List<T> views, Action<T> destroyCallback)
    {
        if (views == null)
        {
            return;
        }
        if (destroyCallback != null)
        {
            // The callback must not add to or remove from this list, since ForEach throws when the
            // list changes under it. Without a callback the list is only emptied.
            views.ForEach(destroyCallback);
        }
        views.Clear();
    }
}
