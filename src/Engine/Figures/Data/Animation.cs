using System;
using System.Collections.Generic;

namespace Engine.Figures;

/// <summary>Changes of a skeleton over time.</summary>
public sealed class Animation(string name, List<Timeline> timelines, float duration)
{
    public string Name { get; } = name;
    public List<Timeline> Timelines { get; } = timelines;

    /// <summary>Seconds up to the last key.</summary>
    public float Duration { get; } = duration;
}

/// <summary>The way from a key to the next one.</summary>
public readonly record struct KeyCurve
{
    private enum Kind : byte { Linear, Stepped, Bezier }

    private readonly Kind kind;
    private readonly float x1, y1, x2, y2;

    private KeyCurve(Kind kind, float x1 = 0, float y1 = 0, float x2 = 0, float y2 = 0) =>
        (this.kind, this.x1, this.y1, this.x2, this.y2) = (kind, x1, y1, x2, y2);

    public static readonly KeyCurve Linear = default;
    public static readonly KeyCurve Stepped = new(Kind.Stepped);

    /// <summary>From (0, 0) to (1, 1), led by two points.</summary>
    public static KeyCurve Bezier(float x1, float y1, float x2, float y2) => new(Kind.Bezier, x1, y1, x2, y2);

    public float Apply(float part)
    {
        if (kind != Kind.Bezier)
        {
            return kind == Kind.Linear ? part : 0;
        }
        // Halving finds the point of the curve above "part"; x must not run backwards.
        float low = 0, high = 1, at = part;
        for (int i = 0; i < 12; i++)
        {
            if (Along(at, x1, x2) < part)
            {
                low = at;
            }
            else
            {
                high = at;
            }
            at = (low + high) / 2;
        }
        return Along(at, y1, y2);
    }

    private static float Along(float t, float a, float b)
    {
        float rest = 1 - t;
        return 3 * rest * rest * t * a + 3 * rest * t * t * b + t * t * t;
    }
}

/// <summary>Keys in the order of time.</summary>
public abstract class Timeline(int count)
{
    public float[] Times { get; } = new float[count];

    /// <summary>Changes the pose. Before its first key a timeline says nothing.</summary>
    internal abstract void Apply(Skeleton skeleton, float time);

    /// <summary>The last key at or before a time, or -1.</summary>
    protected int KeyAt(float time)
    {
        int found = Array.BinarySearch(Times, time);
        if (found < 0)
        {
            return ~found - 1;
        }
        // Of several keys at one time the last one holds.
        while (found + 1 < Times.Length && Times[found + 1] == time)
        {
            found++;
        }
        return found;
    }
}

/// <summary>Keys with a curve to the next.</summary>
public abstract class CurveTimeline(int count) : Timeline(count)
{
    public KeyCurve[] Curves { get; } = new KeyCurve[count];

    /// <summary>The key and how far the way to the next one has gone.</summary>
    protected (int Key, float Part) Find(float time)
    {
        int key = KeyAt(time);
        if (key < 0 || key == Times.Length - 1)
        {
            return (key, 0);
        }
        return (key, Curves[key].Apply((time - Times[key]) / (Times[key + 1] - Times[key])));
    }
}

public enum BoneChannel { Rotate, Translate, Scale, Shear }

/// <summary>Turns, moves and shears add to how the bone stands by itself; a scale multiplies it.</summary>
public sealed class BoneTimeline(BoneChannel channel, int bone, int count) : CurveTimeline(count)
{
    public BoneChannel Channel { get; } = channel;
    public int Bone { get; } = bone;

    /// <summary>A turn uses x only.</summary>
    public (float X, float Y)[] Values { get; } = new (float, float)[count];

    internal override void Apply(Skeleton skeleton, float time)
    {
        var (key, part) = Find(time);
        if (key < 0)
        {
            return;
        }
        var (x, y) = Values[key];
        if (part != 0)
        {
            var next = Values[key + 1];
            x += (Channel == BoneChannel.Rotate ? MathF.IEEERemainder(next.X - x, 360) : next.X - x) * part;
            y += (next.Y - y) * part;
        }
        var bone = skeleton.Bones[Bone];
        var setup = bone.Data;
        ref var pose = ref bone.Pose;
        switch (Channel)
        {
            case BoneChannel.Rotate: pose.Rotation = setup.Rotation + x; break;
            case BoneChannel.Translate: (pose.X, pose.Y) = (setup.X + x, setup.Y + y); break;
            case BoneChannel.Scale: (pose.ScaleX, pose.ScaleY) = (setup.ScaleX * x, setup.ScaleY * y); break;
            default: (pose.ShearX, pose.ShearY) = (setup.ShearX + x, setup.ShearY + y); break;
        }
    }
}

public sealed class ColorTimeline(int slot, int count) : CurveTimeline(count)
{
    public int Slot { get; } = slot;
    public Color[] Colors { get; } = new Color[count];

    internal override void Apply(Skeleton skeleton, float time)
    {
        var (key, part) = Find(time);
        if (key >= 0)
        {
            skeleton.Slots[Slot].ShownColor = part == 0 ? Colors[key] : Color.Lerp(Colors[key], Colors[key + 1], part);
        }
    }
}

public sealed class AttachmentTimeline(int slot, int count) : Timeline(count)
{
    public int Slot { get; } = slot;
    public string?[] Names { get; } = new string?[count];

    internal override void Apply(Skeleton skeleton, float time)
    {
        int key = KeyAt(time);
        if (key >= 0)
        {
            skeleton.Slots[Slot].Shown = skeleton.FindAttachment(Slot, Names[key]);
        }
    }
}

public sealed class DrawOrderTimeline(int count) : Timeline(count)
{
    /// <summary>Slot by place; null is the order of the slots themselves.</summary>
    public int[]?[] Orders { get; } = new int[]?[count];

    internal override void Apply(Skeleton skeleton, float time)
    {
        int key = KeyAt(time);
        if (key >= 0)
        {
            skeleton.SetDrawOrder(Orders[key]);
        }
    }
}

/// <summary>Tells listeners of the track that something happens.</summary>
public sealed class EventTimeline(int count) : Timeline(count)
{
    public EventData[] Events { get; } = new EventData[count];

    internal override void Apply(Skeleton skeleton, float time) { }
}
