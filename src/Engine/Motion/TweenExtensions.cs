using System;
using System.Numerics;

namespace Engine;

/// <summary>The motions that the game uses, owned by what they move.</summary>
public static class TweenExtensions
{
    public static Tween TweenPosition(this Transform it, Vector3 to, double seconds) =>
        Tweens.To(() => it.Position, v => it.Position = v, to, seconds).SetOwner(it);

    public static Tween TweenLocalPosition(this Transform it, Vector3 to, double seconds) =>
        Tweens.To(() => it.LocalPosition, v => it.LocalPosition = v, to, seconds).SetOwner(it);

    public static Tween TweenLocalX(this Transform it, float to, double seconds) =>
        Tweens.To(() => it.LocalPosition.X, v => it.LocalPosition = it.LocalPosition with { X = v }, to, seconds).SetOwner(it);

    public static Tween TweenAnchored(this Transform it, Vector2 to, double seconds) =>
        Tweens.To(() => it.AnchoredPosition, v => it.AnchoredPosition = v, to, seconds).SetOwner(it);

    public static Tween TweenAnchoredX(this Transform it, float to, double seconds) =>
        Tweens.To(() => it.AnchoredPosition.X, v => it.AnchoredPosition = it.AnchoredPosition with { X = v }, to, seconds).SetOwner(it);

    public static Tween TweenAnchoredY(this Transform it, float to, double seconds) =>
        Tweens.To(() => it.AnchoredPosition.Y, v => it.AnchoredPosition = it.AnchoredPosition with { Y = v }, to, seconds).SetOwner(it);

    /// <summary>Moves on by so much, whatever else moves it at the same time.</summary>
    public static Tween TweenLocalBy(this Transform it, Vector3 by, double seconds) =>
        Tweens.To(() => it.LocalPosition, v => it.LocalPosition = v, by, seconds).Additive(Vector3.Add, Vector3.Subtract).SetOwner(it);

    public static Tween TweenScale(this Transform it, Vector3 to, double seconds) =>
        Tweens.To(() => it.LocalScale, v => it.LocalScale = v, to, seconds).SetOwner(it);

    public static Tween TweenScale(this Transform it, float to, double seconds) => it.TweenScale(new Vector3(to), seconds);

    /// <summary>Grows by so much, whatever else scales it at the same time.</summary>
    public static Tween TweenScaleBy(this Transform it, Vector3 by, double seconds) =>
        Tweens.To(() => it.LocalScale, v => it.LocalScale = v, by, seconds).Additive(Vector3.Add, Vector3.Subtract).SetOwner(it);

    /// <summary>Turns to these angles the short way.</summary>
    public static Tween TweenRotation(this Transform it, Vector3 degrees, double seconds)
    {
        var end = Angles.ToRotation(degrees);
        return Tweens.Run(new ValueTween<Quaternion>(() => it.LocalRotation, v => it.LocalRotation = v, end, seconds, Quaternion.Slerp)).SetOwner(it);
    }

    /// <summary>Turns on by so many degrees, also by more than a whole circle.</summary>
    public static Tween TweenRotationBy(this Transform it, Vector3 degrees, double seconds)
    {
        Quaternion start = default;
        bool noted = false;
        return Tweens.To(static () => Vector3.Zero, Turn, degrees, seconds).SetOwner(it);

        void Turn(Vector3 by)
        {
            if (!noted)
            {
                (start, noted) = (it.LocalRotation, true);
            }
            it.LocalRotation = Angles.ToRotation(by) * start;
        }
    }

    /// <summary>Swells and swings back.</summary>
    /// <param name="vibrato">Swings in a second.</param>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Tween PunchScale(this Transform it, Vector3 strength, double seconds, int vibrato = 10, float elasticity = 1) =>
        Tweens.To(static () => 0f, Punch(v => it.LocalScale += v, strength, seconds, vibrato, elasticity), 1, seconds)
            .SetEase(Ease.Linear).SetOwner(it);

    public static Tween TweenAlpha(this Graphic it, float to, double seconds) =>
        Tweens.To(() => it.Alpha, v => it.Alpha = v, to, seconds).SetOwner(it);

    public static Tween TweenAlpha(this OpacityGroup it, float to, double seconds) =>
        Tweens.To(() => it.Alpha, v => it.Alpha = v, to, seconds).SetOwner(it);

    public static Tween TweenColor(this Graphic it, Color to, double seconds) =>
        Tweens.To(() => it.Color, v => it.Color = v, to, seconds).SetOwner(it);

    /// <summary>A swing that dies out: it adds to the value, and what it added is gone at the end.</summary>
    private static Action<float> Punch(Action<Vector3> add, Vector3 strength, double seconds, int vibrato, float elasticity)
    {
        var given = Vector3.Zero;
        int swings = Math.Max(2, (int)(vibrato * seconds));
        return part =>
        {
            float wave = MathF.Sin(part * swings * MathF.PI);
            if (wave < 0)
            {
                wave *= elasticity;
            }
            var now = part >= 1 ? Vector3.Zero : strength * (wave * (1 - part));
            add(now - given);
            given = now;
        };
    }
}
