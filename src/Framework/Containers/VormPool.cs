/*
 * Wraps a Pool, whose callbacks switch a widget's scene object on at Get and off at Release. The
 * widgets in use are listed in the order they were handed out, so that ReleaseActiveItems can take
 * them all back.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Core;

/// <summary>Widgets that are shown when they are handed out and hidden when they come back.</summary>
public class VormPool<T> : IPool<T>
    where T : Destroyable
{
    private readonly List<T> _activeItems = [];

    public VormPool(Func<T> createItem) =>
        Pool = new Pool<T>(createItem)
        {
            ActionOnInit = item => ObjectOf(item).Active = true,
            ActionOnRelease = item => ObjectOf(item).Active = false,
        };

    public Pool<T> Pool { get; }

    public IReadOnlyList<T> ActiveItems => _activeItems;

    public T Get()
    {
        var item = Pool.Get();
        // A reused widget would otherwise keep its old place among its siblings.
        ObjectOf(item).Transform.MoveLast();
        _activeItems.Add(item);
        return item;
    }

    public void Release(T item)
    {
        _activeItems.Remove(item);
        Pool.Release(item);
    }

    public void ReleaseActiveItems()
    {
        // Release removes from the active list, which would break a loop over that list itself, so
        // a pooled copy is walked.
        var items = ListPool<T>.Get();
        items.AddRange(_activeItems);
        foreach (var item in items)
        {
            Release(item);
        }
        ListPool<T>.Release(items);
    }

    /// <summary>The scene owns the widgets, so the pool can't forget them.</summary>
    public void Clear() => throw new NotSupportedException($"Take the widgets back with {nameof(ReleaseActiveItems)}.");

    /// <summary>
    /// Anything but a Component or Transform must be a SceneObject, or the cast throws.
    /// </summary>
    private static SceneObject ObjectOf(T item) => item switch
    {
        Component component => component.Owner,
        Transform transform => transform.Owner,
        _ => (SceneObject)(object)item,
    };
}
