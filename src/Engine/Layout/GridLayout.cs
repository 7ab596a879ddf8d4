/*
 * Lays out children in equal cells, filling a row from the left before the next begins. CountCells
 * derives the grid from the fixed rows, the fixed columns or the current width, and both Measure
 * and Arrange build on it. Layout settles widths before heights, so a count that depends on the
 * width is final when the height is measured.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Puts its children into cells of one size, row by row.</summary>
public class GridLayout : LayoutGroup
{
    private Vector2 cellSize = new(100, 100), spacing;
    private int columns, rows;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>0: as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>Fixes the rows instead, when it isn't 0.</summary>
    public int Rows { get => rows; set => Set(ref rows, value); }

    protected override void Measure(int axis)
    {
        float cell = axis == 0 ? cellSize.X : cellSize.Y, gap = axis == 0 ? spacing.X : spacing.Y;
        var (across, down) = CountCells();
        // Only a width with neither count fixed can give way, down to a single column. The height
        // always asks for all its rows.
        int least = axis == 0 ? (columns > 0 || rows > 0 ? across : 1) : down;
        float size = LengthOf(axis == 0 ? across : down, cell, gap) + Padding.Along(axis);
        SetOwnSize(axis, Math.Min(size, LengthOf(least, cell, gap) + Padding.Along(axis)), size, -1);
    }

    protected override void Arrange(int axis)
    {
        var (across, down) = CountCells();
        float cell = axis == 0 ? cellSize.X : cellSize.Y, gap = axis == 0 ? spacing.X : spacing.Y;
        // Columns left empty don't count for the alignment: 2 children in 5 columns are aligned as
        // 2 cells.
        float start = StartOf(axis, LengthOf(axis == 0 ? Math.Min(across, Children.Count) : down, cell, gap));
        for (int i = 0; i < Children.Count; i++)
        {
            int index = axis == 0 ? i % across : i / across;
            Place(Children[i], axis, start + index * (cell + gap), cell);
        }
    }

    private (int Across, int Down) CountCells()
    {
        int count = Math.Max(1, Children.Count);
        int across = columns;
        if (rows > 0)
        {
            // Rounds up: 7 children in 3 rows give (7 + 2) / 3 = 3 columns.
            across = (count + rows - 1) / rows;
        }
        else if (across == 0)
        {
            // The last cell needs no gap after it, so one gap is added to the room: 320 wide with
            // cells of 100 and gaps of 10 gives 330 / 110 = 3. The small extra keeps rounding from
            // losing a column that just fits.
            across = Math.Max(1, (int)((Transform.Size.X - Padding.Along(0) + spacing.X + .001f) / (cellSize.X + spacing.X)));
        }
        return (across, (Children.Count + across - 1) / across);
    }

    /// <summary>
    /// For no cells the formula gives minus one gap, hence the floor at 0.
    /// </summary>
    private static float LengthOf(int count, float cell, float gap) => Math.Max(0, count * (cell + gap) - gap);
}
