/*
 * Punches the scale on each click, first completing tweens still running on the transform so that
 * quick clicks do not add up.
 */
using System.Numerics;
using Engine;

/// <summary>Jumps when it is clicked.</summary>
public class ClickPunchZoom : Component, IPointerClick
{
    public float duration = .5f;
    public Vector3 punch = new(.2f);

    public void OnPointerClick(PointerEvent pointer)
    {
        Tweens.Kill(Transform, complete: true);
        Transform.PunchScale(punch, duration, vibrato: 2).SetRealTime();
    }
}
