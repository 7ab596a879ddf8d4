/*
 * Keeps what plays on numbered tracks and brings a skeleton into the matching pose in two steps.
 * Update moves the clocks, tells events and starts what is queued; Apply then writes the poses and
 * moves no time. A track holds its current entry, whose Next links lead to what waits and whose
 * From links lead to what still fades out. Callers reset the skeleton with BeginPose before Apply
 * and call UpdateWorld after it, since nothing here works out where the bones stand.
 */
using System;
using System.Collections.Generic;

namespace Engine.Figures;

/// <summary>
/// What a figure plays. Higher tracks lie over lower ones; on one track animations follow each other and fade into the next.
/// </summary>
public sealed class AnimationState(SkeletonData data)
{
    private readonly List<TrackEntry?> tracks = [];
    /// <summary>
    /// Poses free for reuse, so that a fade need not make new arrays on every frame. Their size
    /// comes from the skeleton they were made for, so all skeletons given to Apply must have the
    /// same number of bones and slots.
    /// </summary>
    private readonly Stack<SavedPose> saved = new();

    public SkeletonData Data { get; } = data;

    public float TimeScale = 1;

    /// <summary>
    /// Raised before SetAnimation returns, so a handler sees the entry before the caller can set
    /// its MixDuration.
    /// </summary>
    public event Action<TrackEntry>? Started;
    public event Action<TrackEntry, EventData>? EventHappened;

    public TrackEntry? GetCurrent(int track) => track < tracks.Count ? tracks[track] : null;

    public TrackEntry SetAnimation(int track, string animation, bool loop) => SetAnimation(track, Find(animation), loop);

    /// <summary>Plays at once; what was queued is dropped.</summary>
    public TrackEntry SetAnimation(int track, Animation? animation, bool loop)
    {
        var entry = NewEntry(track, animation, loop);
        Begin(entry);
        return entry;
    }

    public TrackEntry AddAnimation(int track, string animation, bool loop, float delay = 0) => AddAnimation(track, Find(animation), loop, delay);

    /// <summary>Plays after what is there already.</summary>
    /// <param name="delay">Seconds after the beginning of the entry before; 0 waits for its end, or for the end of its round.</param>
    public TrackEntry AddAnimation(int track, Animation? animation, bool loop, float delay = 0)
    {
        var last = GetCurrent(track);
        if (last is null)
        {
            // An empty track has nothing to wait for, so the delay is not used.
            return SetAnimation(track, animation, loop);
        }
        while (last.Next is not null)
        {
            last = last.Next;
        }
        var entry = NewEntry(track, animation, loop);
        if (delay <= 0)
        {
            float duration = last.AnimationEnd - last.AnimationStart;
            // Counts up to the end of the round that is running: 5 seconds into a loop of 2,
            // rounds is 1 + 2 = 3 and the new entry starts at 6. A negative delay starts it
            // earlier, so -0.5 gives 5.5.
            float rounds = last.Loop && duration > 0 ? 1 + (int)(last.TrackTime / duration) : 1;
            delay += duration * rounds;
        }
        entry.StartAfter = Math.Max(0, delay);
        last.Next = entry;
        return entry;
    }

    /// <summary>Leads the track back to what lies below it.</summary>
    public TrackEntry SetEmptyAnimation(int track, float mixDuration)
    {
        // The cast picks the overload, since a bare null would fit a name as well. The entry
        // writes nothing into the skeleton, so the old animation fades into the pose of the tracks
        // below.
        var entry = SetAnimation(track, (Animation?)null, false);
        entry.MixDuration = mixDuration;
        return entry;
    }

    public void ClearTracks() => tracks.Clear();

    private Animation Find(string name) =>
        Data.FindAnimation(name) ?? throw new ArgumentException($"The figure has no animation \"{name}\".", nameof(name));

    private static TrackEntry NewEntry(int track, Animation? animation, bool loop) =>
        new() { TrackIndex = track, Animation = animation, Loop = loop, AnimationEnd = animation?.Duration ?? 0 };

    private void Begin(TrackEntry entry)
    {
        while (tracks.Count <= entry.TrackIndex)
        {
            tracks.Add(null);
        }
        var before = tracks[entry.TrackIndex];
        if (before is not null)
        {
            before.Next = null;
            entry.From = before;
            // Older fades are hardly seen any more.
            if (before.From?.From is not null)
            {
                // If D begins while A, B and C still hang together, D leads to C and C to B, but A
                // is cut off. This also limits how deep Apply and Advance can go.
                before.From.From = null;
            }
        }
        tracks[entry.TrackIndex] = entry;
        Started?.Invoke(entry);
    }

