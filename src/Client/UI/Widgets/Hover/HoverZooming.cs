using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>
/// Lets something grow while the pointer is on it. Every motion starts from a known size, so that quick moves in and out
/// never add up, and other motions of the scale go on beside it.
/// </summary>
public abstract class HoverZooming : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    public float duration = .25f;
    public float scale = .05f;

    private bool _initialized;
    private bool _isZoomed;
    private Vector3 _originScale = Vector3.One;
    private Vector3 _extraScale = Vector3.One;
    private Tween _tween;

    protected abstract Transform Zoomed { get; }

    protected virtual Ease ZoomEase => Tweens.DefaultEase;

    public Tween Zoom()
    {
        _isZoomed = true;
        return Move(_originScale, _extraScale, ZoomEase);
    }

    public Tween ZoomRevert()
    {
        _isZoomed = false;
        return Move(_originScale + _extraScale, -_extraScale, Tweens.DefaultEase);
    }

    public void OnPointerEnter(PointerEvent pointer) => Zoom();

    public void OnPointerExit(PointerEvent pointer) => Rest();

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Screen.IsPhone)
        {
            Rest();
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        // A button may be let go elsewhere.
        if (!Screen.IsPhone && Pointer.IsOver(Owner))
        {
            Zoom();
        }
    }

    protected void TakeRestScale(bool always)
    {
        if (_initialized && !always || Zoomed.IsMissing())
        {
            return;
        }
        _initialized = true;
        _originScale = Zoomed.LocalScale;
        _extraScale = new Vector3(float.CopySign(scale, _originScale.X), float.CopySign(scale, _originScale.Y), float.CopySign(scale, _originScale.Z));
    }

    protected override void Enabled() => TakeRestScale(always: false);

    protected override void Disabled()
    {
        _tween?.Kill(complete: true);
        _isZoomed = false;
        if (_initialized && !Zoomed.IsMissing())
        {
            Zoomed.LocalScale = _originScale;
        }
    }

    private void Rest()
    {
        if (_isZoomed)
        {
            ZoomRevert();
        }
    }

    private Tween Move(Vector3 from, Vector3 by, Ease ease)
    {
        _tween?.Kill(complete: true);
        Zoomed.LocalScale = from;
        return _tween = Zoomed.TweenScaleBy(by, duration).SetEase(ease).SetRealTime();
    }
}

/// <summary>Grows a little while the pointer is on it.</summary>
public class HoverZoom : HoverZooming
{
    protected override Transform Zoomed => Transform;

    protected override Ease ZoomEase => Ease.OutCubic;

    /// <summary>Takes the present scale as the one at rest.</summary>
    /// <param name="always">Also when there is one already, for screens that scaled the element.</param>
    public void Initialize(bool always) => TakeRestScale(always);
}

/// <summary>Lets something else grow while the pointer is on this element.</summary>
public class HoverZoomWithTarget : HoverZooming
{
    public Transform target;

    protected override Transform Zoomed => target;
}
