using System;

namespace Engine;

/// <summary>Leads one value to another.</summary>
/// <param name="mix">The value between two others; the part may lie outside 0 to 1.</param>
public sealed class ValueTween<T>(Func<T> get, Action<T> set, T end, double duration, Func<T, T, float, T> mix) : Tween
{
    private T start = default!;
    private T end = end;
    private bool hasStart;
    private Func<T, T, T>? add;
    private Func<T, T, T>? subtract;
    private T given = default!;
    private Ease ease = Tweens.DefaultEase;
    private float overshoot = Easing.Overshoot;
    private Curve? curve;

    public override double Duration => duration;

    public override Tween SetEase(Ease value, float by = Easing.Overshoot)
    {
        (ease, overshoot) = (value, by);
        return this;
    }

    public ValueTween<T> SetEase(Curve value)
    {
        curve = value;
        return this;
    }

    /// <summary>Starts here instead of at the value of the moment, and shows it at once.</summary>
    public ValueTween<T> From(T value)
    {
        (start, hasStart) = (value, true);
        set(value);
        return this;
    }

    /// <summary>
    /// Adds its change to whatever the value is, so that several tweens can move the same thing. The end is then the
    /// change, not a place.
    /// </summary>
    internal ValueTween<T> Additive(Func<T, T, T> plus, Func<T, T, T> minus)
    {
        (add, subtract) = (plus, minus);
        return this;
    }

    protected override void Begin()
    {
        if (!hasStart && add is null)
        {
            start = get();
        }
    }

    protected override void Show(double at, int round, int added)
    {
        float part = duration > 0 ? (float)Math.Clamp(at / duration, 0, 1) : 1;
        float eased = curve?.Evaluate(part) ?? Easing.Apply(ease, part, overshoot);
        var value = mix(start, end, eased + added);
        if (add is not null)
        {
            var change = subtract!(value, given);
            given = value;
            value = add(get(), change);
        }
        set(value);
    }
}
