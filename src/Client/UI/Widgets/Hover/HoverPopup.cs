/*
 * Raises the sorting order of an element's canvas while the pointer is on it. The pointer events
 * only change a flag, and Update turns that flag into an order in each frame. An order set from
 * outside through OnHover or OnNormal therefore lasts only until the next Update.
 */
using Engine;

namespace Mobu;

/// <summary>Lifts an element over its neighbours while the pointer is on it.</summary>
public class HoverPopup : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    public Canvas canvas;
    public Canvas parentCanvas;

    /// <summary>Counted from the canvas that the element lies on.</summary>
    public int normalOrder = 1;
    public int hoverOrder = 2;

    private bool _hovering;

    public void OnHover() => SetOrder(hoverOrder);

    public void OnNormal() => SetOrder(normalOrder);

    public void OnPointerEnter(PointerEvent pointer) => _hovering = true;

    public void OnPointerExit(PointerEvent pointer) => _hovering = false;

    /// <summary>
    /// Away from phones a press ends the hover; on a phone the flag stays as it was.
    /// </summary>
    public void OnPointerDown(PointerEvent pointer) => _hovering &= Screen.IsPhone;

    public void OnPointerUp(PointerEvent pointer) => _hovering |= !Screen.IsPhone && Pointer.IsOver(Owner);

    protected override void Created()
    {
        canvas ??= Get<Canvas>();
        // The search starts at the parent, so the element's own canvas is not taken for the one
        // below it.
        parentCanvas ??= Owner.Parent?.GetAbove<Canvas>(inactive: true);
    }

    protected override void Enabled() => _hovering = false;

    protected override void Disabled()
    {
        _hovering = false;
        OnNormal();
    }

    protected override void Update() => SetOrder(_hovering ? hoverOrder : normalOrder);

    private void SetOrder(int above)
    {
        if (!canvas.IsMissing() && !parentCanvas.IsMissing())
        {
            canvas.OverrideSorting = true;
            // Relative to the parent: at order 10 the defaults give 11 at rest and 12 under the
            // pointer.
            canvas.Order = parentCanvas.Order + above;
        }
    }
}
