/*
 * Plays a list of timed changes on the component's owner when it comes in or goes out, and calls
 * back once the last one has ended. TransitionIn and TransitionOut hand their list to Play, which
 * starts the entries; Update then moves them on and drops the finished ones. Both directions share
 * one list of running entries and one callback, so a run with entries first ends those still
 * running and replaces the callback.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

public interface UIEffect
{
    void TransitionIn(Action cb);
    void TransitionOut(Action cb);
}

/// <summary>Lets a widget come and go by transitions that its template or code tells.</summary>
public class CommonUIEffect : Component, UIEffect
{
    /// <summary>After a stall a transition goes on where it was instead of jumping to its end.</summary>
    private const float LongestStep = .1f;

    public List<TransitionData> fadeInTransitions;
    public List<TransitionData> fadeOutTransitions;
    public Action onceComplete;
    [NotInTemplate] public List<TransitionData> playingTransitions = [];

    public void TransitionIn(Action cb = null) => Play(fadeInTransitions, cb);

    public void TransitionOut(Action cb = null) => Play(fadeOutTransitions, cb);

    public void SetTransitionIn(List<TransitionData> transitions)
    {
        fadeInTransitions = transitions;
        AddGroupForFades();
    }

    public void SetTransitionOut(List<TransitionData> transitions)
    {
        fadeOutTransitions = transitions;
        AddGroupForFades();
    }

    /// <summary>Looks at once as it will after coming in.</summary>
    public void ForceIn()
    {
        playingTransitions.Clear();
        foreach (var transition in fadeInTransitions ?? [])
        {
            // Play ties the entry to the owner and rewinds it; without that, ForceDone would skip
            // an entry that is already done.
            transition.Play(Owner);
            transition.ForceDone();
        }
    }

    /// <summary>Ends everything where it would have ended, and tells nobody.</summary>
    public void ClearAllEffect()
    {
        playingTransitions.ForEach(transition => transition.ForceDone());
        playingTransitions.Clear();
    }

    protected override void Created() => AddGroupForFades();

    protected override void Update()
    {
        if (playingTransitions.Count == 0)
        {
            return;
        }
        var step = Math.Min(Time.UnscaledDelta, LongestStep);
        foreach (var transition in playingTransitions)
        {
            transition.UpdateTarget(step);
        }
        playingTransitions.RemoveAll(static transition => transition.isDone);
        if (playingTransitions.Count == 0)
        {
            Complete();
        }
    }

    private void Play(List<TransitionData> transitions, Action cb)
    {
        onceComplete = cb;
        if (transitions is not { Count: > 0 })
        {
            Complete();
            return;
        }
        // Must come before the loop: an entry that is still running may be in the new list too,
        // and ending it afterwards would undo its fresh start.
        ClearAllEffect();
        foreach (var transition in transitions)
        {
            transition.Play(Owner);
            playingTransitions.Add(transition);
            // A step of 0 shows the start value at once for entries without a delay; otherwise the
            // old look would stay until the next Update.
            transition.UpdateTarget(0);
        }
    }

    private void Complete()
    {
        // The callback may start the next effect.
        var callback = onceComplete;
        onceComplete = null;
        callback?.Invoke();
    }

    private void AddGroupForFades()
    {
        // Entries look for the group when they start, so it has to be there before; without one a
        // fade reaches only pictures, not texts.
        var all = (fadeInTransitions ?? []).Concat(fadeOutTransitions ?? []);
        if (all.Any(static transition => transition.transitionType == TransitionType.Alpha))
        {
            Owner.GetOrAdd<OpacityGroup>();
        }
    }
}
