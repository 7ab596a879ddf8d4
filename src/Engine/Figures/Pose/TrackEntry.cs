using System;

namespace Engine.Figures;

/// <summary>An animation that plays, or waits to play, on a track.</summary>
public sealed class TrackEntry
{
    internal TrackEntry? From;
    internal TrackEntry? Next;
    internal float StartAfter;
    internal float MixTime;
    private float toldUpTo = -1;

    /// <summary>None leads the track back to what lies below it.</summary>
    public Animation? Animation { get; internal init; }
    public int TrackIndex { get; internal init; }
    public bool Loop;
    public float TimeScale = 1;

    /// <summary>Seconds since the entry began; a loop counts on.</summary>
    public float TrackTime;
    public float AnimationStart;
    public float AnimationEnd;

    /// <summary>Seconds over which the entry before it fades into this one.</summary>
    public float MixDuration;

    public bool IsComplete => !Loop && TrackTime >= AnimationEnd - AnimationStart;

    /// <summary>At the end, and at the end of each round of a loop.</summary>
    public event Action<TrackEntry>? Completed;

    public float AnimationTime
    {
        get
        {
            float duration = AnimationEnd - AnimationStart;
            if (Loop && duration > 0)
            {
                return AnimationStart + TrackTime % duration;
            }
            return Math.Min(AnimationStart + TrackTime, AnimationEnd);
        }
    }

    /// <summary>Tells of events and ends that the last step passed.</summary>
    internal void Tell(Action<TrackEntry, EventData>? events)
    {
        float duration = AnimationEnd - AnimationStart;
        float before = toldUpTo;
        toldUpTo = TrackTime;
        if (Animation is null || TrackTime == before)
        {
            return;
        }
        int round = Loop && duration > 0 ? (int)(Math.Max(0, before) / duration) : 0;
        int last = Loop && duration > 0 ? (int)(TrackTime / duration) : 0;
        for (; round <= last; round++)
        {
            float shift = round * duration - AnimationStart;
            foreach (var timeline in Animation.Timelines)
            {
                if (events is null || timeline is not EventTimeline marks)
                {
                    continue;
                }
                for (int i = 0; i < marks.Times.Length; i++)
                {
                    if (marks.Times[i] + shift > before && marks.Times[i] + shift <= TrackTime && marks.Times[i] <= AnimationEnd)
                    {
                        events(this, marks.Events[i]);
                    }
                }
            }
            float end = (round + 1) * duration;
            if (end > before && end <= TrackTime)
            {
                Completed?.Invoke(this);
            }
        }
    }
}
