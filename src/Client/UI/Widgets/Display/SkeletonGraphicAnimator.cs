/*
 * Plays configured animations on a figure when its element is created, started, enabled, disabled
 * or destroyed. Each moment is matched to an entry, which waits for its delay and is then played
 * on track 0. When an animation completes, the entry named by nextName goes the same way, so
 * entries can form chains.
 */
using System.Collections.Generic;
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Moments in the life of an element.</summary>
public enum VormEvent
{
    None,
    Created,
    Started,
    Enabled,
    Disabled,
    Destroyed,
}

/// <summary>What a figure plays, and when.</summary>
public class VormEventAnimation
{
    public string name;
    public VormEvent eventType;
    public string animation;
    public bool loop;
    public float delay;

    /// <summary>The entry that follows when this one has ended.</summary>
    public string nextName;
}

/// <summary>Lets a figure play at moments of its element's life.</summary>
public class SkeletonGraphicAnimator : Component
{
    public SkeletonGraphic graphic;
    public List<VormEventAnimation> animations = [];

    /// <summary>
    /// Only the first entry for a moment is played; with none, Find gives null and nothing happens.
    /// </summary>
    public void PlayAnimation(VormEvent moment) => PlayAnimation(animations.Find(entry => entry.eventType == moment));

    public void PlayAnimation(VormEventAnimation entry)
    {
        if (entry != null)
        {
            Runner.RunAfterSeconds(entry.delay, () => Play(entry), this);
        }
    }

    protected override void Created()
    {
        // Has to come before the first PlayAnimation, since Play gives up without a graphic.
        graphic ??= Get<SkeletonGraphic>();
        PlayAnimation(VormEvent.Created);
    }

    protected override void Start() => PlayAnimation(VormEvent.Started);

    protected override void Enabled() => PlayAnimation(VormEvent.Enabled);

    protected override void Disabled() => PlayAnimation(VormEvent.Disabled);

    protected override void Destroyed() => PlayAnimation(VormEvent.Destroyed);

    private void Play(VormEventAnimation entry)
    {
        if (graphic.OrNull()?.AnimationState is not { } state)
        {
            // The entry is dropped, not tried again, and its followers are not reached.
            return;
        }
        graphic.IsEnabled = true;
        state.SetAnimation(0, entry.animation, entry.loop).Completed += _ =>
        {
            if (entry.nextName.IsOk())
            {
                // The follower waits for its own delay first. An unknown name ends the chain,
                // while two entries that name each other keep alternating.
                PlayAnimation(animations.Find(next => next.name == entry.nextName));
            }
        };
    }
}
