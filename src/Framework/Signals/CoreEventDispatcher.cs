/*
 * Keeps one combined delegate per event number: registering adds to it, removing subtracts from
 * it, and posting calls it with one argument. Number 0 takes no listeners.
 */
using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>Listeners by the number of an event.</summary>
public class CoreEventDispatcher
{
    private readonly Dictionary<int, Action<object?>?> _listeners = [];

    public void RegisterListener(int eventId, Action<object?> callback)
    {
        if (eventId != 0 && callback != null)
        {
            _listeners[eventId] = _listeners.GetValueOrDefault(eventId) + callback;
        }
    }

    public void RemoveListener(int eventId, Action<object?> callback)
    {
        if (eventId != 0 && callback != null && _listeners.TryGetValue(eventId, out var listeners))
        {
            // Taking out the last callback leaves null here; the entry itself goes at the next
            // PostEvent.
            _listeners[eventId] = listeners - callback;
        }
    }

    public void PostEvent(int eventId, object? param = null)
    {
        if (!_listeners.TryGetValue(eventId, out var listeners))
        {
            return;
        }
        if (listeners == null)
        {
            _listeners.Remove(eventId);
        }
        else
        {
            // A delegate never changes, so listeners added or removed during this call count only
            // from the next post.
            listeners(param);
        }
    }

    public void ClearAllListener() => _listeners.Clear();
}
