/*
 * Lays out the scroller when CellPerLine is above 1: the unit that is placed and reused is then a
 * line, which holds several cells. ReloadData calls MeasureLines, which works out the number of
 * lines and the size and gap of the cells in them. LateUpdate later calls ArrangeLines, which
 * relies on those numbers to choose the visible lines, takes each from GetLineView and sets the
 * padders around them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace QV.DynamicScroller;

/// <summary>Several cells in a line.</summary>
public partial class DynamicScroller
{
    public bool SquareMiniCell;
    public DynamicScrollerCellAlignment MiniCellAlignment = DynamicScrollerCellAlignment.Center;
    public bool IsUseCustomMiniCellSize;
    public float CustomMiniCellSize;

    /// <summary>The cells of a line spread over its whole length.</summary>
    public bool FlexibleSpacing = true;

    /// <summary>Between the cells of a list that scrolls sideways.</summary>
    public int FixedSpacing;

    private readonly List<ScrollerLineView> _tempLines = [];
    private readonly List<ScrollerLineView> _reuseLines = [];
    private int _totalLine, _linesKept;
    private Vector2 _miniCellSize, _miniCellSpacing;

    /// <summary>Told of every line that comes into view.</summary>
    public Listeners<ScrollerLineView> OnScollerLineShow { get; } = new();

    private void MeasureLines(int count)
    {
        // Rounds up, so that a last line that is not full counts: 10 cells at 4 per line give 13 /
        // 4 = 3.
        _totalLine = (count + CellPerLine - 1) / CellPerLine;
        // Leaves before the delegate is asked for the size of cell 0, which an empty list doesn't
        // have.
        if (count == 0)
        {
            _linesKept = 0;
            return;
        }
        var length = Delegate.GetCellSize(this, 0);
        // Lines are taken to be as long as cell 0.
        _totalSize += StepOf(0) * _totalLine;
        // A view of 500 with steps of 110 needs 5 lines; with 2 additional ones 7 are kept.
        _linesKept = additionCell + (int)MathF.Ceiling(_viewPort / StepOf(0));
        _lineNames.Prepare(_totalLine);

        var room = (IsHorizontal ? Transform.Size.Y : Transform.Size.X) - Padding.Along(IsHorizontal ? 1 : 0);
        // Cells are as wide as they are long if they fit. If not, the room is shared out in whole
        // units: 4 cells of 120 in a room of 400 with Spacing 10 get (400 - 50) / 4 = 87.
        var across = IsUseCustomMiniCellSize ? CustomMiniCellSize
            : length * CellPerLine > room ? (int)(room - Spacing * (CellPerLine + 1)) / CellPerLine
            : length;
        if (SquareMiniCell)
        {
            across = length = Math.Min(across, length);
        }
        // Flexible gaps share what the cells leave over: 4 cells of 87 in 400 leave 52, so 17.33
        // for each of 3 gaps. The divisor isn't zero, as a grid has at least 2 cells per line.
        var gap = IsHorizontal && FixedSpacing > 0 ? FixedSpacing
            : FlexibleSpacing ? (room - across * CellPerLine) / (CellPerLine - 1)
            : IsHorizontal ? _miniCellSpacing.Y : _miniCellSpacing.X;
        _miniCellSize = IsHorizontal ? new(length, across) : new(across, length);
        _miniCellSpacing = IsHorizontal ? new(0, gap) : new(gap, 0);
    }

    private void ArrangeLines()
    {
        var count = CellCount;
        var step = count == 0 ? 1 : StepOf(0);
        // A list pulled beyond its start gives a negative number here, which is held at 0.
        BeginIndex = Math.Clamp((int)((ContainerPos + _offsetScroll) / step), 0, _totalLine);
        EndIndex = Math.Min(BeginIndex + _linesKept, _totalLine);
        // Turns lines into cells; the last line may have fewer, hence the limit by count.
        KeepCells(BeginIndex * CellPerLine, Math.Min(count, EndIndex * CellPerLine));
        _reuseLines.Clear();
        foreach (var line in _tempLines)
        {
            // Lines that stay are noted for GetLineView to find by index; the rest are switched
            // off first, which frees them for other indices.
            if (line.Owner.Active && line.DataIndex >= BeginIndex && line.DataIndex < EndIndex)
            {
                _reuseLines.Add(line);
            }
            else
            {
                line.Owner.Active = false;
            }
        }
        for (var i = BeginIndex; i < EndIndex; i++)
        {
            var line = GetLineView(i, count);
            SetLength(line.LayoutElement, Delegate.GetCellSize(this, i));
            line.Owner.Name = _lineNames[i];
            line.Transform.MoveLast();
        }
        SetPadders(step * BeginIndex, step * (EndIndex - BeginIndex));
    }

    private ScrollerLineView GetLineView(int index, int count)
    {
        var line = Take(_reuseLines, index);
        for (var i = 0; line == null && i < _tempLines.Count; i++)
        {
            line = _tempLines[i].Owner.Active ? null : _tempLines[i];
        }
        if (line == null)
        {
            line = new SceneObject(_lineNames[_tempLines.Count], container.Owner).Add<ScrollerLineView>();
            _tempLines.Add(line);
        }
        var first = index * CellPerLine;
        line.Init(this, first, Math.Min(CellPerLine, count - first), _miniCellSize, _miniCellSpacing, MiniCellAlignment);
        line.Owner.Active = true;
        line.DataIndex = index;
        // Also told for lines that were there before, since each arrangement passes through here.
        OnScollerLineShow.Invoke(line);
        return line;
    }
}
