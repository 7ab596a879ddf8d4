/*
 * Lays one label for each step along a slider and keeps the knob on the label of the present
 * value. Created finds the parts, and Update compares the slider's Max and Value with the last
 * ones seen, so it makes no difference whether code or the player changed them. A new maximum goes
 * through ShowSteps first and then through ShowChosen.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>A slider of a few named steps; its knob lies under the name of the present one.</summary>
public class StepSlider : Component
{
    /// <summary>How far the ground reaches over the middle of the outer names, as a part of their width.</summary>
    private const float GroundReach = .55f;

    public Color colorNormal = Color.White;
    public Color colorSelected = Color.White;

    /// <summary>Width of the first and the last name.</summary>
    public int customLeafWidth = 100;
    public int customMiddleWidth = 60;
    public Slider uiSlider;
    public List<Label> points = [];
    public Transform bgHolder;
    public Transform handleHolder;

    /// <summary>
    /// Both start at -1, which no slider counting up from 0 has, so the first Update lays
    /// everything out.
    /// </summary>
    private float _lastMaxValue = -1;
    private float _lastValue = -1;

    /// <summary>Names in place of numbers. Set them before the steps are shown.</summary>
    [NotInTemplate] public Dictionary<int, string> overrideNames { get; set; } = [];

    [NotInTemplate]
    public int value
    {
        // The cast cuts off a fraction: 2.9 reads as step 2.
        get => (int)uiSlider.Value;
        set => uiSlider.Value = value;
    }

    [NotInTemplate]
    public int maxValue
    {
        get => (int)uiSlider.Max;
        set => uiSlider.Max = value;
    }

    [NotInTemplate]
    public bool interactable
    {
        get => uiSlider.Interactable;
        set => uiSlider.Interactable = value;
    }

    protected override void Created()
    {
        uiSlider ??= Get<Slider>();
        if (UIHelper.SafeFindComponent<Label>(Transform, "Dim/Point") is { } point)
        {
            points.Add(point);
        }
        bgHolder = UIHelper.SafeFindRectTransform(Transform, "Background");
        handleHolder = UIHelper.SafeFindRectTransform(Transform, "Handle Slide Area/Handle/Bg");
        if (bgHolder != null)
        {
            // With the default width of 100 the two offsets become -55 and 55.
            bgHolder.OffsetMin = bgHolder.OffsetMin with { X = -GroundReach * customLeafWidth };
            bgHolder.OffsetMax = bgHolder.OffsetMax with { X = GroundReach * customLeafWidth };
        }
    }

    protected override void Update()
    {
        if (points.Count == 0)
        {
            return;
        }
        if (uiSlider.Max != _lastMaxValue)
        {
            _lastMaxValue = uiSlider.Max;
            // New steps move and resize the labels, so the knob has to be placed again even if the
            // value stayed the same.
            _lastValue = -1;
            ShowSteps(maxValue);
        }
        if (uiSlider.Value != _lastValue)
        {
            _lastValue = uiSlider.Value;
            // A value beyond the labels picks the first or the last one instead of an index out of
            // range.
            ShowChosen(Math.Clamp(value, 0, points.Count - 1));
        }
    }

    private void ShowSteps(int last)
    {
        UIHelper.ResizeListEntries(points, last + 1);
        // Labels stand at i / last: a last step of 4 gives anchors 0, .25, .5, .75 and 1. With
        // last at 0 the loop is skipped, which avoids a division by zero and leaves the only label
        // as it was.
        for (var i = 0; last > 0 && i <= last; i++)
        {
            var place = points[i].Transform;
            place.SetAnchors(new((float)i / last, .5f), new((float)i / last, .5f));
            place.AnchoredPosition = default;
            place.SetWidth(i == 0 || i == last ? customLeafWidth : customMiddleWidth);
            points[i].Text = overrideNames.GetValueOrDefault(i) ?? i.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void ShowChosen(int step)
    {
        if (!handleHolder.IsMissing())
        {
            handleHolder.SetWidth(points[step].Transform.Size.X);
            // Knob and labels have different parents, so Position is copied and not
            // AnchoredPosition.
            handleHolder.Position = points[step].Transform.Position;
        }
        for (var i = 0; i < points.Count; i++)
        {
            points[i].Color = i == step ? colorSelected : colorNormal;
        }
    }
}
