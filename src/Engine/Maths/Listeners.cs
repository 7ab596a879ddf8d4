using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Lets a template bind without knowing the kind of value.</summary>
internal interface IListeners
{
    /// <summary>What listeners are told; null for nothing.</summary>
    Type? ValueType { get; }

    void BindCall(Action<object?> listener);
}

/// <summary>
/// Who wants to hear of something, such as a click. What a template bound stays when code removes all listeners.
/// The list may change while it is called; a listener that fails stops no other.
/// </summary>
public sealed class Listeners<T> : IListeners
{
    private Action<T>[] bound = [];
    private Action<T>[] added = [];

    public int Count => bound.Length + added.Length;

    public void Add(Action<T> listener) => added = [.. added, listener];

    /// <summary>Until the owner goes.</summary>
    public void Add(Component owner, Action<T> listener)
    {
        Add(listener);
        owner.WhenGone(() => Remove(listener));
    }

    /// <summary>Removes one; listeners are equal by object and method.</summary>
    public void Remove(Action<T> listener)
    {
        int index = Array.IndexOf(added, listener);
        if (index >= 0)
        {
            added = [.. added[..index], .. added[(index + 1)..]];
        }
    }

    /// <summary>Removes all that code added.</summary>
    public void RemoveAll() => added = [];

    /// <summary>For templates: a listener that <see cref="RemoveAll"/> leaves alone.</summary>
    public void Bind(Action<T> listener) => bound = [.. bound, listener];

    Type? IListeners.ValueType => typeof(T);

    void IListeners.BindCall(Action<object?> listener) => Bind(value => listener(value));

    public void Invoke(T value)
    {
        Call(bound, value);
        Call(added, value);
    }

    private static void Call(Action<T>[] listeners, T value)
    {
        foreach (var listener in listeners)
        {
            try { listener(value); }
            catch (Exception e) { EngineLog.Exception(e, "A listener failed"); }
        }
    }
}

/// <summary>The same without a value.</summary>
public sealed class Listeners : IListeners
{
    private readonly Listeners<bool> list = new();
    private readonly List<(Action Own, Action<bool> Listed)> added = [];

    public int Count => list.Count;

    public void Add(Action listener)
    {
        Action<bool> listed = _ => listener();
        added.Add((listener, listed));
        list.Add(listed);
    }

    /// <summary>Until the owner goes.</summary>
    public void Add(Component owner, Action listener)
    {
        Add(listener);
        owner.WhenGone(() => Remove(listener));
    }

    public void Remove(Action listener)
    {
        int index = added.FindIndex(a => a.Own == listener);
        if (index < 0)
        {
            return;
        }
        list.Remove(added[index].Listed);
        added.RemoveAt(index);
    }

    public void RemoveAll()
    {
        added.Clear();
        list.RemoveAll();
    }

    public void Bind(Action listener) => list.Bind(_ => listener());

    Type? IListeners.ValueType => null;

    void IListeners.BindCall(Action<object?> listener) => list.Bind(_ => listener(null));

    public void Invoke() => list.Invoke(true);
}
