using System;
using Engine;

namespace Core.UIScrollView;

/// <summary>At most so many columns, in the middle of the view. The content keeps its height, unless it grows with the rows.</summary>
public class VerticalGridLayout_UpgradeRuneFrom : GridRows
{
    [InTemplate] private int _numColumn;
    [InTemplate] private bool _grows;

    public override void RebuildLayout()
    {
        var columns = Math.Min(Count, _numColumn);
        var width = ItemSize.X * columns + Spacing.X * (columns - 1);
        var height = PlaceRows(columns, (ViewWidth - width) * .5f, ItemSize.X + Spacing.X, ItemSize.X);
        if (_grows)
        {
            SetContentHeight(height);
        }
    }
}
