using System;
using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu;

public sealed partial class GameServerAPI
{
    private static readonly Dictionary<Type, List<(Delegate callback, Action<ResponseData, ResponseData> wrapper)>> stateChangeListeners = [];

    public delegate void OnActionEvent(FluxAction action);

    private static event OnActionEvent eventActionRequest;

    private static event OnActionEvent eventActionResponse;

    /// <summary>Tells the owner, for as long as it is there, of each change of a state: what it was and what it is.</summary>
    public static void On<T>(Component owner, Action<T, T> react)
        where T : ResponseData
    {
        RegisterStateChangeEvent(react);
        owner.WhenGone(() => UnregisterStateChangeEvent(react));
    }

    /// <summary>Calls back with the state before and after each change. Only changes of exactly this class count.</summary>
    public static void RegisterStateChangeEvent<T>(Action<T, T> callback)
        where T : ResponseData =>
        ListenersOf(typeof(T)).Add((callback, (before, after) => callback(before as T, after as T)));

    public static void UnregisterStateChangeEvent<T>(Action<T, T> callback)
        where T : ResponseData =>
        ListenersOf(typeof(T)).RemoveAll(listener => listener.callback.Equals(callback));

    public static void UnregisterStateChangeEventAll() => stateChangeListeners.Clear();

    /// <summary>Announces a state that was changed in place.</summary>
    public static void DispatchStateChanged(ResponseData data) => DispatchStateChanged(data, data);

    public static void DispatchStateChanged(ResponseData oldData, ResponseData newData)
    {
        if (oldData != null)
        {
            StateChange(oldData, newData);
        }
    }

    /// <summary>Called just before an action's request is made.</summary>
    public static void RegisterActionRequestEvent(OnActionEvent listener) => eventActionRequest += listener;

    public static void UnregisterActionRequestEvent(OnActionEvent listener) => eventActionRequest -= listener;

    public static void UnregisterActionRequestEventAll() => eventActionRequest = null;

    /// <summary>Called when the reply or the failure is on the action, before the states follow it.</summary>
    public static void RegisterActionResponsedEvent(OnActionEvent listener) => eventActionResponse += listener;

    public static void UnregisterActionResponsedEvent(OnActionEvent listener) => eventActionResponse -= listener;

    public static void UnregisterActionResponsedEventAll() => eventActionResponse = null;

    private static void RemoveAllListeners()
    {
        UnregisterStateChangeEventAll();
        UnregisterActionRequestEventAll();
        UnregisterActionResponsedEventAll();
    }

    private static void StateChange(ResponseData oldData, ResponseData newData)
    {
        var type = (oldData ?? newData)?.GetType();
        if (type == null || !stateChangeListeners.TryGetValue(type, out var listeners))
        {
            return;
        }
        Logger.Info($"Dispatch state changed <{type.Name}>");
        foreach (var listener in listeners.ToArray())
        {
            CallQueue.Guard(() => listener.wrapper(oldData, newData));
        }
    }

    private static List<(Delegate callback, Action<ResponseData, ResponseData> wrapper)> ListenersOf(Type type)
    {
        if (!stateChangeListeners.TryGetValue(type, out var listeners))
        {
            stateChangeListeners[type] = listeners = [];
        }
        return listeners;
    }
}
