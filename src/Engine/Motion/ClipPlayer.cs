using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Plays clips on its object, one at a time. They add to what else moves it, so it always finds back to its rest.</summary>
public class ClipPlayer : Component
{
    private readonly Dictionary<(Transform, MotionProperty), float> shown = [];
    private MotionClip? clip;
    private float time;

    /// <summary>Its own clips; the others are those that all share.</summary>
    public List<MotionClip> Clips { get; set; } = [];

    /// <summary>Played whenever the object appears.</summary>
    public string Entrance { get; set; } = "";

    /// <summary>Goes on while game time stands still.</summary>
    public bool RealTime { get; set; }

    [NotInTemplate] public float Speed { get; set; } = 1;

    public bool IsPlaying => clip is not null;

    /// <summary>Starts a clip in place of the present one. Without a clip of that name nothing happens.</summary>
    public bool Play(string name, float speed = 1)
    {
        if ((Clips.Find(own => own.Name == name) ?? MotionClip.Find(name)) is not { } next)
            return false;
        Finish();
        (clip, time, Speed) = (next, 0, speed);
        Show(next, 0);
        return true;
    }

    /// <summary>Shows the end of the present clip at once.</summary>
    public void Finish()
    {
        if (clip is not { } last)
            return;
        clip = null;
        Show(last, last.Length);
    }

    protected override void Enabled()
    {
        if (Entrance.Length > 0)
            Play(Entrance);
    }

    protected override void Update()
    {
        if (clip is not { } playing)
            return;
        time += (RealTime ? Time.UnscaledDelta : Time.Delta) * Speed;
        if (time < playing.Length)
            Show(playing, time);
        else if (playing.Loop && playing.Length > 0)
            Show(playing, time %= playing.Length);
        else
            Finish();
    }

    protected override void Disabled() => Finish();

    private void Show(MotionClip of, float at)
    {
        foreach (var track in of.Tracks)
            if ((track.Path.Length == 0 ? Owner : Owner.Find(track.Path)) is { } target)
                Show(target, track.Property, track.Curve.Evaluate(at));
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
