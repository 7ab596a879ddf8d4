using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Engine;

namespace Core;

/// <summary>For developers: what the jobs of a tree are doing, and how long each one took.</summary>
public static class JobDebugger
{
    private static readonly List<JobGroupDebugInfo> _runningJobs = [];

    public static IReadOnlyList<JobGroupDebugInfo> RunningJobs => _runningJobs;

    /// <summary>To be called before the job starts.</summary>
    public static void Watch(Job job)
    {
        if (job.State == JobState.Completed)
        {
            Log.Get("Job").Error($"[Job Debugger] Job [{job.Name}] already completed!");
            return;
        }
        var info = new JobGroupDebugInfo(job);
        _runningJobs.Add(info);
        job.OnComplete += _ => _runningJobs.Remove(info);
    }
}

/// <summary>A watched tree, its root first.</summary>
public sealed class JobGroupDebugInfo
{
    private readonly List<JobDebugInfo> _jobInfos = [];

    public JobGroupDebugInfo(Job mainJob) => Add(mainJob, null);

    public IReadOnlyList<JobDebugInfo> Jobs => _jobInfos;

    /// <summary>One line for each job, further in for each group around it.</summary>
    public string GetStates()
    {
        var text = new StringBuilder($"[{_jobInfos[0].Name}] States:");
        foreach (var info in _jobInfos)
        {
            text.Append('\n').Insert(text.Length, "____", info.Path.Count(letter => letter == '/'))
                .Append(info.Name).Append(": ").Append(Colored(info.State));
        }
        return text.ToString();
    }

    private static string Colored(JobState state) => state switch
    {
        JobState.Idle => $"<color=#f1c40f>{state}</color>",
        JobState.Running => $"<color=#e67e22>{state}</color>",
        _ => $"<color=#27ae60>{state}</color>",
    };

    private void Add(Job job, JobDebugInfo? parent)
    {
        var info = new JobDebugInfo(job, parent);
        _jobInfos.Add(info);
        foreach (var child in (job as GroupJobs)?.Jobs ?? [])
        {
            Add(child, info);
        }
    }
}

/// <summary>One watched job. Its times are real seconds since the program started.</summary>
public sealed class JobDebugInfo
{
    private readonly Job _job;

    public JobDebugInfo(Job job, JobDebugInfo? parentInfo)
    {
        _job = job;
        Path = parentInfo == null ? Name : $"{parentInfo.Path}/{Name}";
        CreateTime = Time.RealNow;
        job.OnStart += _ => StartTime = Time.RealNow;
        job.OnComplete += _ => EndTime = Time.RealNow;
    }

    public string Name => _job.Name;

    public string Path { get; }

    public JobState State => _job.State;

    public double CreateTime { get; }

    public double StartTime { get; private set; }

    public double EndTime { get; private set; }

    public double Duration => EndTime - StartTime;
}
