using System;
using System.Collections.Generic;
using System.Threading;
using Engine;

namespace Core;

/// <summary>
/// Actions that any thread leaves for the main thread. What an action itself leaves still runs in the same round; what
/// another thread leaves meanwhile waits for the next one.
/// </summary>
internal sealed class CallQueue
{
    private readonly Lock _gate = new();
    private readonly Queue<Action> _actions = [];

    public void Add(Action action)
    {
        if (action == null)
        {
            throw new ArgumentException("Function can not be null");
        }
        lock (_gate)
        {
            _actions.Enqueue(action);
        }
    }

    public void Run()
    {
        lock (_gate)
        {
            while (_actions.TryDequeue(out var action))
            {
                Guard(action);
            }
        }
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
            EngineLog.Exception(e, "A runner's action failed");
        }
    }
}
