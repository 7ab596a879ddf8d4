using System;
using System.Collections.Generic;

namespace Engine;

/// <param name="In">Slope on the way to the key.</param>
/// <param name="Out">Slope on the way from it.</param>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value over time, given by keys with slopes. Before the first and after the last key it stays.</summary>
public sealed class Curve
{
    private readonly List<CurveKey> keys = [];

    public Curve(params CurveKey[] keys)
    {
        foreach (var key in keys)
        {
            Add(key);
        }
    }

    public IReadOnlyList<CurveKey> Keys => keys;

    public float Length => keys.Count == 0 ? 0 : keys[^1].Time;

    public static Curve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        float slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
        return new(new(startTime, startValue, slope, slope), new(endTime, endValue, slope, slope));
    }

    public static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new(new(startTime, startValue), new(endTime, endValue));

    public void Add(CurveKey key)
    {
        int index = keys.FindIndex(k => k.Time > key.Time);
        keys.Insert(index < 0 ? keys.Count : index, key);
    }

    /// <summary>Lets the curve run smoothly through a key.</summary>
    /// <param name="weight">-1 leans on the slope from the key before, 1 on that to the next.</param>
    public void Smooth(int index, float weight = 0)
    {
        var key = keys[index];
        float before = index > 0 ? Slope(keys[index - 1], key) : 0;
        float after = index < keys.Count - 1 ? Slope(key, keys[index + 1]) : 0;
        if (index == 0)
        {
            before = after;
        }
        if (index == keys.Count - 1)
        {
            after = before;
        }
        float slope = float.Lerp(before, after, (Math.Clamp(weight, -1, 1) + 1) / 2);
        keys[index] = key with { In = slope, Out = slope };
    }

    public float Evaluate(float time)
    {
        if (keys.Count == 0)
        {
            return 0;
        }
        if (time <= keys[0].Time)
        {
            return keys[0].Value;
        }
        for (int i = 1; i < keys.Count; i++)
        {
            if (time < keys[i].Time)
            {
                return Between(keys[i - 1], keys[i], time);
            }
        }
        return keys[^1].Value;
    }

    private static float Slope(CurveKey a, CurveKey b) => b.Time == a.Time ? 0 : (b.Value - a.Value) / (b.Time - a.Time);

    private static float Between(CurveKey a, CurveKey b, float time)
    {
        // An endless slope is a step.
        if (!float.IsFinite(a.Out) || !float.IsFinite(b.In))
        {
            return a.Value;
        }
        float length = b.Time - a.Time;
        float t = (time - a.Time) / length;
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.Out
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.In;
    }
}
