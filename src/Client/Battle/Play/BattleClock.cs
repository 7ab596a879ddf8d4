#nullable enable
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;

namespace Mobu;

/// <summary>
/// The time of one battle. Everything that a battle waits for is asked here, once a frame, so no picture, tween or
/// popup can hold it up for ever. Who waits goes on within the frame in which the wait is over, and never once the
/// battle is left.
/// </summary>
public sealed class BattleClock : IDisposable
{
    private readonly List<Waiting> waiting = [];
    private readonly Queue<Action> nextFrame = [];
    private float speed = 1;
    private bool paused;
    private bool isStopped;

    private sealed record Waiting(Func<bool> Over, double Until, string? What)
    {
        public readonly TaskCompletionSource<bool> Done = new();
    }

    /// <summary>In a battle only this clock sets how fast time runs.</summary>
    public float Speed
    {
        get => speed;
        set
        {
            speed = value;
            Apply();
        }
    }

    public bool Paused
    {
        get => paused;
        set
        {
            paused = value;
            Apply();
        }
    }

    public Task Wait(double seconds) => seconds <= 0 ? Task.CompletedTask : Add(new(static () => false, Time.Now + seconds, null));

    /// <summary>Waits until something holds, but not longer than the limit in seconds of the battle's time.</summary>
    /// <param name="what">Stands in the log when the limit is reached.</param>
    /// <returns>False when the limit was reached.</returns>
    public Task<bool> Until(Func<bool> over, double limit, string what) =>
        over() ? Task.FromResult(true) : Add(new(over, Time.Now + limit, what));

    /// <summary>For reactions to changes of the state: those are told before the new value is stored.</summary>
    public void NextFrame(Action react) => nextFrame.Enqueue(react);

    /// <summary>Runs what was put off, also what that puts off in turn.</summary>
    public void RunReactions()
    {
        while (nextFrame.TryDequeue(out var react))
        {
            Core.CallQueue.Guard(react);
        }
    }

    public void RunDueWaits()
    {
        // Who goes on may wait again at once; that is looked at in the next frame.
        for (int left = waiting.Count, at = 0; left > 0 && !isStopped; left--)
        {
            var wait = waiting[at];
            var isOver = IsOver(wait);
            if (isStopped || (!isOver && Time.Now < wait.Until))
            {
                at++;
                continue;
            }
            if (!isOver && wait.What != null)
            {
                Log.Warning($"The battle no longer waits for {wait.What}");
            }
            waiting.RemoveAt(at);
            wait.Done.SetResult(isOver);
        }
    }

    /// <summary>Nobody who waits goes on any more, and time runs as always.</summary>
    public void Dispose()
    {
        isStopped = true;
        waiting.Clear();
        nextFrame.Clear();
        Time.Scale = 1;
    }

    private Task<bool> Add(Waiting wait)
    {
        if (!isStopped)
        {
            waiting.Add(wait);
        }
        return wait.Done.Task;
    }

    private static bool IsOver(Waiting wait)
    {
        try
        {
            return wait.Over();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"Waiting for {wait.What} failed");
            return true;
        }
    }

    private void Apply()
    {
        if (!isStopped)
        {
            Time.Scale = paused ? 0 : speed;
        }
    }
}
