using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>How a fighter moves from place to place.</summary>
/// <param name="MiddleTime">The moment at which it leaves the ground.</param>
public sealed record MoveAnimationInfo(string AnimName, float Duration, float MiddleTime);

/// <summary>Makes a fighter's figure move: each motion once, and rest between them.</summary>
public class FigureController : Component, IPointerEnter, IPointerExit, IPointerClick
{
    private const float Mix = .1f;
    private const string JumpEvent = "jump";
    private const string Body = "@body";

    private static readonly Dictionary<string, string> BonesOfParts = new()
    {
        ["eyes"] = "@eyes", ["back"] = "@back", ["horn"] = "@horn", ["shadow"] = "@shadow",
    };

    public SkeletonGraphic pexil;

    [NotInTemplate] public Action onMouseEnter;
    [NotInTemplate] public Action onMouseExit;
    [NotInTemplate] public Action onMouseClick;

    private MoveAnimationInfo forward;
    private MoveAnimationInfo backward;
    private string death = "";
    private string resting = FigureAnimationList.Idle;
    private TrackEntry playing;

    private SkeletonData Data => pexil.OrNull()?.Skeleton?.Data;

    /// <summary>Looks at what the figure can do, once it is there.</summary>
    public void Initialize()
    {
        if (Data is not { } data)
        {
            return;
        }
        pexil.Skeleton.SetSkin("default");
        death = data.Animations.LastOrDefault(animation => animation.Name.EndsWith(FigureAnimationList.HitDiePostfix, StringComparison.Ordinal))?.Name ?? "";
        forward = InfoOf(FigureAnimationList.MoveForward) ?? InfoOf(FigureAnimationList.Idle);
        backward = InfoOf(FigureAnimationList.MoveBack) ?? InfoOf(FigureAnimationList.Idle);
        playing = null;
        Rest();
    }

    public bool IsIdle() => playing == null;

    /// <summary>What it does between its motions.</summary>
    public void SetResting(string animation)
    {
        resting = animation;
        if (IsIdle())
        {
            Rest();
        }
    }

    /// <summary>Plays the first of these that the body knows, once.</summary>
    public void SafePlayAnimation(params string[] names)
    {
        if (Data is { } data && Array.Find(names, name => !string.IsNullOrEmpty(name) && data.FindAnimation(name) != null) is { } known)
        {
            PlayAnimationOnce(known);
        }
    }

    public void PlayHealAnimation() => SafePlayAnimation(FigureAnimationList.GetBuff);

    /// <summary>It stays as it lies.</summary>
    /// <returns>Seconds until it lies there.</returns>
    public float PlayDeathAnimation()
    {
        if (Data?.FindAnimation(death) is not { } animation)
        {
            return 0;
        }
        playing = pexil.AnimationState.SetAnimation(0, animation, false);
        playing.MixDuration = Mix;
        return animation.Duration;
    }

    /// <summary>Null for a body that can't even rest.</summary>
    public MoveAnimationInfo GetMoveAnimationInfo(bool isBack) => isBack ? backward : forward;

    public void PlayMoveAnimation(bool isBack)
    {
        if (GetMoveAnimationInfo(isBack) is { } info)
        {
            PlayAnimationOnce(info.AnimName);
        }
    }

    /// <summary>Where a part of the body is in the world; the middle of the body for others.</summary>
    public Vector3 GetPartWorldPosition(string part)
    {
        var skeleton = pexil.OrNull()?.Skeleton;
        var bone = (BonesOfParts.TryGetValue(part, out var name) ? skeleton?.FindBone(name) : null) ?? skeleton?.FindBone(Body);
        return bone == null ? Transform.Position : pexil.Transform.PointToWorld(new Vector3(bone.WorldX, bone.WorldY, 0));
    }

    public void OnPointerEnter(PointerEvent pointer) => onMouseEnter?.Invoke();

    public void OnPointerExit(PointerEvent pointer) => onMouseExit?.Invoke();

    public void OnPointerClick(PointerEvent pointer) => onMouseClick?.Invoke();

    protected override void Update()
    {
        if (playing is { IsComplete: true } && playing.Animation?.Name != death)
        {
            playing = null;
        }
    }

    private void PlayAnimationOnce(string name)
    {
        // Who has fallen doesn't get up for another blow.
        if (playing?.Animation?.Name == death)
        {
            return;
        }
        playing = pexil.AnimationState.SetAnimation(0, name, false);
        playing.MixDuration = Mix;
        pexil.AnimationState.AddAnimation(0, resting, true).MixDuration = Mix;
    }

    private void Rest()
    {
        if (Data?.FindAnimation(resting) is { } animation)
        {
            pexil.AnimationState.SetAnimation(0, animation, true).MixDuration = Mix;
        }
    }

    private MoveAnimationInfo InfoOf(string name)
    {
        if (Data.FindAnimation(name) is not { } animation)
        {
            return null;
        }
        var events = animation.Timelines.OfType<EventTimeline>().FirstOrDefault(timeline => Array.Exists(timeline.Events, what => what.Name == JumpEvent));
        var jump = events?.Times[Array.FindIndex(events.Events, what => what.Name == JumpEvent)];
        return new(name, animation.Duration, jump ?? animation.Duration / 6);
    }
}
