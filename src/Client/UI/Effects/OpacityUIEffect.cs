/*
 * Moves its object's OpacityGroup towards the opacity that SetVisibility chose, a share of the
 * remaining way in each Update, or sets it at once without a duration.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Follows a wanted opacity, fast at first and slower towards the end.</summary>
public class OpacityUIEffect : Component
{
    private const float SpeedAtRest = .1f;

    public float speed = 1;
    public float targetOpacity = 1;

    private OpacityGroup _uiCanvasGroup;

    public OpacityGroup uiCanvasGroup => _uiCanvasGroup ??= Get<OpacityGroup>();

    public void SetVisibility(bool b, float duration = 0)
    {
        targetOpacity = b ? 1 : 0;
        uiCanvasGroup.BlocksHits = b;
        speed = duration > 0 ? 1 / duration : SpeedAtRest;
        if (duration <= 0)
        {
            uiCanvasGroup.Alpha = targetOpacity;
        }
    }

    protected override void Update()
    {
        if (uiCanvasGroup.Alpha != targetOpacity)
        {
            // With a duration of .5 speed is 2, so a frame of .1 s covers a fifth of what is left;
            // the clamp prevents overshooting.
            uiCanvasGroup.Alpha += (targetOpacity - uiCanvasGroup.Alpha) * Math.Clamp(Time.Delta * speed, 0, 1);
        }
    }
}
