/*
 * Passes records to listeners by class. DataTypeCallback keeps one DataCallback for each class
 * listened to, and its Emit looks up the record's exact class and then Data itself. A listener for
 * a class in between, such as PersistentData, is therefore not reached.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Core;

/// <summary>
/// Without a type parameter, so that callbacks for different classes fit in one dictionary.
/// </summary>
public interface IDataCallback
{
    void Emit(Data data);
}

public sealed class DataCallback<T> : IDataCallback
    where T : Data
{
    private readonly List<Action<T>> _actions = [];

    public void Add(Action<T> listener) => _actions.Add(listener);

    public void Remove(Action<T> listener) => _actions.Remove(listener);

    /// <summary>
    /// The record must be a T, which DataTypeCallback ensures by its choice of key. A listener
    /// removed during the round is still called in it, and one added waits for the next.
    /// </summary>
    public void Emit(Data data)
    {
        // A copy, because a listener may stop listening while it is called.
        foreach (var action in _actions.ToArray())
        {
            try
            {
                action?.Invoke((T)data);
            }
            catch (Exception exception)
            {
                // One failing listener is logged and the rest are still called.
                Log.Exception(exception);
            }
        }
    }
}

/// <summary>The listeners of one event. Those for the record's own class hear it first, then those for every record.</summary>
public sealed class DataTypeCallback
{
    private readonly Dictionary<Type, IDataCallback> _callbacks = [];

    /// <summary>Until the owner goes.</summary>
    public void On<T>(Component owner, Action<T> react)
        where T : Data
    {
        Connect(react);
        owner.WhenGone(() => Disconnect(react));
    }

    /// <summary>
    /// Connecting the same listener twice makes it run twice; each Disconnect takes one entry away.
    /// </summary>
    public void Connect<T>(Action<T> listener)
        where T : Data
    {
        if (!_callbacks.TryGetValue(typeof(T), out var callback))
        {
            _callbacks[typeof(T)] = callback = new DataCallback<T>();
        }
        ((DataCallback<T>)callback).Add(listener);
    }

    public void Disconnect<T>(Action<T> listener)
        where T : Data
    {
        if (_callbacks.TryGetValue(typeof(T), out var callback))
        {
            ((DataCallback<T>)callback).Remove(listener);
        }
    }

    public void Emit(Data data)
    {
        if (data == null)
        {
            return;
        }
        if (_callbacks.TryGetValue(data.GetType(), out var own))
        {
            own.Emit(data);
        }
        if (_callbacks.TryGetValue(typeof(Data), out var all))
        {
            all.Emit(data);
        }
    }
}
