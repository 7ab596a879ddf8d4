using Engine;

namespace Core.UIScrollView;

/// <summary>As many columns as the view has room for, and cells as wide as fills it.</summary>
public class FlexWidthVerticalGridLayout : GridRows
{
    [InTemplate] private float _paddingLeft;
    [InTemplate] private float _paddingRight;

    public override void RebuildLayout()
    {
        var room = ViewWidth - _paddingLeft - _paddingRight;
        var columns = ColumnsIn(room);
        var width = (room - Spacing.X * (columns - 1)) / columns;
        SetContentHeight(PlaceRows(columns, _paddingLeft, Spacing.X + width, width));
    }
}
