using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>Lets the team do something else now and then while it waits.</summary>
public class FunnyMobusController : Component
{
    private const float Delay = 1;

    private static readonly string[] listAnimations = ["action/idle/random-02", "action/idle/random-03", "action/idle/random-04"];

    public void Setup(List<SkeletonGraphic> figures)
    {
        foreach (var figure in figures.Where(figure => !figure.IsMissing()))
        {
            // Not on this object: home may sleep by then, and the figure would stand still for good.
            Runner.RunAfterSeconds(Delay, () => PlayNext(figure, null));
        }
    }

    /// <summary>A special idle and the ordinary one take turns.</summary>
    private static void PlayNext(SkeletonGraphic figure, string last)
    {
        if (figure.IsMissing() || figure.Transform.Parent is null || figure.AnimationState is not { } state)
        {
            return;
        }
        var name = last is null or FigureDressing.Idle ? listAnimations[Random.Shared.Next(listAnimations.Length)] : FigureDressing.Idle;
        if (state.Data.FindAnimation(name) is { } animation)
        {
            state.SetAnimation(0, animation, false).Completed += _ => PlayNext(figure, name);
        }
    }
}
