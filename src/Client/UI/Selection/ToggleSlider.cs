/*
 * Moves a knob between two places worked out once from the widths of track and knob. Update
 * notices a changed toggle, whether a click or isOn changed it, then brings the looks in line and
 * calls onValueChanged. Created does the first alignment without that call.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A switch whose knob slides from one side to the other.</summary>
public class ToggleSlider : Component
{
    public const float switchTime = .3f;

    /// <summary>Seen while it is on.</summary>
    public List<Graphic> highlights = [];
    public Toggle uiToggle;

    /// <summary>The track.</summary>
    public Transform toggleRect;

    /// <summary>The knob.</summary>
    public Transform switchRect;

    private bool _lastValue;
    private float _rightPos;
    private float _leftPos;
    private Tween _slide;

    [NotInTemplate] public Action<bool> onValueChanged { get; set; }

    [NotInTemplate]
    public bool isOn
    {
        get => uiToggle.IsOn;
        set => uiToggle.IsOn = value;
    }

    protected override void Created()
    {
        uiToggle ??= Get<Toggle>();
        toggleRect ??= Transform;
        // Distance from the middle at which knob and track edges meet: a track of 100 and a knob
        // of 40 give -30 and 30.
        _leftPos = (switchRect.Size.X - toggleRect.Size.X) / 2;
        _rightPos = Math.Abs(_leftPos);
        Synchronise();
    }

    protected override void Update()
    {
        if (uiToggle.IsOn != _lastValue)
        {
            Synchronise();
            onValueChanged?.Invoke(_lastValue);
        }
    }

    private void Synchronise()
    {
        _lastValue = uiToggle.IsOn;
        highlights.ForEach(light => light.SafeEnable(_lastValue));
        // Ends a slide that is still running, so that two do not pull at the knob.
        _slide?.Kill(complete: true);
        _slide = switchRect.TweenAnchoredX(_lastValue ? _rightPos : _leftPos, switchTime).SetRealTime();
    }
}
