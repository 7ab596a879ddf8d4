using System;
using System.Numerics;
using Engine;

namespace Core.UIScrollView;

/// <summary>Cells of one size in columns.</summary>
public abstract class GridRows : BaseVerticalLayout
{
    [InTemplate] private float _paddingTop;
    [InTemplate] private float _paddingBottom;
    [InTemplate] private Vector2 _spacing;
    [InTemplate] private Vector2 _itemSize;

    protected Vector2 Spacing => _spacing;

    protected Vector2 ItemSize => _itemSize;

    /// <summary>The columns that fit; a view that is too narrow still shows one.</summary>
    protected int ColumnsIn(float width) => Math.Max(1, (int)MathF.Floor((width + _spacing.X) / (_itemSize.X + _spacing.X)));

    /// <param name="left">Where the first column begins.</param>
    /// <param name="step">From one column to the next.</param>
    /// <returns>The height of the content.</returns>
    protected float PlaceRows(int columns, float left, float step, float width)
    {
        Reset();
        for (var i = 0; i < Count; i++)
        {
            var (row, column) = (i / columns, i % columns);
            var x = column == 0 ? left : left + column * step;
            Add(new(width, _itemSize.Y), new(x, -_paddingTop - row * (_itemSize.Y + _spacing.Y)));
        }
        var rows = columns == 0 ? 0 : (Count + columns - 1) / columns;
        return _paddingTop + rows * (_itemSize.Y + _spacing.Y) - _spacing.Y + _paddingBottom;
    }
}
