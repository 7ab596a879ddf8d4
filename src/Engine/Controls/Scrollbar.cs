using System;
using System.Numerics;

namespace Engine;

/// <summary>A bar whose handle shows which part of a content is seen.</summary>
public class Scrollbar : Selectable, IDrag, IBeginDrag
{
    /// <summary>A handle that is shorter can't be caught.</summary>
    private const float ShortestHandle = 32;

    /// <summary>Seconds that it stays after its last use, and that it then takes to fade.</summary>
    private const double StayingTime = 1, FadingTime = .3;

    private float value, size = 1;
    private Vector2 grip;
    private double usedAt;

    /// <summary>Its anchors are set; it lies in a rectangle that it may fill.</summary>
    public Transform? Handle { get; set; }

    /// <summary>Runs from the bottom (0) to the top (1), else from left to right.</summary>
    public bool IsVertical { get; set; }

    /// <summary>Shows itself only while it moves or is pointed at.</summary>
    public bool Fades { get; set; }

    public Listeners<float> Changed { get; } = new();

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (this.value == value)
            {
                return;
            }
            SetQuietly(value, size);
            Changed.Invoke(value);
        }
    }

    /// <summary>The handle's part of the bar.</summary>
    public float Size => size;

    protected override bool HoldsPress => true;

    protected internal override bool TakesFocus => false;

    public void SetQuietly(float to, float part)
    {
        (to, part) = (Math.Clamp(to, 0, 1), Math.Clamp(part, 0, 1));
        if (to != value || part != size)
        {
            usedAt = Time.RealNow;
        }
        (value, size) = (to, part);
        if (Handle.OrNull() is not { } handle)
        {
            return;
        }
        float shown = Shown(handle), from = value * (1 - shown);
        if (IsVertical)
        {
            handle.SetAnchors(new(0, from), new(1, from + shown));
        }
        else
        {
            handle.SetAnchors(new(from, 0), new(from + shown, 1));
        }
    }

    private float Shown(Transform handle)
    {
        float room = handle.Parent is not { } bar ? 0 : IsVertical ? bar.Size.Y : bar.Size.X;
        return room <= ShortestHandle ? size : Math.Max(size, ShortestHandle / room);
    }

    protected override void Enabled()
    {
        base.Enabled();
        usedAt = Time.RealNow;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!Fades || TargetGraphic.OrNull() is not { } graphic)
        {
            return;
        }
        if (State is FaceState.Hovered or FaceState.Pressed)
        {
            usedAt = Time.RealNow;
        }
        graphic.Alpha = 1 - (float)Math.Clamp((Time.RealNow - usedAt - StayingTime) / FadingTime, 0, 1);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (Handle.OrNull() is not { } handle || !pointer.TryGetLocal(handle, out var local))
        {
            return;
        }
        // A press beside the handle brings its middle there.
        grip = handle.Rect.Contains(local) ? local - handle.Rect.Center : Vector2.Zero;
        Follow(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    private void Follow(PointerEvent pointer)
    {
        if (!IsInteractable || size >= 1 || Handle.OrNull() is not { Parent: { } room } handle || !pointer.TryGetLocal(room, out var local))
        {
            return;
        }
        local -= grip + room.Rect.Min;
        float part = IsVertical ? local.Y / room.Size.Y : local.X / room.Size.X;
        float shown = Shown(handle);
        if (float.IsFinite(part) && shown < 1)
        {
            Value = (part - shown / 2) / (1 - shown);
        }
    }
}
