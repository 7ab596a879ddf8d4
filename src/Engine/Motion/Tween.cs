using System;
using System.Threading.Tasks;

namespace Engine;

public enum LoopKind
{
    /// <summary>Jumps back to the start.</summary>
    Restart,
    /// <summary>There and back.</summary>
    Yoyo,
    /// <summary>Goes on from where it ended.</summary>
    Incremental,
}

/// <summary>A change over time. It starts by itself and ends with its owner.</summary>
public abstract class Tween : IWait
{
    private double time;
    private double delay;
    private int loops = 1;
    private LoopKind loopKind;
    private bool begun;
    private bool ignoresTimeScale;
    private Action? started, updated, completed;
    private TaskCompletionSource? ending;

    /// <summary>Whose motion it is: "kill all of" finds it by this, and it dies when this is destroyed.</summary>
    public object? Owner { get; private set; }

    /// <summary>Still to come or running.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    /// <summary>Seconds of one round, without the delay.</summary>
    public abstract double Duration { get; }

    /// <summary>Ends when the tween ends, however that comes about.</summary>
    public Task Completion
    {
        get
        {
            if (!IsActive)
            {
                return Task.CompletedTask;
            }
            ending ??= new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            return ending.Task;
        }
    }

    public bool KeepWaiting => IsActive;

    public Tween SetOwner(object? owner)
    {
        Owner = owner;
        return this;
    }

    public Tween SetDelay(double seconds)
    {
        delay = seconds;
        return this;
    }

    /// <param name="count">-1 for ever.</param>
    public Tween SetLoops(int count, LoopKind kind = LoopKind.Restart)
    {
        (loops, loopKind) = (count, kind);
        return this;
    }

    /// <summary>Goes on while game time stands still.</summary>
    public Tween SetRealTime()
    {
        ignoresTimeScale = true;
        return this;
    }

    public abstract Tween SetEase(Ease ease, float overshoot = Easing.Overshoot);

    public Tween OnStart(Action call)
    {
        started += call;
        return this;
    }

    public Tween OnUpdate(Action call)
    {
        updated += call;
        return this;
    }

    /// <summary>Called at the real end and by <see cref="Complete"/>, not when the tween is killed.</summary>
    public Tween OnComplete(Action call)
    {
        completed += call;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Play() => IsPaused = false;

    /// <summary>Takes on the final value at once. An endless tween only ends.</summary>
    public void Complete()
    {
        if (!IsActive)
        {
            return;
        }
        if (loops >= 0)
        {
            GoTo(TotalTime);
        }
        End();
    }

    public void Kill(bool complete = false)
    {
        if (complete)
        {
            Complete();
        }
        else
        {
            End();
        }
    }

    /// <summary>Delay and all rounds together.</summary>
    internal double TotalTime => loops < 0 ? double.PositiveInfinity : delay + Duration * loops;

    internal void Step()
    {
        if (Owner is not null && Owner.IsMissing())
        {
            End();
        }
        if (!IsActive || IsPaused)
        {
            return;
        }
        time += ignoresTimeScale ? Time.UnscaledDelta : Time.Delta;
        GoTo(time);
        if (time >= TotalTime)
        {
            End();
        }
    }

    /// <summary>Shows the tween as it is at a time since its start. A sequence also calls this backwards.</summary>
    internal void GoTo(double at)
    {
        double past = at - delay;
        if (past < 0 && !begun)
        {
            return;
        }
        if (!begun)
        {
            begun = true;
            Guard(started);
            Begin();
        }
        past = Math.Max(0, past);
        double duration = Duration;
        bool finished = loops >= 0 && past >= duration * loops;
        int round = finished ? Math.Max(0, loops - 1) : duration > 0 ? (int)(past / duration) : 0;
        double within = finished ? duration : past - round * duration;
        if (loopKind == LoopKind.Yoyo && round % 2 == 1)
        {
            within = duration - within;
        }
        Show(within, round, loopKind == LoopKind.Incremental ? round : 0);
        Guard(updated);
        if (finished)
        {
            var call = completed;
            completed = null;
            Guard(call);
        }
    }

    /// <summary>Notes where the motion starts from.</summary>
    protected abstract void Begin();

    /// <param name="at">Seconds within the round.</param>
    /// <param name="round">Number of the round.</param>
    /// <param name="added">How many whole changes lie behind it already.</param>
    protected abstract void Show(double at, int round, int added);

    private void End()
    {
        if (!IsActive)
        {
            return;
        }
        IsActive = false;
        ending?.TrySetResult();
    }

    private static void Guard(Action? call)
    {
        try { call?.Invoke(); }
        catch (Exception e) { EngineLog.Exception(e, "A tween's callback failed"); }
    }
}
