using System;
using System.Numerics;

namespace Engine;

/// <summary>Turns in degrees: about z first, then x, then y; counter-clockwise on the screen.</summary>
public static class Angles
{
    public static Quaternion ToRotation(Vector3 degrees)
    {
        var half = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(half.Y, half.X, half.Z);
    }

    public static Vector3 FromRotation(Quaternion q)
    {
        float sinX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x = MathF.Asin(sinX);
        float y, z;
        if (MathF.Abs(sinX) > .99999f)
        {
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Positive(x), Positive(y), Positive(z));
    }

    private static float Positive(float radians)
    {
        float degrees = radians * (180 / MathF.PI) % 360;
        if (degrees < 0)
        {
            degrees += 360;
        }
        // Rounding must not turn an untouched object by a whole circle.
        return degrees > 359.9999f ? 0 : degrees;
    }
}
