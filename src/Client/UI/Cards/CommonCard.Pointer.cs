/*
 * Turns pointer events into clicks and into a zoom that can scale the card, sort it higher and
 * raise it. Entering, leaving and, except on phones, pressing and releasing all end in the private
 * Zoom, which tweens the scale on Transform and the rise on rootTransform, then tells the
 * listeners. Enabled stores the resting scale once, and Disabled puts it back.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>How a card answers to the pointer.</summary>
public partial class CommonCard : IPointerClick, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    public bool enableHoverZoom;
    public bool enableHoverMoveUp;
    public float zoomDuration = .25f;

    /// <summary>How much the card grows, as a part of its own size.</summary>
    public float zoomScale = .05f;

    /// <summary>Keeps the pointer on a card that has risen from under it.</summary>
    public SceneObject expandTouch;
    public bool zoomOnClick = true;
    public float hoverMoveUp = 80;

    private bool _zoomInitialized;
    private bool _isZoomed;
    private Vector3 _zoomOriginScale = Vector3.One;

    public Listeners<CommonCard> ZoomEvent { get; } = new();

    public Listeners<CommonCard> ZoomRevertEvent { get; } = new();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (clickable)
        {
            OnClick?.Invoke(this);
        }
    }

    public void OnPointerEnter(PointerEvent pointer) => Zoom();

    public void OnPointerExit(PointerEvent pointer) => ZoomRevert();

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Screen.IsPhone && zoomOnClick)
        {
            ZoomRevert();
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        // It may be let go elsewhere.
        if (!Screen.IsPhone && zoomOnClick && Pointer.IsOver(Owner))
        {
            Zoom();
        }
    }

    public void Zoom() => Zoom(true, ZoomEvent);

    public void ZoomRevert() => Zoom(false, ZoomRevertEvent);

    protected override void Enabled()
    {
        if (!_zoomInitialized)
        {
            (_zoomInitialized, _zoomOriginScale) = (true, Transform.LocalScale);
        }
        expandTouch.SafeActive(enableHoverMoveUp);
    }

    protected override void Disabled()
    {
        // Running tweens end first, or they would write over the restored scale. ZoomRevertEvent
        // stays silent here.
        Tweens.Kill(Transform, complete: true);
        Transform.LocalScale = _zoomOriginScale;
        _isZoomed = false;
        Lift(false);
    }

    /// <summary>Above all that lies beside it.</summary>
    private void Lift(bool isUp)
    {
        // The search starts at the parent, so a Canvas that the card got in an earlier lift isn't
        // taken for the one below.
        if (isUp && Owner.Parent.GetAbove<Canvas>() is { } below)
        {
            var own = Owner.GetOrAdd<Canvas>();
            (own.OverrideSorting, own.SortingLayer, own.Order) = (true, below.SortingLayer, below.Order);
        }
        else if (Get<Canvas>() is { } own)
        {
            own.OverrideSorting = false;
        }
    }

    private void Zoom(bool zoom, Listeners<CommonCard> told)
    {
        // The scale step is relative, so it needs a real change: pressing and then leaving shrinks
        // the card once, not twice.
        if (enableHoverZoom && zoom != _isZoomed)
        {
            // Completed, not just stopped, since a relative step from a half-grown card would miss
            // its resting size.
            Tweens.Kill(Transform, complete: true);
            // Only the sign of each axis counts: with .05, a scale of 1 goes to 1.05 and a
            // mirrored -1 to -1.05.
            var growth = zoomScale * Normalize(_zoomOriginScale);
            Transform.TweenScaleBy(zoom ? growth : -growth, zoomDuration).SetRealTime();
            Lift(zoom);
        }
        if (enableHoverMoveUp)
        {
            Tweens.Kill(rootTransform, complete: true);
            rootTransform.TweenAnchoredY(zoom ? hoverMoveUp : 0, zoomDuration).SetEase(Ease.InOutQuad).SetRealTime();
        }
        _isZoomed = zoom;
        // Told on each call, even when the zoom state was the same before.
        told.Invoke(this);
    }
}
