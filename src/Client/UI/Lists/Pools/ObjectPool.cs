using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>Keeps objects that are not in use, and hands the one out that came back last.</summary>
public class ObjectPool<T>(Action<T> actionOnGet, Action<T> actionOnRelease)
    where T : class, new()
{
    private readonly Stack<T> _stack = [];

    /// <summary>All that it ever made.</summary>
    public int countAll { get; private set; }

    public int countActive => countAll - countInactive;

    public int countInactive => _stack.Count;

    public T Get()
    {
        if (!_stack.TryPop(out var element))
        {
            element = new();
            countAll++;
        }
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        if (_stack.TryPeek(out var last) && ReferenceEquals(last, element))
        {
            Log.Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        actionOnRelease?.Invoke(element);
        _stack.Push(element);
    }
}
