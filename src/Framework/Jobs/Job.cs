using System;

namespace Core;

public enum JobState
{
    Idle,
    Running,
    Completed,
}

/// <summary>A piece of work that tells how far it is. Jobs are put together to groups.</summary>
public abstract class Job
{
    private float _progress;

    public Action<Job>? OnStart;
    public Action<Job>? OnComplete;
    public Action<Job, float>? OnProgressed;

    /// <summary>Its part in the progress of a group.</summary>
    public virtual float Weight => 1;

    /// <summary>Off for jobs that end later than their <see cref="Execute"/>.</summary>
    public virtual bool CompleteAfterExecution => true;

    public virtual string Name => GetType().Name;

    public virtual JobState State { get; protected set; }

    public virtual float Progress
    {
        get => _progress;
        protected set
        {
            _progress = value;
            OnProgressed?.Invoke(this, value);
        }
    }

    public virtual void Start()
    {
        Progress = 0;
        State = JobState.Running;
        OnStart?.Invoke(this);
        Execute();
        if (CompleteAfterExecution)
        {
            Complete();
        }
    }

    public void Complete()
    {
        Progress = 1;
        State = JobState.Completed;
        OnComplete?.Invoke(this);
    }

    protected abstract void Execute();
}
