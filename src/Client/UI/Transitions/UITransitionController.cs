/*
 * Starts a screen's transitions, either by name or when the component is enabled. Each
 * UITransitionJobs holds a name, a trigger type and its jobs, and every start wraps those jobs in
 * a new SequenceJobs. Callers that want to wait take the sequence from GetTransitionJob and start
 * it themselves; TriggerTransition starts it and lets go.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu.UITransition;

public enum UITransitionTriggerType
{
    /// <summary>Whenever its screen appears.</summary>
    OnEnable,
    Manual,
}

/// <summary>A transition of a screen: jobs that run one after the other.</summary>
public class UITransitionJobs
{
    [InTemplate] private string transitionName;
    [InTemplate] private UITransitionTriggerType triggerType;
    [InTemplate] private Job[] jobs = [];

    public string TransitionName => transitionName;

    public UITransitionTriggerType TriggerType => triggerType;

    public IReadOnlyList<Job> Jobs => jobs;

    /// <summary>
    /// A new sequence each time, but around the same Job objects, so two runs of one transition
    /// share whatever state its jobs hold.
    /// </summary>
    public SequenceJobs GetSequenceJob() => new(jobs);
}

/// <summary>Knows the transitions of its screen by name.</summary>
public class UITransitionController : Component
{
    public const string TransitionIn = "transition_in";
    public const string TransitionOut = "transition_out";

    /// <summary>
    /// Names should be unique: a lookup by name takes the first match.
    /// </summary>
    public List<UITransitionJobs> transitionJobs = [];

    /// <summary>An unknown name does nothing.</summary>
    public void TriggerTransition(string transitionName) => GetTransitionJob(transitionName)?.Start();

    /// <summary>Not started yet; null for an unknown name.</summary>
    public SequenceJobs GetTransitionJob(string transitionName) =>
        transitionJobs.Find(transition => transition.TransitionName == transitionName)?.GetSequenceJob();

    public void TestTransitionIn() => TriggerTransition(TransitionIn);

    public void TestTransitionOut() => TriggerTransition(TransitionOut);

    /// <summary>For the makers of sheets.</summary>
    public void PrintAllUIElements() => EngineLog.Warning(
        "Relative Paths: " + string.Concat(Owner.GetAllBelow<UITransitionElement>(inactive: true).Select(element => "\n" + GetRelativePath(element.Transform))));

    public string GetRelativePath(Transform child)
    {
        var path = child.Owner.Name;
        // Stops at the controller, whose own name is left out: an element at Panel/List/Cell below
        // it gives that very path, as a sheet rooted here needs it.
        for (var at = child.Parent; at != null && at != Transform; at = at.Parent)
        {
            path = $"{at.Owner.Name}/{path}";
        }
        return path;
    }

    protected override void Enabled()
    {
        foreach (var transition in transitionJobs.Where(static transition => transition.TriggerType == UITransitionTriggerType.OnEnable))
        {
            transition.GetSequenceJob().Start();
        }
    }
}
