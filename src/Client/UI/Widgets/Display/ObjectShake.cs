/*
 * Moves and turns an object at random around the place it had when Shake was called. Shake only
 * stores that place and the starting intensity; Update does the rest until the intensity is used
 * up. Each frame starts from the stored place, so the offsets do not pile up.
 */
using System;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Shakes an object, less and less.</summary>
public class ObjectShake : Component
{
    private const float TurnPart = .2f;

    /// <summary>What the shaking loses with each frame.</summary>
    public float shake_decay = .002f;
    public float shake_intensity = .3f;

    private Vector3 _restPosition;
    private Quaternion _restRotation;
    private float _intensity;

    /// <summary>Starts from the present place.</summary>
    public void Shake()
    {
        _restPosition = Transform.Position;
        _restRotation = Transform.Rotation;
        _intensity = shake_intensity;
    }

    protected override void Update()
    {
        if (_intensity <= 0)
        {
            return;
        }
        Transform.Position = _restPosition + PointInSphere() * _intensity;
        Transform.Rotation = new(_restRotation.X + Turn(), _restRotation.Y + Turn(), _restRotation.Z + Turn(), _restRotation.W + Turn());
        // Taken off per frame, not per second: .3 at .002 lasts about 150 frames, or 2.5 seconds
        // at 60 frames a second.
        _intensity -= shake_decay;

        float Turn() => Between(-_intensity, _intensity) * TurnPart;
    }

    private static float Between(float least, float most) => float.Lerp(least, most, Random.Shared.NextSingle());

    private static Vector3 PointInSphere()
    {
        Vector3 point;
        // Points of the cube outside the sphere are drawn again, which keeps the spread even;
        // about half are kept, so two tries are usual.
        do
        {
            point = new(Between(-1, 1), Between(-1, 1), Between(-1, 1));
        }
        while (point.LengthSquared() > 1);
        return point;
    }
}
