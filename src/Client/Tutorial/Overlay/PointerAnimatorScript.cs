using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Takes the hand from one place to another, at the times that a clip sets.</summary>
public class PointerAnimatorScript : Component
{
    private const string Move = "move";

    public ClipPlayer animator;
    public Transform rect;
    public Vector2 start = new(50.8f, -36.8f);
    public Vector2 end = new(-375, 175);

    public void Enable(bool val)
    {
        (animator.IsEnabled, IsEnabled) = (val, val);
        rect.AnchoredPosition = start;
    }

    public void TriggerMove(Vector2 end)
    {
        this.end = end;
        Tweens.Kill(rect);
        animator.Play(Move);
    }

    public void OnStart()
    {
        Tweens.Kill(rect);
        rect.AnchoredPosition = start;
    }

    public void OnMove(float duration)
    {
        Tweens.Kill(rect);
        rect.TweenAnchored(end, duration).SetRealTime();
    }

    public void OnBack()
    {
    }

    /// <summary>The hand also comes back after it has made room for a card that the player held.</summary>
    protected override void Enabled() => animator.Play(Move);
}