    public void Update(float seconds)
    {
        seconds *= TimeScale;
        // Goes by index because handlers may add tracks or clear them during the loop, which a
        // foreach would not survive.
        for (int i = 0; i < tracks.Count; i++)
        {
            if (tracks[i] is not { } entry)
            {
                continue;
            }
            Advance(entry, seconds);
            while (entry.Next is { } next && entry.TrackTime >= next.StartAfter)
            {
                // What the step overshot is passed on: at 6.1 with a start at 6, the next entry
                // begins 0.1 seconds in. A long step can run through several entries this way.
                float late = entry.TrackTime - next.StartAfter;
                entry.Tell(EventHappened);
                // Who heard of the end may have chosen something else.
                if (entry.Next != next || GetCurrent(i) != entry)
                {
                    break;
                }
                Begin(next);
                next.TrackTime = next.MixTime = late;
                entry = next;
            }
            entry.Tell(EventHappened);
            if (entry.MixTime >= entry.MixDuration)
            {
                entry.From = null;
                // Once its fade is over, an empty entry frees the track. The last check spares an
                // entry that a handler has just put there.
                if (entry is { Animation: null, Next: null } && GetCurrent(i) == entry)
                {
                    tracks[i] = null;
                }
            }
        }
    }

    private static void Advance(TrackEntry entry, float seconds)
    {
        entry.TrackTime += seconds * entry.TimeScale;
        // The entry's own TimeScale is left out, so a slowed animation still fades in over its
        // full MixDuration; only the state's TimeScale stretches a fade.
        entry.MixTime += seconds;
        if (entry.From is not null)
        {
            Advance(entry.From, seconds);
        }
    }

    /// <summary>Puts the skeleton into the pose of this moment.</summary>
    public void Apply(Skeleton skeleton)
    {
        foreach (var entry in tracks)
        {
            if (entry is not null)
            {
                Apply(skeleton, entry);
            }
        }
    }

    private void Apply(Skeleton skeleton, TrackEntry entry)
    {
        if (entry.From is null || entry.MixTime >= entry.MixDuration)
        {
            Play(skeleton, entry);
            return;
        }
        // Old and new both start from the pose of the lower tracks. Without putting it back in
        // between, the new animation would inherit whatever the old one moved and it does not move
        // itself.
        var below = Save(skeleton);
        Apply(skeleton, entry.From);
        var from = Save(skeleton);
        below.Restore(skeleton);
        Play(skeleton, entry);
        // At 0.1 of 0.4 seconds the part is 0.25, still close to the old pose. A MixDuration of 0
        // has already left through the branch above, so it is not divided by.
        from.Fade(skeleton, entry.MixTime / entry.MixDuration);
        saved.Push(below);
        saved.Push(from);
    }

    private static void Play(Skeleton skeleton, TrackEntry entry)
    {
        if (entry.Animation is not { } animation)
        {
            return;
        }
        float time = entry.AnimationTime;
        var timelines = animation.Timelines;
        for (int i = 0; i < timelines.Count; i++)
        {
            timelines[i].Apply(skeleton, time);
        }
    }

    private SavedPose Save(Skeleton skeleton)
    {
        var pose = saved.TryPop(out var used) ? used : new SavedPose(skeleton);
        pose.Take(skeleton);
        return pose;
    }

    /// <summary>A pose that was put aside while another one is worked out.</summary>
    private sealed class SavedPose(Skeleton skeleton)
    {
        private readonly BonePose[] bones = new BonePose[skeleton.Bones.Count];
        private readonly (Color Color, Attachment? Attachment)[] slots = new (Color, Attachment?)[skeleton.Slots.Count];
        private readonly int[] order = new int[skeleton.Slots.Count];

        public void Take(Skeleton skeleton)
        {
            for (int i = 0; i < bones.Length; i++)
            {
                bones[i] = skeleton.Bones[i].Pose;
            }
            for (int i = 0; i < slots.Length; i++)
            {
                slots[i] = (skeleton.Slots[i].ShownColor, skeleton.Slots[i].Shown);
            }
            skeleton.DrawOrder.CopyTo(order);
        }

        /// <summary>
        /// Writes the Shown fields and not the slot's properties, which would also change what the
        /// slot wears by itself and what Reset returns to.
        /// </summary>
        public void Restore(Skeleton skeleton)
        {
            for (int i = 0; i < bones.Length; i++)
            {
                skeleton.Bones[i].Pose = bones[i];
            }
            for (int i = 0; i < slots.Length; i++)
            {
                (skeleton.Slots[i].ShownColor, skeleton.Slots[i].Shown) = slots[i];
            }
            skeleton.SetDrawOrder(order);
        }

        /// <summary>Leads from this pose to the skeleton's own. Pictures and order change at once.</summary>
        public void Fade(Skeleton skeleton, float part)
        {
            for (int i = 0; i < bones.Length; i++)
            {
                // The saved pose is the old one and the skeleton holds the new one, so swapping
                // the two would run the fade backwards.
                skeleton.Bones[i].Pose = BonePose.Mix(bones[i], skeleton.Bones[i].Pose, part);
            }
            for (int i = 0; i < slots.Length; i++)
            {
                skeleton.Slots[i].ShownColor = Color.Lerp(slots[i].Color, skeleton.Slots[i].ShownColor, part);
            }
        }
    }
}
