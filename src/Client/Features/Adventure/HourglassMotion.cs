using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Turns the icon of a running time over, again and again.</summary>
public static class HourglassMotion
{
    private static readonly Vector3 HalfTurn = new(0, 0, -180);

    public static void Start(Transform icon)
    {
        Tweens.Kill(icon);
        icon.LocalEuler = default;
        Tweens.Sequence(icon).Append(icon.TweenRotationBy(HalfTurn, .5)).Wait(1).Append(icon.TweenRotationBy(HalfTurn, .5)).SetLoops(-1);
    }
}
