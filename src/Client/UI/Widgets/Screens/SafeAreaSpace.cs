/*
 * Turns the strip between the safe area and one edge of the screen into the size of a layout
 * element. It is measured when created and whenever Position is set.
 */
using Engine;

namespace Mobu;

public enum SafeAreaPosition
{
    None,
    Top,
    Bottom,
    Left,
    Right,
}

/// <summary>Room in a row or column for what covers one edge of the display.</summary>
public class SafeAreaSpace : Component
{
    [InTemplate] private LayoutElement _layoutElement;

    private SafeAreaPosition _position;

    public SafeAreaPosition Position
    {
        get => _position;
        set
        {
            _position = value;
            // Position may be set before the element exists; Created then does the fitting.
            if (_layoutElement != null)
            {
                Fit();
            }
        }
    }

    protected override void Created()
    {
        _layoutElement ??= Owner.GetOrAdd<LayoutElement>();
        Fit();
    }

    private void Fit()
    {
        var (safe, width, height) = (Screen.SafeArea, (float)Screen.Width, (float)Screen.Height);
        var canvas = this.GetRootCanvas()?.Transform.Size ?? Screen.CanvasSize;
        // A part of the screen, from 0 to 1, which is then multiplied by the canvas size, as the
        // two have different units. With height 2000 and YMax 1900, Top gives .05, and on a canvas
        // 800 high that is 40.
        var (across, down) = _position switch
        {
            SafeAreaPosition.Top => (0, 1 - safe.YMax / height),
            SafeAreaPosition.Bottom => (0, safe.YMin / height),
            SafeAreaPosition.Left => (safe.XMin / width, 0),
            SafeAreaPosition.Right => (1 - safe.XMax / width, 0),
            _ => (0f, 0f),
        };
        _layoutElement.PreferredWidth = across * canvas.X;
        _layoutElement.PreferredHeight = down * canvas.Y;
        // The minimum is set too, so that a crowded row or column cannot squeeze the strip.
        if (_position is SafeAreaPosition.Left or SafeAreaPosition.Right)
        {
            _layoutElement.MinWidth = _layoutElement.PreferredWidth;
        }
        else if (_position != SafeAreaPosition.None)
        {
            _layoutElement.MinHeight = _layoutElement.PreferredHeight;
        }
    }
}
