using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Plays clips on its object, one at a time. They add to what else moves it, so it always finds back to its rest.</summary>
public class ClipPlayer : Component
{
    private readonly Dictionary<(Transform, MotionProperty), float> shown = [];
    private MotionClip? clip;
    private float time, called;

    /// <summary>Its own clips; the others are those that all share.</summary>
    public List<MotionClip> Clips { get; set; } = [];

    /// <summary>Played whenever the object appears.</summary>
    public string Entrance { get; set; } = "";

    /// <summary>Goes on while game time stands still.</summary>
    public bool RealTime { get; set; }

    [NotInTemplate] public float Speed { get; set; } = 1;

    public bool IsPlaying => clip is not null;

    /// <summary>Told the name of a clip that starts.</summary>
    public Listeners<string> Began { get; } = new();

    /// <summary>Told the name of a clip that is over, also when another one or the object's end cut it short.</summary>
    public Listeners<string> Ended { get; } = new();

    /// <summary>Starts a clip in place of the present one. Without a clip of that name nothing happens.</summary>
    /// <param name="from">The part of the clip that is left out, from 0 to 1.</param>
    public bool Play(string name, float speed = 1, float from = 0)
    {
        if ((Clips.Find(own => own.Name == name) ?? MotionClip.Find(name)) is not { } next)
        {
            return false;
        }
        var last = clip;
        if (last is not null)
        {
            Show(last, last.Length);
        }
        (clip, time, Speed) = (next, from * next.Length, speed);
        // A call at the very beginning is made too.
        called = from > 0 ? time : -1;
        Show(next, time);
        if (last is not null)
        {
            Ended.Invoke(last.Name);
        }
        // Who heard of the end may have started another one.
        if (clip == next)
        {
            Began.Invoke(next.Name);
        }
        return true;
    }

    /// <summary>Shows the end of the present clip at once.</summary>
    public void Finish()
    {
        if (clip is not { } last)
        {
            return;
        }
        clip = null;
        Show(last, last.Length);
        Ended.Invoke(last.Name);
    }

    protected override void Enabled()
    {
        if (Entrance.Length > 0)
        {
            Play(Entrance);
        }
    }

    protected override void Update()
    {
        if (clip is not { } playing)
        {
            return;
        }
        time += (RealTime ? Time.UnscaledDelta : Time.Delta) * Speed;
        Show(playing, time);
        MakeCalls(playing);
        // A call may have started a clip anew.
        if (clip != playing || time < playing.Length)
        {
            return;
        }
        if (!playing.Loop || playing.Length <= 0)
        {
            Finish();
            return;
        }
        (time, called) = (time % playing.Length, -1);
        Show(playing, time);
        MakeCalls(playing);
    }

    private void MakeCalls(MotionClip of)
    {
        float from = called;
        called = time;
        foreach (var call in of.Calls)
        {
            if (call.Time > from && call.Time <= called)
            {
                call.Make(this);
            }
        }
    }

    protected override void Disabled() => Finish();

    private void Show(MotionClip of, float at)
    {
        foreach (var track in of.Tracks)
        {
            if ((track.Path.Length == 0 ? Owner : Owner.Find(track.Path)) is { } target)
            {
                Show(target, track.Property, track.Curve.Evaluate(at));
            }
        }
    }

    private void Show(SceneObject target, MotionProperty property, float value)
    {
        var place = target.Transform;
        float before = shown.GetValueOrDefault((place, property), property == MotionProperty.Scale ? 1 : 0);
        float change = value - before;
        shown[(place, property)] = value;
        switch (property)
        {
            case MotionProperty.X: place.AnchoredPosition += new Vector2(change, 0); break;
            case MotionProperty.Y: place.AnchoredPosition += new Vector2(0, change); break;
            case MotionProperty.Turn: place.LocalRotation = Angles.ToRotation(new(0, 0, change)) * place.LocalRotation; break;
            case MotionProperty.Scale:
                // A mirrored object stays mirrored.
                var scale = place.LocalScale;
                place.LocalScale += new Vector3(scale.X < 0 ? -change : change, scale.Y < 0 ? -change : change, 0);
                break;
            case MotionProperty.Alpha: target.GetOrAdd<OpacityGroup>().Alpha = value; break;
            case MotionProperty.Active: target.Active = value >= .5f; break;
        }
    }
}
