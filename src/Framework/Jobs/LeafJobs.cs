using System;
using System.Collections;
using System.Threading.Tasks;
using Engine;

namespace Core;

/// <summary>Runs one action.</summary>
public class LambdaJob(Action? action) : Job
{
    public override string Name => action?.Method.Name ?? base.Name;

    protected override void Execute() => action?.Invoke();
}

/// <summary>Its body runs over frames.</summary>
public abstract class CoroutineJob : Job
{
    private Routine? _coroutine;

    public override bool CompleteAfterExecution => false;

    /// <summary>For a routine that goes on when the job is done.</summary>
    public Routine StartAndWait()
    {
        Start();
        return _coroutine!;
    }

    protected override void Execute() => _coroutine = Runner.StartCoroutine(Run());

    protected abstract IEnumerator ExecuteCoroutine();

    private IEnumerator Run()
    {
        try
        {
            yield return ExecuteCoroutine();
            Complete();
        }
        finally
        {
            if (State != JobState.Completed)
            {
                EngineLog.Warning($"Job {Name} was stopped and never completes");
            }
        }
    }
}

/// <summary>Its body waits for tasks.</summary>
public abstract class AsyncJob : Job
{
    public override bool CompleteAfterExecution => false;

    protected override async void Execute()
    {
        try
        {
            await ExecuteAsync();
        }
        catch (Exception e)
        {
            // It stays unfinished, so whoever waits for it must be told by the body itself.
            EngineLog.Exception(e, $"Job {Name} never ends");
            return;
        }
        Complete();
    }

    protected abstract Task ExecuteAsync();
}
