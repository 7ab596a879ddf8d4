using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Engine;

/// <summary>An iterator that runs over frames. It ends with its owner's deactivation or destruction.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> steps = new();
    private TaskCompletionSource? completion;
    private object? wait;
    private int yieldedIn;
    private bool stepping;

    internal Routine(IEnumerator steps, object? owner)
    {
        this.steps.Push(steps);
        Owner = owner;
    }

    /// <summary>The component or scene object that it ends with; none for a routine of the whole program.</summary>
    public object? Owner { get; }

    public bool IsDone { get; private set; }

    /// <summary>Ends when the routine ends, however that comes about.</summary>
    public Task Completion
    {
        get
        {
            if (IsDone)
            {
                return Task.CompletedTask;
            }
            completion ??= new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            return completion.Task;
        }
    }

    public void Stop()
    {
        if (IsDone)
        {
            return;
        }
        IsDone = true;
        wait = null;
        // An iterator that is running right now can't be disposed; it is left at its next yield.
        if (!stepping)
        {
            DisposeSteps();
        }
        completion?.SetResult();
    }

    internal bool WaitsForEndOfFrame => wait is EndOfFrame;

    internal bool IsDue => !IsDone && !stepping && yieldedIn < Time.Frame && wait switch
    {
        null => true,
        Routine other => other.IsDone,
        Task task => IsOver(task),
        EndOfFrame => false,
        IWait other => !other.KeepWaiting,
        _ => true,
    };

    /// <summary>Runs to the next real wait: a nested routine that ends at once lets this one go on in the same step.</summary>
    internal void Step()
    {
        stepping = true;
        try
        {
            while (!IsDone && steps.Count > 0)
            {
                var top = steps.Peek();
                if (!top.MoveNext())
                {
                    (steps.Pop() as IDisposable)?.Dispose();
                    continue;
                }
                switch (top.Current)
                {
                    case IEnumerator nested:
                        steps.Push(nested);
                        continue;
                    case Routine { IsDone: true }:
                    case Task task when IsOver(task):
                        continue;
                    case var other:
                        wait = other;
                        yieldedIn = Time.Frame;
                        return;
                }
            }
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, "A routine ended");
        }
        finally
        {
            stepping = false;
            if (IsDone)
            {
                DisposeSteps();
            }
        }
        Stop();
    }

    /// <summary>The routine goes on after a task that failed, but the failure is told.</summary>
    private static bool IsOver(Task task)
    {
        if (task.IsFaulted)
        {
            EngineLog.Exception(task.Exception.GetBaseException(), "A task that a routine waited for failed");
        }
        return task.IsCompleted;
    }

    private void DisposeSteps()
    {
        while (steps.TryPop(out var step))
        {
            try { (step as IDisposable)?.Dispose(); }
            catch (Exception e) { EngineLog.Exception(e); }
        }
    }
}
