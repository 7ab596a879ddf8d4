using System;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>Lets async code resume on the main thread, once a frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    private readonly Lock gate = new();
    private readonly int id = Environment.CurrentManagedThreadId;
    private List<(SendOrPostCallback Call, object? State)> waiting = [];
    private List<(SendOrPostCallback Call, object? State)> running = [];

    public override void Post(SendOrPostCallback call, object? state)
    {
        lock (gate)
        {
            waiting.Add((call, state));
        }
    }

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (Environment.CurrentManagedThreadId == id)
        {
            call(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(s => { try { call(s); } finally { done.Set(); } }, state);
        done.Wait();
    }

    /// <summary>Runs what was queued before this call. What that queues runs in the next frame, so a loop of "yield and test again" can't hold the frame.</summary>
    internal void Drain()
    {
        lock (gate)
        {
            (waiting, running) = (running, waiting);
        }
        foreach (var (call, state) in running)
        {
            try { call(state); }
            catch (Exception e) { EngineLog.Exception(e); }
        }
        running.Clear();
    }
}
