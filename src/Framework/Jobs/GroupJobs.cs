/*
 * Runs several jobs as one, in turn or together, and reports a common progress. ExecuteCoroutine
 * starts the children through Begin, looks at their State in each step until they are Completed,
 * and lets go of them through End. When that body ends, CoroutineJob completes the group. A child
 * that never completes therefore keeps its group running for ever.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Core;

/// <summary>Jobs that are one job together. Its progress is the weighted mean of theirs.</summary>
public abstract class GroupJobs(string? name, Job[] jobs) : CoroutineJob
{
    private readonly List<Job> _jobs = [.. jobs];

    public IReadOnlyList<Job> Jobs => _jobs;

    public override string Name => string.IsNullOrEmpty(name) ? base.Name : name;

    /// <summary>
    /// A group inside another counts by its content: three jobs of weight 1 make it weigh 3.
    /// </summary>
    public override float Weight => _jobs.Sum(job => job.Weight);

    /// <summary>Only before the group starts.</summary>
    public virtual void Add(params Job[] more) => _jobs.AddRange(more);

    protected void Begin(Job job)
    {
        // Must come before Start, which may run the job to its end at once; its progress would go
        // unheard otherwise.
        job.OnProgressed += UpdateProgress;
        job.Start();
    }

    protected void End(Job job) => job.OnProgressed -= UpdateProgress;

    /// <summary>
    /// With weights 1 and 3, the first done and the second half done, it is (1 + 1.5) / 4 = 0.625.
    /// A whole weight of 0 gives 0 instead of a division by zero. Setting Progress also tells an
    /// outer group.
    /// </summary>
    private void UpdateProgress(Job changed, float progress)
    {
        float done = 0, whole = 0;
        foreach (var job in _jobs)
        {
            done += job.Progress * job.Weight;
            whole += job.Weight;
        }
        Progress = whole > 0 ? done / whole : 0;
    }
}

/// <summary>One after the other. What is done at once lets the next one start in the same step.</summary>
public class SequenceJobs : GroupJobs
{
    public SequenceJobs(string? name = null)
        : base(name, [])
    {
    }

    public SequenceJobs(string? name, params Job[] jobs)
        : base(name, jobs)
    {
    }

    public SequenceJobs(params Job[] jobs)
        : base(null, jobs)
    {
    }

    protected override IEnumerator ExecuteCoroutine()
    {
        // Adding a job while this loop runs would make the enumeration throw.
        foreach (var job in Jobs)
        {
            Begin(job);
            while (job.State != JobState.Completed)
            {
                yield return null;
            }
            End(job);
        }
    }
}

/// <summary>All at once, started in their order.</summary>
public class ParallelJobs : GroupJobs
{
    public ParallelJobs(string? name = null)
        : base(name, [])
    {
    }

    public ParallelJobs(string? name, params Job[] jobs)
        : base(name, jobs)
    {
    }

    public ParallelJobs(params Job[] jobs)
        : base(null, jobs)
    {
    }

    protected override IEnumerator ExecuteCoroutine()
    {
        foreach (var job in Jobs)
        {
            Begin(job);
        }
        // An empty group passes at once. The children stay subscribed until the last is done, so
        // progress counts them all.
        while (Jobs.Any(job => job.State != JobState.Completed))
        {
            yield return null;
        }
        foreach (var job in Jobs)
        {
            End(job);
        }
    }
}
