/*
 * Keeps the running routines in one shared list and moves them on twice a frame: StepDue those
 * whose wait is over, StepEndOfFrame those that yielded EndOfFrame. Run takes the first step
 * itself and lists only what isn't done by then. Stopping marks a routine as done but leaves its
 * entry until StepDue sweeps the list, so indexes hold while a loop is under way.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>Runs all routines, in the order in which they were started.</summary>
public static class Routines
{
    private static readonly List<Routine> Running = [];

    /// <summary>Starts a routine of the whole program; its first step runs inside this call.</summary>
    public static Routine Run(IEnumerator steps) => Run(steps, null);

    /// <summary>Does nothing without a routine.</summary>
    public static void Stop(Routine? routine) => routine?.Stop();

    internal static Routine Run(IEnumerator steps, object? owner)
    {
        var routine = new Routine(steps, owner);
        routine.Step();
        // A routine that starts another in its own first step is listed after it.
        if (!routine.IsDone)
        {
            Running.Add(routine);
        }
        return routine;
    }

    internal static void StopAll(object owner)
    {
        // By index, since stopping can run an iterator's finally block, which may start routines
        // and so lengthen the list.
        for (int i = 0; i < Running.Count; i++)
        {
            if (ReferenceEquals(Running[i].Owner, owner))
            {
                Running[i].Stop();
            }
        }
    }

    internal static void StopInactive()
    {
        for (int i = 0; i < Running.Count; i++)
        {
            if (Running[i].Owner is SceneObject { ActiveInHierarchy: false } or Component { KeepsRoutines: false })
            {
                Running[i].Stop();
            }
        }
    }

    internal static void StepDue()
    {
        // A routine that is started in this loop took its first step already.
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            var routine = Running[i];
            bool due;
            try
            {
                // May call game code, such as the condition of WaitUntil; if that throws, this
                // routine ends and the rest still get their turn.
                due = routine.IsDue;
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, "A routine's condition failed");
                routine.Stop();
                continue;
            }
            if (due)
            {
                routine.Step();
            }
        }
        Running.RemoveAll(static r => r.IsDone);
    }

    internal static void StepEndOfFrame()
    {
        // With the count taken first, a routine started in here that yields EndOfFrame waits for
        // the next frame.
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            if (Running[i].WaitsForEndOfFrame && !Running[i].IsDone)
            {
                Running[i].Step();
            }
        }
    }

    internal static void Reset()
    {
        foreach (var routine in Running.ToArray())
        {
            routine.Stop();
        }
        Running.Clear();
    }
}
