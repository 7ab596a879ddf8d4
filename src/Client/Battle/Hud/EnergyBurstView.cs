/*
 * Shows remnants as a sliding gauge with marks on it, and the bursts as a number. UpdateBurst
 * hides everything if the maximum isn't positive; otherwise it has PutDividers arrange the marks,
 * then writes the texts and moves the gauge. The marks are copies of one template, kept in a list
 * for later use.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Energy that is saved up for a burst: how much there is, and how many bursts.</summary>
public class EnergyBurstView : Component
{
    private const float FillTime = .25f;

    public Label textBurst;
    public Label textRemnant;
    public Slider remnantProgress;

    /// <summary>Marks on the gauge, one for each five remnants.</summary>
    public Transform contentDividers;
    public SceneObject prefabDivider;

    private const int DividerStep = 5;

    private readonly List<SceneObject> dividers = [];
    private int lastMaxRemnant;

    /// <summary>Nothing is shown in battles that don't know remnants.</summary>
    public void UpdateBurst(int remnant, int maxRemnant, int burst)
    {
        Owner.Active = maxRemnant > 0;
        if (maxRemnant <= 0)
        {
            return;
        }
        PutDividers(maxRemnant);
        textBurst.SafeText($"{burst}");
        textRemnant.SafeText($"{remnant}/{maxRemnant}");
        if (!remnantProgress.IsMissing())
        {
            // The earlier tween would write to the same slider; the new one starts from wherever
            // that had got to.
            Tweens.Kill(remnantProgress);
            Tweens.To(() => remnantProgress.Value, value => remnantProgress.Value = value, (float)remnant / maxRemnant, FillTime).SetOwner(remnantProgress);
        }
    }

    protected override void Created() => prefabDivider.SafeActive(false);

    private void PutDividers(int maxRemnant)
    {
        if (maxRemnant == lastMaxRemnant || prefabDivider.IsMissing())
        {
            return;
        }
        lastMaxRemnant = maxRemnant;
        // A maximum of 20 gives 4 parts and marks at .25, .5 and .75. Below 10 there is a single
        // part and no mark.
        var parts = Math.Max(maxRemnant / DividerStep, 1);
        while (dividers.Count < parts - 1)
        {
            dividers.Add(prefabDivider.Copy(contentDividers.Owner));
        }
        for (var i = 0; i < dividers.Count; i++)
        {
            var place = (i + 1f) / parts;
            dividers[i].Transform.SetAnchors(new(place, .5f), new(place, .5f));
            // Surplus marks are hidden, not removed: when the maximum falls from 20 to 10, one
            // moves to .5 and two go dark.
            dividers[i].Active = i < parts - 1;
        }
    }
}
