using System;
using System.Collections.Generic;

namespace Core;

public interface IPool<T>
{
    T Get();

    void Release(T item);

    void Clear();
}

/// <summary>Keeps items that are not in use, and hands the one out that waited longest.</summary>
public class Pool<T>(Func<T> createItem) : IPool<T>
{
    private readonly Queue<T> _items = [];

    public Action<T>? ActionOnInit;
    public Action<T>? ActionOnRelease;
    public Action<T>? ActionOnDestroy;

    /// <summary>Makes items until so many wait.</summary>
    public void Populate(int capacity)
    {
        while (_items.Count < capacity)
        {
            _items.Enqueue(createItem());
        }
    }

    public virtual T Get()
    {
        var item = _items.TryDequeue(out var idle) ? idle : createItem();
        ActionOnInit?.Invoke(item);
        return item;
    }

    public virtual void Release(T item)
    {
        ActionOnRelease?.Invoke(item);
        _items.Enqueue(item);
    }

    public void Release(IEnumerable<T> items)
    {
        foreach (var item in items)
        {
            Release(item);
        }
    }

    public virtual void Clear()
    {
        foreach (var item in _items)
        {
            ActionOnDestroy?.Invoke(item);
        }
        _items.Clear();
    }
}

public class SimplePool<T>() : Pool<T>(() => new T())
    where T : new();

/// <summary>Lists that are used again, so that a refresh makes no new ones.</summary>
public static class ListPool<T>
{
    private static readonly Queue<List<T>> _queues = [];

    public static List<T> Get() => _queues.TryDequeue(out var list) ? list : [];

    public static void Release(List<T> list)
    {
        list.Clear();
        _queues.Enqueue(list);
    }
}
