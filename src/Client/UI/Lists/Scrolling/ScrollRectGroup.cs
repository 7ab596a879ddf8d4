/*
 * Links the Changed event of each list to one handler that copies its position to the others.
 * Writing a position can raise Changed in turn, so the handler remembers which list leads and
 * where it stood. A list that reports that same place doesn't lead and passes nothing on.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Keeps several lists at the same position. The one that the player moves leads.</summary>
public class ScrollRectGroup : Component
{
    [InTemplate] private bool _horizontal = true;
    [InTemplate] private bool _vertical = true;
    [InTemplate] private List<ScrollRect> _scrollRects = [];

    private ScrollRect _current;
    private Vector2 _currentPos;

    protected override void Created()
    {
        foreach (var scrollRect in _scrollRects)
        {
            (scrollRect.Horizontal, scrollRect.Vertical, scrollRect.Movement) = (_horizontal, _vertical, ScrollMovement.Clamped);
            scrollRect.Changed.Add(position => OnMoved(scrollRect, position));
        }
    }

    private void OnMoved(ScrollRect source, Vector2 position)
    {
        // The limit is squared, so 0.00001 of distance is enough to take the lead. If A moves to
        // 0.4 it writes 0.4 to B, whose report is within the limit and ends below.
        if (Vector2.DistanceSquared(source.NormalizedPosition, _currentPos) >= 1e-10f)
        {
            (_current, _currentPos) = (source, source.NormalizedPosition);
        }
        // What the others do is only an echo.
        if (_current != source)
        {
            return;
        }
        foreach (var other in _scrollRects)
        {
            if (other != source)
            {
                other.NormalizedPosition = position;
            }
        }
    }
}
