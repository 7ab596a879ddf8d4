using System;
using System.Collections.Generic;
using System.Threading;
using Engine;

namespace Core;

/// <summary>
/// Actions that any thread leaves for the main thread. What an action itself leaves still runs in the same round; what
/// another thread leaves meanwhile waits for the next one.
/// </summary>
public sealed class CallQueue
{
    private readonly Lock _gate = new();
    private readonly Queue<Action> _waiting = [];

    /// <summary>Only the thread that runs them touches these.</summary>
    private readonly Queue<Action> _round = [];
    private int _runningThread;

    public void Add(Action action)
    {
        if (action == null)
        {
            throw new ArgumentException("Function can not be null");
        }
        if (_runningThread == Environment.CurrentManagedThreadId)
        {
            _round.Enqueue(action);
            return;
        }
        lock (_gate)
        {
            _waiting.Enqueue(action);
        }
    }

    public void Run()
    {
        lock (_gate)
        {
            while (_waiting.TryDequeue(out var action))
            {
                _round.Enqueue(action);
            }
        }
        var outer = _runningThread;
        _runningThread = Environment.CurrentManagedThreadId;
        while (_round.TryDequeue(out var action))
        {
            Guard(action);
        }
        _runningThread = outer;
    }

    /// <summary>A failure is reported and harms nobody else.</summary>
    public static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, "A call failed, and the game goes on");
        }
    }
}
