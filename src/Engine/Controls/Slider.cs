/*
 * Turns presses, drags and the left and right keys into a number between two bounds, and shows it
 * by moving anchors. New values and new bounds alike pass through Set, which limits, rounds and
 * stores the number, moves Fill and Knob, and only then tells Changed. Pointer places are measured
 * across the slider's own rectangle, so Fill and Knob are mere output and may be missing.
 */
using System;

namespace Engine;

/// <summary>A value between two others, set by dragging a knob.</summary>
public class Slider : Selectable, IPotentialDrag, IDrag, IKeyUser
{
    private float min, max = 1, value;
    private bool wholeNumbers;

    /// <summary>Grows with the value: its anchors are set.</summary>
    public Transform? Fill { get; set; }

    /// <summary>Stands at the value: its anchors are set.</summary>
    public Transform? Knob { get; set; }

    public Listeners<float> Changed { get; } = new();

    /// <summary>
    /// The bound is stored first, then the old value is set again to fit it, which can tell
    /// Changed.
    /// </summary>
    public float Min { get => min; set => (min, Value) = (value, this.value); }

    public float Max { get => max; set => (max, Value) = (value, this.value); }

    public bool WholeNumbers { get => wholeNumbers; set => (wholeNumbers, Value) = (value, this.value); }

    public float Value
    {
        get => value;
        set => Set(value, tell: true);
    }

    /// <summary>From 0 to 1.</summary>
    public float Part => max > min ? Math.Clamp((value - min) / (max - min), 0, 1) : 0;

    public void SetQuietly(float to) => Set(to, tell: false);

    protected override bool HoldsPress => true;

    protected virtual void Set(float to, bool tell)
    {
        // A template may name the value before its bounds.
        if (IsCreated)
        {
            // Math.Clamp throws when its bounds are crossed, as when Min becomes 5 while Max is
            // still 1; here the value becomes 5.
            to = Math.Clamp(to, min, Math.Max(min, max));
        }
        if (wholeNumbers)
        {
            to = MathF.Round(to);
        }
        bool changed = to != value;
        value = to;
        // Needed for an unchanged value too, since new bounds move its place.
        ShowValue();
        if (changed && tell)
        {
            Changed.Invoke(to);
        }
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public void OnPotentialDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    bool IKeyUser.Uses(Key key)
    {
        if (!IsInteractable || key is not (Key.Left or Key.Right))
        {
            return false;
        }
        // Without whole numbers a step is a tenth of the range. Even at an end the key counts as
        // used, so the selection stays here.
        Value += (key == Key.Left ? -1 : 1) * (wholeNumbers ? 1 : (max - min) / 10);
        return true;
    }

    protected override void Created()
    {
        base.Created();
        Set(value, tell: false);
    }

    protected override void Enabled()
    {
        base.Enabled();
        ShowValue();
    }

    private void Follow(PointerEvent pointer)
    {
        if (pointer.Button != MouseButton.Left || !IsInteractable || !pointer.TryGetLocal(Transform, out var local) || Transform.Size.X <= 0)
        {
            return;
        }
        // With bounds 10 and 20, a quarter of the width gives 12.5. Places beyond the edges are
        // clamped by Set.
        Value = min + (local.X - Transform.Rect.XMin) / Transform.Size.X * (max - min);
    }

    private void ShowValue()
    {
        if (Fill.OrNull() is { } fill)
        {
            fill.AnchorMax = fill.AnchorMax with { X = Part };
        }
        if (Knob.OrNull() is { } knob)
        {
            (knob.AnchorMin, knob.AnchorMax) = (knob.AnchorMin with { X = Part }, knob.AnchorMax with { X = Part });
        }
    }
}
