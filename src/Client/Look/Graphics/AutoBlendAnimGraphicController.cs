/*
 * Runs looping animations for single bone groups beside a figure's main track. Update watches for
 * a new AnimationState, hooks OnStarted to it and starts the general mix animations. OnStarted
 * then adds the idle-only ones when track 0 enters the idle animation and empties their tracks
 * when it leaves. Both go through ForGroups, which finds the animation for each group.
 */
using System;
using System.Globalization;
using System.Linq;
using Engine;
using Engine.Figures;

namespace Brelvane.MobuMixer.Vessa;

/// <summary>While a figure idles, its ears, eyes and tail live on tracks of their own.</summary>
public sealed class AutoBlendAnimGraphicController : Component
{
    private const int MainTrack = 0;
    private const string Idle = "action/idle/normal";
    private const float MixTime = 0.1f;

    private SkeletonGraphic _graphic;
    private AnimationState _state;
    private bool _isIdle;

    protected override void Created() => _graphic = Get<SkeletonGraphic>();

    protected override void Update()
    {
        // The figure may have been made anew.
        if (_graphic.AnimationState == _state)
        {
            return;
        }
        _state = _graphic.AnimationState;
        // A new state has no idle tracks yet. Without this reset a figure that idled before would
        // not get them again.
        _isIdle = false;
        if (_state == null)
        {
            return;
        }
        _state.Started += OnStarted;
        ForGroups("action/mix/{0}-animation", Play);
        // What already plays on the main track began before the hook, so its start is handled by
        // hand.
        if (_state.GetCurrent(MainTrack) is { } playing)
        {
            playing.TrackTime += Phase(playing.Animation);
            OnStarted(playing);
        }
    }

    private void OnStarted(TrackEntry entry)
    {
        var idle = entry.Animation?.Name == Idle;
        if (entry.TrackIndex != MainTrack || idle == _isIdle)
        {
            return;
        }
        _isIdle = idle;
        ForGroups("action/mix/normal-{0}-animation", idle ? Play : (track, _) => _state.SetEmptyAnimation(track, MixTime));
    }

    private void ForGroups(string name, Action<int, Animation> action)
    {
        // Track 0 is the main one, so the group at index 0 takes track 1. A group without such an
        // animation is skipped.
        foreach (var (group, word) in SplatSkeletonMixer.BONE_NAMES.Index())
        {
            if (_state.Data.FindAnimation(string.Format(CultureInfo.InvariantCulture, name, word)) is { } animation)
            {
                action(group + 1, animation);
            }
        }
    }

    private void Play(int track, Animation animation)
    {
        var entry = _state.AddAnimation(track, animation, loop: true);
        entry.TrackTime = Phase(animation);
        entry.MixDuration = MixTime;
    }

    /// <summary>Creatures that appear together must not breathe and blink in step. Each has its own moment to begin.</summary>
    private float Phase(Animation animation)
    {
        var name = _graphic.SkeletonDataAsset.Name;
        // The cast keeps a negative hash from giving a negative time. The name "a" hashes to 17 *
        // 31 + 97 = 624, so a loop of 2 seconds begins at 624 / 997 * 2, about 1.25 seconds.
        return (uint)name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter)) % 997 / 997f * (animation?.Duration ?? 0);
    }
}
