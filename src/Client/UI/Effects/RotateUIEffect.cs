/*
 * Turns objects about their z axis in two ways: RotateOnce sets a start and an end angle and
 * Update closes a share of the gap per frame, while the second component adds a small turn per
 * frame and has no end.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Follows a wanted angle, fast at first and slower towards the end.</summary>
public class RotateUIEffect : Component
{
    private const float SpeedAtRest = .1f;

    public float speed = 1;
    public float targetAngle;

    public void RotateOnce(float startAngle, float endAngle, float duration = 0)
    {
        targetAngle = endAngle;
        speed = duration > 0 ? 360 / duration : SpeedAtRest;
        Transform.LocalEuler = new(0, 0, duration > 0 ? startAngle : endAngle);
    }

    protected override void Update()
    {
        var angle = Transform.LocalEuler.Z;
        if (angle != targetAngle)
        {
            // The share stops at 1, so a long frame lands on the target and not beyond it.
            Transform.LocalEuler = new(0, 0, angle + (targetAngle - angle) * Math.Clamp(Time.Delta * speed, 0, 1));
        }
    }
}

/// <summary>Turns evenly, for ever.</summary>
public class TransformRotater : Component
{
    /// <summary>Degrees in a second.</summary>
    [InTemplate] private float _speed;

    protected override void Update() => Transform.Rotation = Angles.ToRotation(new(0, 0, _speed * Time.Delta)) * Transform.Rotation;
}
