using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>
/// What opens by itself at home, one after the other, the highest first. The queue belongs to the program: what is queued
/// during a battle waits until home is there to run it.
/// </summary>
public sealed class HomeJobSystem : Component
{
    private static readonly List<(IEnumerator Steps, HomeJobPriority Priority)> jobs = [];

    public static void AddJob(Action action, HomeJobPriority priority) => AddJob(Once(action), priority);

    /// <param name="onePerPriority">Drop it when one of that priority waits already.</param>
    public static void AddJob(IEnumerator routine, HomeJobPriority priority, bool onePerPriority = false)
    {
        if (!onePerPriority || !AnyJobWith(priority))
        {
            jobs.Add((routine, priority));
        }
    }

    /// <summary>Whether one waits; the running one does not count.</summary>
    public static bool AnyJobWith(HomeJobPriority priority) => jobs.Exists(job => job.Priority == priority);

    /// <summary>Lets a running job have one of another priority in between, as soon as there is one.</summary>
    public static IEnumerator RunNext(HomeJobPriority priority)
    {
        yield return null;
        if (jobs.FindIndex(job => job.Priority == priority) is >= 0 and var next)
        {
            var steps = jobs[next].Steps;
            jobs.RemoveAt(next);
            yield return steps;
        }
    }

    public static void Drop(HomeJobPriority priority) => jobs.RemoveAll(job => job.Priority == priority);

    /// <summary>What waits belongs to the player who was here; another one may come.</summary>
    public static void Clear() => jobs.Clear();

    protected override void Enabled() => Run(ProcessJobs());

    protected override void Disabled() => StopRoutines();

    private IEnumerator ProcessJobs()
    {
        // What waits since a battle comes after what home itself begins with.
        yield return null;
        while (true)
        {
            if (jobs.Count == 0)
            {
                yield return null;
                continue;
            }
            var next = 0;
            for (var i = 1; i < jobs.Count; i++)
            {
                next = jobs[i].Priority > jobs[next].Priority ? i : next;
            }
            var job = jobs[next];
            jobs.RemoveAt(next);
            // A routine of its own: when it fails, the others still get their turn.
            yield return Run(job.Steps);
        }
    }

    private static IEnumerator Once(Action action)
    {
        action?.Invoke();
        yield break;
    }
}
