using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>The sheet with the word for how a battle ended: it unrolls, with the word on it, and stays.</summary>
public class ResultBanner : Component
{
    private const string Staying = "idle";
    private const float WordDelay = .2f;
    private const float WordTime = .2f;

    public SkeletonGraphic animator;

    /// <summary>The motion with which it comes.</summary>
    public string trigger = "start";
    public Label word;

    protected override void Enabled()
    {
        word.Alpha = 0;
        word.TweenAlpha(1, WordTime).SetDelay(WordDelay);
        animator.AnimationState.SetAnimation(0, trigger, loop: false);
        animator.AnimationState.AddAnimation(0, Staying, loop: true, 0);
    }
}
