using System;
using System.Collections.Generic;
using Engine;

namespace Core;

/// <summary>
/// Carries events between parts that don't know each other: a signal is an object of a class of its own. Who listened last
/// hears first.
/// </summary>
public static class SignalHub
{
    /// <summary>Until the owner goes.</summary>
    public static void On<T>(Component owner, Action<T> react)
    {
        Bind(react);
        owner.WhenGone(() => UnBind(react));
    }

    /// <summary>For those who listen as long as the program runs, or sign off themselves.</summary>
    public static void Bind<T>(Action<T> callback) => Signal<T>.Subscribers.Add(callback);

    /// <summary>For the next signal only.</summary>
    public static void BindOnce<T>(Action<T> callback) => SignalProxyOnce<T>.Subscribers.Add(callback);

    /// <summary>Once a frame, with all signals of that frame. The list is used again: keep a copy, not the list.</summary>
    public static void BindIndirect<T>(Action<List<T>> callback) => SignalProxyIndirect<T>.Subscribers.Add(callback);

    public static void UnBind<T>(Action<T> callback)
    {
        Signal<T>.Subscribers.Remove(callback);
        SignalProxyOnce<T>.Subscribers.Remove(callback);
    }

    public static void UnBind<T>(Action<List<T>> callback) => SignalProxyIndirect<T>.Subscribers.Remove(callback);

    public static void Emit<T>(T signal) => Deliver(Signal<T>.Subscribers, signal);

    /// <summary>A listener that fails, binds or unbinds stops no other.</summary>
    internal static void Deliver<T>(List<Action<T>> subscribers, T signal)
    {
        for (var i = subscribers.Count - 1; i >= 0; i--)
        {
            if (i >= subscribers.Count)
            {
                continue;
            }
            try
            {
                subscribers[i]?.Invoke(signal);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, $"A listener of {typeof(T).Name} failed");
            }
        }
    }
}

internal static class Signal<T>
{
    public static readonly List<Action<T>> Subscribers = [];
}

internal static class SignalProxyOnce<T>
{
    public static readonly List<Action<T>> Subscribers = [];

    static SignalProxyOnce() => Signal<T>.Subscribers.Add(Receive);

    private static void Receive(T signal)
    {
        SignalHub.Deliver(Subscribers, signal);
        Subscribers.Clear();
    }
}

internal static class SignalProxyIndirect<T>
{
    public static readonly List<Action<List<T>>> Subscribers = [];
    private static List<T> _signals = [];
    private static List<T> _delivered = [];

    static SignalProxyIndirect()
    {
        Signal<T>.Subscribers.Add(signal => _signals.Add(signal));
        Runner.ScheduleLateUpdate(Deliver);
    }

    private static void Deliver()
    {
        if (_signals.Count == 0)
        {
            return;
        }
        // What a listener emits meanwhile comes in the next frame.
        (_signals, _delivered) = (_delivered, _signals);
        SignalHub.Deliver(Subscribers, _delivered);
        _delivered.Clear();
    }
}
