/*
 * Places cells of one size in as many columns as fit, and shares out or keeps the gap between them
 * by _alignment.
 */
using Engine;

namespace Core.UIScrollView;

public enum GridAlignment
{
    /// <summary>The outer columns stand at the edges.</summary>
    Justify,
    Center,
}

/// <summary>As many columns as the view has room for.</summary>
public class VerticalGridLayout : GridRows
{
    [InTemplate] private float _paddingLeft;
    [InTemplate] private float _paddingRight;
    [InTemplate] private GridAlignment _alignment;

    public override void RebuildLayout()
    {
        var room = ViewWidth - _paddingLeft - _paddingRight;
        var columns = ColumnsIn(room);
        var isCentred = _alignment == GridAlignment.Center;
        // When justified, the spacing only decides the number of columns. Room 350, cells 100 and
        // spacing 10 give 3 columns with gaps of 25. A single column has no gap to divide by.
        var gap = isCentred ? Spacing.X : columns > 1 ? (room - ItemSize.X * columns) / (columns - 1) : 0;
        var left = isCentred ? (room - (ItemSize.X + Spacing.X) * columns) * .5f : 0;
        SetContentHeight(PlaceRows(columns, left + _paddingLeft, ItemSize.X + gap, ItemSize.X));
    }
}
