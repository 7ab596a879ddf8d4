/*
 * Loops animName on track 0 of a figure below this element when the pointer enters, and empties
 * the track when it leaves, is released or the component is disabled.
 */
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Lets the figure below it move while the pointer is on it.</summary>
public class HoverPlayPexil : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    public string animName = "hover";

    private SkeletonGraphic _skeleton;

    /// <summary>
    /// Null while the figure or its state is missing, which turns playing and stopping into no-ops.
    /// </summary>
    private AnimationState AnimationState => _skeleton.OrNull()?.AnimationState;

    public void PlayAnimation() => AnimationState?.SetAnimation(0, animName, true);

    public void StopAnimation() => AnimationState?.SetEmptyAnimation(0, 0);

    public void OnPointerEnter(PointerEvent pointer) => PlayAnimation();

    public void OnPointerExit(PointerEvent pointer) => StopAnimation();

    public void OnPointerDown(PointerEvent pointer) { }

    /// <summary>
    /// The pointer may still be on the element; the animation then stays off until it enters again.
    /// </summary>
    public void OnPointerUp(PointerEvent pointer) => StopAnimation();

    protected override void Created() => _skeleton = GetBelow<SkeletonGraphic>();

    protected override void Disabled() => StopAnimation();
}
