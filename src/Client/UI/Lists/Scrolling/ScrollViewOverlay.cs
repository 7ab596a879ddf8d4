/*
 * Shows a mark at the top or bottom of a vertical list while there is more to see there, checked
 * on each move and a frame after enabling.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Marks the edges behind which a list goes on.</summary>
public class ScrollViewOverlay : Component
{
    private const float Near = .05f;

    [InTemplate] private ScrollRect _scrollRect;
    [InTemplate] private Graphic _imgTop;
    [InTemplate] private Graphic _imgBottom;

    protected override void Created() => _scrollRect.Changed.Add(Refresh);

    protected override void Enabled() => Run(RefreshLater());

    private IEnumerator RefreshLater()
    {
        yield return null;
        Refresh(_scrollRect.NormalizedPosition);
    }

    private void Refresh(Vector2 position)
    {
        var view = _scrollRect.Viewport.OrNull() ?? _scrollRect.Transform;
        var isLonger = _scrollRect.Content.Size.Y > view.Size.Y;
        // Y falls from 1 at the top to 0 at the bottom. At 0.97 only the bottom mark shows, at 0.5
        // both, at 0.03 only the top one.
        _imgBottom.SafeEnable(isLonger && position.Y > Near);
        _imgTop.SafeEnable(isLonger && position.Y < 1 - Near);
    }
}
