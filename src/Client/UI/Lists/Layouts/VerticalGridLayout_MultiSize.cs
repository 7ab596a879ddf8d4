/*
 * Lays cells of different sizes side by side and starts a new row when the next one has no room.
 * RebuildLayout walks along x, keeps the greatest height of the row, and EndRow moves y below it.
 * The base class then searches with the row's lower edge from _bottoms.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Core.UIScrollView;

/// <summary>Cells of many sizes that follow each other like words.</summary>
public class VerticalGridLayout_MultiSize : BaseVerticalLayout
{
    [InTemplate] private float _paddingTop;
    [InTemplate] private float _paddingBottom;
    [InTemplate] private float _paddingLeft;
    [InTemplate] private float _paddingRight;
    [InTemplate] private Vector2 _spacing;

    /// <summary>By the number of the cell.</summary>
    private readonly List<float> _bottoms = [];

    public override void RebuildLayout()
    {
        Reset();
        _bottoms.Clear();
        var (x, y, height) = (_paddingLeft, -_paddingTop, 0f);
        for (var i = 0; i < Count; i++)
        {
            var size = ScrollView.GetItemSize(i);
            // The spacing after the cell counts too, so a cell that would fit exactly also moves
            // on.
            if (ViewWidth - x - size.X - _spacing.X - _paddingRight <= 0)
            {
                EndRow();
            }
            Add(size, new(x, y));
            x += size.X + _spacing.X;
            height = Math.Max(height, size.Y);
        }
        // Closes the last row; without it GetBottom would have no entry for its cells.
        EndRow();
        SetContentHeight(_paddingBottom - y);

        void EndRow()
        {
            // Cells 40 and 60 high in a row at 0 both get -60, which keeps the edges in order for
            // the search.
            while (_bottoms.Count < ItemInfos.Count)
            {
                _bottoms.Add(y - height);
            }
            (x, y, height) = (_paddingLeft, y - height - _spacing.Y, 0);
        }
    }

    protected override float GetBottom(int index) => _bottoms[index];
}
