/*
 * Punches the scale whenever the pointer enters, always from the scale taken at creation, so that
 * an interrupted punch leaves nothing behind.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Jumps a little when the pointer comes.</summary>
public class HoverPunchZoom : Component, IPointerEnter
{
    public float duration = .3f;
    public float punch = .05f;
    public int vibrato = 1;

    private Vector3 _origin;
    private Tween _tweener;

    public void OnPointerEnter(PointerEvent pointer)
    {
        _tweener?.Kill();
        Transform.LocalScale = _origin;
        _tweener = Transform.PunchScale(new(punch), duration, vibrato).SetRealTime();
    }

    /// <summary>
    /// A scale that others set later is replaced by this one on the next enter.
    /// </summary>
    protected override void Created() => _origin = Transform.LocalScale;
}
