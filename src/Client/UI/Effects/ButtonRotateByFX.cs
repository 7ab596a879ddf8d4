using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Wiggles when it is pressed.</summary>
public class ButtonRotateByFX : Component, IPointerDown
{
    private const float StepTime = .25f;

    public Button button;

    /// <summary>What turns; the button's own picture when none is told.</summary>
    public Transform rectTransform;

    /// <summary>The angles that it takes on in turn before it comes to rest.</summary>
    public List<Vector3> rotates = [];

    private Vector3? _rest;

    public void OnPointerDown(PointerEvent pointer)
    {
        // Pressed again while it still wiggles, it must not come to rest where it was caught.
        _rest = Tweens.IsMoving(rectTransform) ? _rest ?? rectTransform.LocalEuler : rectTransform.LocalEuler;
        Tweens.Kill(rectTransform);
        var wiggle = Tweens.Sequence(rectTransform);
        foreach (var angle in rotates)
        {
            wiggle.Append(rectTransform.TweenRotation(angle, StepTime));
        }
        wiggle.Append(rectTransform.TweenRotation(_rest.Value, StepTime));
    }

    protected override void Created()
    {
        button ??= Get<Button>();
        rectTransform ??= (button?.TargetGraphic ?? Get<Graphic>())?.Transform ?? Transform;
    }
}
