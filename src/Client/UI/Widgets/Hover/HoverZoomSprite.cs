/*
 * Adds to the scale when the pointer enters and takes the same amount off when it leaves, with a
 * small punch on release.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Lets a thing of the world, which has a collider, grow under the mouse.</summary>
public class HoverZoomSprite : Component, IPointerEnter, IPointerExit, IPointerUp
{
    public float duration = .25f;
    public float scale = .002f;

    private Tween _tween;

    public void OnPointerEnter(PointerEvent pointer) => Grow(scale);

    public void OnPointerExit(PointerEvent pointer) => Grow(-scale);

    public void OnPointerUp(PointerEvent pointer)
    {
        _tween?.Kill(complete: true);
        _tween = Transform.PunchScale(new(1.5f * scale), .5, 2);
    }

    private void Grow(float by)
    {
        // The steps are relative, so the running one must be completed first; cut off halfway, it
        // would leave the size wrong after the next step.
        _tween?.Kill(complete: true);
        _tween = Transform.TweenScaleBy(new Vector3(by), duration);
    }
}
