/*
 * Runs delayed calls on the engine's own updates: each timer owns a scene object under a shared
 * root, and the Hook on it counts the time down every update. When the time is up, the timer
 * destroys itself and then calls its action. A static list keeps the timers so that they can be
 * found by name, and it starts empty again whenever the root has to be made anew.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Calls something once, later, unless its name is stopped before. A change of scene ends all timers.</summary>
public sealed class TimeScheduler
{
    private static readonly List<TimeScheduler> _activeTimerList = [];
    private static SceneObject? _root;

    private readonly SceneObject _object;

    /// <summary>Timers of the same name that run already.</summary>
    public enum CreateMode
    {
        /// <summary>They go on.</summary>
        Stack,

        /// <summary>They are dropped.</summary>
        CleanOld,

        /// <summary>They are called now.</summary>
        TriggerOld,
    }

    private TimeScheduler(string? eventName, Action action, float timer)
    {
        (this.eventName, this.action, this.timer) = (eventName, action, timer);
        _object = new SceneObject("TimeSchedule", _root);
        // Hook is added before it gets its callback, which is why its field begins with an empty
        // action.
        _object.Add<Hook>().Advance = Advance;
    }

    public string? eventName { get; }

    public Action action { get; }

    /// <summary>Seconds that are left.</summary>
    public float timer { get; private set; }

    public bool useUnscaledDeltaTime { get; set; }

    public static TimeScheduler Create(Action action, float timer, string? eventName = null, CreateMode createMode = CreateMode.Stack)
    {
        if (_root.IsMissing())
        {
            _activeTimerList.Clear();
            _root = new SceneObject("TimeScheduler");
        }
        // Must come before the new timer joins the list, or it would be stopped along with the old
        // ones. A null name matches all unnamed timers.
        if (createMode != CreateMode.Stack)
        {
            StopAllTimersWithName(eventName, createMode == CreateMode.TriggerOld);
        }
        var made = new TimeScheduler(eventName, action, timer);
        _activeTimerList.Add(made);
        return made;
    }

    public static void StopAllTimersWithName(string? eventName, bool trigger = false)
    {
        // FindAll gives a list of its own, so timers can leave or join the active ones while this
        // loop runs.
        foreach (var old in _activeTimerList.FindAll(other => other.eventName == eventName && !other._object.IsMissing()))
        {
            if (trigger)
            {
                old.ForceTrigger();
            }
            else
            {
                old.Destroy();
            }
        }
    }

    /// <summary>
    /// Only takes the timer off the list: stopping by name no longer finds it, but its object isn't
    /// destroyed here.
    /// </summary>
    public static void RemoveTimer(TimeScheduler timer) => _activeTimerList.Remove(timer);

    /// <summary>Calls it now and never again.</summary>
    public void ForceTrigger()
    {
        // Destroyed first, so that the action may create a timer of the same name without meeting
        // this one, and a failing action isn't called again.
        Destroy();
        action?.Invoke();
    }

    private void Destroy()
    {
        RemoveTimer(this);
        _object.Destroy();
        _object.Active = false;
    }

    private void Advance()
    {
        timer -= useUnscaledDeltaTime ? Time.UnscaledDelta : Time.Delta;
        // With 0.05 seconds and updates of 0.02 it fires at the third. Zero or less fires at the
        // first update, not within Create.
        if (timer <= 0)
        {
            ForceTrigger();
        }
    }

    private sealed class Hook : Component
    {
        public Action Advance = static () => { };

        protected override void Update() => Advance();
    }
}
