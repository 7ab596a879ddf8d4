using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Core;

/// <summary>Runs what wants its turn in every frame, for the whole life of the program.</summary>
public static class Runner
{
    private static readonly List<Action> _updates = [];
    private static readonly List<Action> _lateUpdates = [];
    private static readonly CallQueue _endOfFrame = new();
    private static CoroutineRunner? _runner;

    public static Action? OnAppPause;
    public static Action? OnAppResume;
    public static Action<bool>? OnAppFocus;

    /// <summary>Called before the first scene loads.</summary>
    public static void InitRunner()
    {
        if (!_runner.IsMissing())
        {
            return;
        }
        _runner = new SceneObject("_Runner").Add<CoroutineRunner>();
        _runner.Owner.KeepAcrossScenes();
        _runner.Run(ServeEndOfFrame());
    }

    public static Routine StartCoroutine(IEnumerator routine)
    {
        InitRunner();
        return _runner!.Run(routine);
    }

    public static void StopCoroutine(Routine routine) => routine?.Stop();

    /// <summary>Runs an action at the end of the frame; from any thread.</summary>
    public static void CallOnMainThread(Action action) => _endOfFrame.Add(action);

    public static void ScheduleUpdate(Action action) => _updates.Add(action);

    public static void UnscheduleUpdate(Action action) => _updates.Remove(action);

    public static void ScheduleLateUpdate(Action action) => _lateUpdates.Add(action);

    public static void UnscheduleLateUpdate(Action action) => _lateUpdates.Remove(action);

    /// <summary>What is scheduled by an action still runs in this pass. A failing entry is reported and harms no other.</summary>
    private static void Pass(List<Action> actions)
    {
        for (var i = 0; i < actions.Count; i++)
        {
            CallQueue.Guard(actions[i]);
        }
    }

    private static IEnumerator ServeEndOfFrame()
    {
        while (true)
        {
            _endOfFrame.Run();
            yield return EndOfFrame.Wait;
        }
    }

    private sealed class CoroutineRunner : Component
    {
        protected override void Update() => Pass(_updates);

        protected override void LateUpdate() => Pass(_lateUpdates);

        protected override void Paused(bool paused) => (paused ? OnAppPause : OnAppResume)?.Invoke();

        protected override void Focused(bool focused) => OnAppFocus?.Invoke(focused);
    }
}
