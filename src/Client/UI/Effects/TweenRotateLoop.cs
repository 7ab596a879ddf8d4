using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Turns evenly for as long as it is on.</summary>
public class TweenRotateLoop : Component
{
    public float duration = 1;

    /// <summary>-1 turns the other way.</summary>
    public int direction = 1;

    protected override void Enabled()
    {
        Transform.LocalRotation = Quaternion.Identity;
        Transform.TweenRotationBy(new(0, 0, 360 * direction), duration).SetLoops(-1).SetEase(Ease.Linear);
    }

    protected override void Disabled() => Tweens.Kill(Transform);
}
