using System.Numerics;

namespace Engine;

public enum PointerKind { Enter, Exit, Down, Up, Click, PotentialDrag, BeginDrag, Drag, EndDrag, Scroll }

/// <summary>What the pointer does. A handler may hand the same event on to another object.</summary>
public sealed class PointerEvent
{
    /// <summary>In pixels from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Pixels since the last event of this kind.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    public MouseButton Button { get; internal set; }

    /// <summary>Notches of the wheel.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>The object under the pointer.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>The object that the button was pressed on.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The canvas that was pressed on; it tells which camera sees it.</summary>
    public Canvas? PressCanvas { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The pointer in the space of an object, on a canvas or in the world.</summary>
    public bool TryGetLocal(Transform transform, out Vector2 local)
    {
        local = default;
        if ((transform.Owner.GetAbove<Canvas>(inactive: true) ?? PressCanvas.OrNull()) is { } canvas)
        {
            return transform.TryPointToLocal(canvas.ScreenToWorld(Position), out local);
        }
        return Camera.Main?.ScreenToWorld(Position) is { } point && transform.TryPointToLocal(new(point.X, point.Y), out local);
    }
}

public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }
public interface IPointerExit { void OnPointerExit(PointerEvent pointer); }
public interface IPointerDown { void OnPointerDown(PointerEvent pointer); }
public interface IPointerUp { void OnPointerUp(PointerEvent pointer); }
public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

/// <summary>Told of a press that may become a drag, also without owning the drag.</summary>
public interface IPotentialDrag { void OnPotentialDrag(PointerEvent pointer); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent pointer); }

/// <summary>The nearest one above the pressed object owns the drag.</summary>
public interface IDrag { void OnDrag(PointerEvent pointer); }
public interface IEndDrag { void OnEndDrag(PointerEvent pointer); }
public interface IScroll { void OnScroll(PointerEvent pointer); }

/// <summary>Implements several of these, but handles only some kinds now; the others go on to the objects above.</summary>
public interface IPointerClaims { bool Claims(PointerKind kind); }

/// <summary>What lies below it comes and goes as one, as the widgets of a view do.</summary>
public interface ISheet
{
    /// <summary>In <see cref="Time.RealNow"/>.</summary>
    double OpenedAt { get; }
}
