/*
 * Switches a button, its cursor and its hover zoom together through SetInteractable, while the
 * grayscale is only handed to callers and stays as it is.
 */
using Engine;

namespace Mobu;

/// <summary>A button that neither grows nor shows a hand while it is off.</summary>
public class StatefulButton : Component
{
    [InTemplate] private Button _button;
    [InTemplate] private CursorSource _cursor;
    [InTemplate] private HoverZoom _zoom;
    [InTemplate] private UIGrayScale _grayscale;

    /// <summary>
    /// Looked up on first use when the template left the field empty, then kept.
    /// </summary>
    public Button Button => _button ??= Get<Button>();

    public CursorSource Cursor => _cursor ??= Get<CursorSource>();

    public UIGrayScale Grayscale => _grayscale ??= Get<UIGrayScale>();

    private HoverZoom Zoom => _zoom ??= Get<HoverZoom>();

    public void SetInteractable(bool interactable)
    {
        Button.SafeInteractable(interactable);
        Cursor.SafeEnable(interactable);
        Zoom.SafeEnable(interactable);
    }
}
