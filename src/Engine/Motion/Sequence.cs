using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Tweens, pauses and calls one after the other or side by side.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(double Start, Tween Tween)> parts = [];
    private readonly List<(double At, Action Call)> calls = [];
    private double duration;
    private double lastStart;
    private double shown;
    private int shownRound;

    public override double Duration => duration;

    /// <summary>After all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(duration, tween);

    /// <summary>Together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    public Sequence Insert(double at, Tween tween)
    {
        Tweens.Release(tween);
        parts.Add((at, tween));
        lastStart = at;
        duration = Math.Max(duration, at + tween.TotalTime);
        return this;
    }

    public Sequence Wait(double seconds)
    {
        lastStart = duration;
        duration += seconds;
        return this;
    }

    public Sequence Call(Action call)
    {
        calls.Add((duration, call));
        return this;
    }

    /// <summary>The eases of the parts hold; a sequence as a whole runs evenly.</summary>
    public override Tween SetEase(Ease ease, float overshoot = Easing.Overshoot) => this;

    protected override void Begin() => shown = -1;

    protected override void Show(double at, int round, int added)
    {
        // A new round first finishes the old one, so that nothing is skipped in a long frame.
        if (round != shownRound && at < shown)
        {
            Forward(duration);
            Back(0);
            shown = -1;
        }
        shownRound = round;
        if (at >= shown)
        {
            Forward(at);
        }
        else
        {
            Back(at);
        }
        shown = at;
    }

    private void Forward(double to)
    {
        foreach (var (start, tween) in parts)
        {
            if (to >= start)
            {
                tween.GoTo(to - start);
            }
        }
        foreach (var (at, call) in calls)
        {
            if (at <= shown || at > to)
            {
                continue;
            }
            try { call(); }
            catch (Exception e) { EngineLog.Exception(e, "A sequence's call failed"); }
        }
    }

    private void Back(double to)
    {
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            if (parts[i].Start <= shown)
            {
                parts[i].Tween.GoTo(to - parts[i].Start);
            }
        }
    }
}
