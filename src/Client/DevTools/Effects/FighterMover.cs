using System.Numerics;
using Engine;

namespace Mobu.Vfx;

/// <summary>Walks a fighter to its target and back, without a battle.</summary>
public class FighterMover : Component
{
    /// <summary>The one of the own object unless a template says otherwise.</summary>
    public FighterEffect fighter;
    public float meleeDistance = 1.9f;
    public float moveDuration = .35f;

    /// <summary>Where it stood before it moved for the first time.</summary>
    private Vector3? home;

    public void MoveForward(Transform target, Action callback = null)
    {
        var (own, to) = (Transform.Position, target.Position);
        home ??= own;
        Move(to with { X = to.X + (own.X < to.X ? -meleeDistance : meleeDistance) }, FigureAnimationList.MoveForward, callback);
    }

    public void MoveBackward(Action callback = null) => Move(home ?? Transform.Position, FigureAnimationList.MoveBack, callback);

    protected override void Created() => fighter = fighter.OrNull() ?? GetBelow<FighterEffect>();

    private void Move(Vector3 to, string motion, Action callback)
    {
        fighter.Figure.Play(motion);
        Tweens.Kill(Transform);
        Transform.TweenPosition(to, moveDuration).SetEase(Ease.OutSine).SetOwner(Transform).OnComplete(() => callback?.Invoke());
    }
}
