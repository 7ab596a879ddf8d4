/*
 * Supplies the steps a screen transition is put together from: playing a sheet, waiting, starting
 * other transitions, switching components, setting opacity groups and calling a method by name.
 * The steps that take time yield from ExecuteCoroutine, the others do their work in one Execute
 * call. PlayTransitionJob hands the rows of its sheet to the UITransitionElement at each row's
 * path, and the trigger jobs go through UITransitionController to run further sequences. A missing
 * root ends a job quietly.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Core;
using Engine;

namespace Mobu.UITransition;

/// <summary>Plays a sheet on the elements below a root.</summary>
public class PlayTransitionJob : CoroutineJob
{
    private const int PatternMilliseconds = 100;

    public Transform root;
    public TextAsset transitionSheet;
    /// <summary>
    /// Seconds to wait once the last row has begun. PlayAnim isn't waited for, so this is what
    /// gives the last animations time to finish before the job ends.
    /// </summary>
    public float delayAfterDone;

    protected override IEnumerator ExecuteCoroutine()
    {
        // One fitting pattern skips the whole sheet, the closing delay too.
        if (root.IsMissing() || transitionSheet == null
            || HttpConstants.Current.common.disableTransitionRegexes.Any(pattern => IsMatch(transitionSheet.name, pattern)))
        {
            yield break;
        }
        var rows = Utils.TryLoadCSV<UITransitionSheetRow>(transitionSheet.text) ?? [];
        float timer = 0;
        foreach (var row in rows.OrderBy(static row => row.startTime))
        {
            // With frames of 0.04 s, a row at 0.1 starts after three of them, at 0.12. Rows that
            // are due by then play in the same frame, those with equal times in the order of the
            // sheet, as the sort is stable.
            while (timer < row.startTime)
            {
                yield return null;
                timer += Time.Delta;
            }
            // The root may have been destroyed during the waiting.
            if (root.IsMissing())
            {
                yield break;
            }
            root.Owner.Find(row.path)?.Get<UITransitionElement>()?.PlayAnim(row);
        }
        yield return new WaitSeconds(delayAfterDone);
    }

    /// <summary>The patterns come from a server: one that can't be read, or takes too long, fits nothing.</summary>
    private static bool IsMatch(string name, string pattern)
    {
        try
        {
            // The pattern may fit anywhere in the name, so "in" also stops "main" unless it is
            // anchored. A null pattern raises an ArgumentException as well and fits nothing.
            return Regex.IsMatch(name, pattern, RegexOptions.None, TimeSpan.FromMilliseconds(PatternMilliseconds));
        }
        catch (Exception e) when (e is ArgumentException or RegexMatchTimeoutException)
        {
            Log.Exception(e);
            return false;
        }
    }
}

public class WaitForSecondsJob : CoroutineJob
{
    public float seconds;

    protected override IEnumerator ExecuteCoroutine()
    {
        yield return new WaitSeconds(seconds);
    }
}

public class WaitForFramesJob : CoroutineJob
{
    public int numFrame;

    protected override IEnumerator ExecuteCoroutine()
    {
        for (var i = 0; i < numFrame; i++)
        {
            yield return null;
        }
    }
}

/// <summary>Runs a transition of another controller and waits for it.</summary>
public class UITransitionTrigger : CoroutineJob
{
    public UITransitionController controller;
    public string transitionName;

    protected override IEnumerator ExecuteCoroutine()
    {
        // A missing controller or an unknown name yields null, and the job then ends without
        // starting anything.
        yield return controller.OrNull()?.GetTransitionJob(transitionName)?.StartAndWait();
    }
}

/// <summary>Starts a transition of every controller below a root and doesn't wait.</summary>
public class UITransitionTriggerChildJob : Job
{
    public Transform root;
    public string transitionName;

    protected override void Execute() =>
        root.OrNull()?.Owner.GetAllBelow<UITransitionController>().ForEach(controller => controller.TriggerTransition(transitionName));
}

public class EnableComponentJob : Job
{
    public bool enabled;
    public List<Component> components;

    protected override void Execute() => components?.ForEach(component => component.SafeEnable(enabled));
}

public class SetCanvasGroupValueJob : Job
{
    public Target[] targets = [];

    public enum SetType
    {
        Self,
        Children,
    }

    public class Target
    {
        public SetType setType;
        public Transform transform;
        public float alpha;
        public bool interactable;
    }

    protected override void Execute()
    {
        foreach (var target in targets.Where(static target => !target.transform.IsMissing()))
        {
            var owner = target.transform.Owner;
            foreach (var group in target.setType == SetType.Self ? owner.GetAll<OpacityGroup>().Take(1) : owner.GetAllBelow<OpacityGroup>())
            {
                (group.Alpha, group.Interactable) = (target.alpha, target.interactable);
            }
        }
    }
}

/// <summary>Calls a public method of the nearest component around an object that has it.</summary>
public class VessaCallbackJob : Job
{
    public Transform root;
    public string callback;

    protected override void Execute()
    {
        for (var at = root.OrNull(); at != null; at = at.Parent)
        {
            foreach (var component in at.Owner.Components)
            {
                // Only a public method without parameters counts, and the walk upwards ends at the
                // first one, so a nearer object hides those above it. Nothing happens if no parent
                // has it.
                if (component.GetType().GetMethod(callback, []) is { } method)
                {
                    method.Invoke(component, null);
                    return;
                }
            }
        }
    }
}

/// <summary>Looks the elements up and leaves them as they are.</summary>
public class SaveUIElementRTJob : Job
{
    public Transform root;

    protected override void Execute() => root.OrNull()?.Owner.GetAllBelow<UITransitionElement>();
}
