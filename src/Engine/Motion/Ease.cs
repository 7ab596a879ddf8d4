/*
 * Turns the passed part of a motion into the part of the change to show. Apply splits the enum
 * value into a curve family and a direction by arithmetic, and gets all directions from the one In
 * curve of that family. The order of Ease and Shape must therefore agree.
 */
using System;

namespace Engine;

/// <summary>How a motion spreads over its time. In starts slowly, Out ends softly, InOut does both.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class Easing
{
    /// <summary>Overshoot of the Back family that goes about 10 % too far.</summary>
    public const float Overshoot = 1.70158f;

    /// <param name="t">Part of the time that has passed, from 0 to 1.</param>
    /// <param name="overshoot">Only for the Back family.</param>
    public static float Apply(Ease ease, float t, float overshoot = Overshoot)
    {
        if (ease == Ease.Linear)
        {
            return t;
        }
        // Behind Linear come groups of three in the order of Shape: InOutCubic is 9, so index 8
        // gives shape 2, Cubic, and remainder 2, InOut.
        int index = (int)ease - 1;
        var shape = (Shape)(index / 3);
        // Out is In turned about the middle: OutQuad at .25 gives 1 - .75 * .75 = .4375. InOut
        // joins both at half size.
        return (index % 3) switch
        {
            0 => In(shape, t, overshoot),
            1 => 1 - In(shape, 1 - t, overshoot),
            _ => t < .5f
                ? In(shape, t * 2, overshoot * 1.525f) / 2
                : 1 - In(shape, 2 - t * 2, overshoot * 1.525f) / 2,
        };
    }

    private enum Shape { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Back, Elastic, Bounce }

    /// <summary>
    /// Expo and Elastic pin their ends, where the power alone would leave about .001 at 0.
    /// </summary>
    private static float In(Shape shape, float t, float overshoot) => shape switch
    {
        Shape.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        Shape.Quad => t * t,
        Shape.Cubic => t * t * t,
        Shape.Quart => t * t * t * t,
        Shape.Quint => t * t * t * t * t,
        Shape.Expo => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        Shape.Circ => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        Shape.Back => t * t * ((overshoot + 1) * t - overshoot),
        Shape.Elastic => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - .075f) * 2 * MathF.PI / .3f),
        _ => 1 - Bounce(1 - t),
    };

    /// <summary>
    /// Four parabolas, each shifted to its own middle. The assignment runs before the second factor
    /// is read, so both use the shifted t: .5 becomes about -.045 and gives about .766.
    /// </summary>
    private static float Bounce(float t)
    {
        const float strength = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => strength * t * t,
            < 2 / 2.75f => strength * (t -= 1.5f / 2.75f) * t + .75f,
            < 2.5f / 2.75f => strength * (t -= 2.25f / 2.75f) * t + .9375f,
            _ => strength * (t -= 2.625f / 2.75f) * t + .984375f,
        };
    }
}
