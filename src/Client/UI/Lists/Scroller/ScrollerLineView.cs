/*
 * Builds one line of a scroller out of ordinary cells. Init lays a grid across the scrolling
 * direction, asks the scroller's delegate for each cell, makes it a child and hands it to the
 * scroller with Put.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace QV.DynamicScroller;

/// <summary>Several cells that scroll together.</summary>
public class ScrollerLineView : ScrollerCellView
{
    private readonly List<ScrollerCellView> _cells = [];
    private GridLayout _gridLayout;

    public IReadOnlyList<ScrollerCellView> Cells => _cells;

    public void Init(DynamicScroller scroller, int first, int count, Vector2 cellSize, DynamicScrollerCellAlignment alignment) =>
        Init(scroller, first, count, cellSize, Vector2.Zero, alignment);

    public void Init(DynamicScroller scroller, int first, int count, Vector2 cellSize, Vector2 spacing, DynamicScrollerCellAlignment alignment)
    {
        if (scroller.IsMissing())
        {
            return;
        }
        _gridLayout ??= Owner.GetOrAdd<GridLayout>();
        (_gridLayout.CellSize, _gridLayout.Spacing) = (cellSize, spacing);
        (_gridLayout.Columns, _gridLayout.Rows) = scroller.ScrollerType == DynamicScrollerType.Horizontal ? (1, 0) : (0, 1);
        _gridLayout.ChildAlignment = alignment == DynamicScrollerCellAlignment.Center ? Alignment.UpperCenter : Alignment.UpperLeft;
        // Init may run again on the same line, so the list holds just the cells of the last call.
        _cells.Clear();
        // With first 6 and count 3 the delegate is asked for 6, 7 and 8. The range must lie within
        // the data.
        for (var i = first; i < first + count; i++)
        {
            var cell = scroller.Delegate.GetCellView(scroller, i);
            cell.Transform.SetParent(Transform, keepWorldPlace: false);
            _cells.Add(cell);
            scroller.Put(cell, i);
        }
    }
}
