using System;
using System.Collections;
using Engine;

namespace Mobu;

/// <summary>
/// Starts routines on their owner, or on an object that outlives scenes when there is none or it sleeps, and runs what
/// other threads post, once a frame.
/// </summary>
public static partial class Runner
{
    private static readonly Core.CallQueue _functions = new();
    private static CoroutineRunner? _runner;

    public static Component runner
    {
        get
        {
            if (_runner.IsMissing())
            {
                _runner = new SceneObject("_Runner").Add<CoroutineRunner>();
                _runner.Owner.KeepAcrossScenes();
            }
            return _runner;
        }
    }

    /// <summary>From any thread; runs in the next frame.</summary>
    public static void CallOnMainThread(Action action) => _functions.Add(action);

    public static Routine StartCoroutine(IEnumerator routine, Component? target = null) =>
        (target.OrNull() is { KeepsRoutines: true } host ? host : runner).Run(routine);

    public static void StopCoroutine(Routine routine, Component? target = null) => routine?.Stop();

    /// <summary>In game time; at once for 0 and less.</summary>
    public static Routine RunAfterSeconds(float seconds, Action? action, Component? target = null) =>
        StartCoroutine(WaitToRunAction(seconds, action), target);

    /// <summary>At once for less than 1.</summary>
    public static Routine RunAfterFrames(int frames, Action? action, Component? target = null)
    {
        return StartCoroutine(Wait(), target);

        IEnumerator Wait()
        {
            for (; frames > 0; frames--)
            {
                yield return null;
            }
            action?.Invoke();
        }
    }

    /// <summary>Calls with 0 at once, then with each further number an interval later.</summary>
    public static void RunInterval(float intervalSeconds, int times, Action<int> action, Component? target = null)
    {
        for (var i = 0; i < times; i++)
        {
            var index = i;
            StartCoroutine(WaitToRunAction(i * intervalSeconds, () => action(index)), target);
        }
    }

    /// <summary>Runs as soon as a condition holds, tested once a frame. The limit is in real time.</summary>
    public static Routine RunAfterCheck(Func<bool> ifOk, Action? thenRun, Component? target = null, float timeout = float.MaxValue, Action? onTimeout = null)
    {
        return StartCoroutine(Check(), target);

        IEnumerator Check()
        {
            var start = Time.RealNow;
            while (!ifOk())
            {
                if (Time.RealNow - start > timeout)
                {
                    onTimeout?.Invoke();
                    yield break;
                }
                yield return null;
            }
            thenRun?.Invoke();
        }
    }

    public static IEnumerator WaitToRunAction(float seconds, Action? action)
    {
        if (seconds > 0)
        {
            yield return new WaitSeconds(seconds);
        }
        action?.Invoke();
    }

    private sealed class CoroutineRunner : Component
    {
        protected override void Update() => _functions.Run();
    }
}
