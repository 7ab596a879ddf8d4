/*
 * Runs three small widget motions frame by frame. The pressed knob and the switch knob each keep a
 * number from 0 to 1 and step it toward a goal read anew in Update, so a change midway turns them
 * round where they are. The scroll bar keeps a time instead and works out its alpha from it in
 * LateUpdate.
 */
using System;

namespace Engine;

/// <summary>A knob that the player holds.</summary>
internal sealed class GrownWhilePressed : Component
{
    private const float Size = 1.1f, Seconds = .06f;

    private float grown;

    protected override void Update()
    {
        float to = Get<Face>()?.State == FaceState.Pressed ? 1 : 0;
        if (grown == to)
        {
            return;
        }
        // The clamp lands exactly on 0 or 1, so the equality test above can end the motion.
        grown = Math.Clamp(grown + Math.Sign(to - grown) * Time.UnscaledDelta / Seconds, 0, 1);
        Transform.LocalScale = new(float.Lerp(1, Size, grown));
    }
}

/// <summary>Slides to the side that tells whether the switch below it is on.</summary>
internal sealed class SwitchKnob : Component
{
    private const float Seconds = .16f, Edge = 16;

    private float side;

    private float Goal => Owner.Parent?.Get<Toggle>() is { IsOn: true } ? 1 : 0;

    /// <summary>
    /// Stands at the goal at once, so a switch that appears already on doesn't slide.
    /// </summary>
    protected override void Enabled() => Stand(Goal);

    protected override void Update()
    {
        float to = Goal;
        if (side != to)
        {
            Stand(Math.Clamp(side + Math.Sign(to - side) * Time.UnscaledDelta / Seconds, 0, 1));
        }
    }

    private void Stand(float at)
    {
        side = at;
        Transform.SetAnchors(new(at, .5f), new(at, .5f));
        // From 16 right of the left edge at 0 to 16 left of the right edge at 1.
        Transform.AnchoredPosition = new(float.Lerp(Edge, -Edge, at), 0);
    }
}

/// <summary>A scroll bar is seen while something moves or the pointer is on it, and a moment longer.</summary>
internal sealed class FadingScrollbar : Component
{
    private const float Stays = 1, FadeTime = .3f;

    private Scrollbar? bar;
    private (float, float) told;
    private double movedAt;

    protected override void Enabled()
    {
        bar = Get<Scrollbar>();
        movedAt = Time.RealNow;
    }

    protected override void LateUpdate()
    {
        if (bar?.TargetGraphic is not { } handle)
        {
            return;
        }
        if (told != (bar.Value, bar.Size) || bar.State is FaceState.Hovered or FaceState.Pressed)
        {
            movedAt = Time.RealNow;
        }
        told = (bar.Value, bar.Size);
        // Full for 1 second, then falling: 1.15 seconds after the last movement it is 1 - .15 / .3
        // = .5.
        handle.Alpha = Math.Clamp(1 - (float)(Time.RealNow - movedAt - Stays) / FadeTime, 0, 1);
    }
}
