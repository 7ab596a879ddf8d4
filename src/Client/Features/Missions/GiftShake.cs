using System.Numerics;
using Engine;

namespace MissionUI.Common;

/// <summary>Shakes its object now and then: something waits in it.</summary>
public class GiftShake : Component
{
    private const float Degrees = 9;
    private const double Pause = 3, Step = .07;

    /// <summary>There for as long as it shakes.</summary>
    public SceneObject dot;

    protected override void Enabled()
    {
        dot.SafeActive(true);
        var motion = Tweens.Sequence(this).Wait(Pause);
        foreach (var angle in new[] { Degrees, -Degrees, Degrees, -Degrees, 0 })
        {
            motion.Append(Transform.TweenRotation(new(0, 0, angle), Step));
        }
        motion.SetLoops(-1);
    }

    protected override void Disabled()
    {
        dot.SafeActive(false);
        Tweens.Kill(this);
        Transform.LocalRotation = Quaternion.Identity;
    }
}
