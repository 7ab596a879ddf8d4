/*
 * Shows energy as a group of drifting lights and greys the display when there is none left.
 * SetEnergy adds lights only when the energy exceeds their number; lights above the energy stay
 * and change from normal to broken. Drift starts an endless movement once for each new light, so
 * later changes don't disturb it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>The energy of a player, with a light for each point that drifts around in it.</summary>
public class EnergyView : Component
{
    private const float AngleSpread = 5;
    private const float MoveSpread = 10;
    private const float DurationSpread = 1;

    public UIGrayScale grayScale;
    public Transform lightParent;
    public EnergyLight lightTemplate;
    public float lightMoveDelta = 30;
    public float lightMoveDuration = 4;
    public float lightStepRotation = 40;

    private readonly List<EnergyLight> lights = [];

    public void SetEnergy(int energy)
    {
        grayScale.OrNull()?.SetGrayscaleForce(energy <= 0 ? 1 : 0);
        if (lightParent.IsMissing() || lightTemplate.IsMissing())
        {
            return;
        }
        var angle = Random.Shared.NextSingle() * 90;
        // The larger number makes the loop reach spent lights too. With 3 lights and energy 5 it
        // adds two; with energy 2 after that, lights 2 to 4 turn broken.
        for (var i = 0; i < Math.Max(energy, lights.Count); i++)
        {
            if (i == lights.Count)
            {
                lights.Add(lightTemplate.Owner.Copy(lightParent.Owner).Get<EnergyLight>());
                angle += Around(lightStepRotation, AngleSpread);
                Drift(lights[i], angle);
            }
            lights[i].normal.SafeActive(i < energy);
            lights[i].broken.SafeActive(i >= energy);
        }
    }

    protected override void Created() => lightTemplate.SafeActive(false);

    private void Drift(EnergyLight light, float angle)
    {
        light.Owner.Active = true;
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        // By default a light starts 20 to 40 away from the middle, on a randomly chosen side of
        // it.
        var start = new Vector2(cos, sin) * Around(lightMoveDelta, MoveSpread) * (Random.Shared.Next(2) == 0 ? 1 : -1);
        light.Transform.AnchoredPosition = start;
        // It passes through the middle to the opposite point and back. Durations differ, by
        // default from 3 to 5 seconds, so the lights don't move in step.
        light.Transform.TweenAnchored(-start, Around(lightMoveDuration, DurationSpread)).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.Yoyo);
    }

    private static float Around(float middle, float spread) => middle + (Random.Shared.NextSingle() * 2 - 1) * spread;
}
