/*
 * Shows a long list with few cells by giving the space of the missing ones to two padders.
 * ReloadData measures the list through the delegate, sizes the container and sets a flag;
 * scrolling sets the same flag once another cell comes first. LateUpdate acts on the flag: it
 * picks the visible range, lets the delegate fill cells through GetCellView, and sets the padders.
 * Cells that leave the range are switched off and kept for reuse. Positions run along the scroll
 * direction, so most code serves both directions through Along and SetLength.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Core;
using Engine;

namespace QV.DynamicScroller;

/// <summary>
/// A list whose visible cells lie in a row or column of the engine, between two padders that stand for all the others.
/// A delegate tells how many there are and fills them.
/// </summary>
public partial class DynamicScroller : Component
{
    /// <summary>
    /// Shared by the scrollers, as a name depends on nothing but the number.
    /// </summary>
    private static readonly NumberedNames _cellNames = new("_Cell"), _lineNames = new("_Line");

    public DynamicScrollerType ScrollerType = DynamicScrollerType.Vertical;
    public Padding Padding;
    public float Spacing;

    /// <summary>Cuts off what lies outside.</summary>
    public bool IsAutoMask = true;
    public int CellPerLine = 1;

    /// <summary>Cells or lines that are kept beyond the view.</summary>
    public int additionCell = 2;

    /// <summary>
    /// Holds the cells that were made, in use or not; whether the object is active tells which. The
    /// two lists below are refilled from it.
    /// </summary>
    private readonly List<ScrollerCellView> _tempCells = [];
    private readonly List<ScrollerCellView> _activeCells = [];
    private readonly List<ScrollerCellView> _reuseCells = [];
    private ScrollRect _scroller;
    private Transform _container;
    private LayoutElement _firstPadder, _secondPadder;
    private DynamicScrollerDirection _scrollDir = DynamicScrollerDirection.Top;
    /// <summary>
    /// Asks LateUpdate for a new arrangement, so that several changes in one frame cost one.
    /// </summary>
    private bool _reloadData;
    private float _viewPort, _totalSize, _offsetScroll;
    private Action _onReloaded;

    [NotInTemplate]
    public IDynamicScrollerDelegate Delegate { get; set; }

    /// <summary>The cells that are there, or the lines of a grid; the end is the first that is not.</summary>
    public int BeginIndex { get; private set; }

    public int EndIndex { get; private set; }

    public ScrollRect scroller
    {
        get
        {
            // The axes are set here once, from the ScrollerType at first use.
            if (_scroller == null)
            {
                _scroller = Get<ScrollRect>();
                (_scroller.Horizontal, _scroller.Vertical) = (IsHorizontal, !IsHorizontal);
            }
            return _scroller;
        }
    }

    /// <summary>Holds the cells and is moved.</summary>
    public Transform container => _container ??= scroller.Content.OrNull() ?? new SceneObject("_Container", scroller.Owner).Transform;

    /// <summary>How far the list is scrolled from its start.</summary>
    public float ContainerPos => IsHorizontal ? -container.AnchoredPosition.X : container.AnchoredPosition.Y;

    public List<ScrollerCellView> ActiveCells
    {
        get
        {
            // The same list is refilled on each read, so a caller that wants to keep the result
            // has to copy it.
            _activeCells.Clear();
            foreach (var cell in _tempCells)
            {
                if (cell.Owner.Active)
                {
                    _activeCells.Add(cell);
                }
            }
            return _activeCells;
        }
    }

    private bool IsHorizontal => ScrollerType == DynamicScrollerType.Horizontal;

    private bool IsGrid => CellPerLine > 1;

    private int CellCount => Delegate.GetCellCount(this);

    /// <summary>To be called whenever the data have changed.</summary>
    /// <param name="isDestroyCells">Make all cells anew, such as for another template.</param>
    /// <param name="onReloaded">Called once when the cells are there.</param>
    public void ReloadData(bool isDestroyCells = false, bool backToTop = false, Action onReloaded = null)
    {
        // The scroller may wake or change size before its owner has set the delegate; there is
        // nothing to measure then.
        if (Delegate == null)
        {
            return;
        }
        if (isDestroyCells)
        {
            foreach (var cell in _tempCells)
            {
                cell.Owner.Destroy();
            }
            _tempCells.Clear();
            _reuseCells.Clear();
            _reuseLines.Clear();
        }
        if (backToTop)
        {
            BackToTop();
        }
        var count = CellCount;
        // Both lengths have to be set before MeasureLines, which reads the view and adds the lines
        // to the total.
        _viewPort = Along(Delegate.GetViewportSize(this));
        _totalSize = Padding.Along(IsHorizontal ? 0 : 1);
        if (IsGrid)
        {
            MeasureLines(count);
        }
        else
        {
            for (var i = 0; i < count; i++)
            {
                // Each step includes the spacing, also the last: 3 cells of 100 with Spacing 10
                // and a padding of 20 give 350.
                _totalSize += StepOf(i);
            }
        }
        if (IsHorizontal)
        {
            container.SetWidth(_totalSize);
        }
        else
        {
            container.SetHeight(_totalSize);
        }
        _cellNames.Prepare(count);
        UpdateScrollOffset();
        // No cell is placed yet; that waits for LateUpdate, and so does the callback. A callback
        // still waiting from an earlier call is replaced.
        _reloadData = true;
        _onReloaded = onReloaded;
    }

    /// <summary>A cell for an index: the one that shows it already, an idle one or a new one.</summary>
    public T GetCellView<T>(SceneObject template, int dataIndex)
        where T : class
    {
        // The cell that already shows the index comes first, so that an entry stays in its cell
        // while the list moves. This relies on KeepCells having filled the list.
        var cell = Take(_reuseCells, dataIndex);
        for (var i = 0; cell == null && i < _tempCells.Count; i++)
        {
            // Any cell that is switched off will do, since the delegate fills it anew.
            cell = _tempCells[i].Owner.Active ? null : _tempCells[i];
        }
        if (cell == null)
        {
            cell = template.Copy(container.Owner).GetOrAdd<ScrollerCellView>();
            _tempCells.Add(cell);
        }
        cell.DataIndex = dataIndex;
        cell.Owner.Active = true;
        // T may be the cell view itself or another component on the same object.
        return cell as T ?? cell.Get<T>();
    }

    public T GetCellView<T>(Component template, int dataIndex)
        where T : class => GetCellView<T>(template.Owner, dataIndex);

    /// <summary>The cell that shows the index now, or null.</summary>
    public ScrollerCellView GetCellView(int dataIndex) => ActiveCells.Find(cell => cell.DataIndex == dataIndex);

    public List<ScrollerCellView> GetActiveCells() => ActiveCells;

    /// <param name="offsetFromBegin">How far from the start of the view it comes to stand, in parts of the view.</param>
    public void JumpToDataIndex(int dataIndex, float offsetFromBegin = 0, Action onCompleteAction = null, float jumpDuration = 0)
    {
        // Nothing has been measured so far, and the way below depends on the view and the sizes.
        if (_totalSize <= 0)
        {
            ReloadData();
        }
        // An index equal to the count passes and means the end behind the last cell.
        if (Delegate == null || dataIndex < 0 || dataIndex > CellCount)
        {
            return;
        }
        var target = StartOf(dataIndex);
        // With a view of 500 and an offset of 0.5, a start of 1100 becomes 850. A start of 200
        // stays, as taking off 250 would pull the list beyond its beginning.
        if (target > _viewPort * offsetFromBegin)
        {
            target -= _viewPort * offsetFromBegin;
        }
        // A list that scrolls sideways moves its container to the left, so its positions are
        // negative; ContainerPos turns the sign back.
        if (IsHorizontal)
        {
            target = -target;
        }
        // Of a long way only the end is seen.
        var (position, longest) = (Along(container.AnchoredPosition), 3 * _viewPort);
        // From 0 to 5000 with a view of 500, the container is first set to 3500, and the last 1500
        // are animated.
        if (MathF.Abs(target - position) > longest)
        {
            SetContainerAnchorPos(target - MathF.Sign(target - position) * longest);
            UpdateScrollOffset();
        }
        // Leftover speed would pull against the animation.
        scroller.StopMovement();
        // Already there: the callback comes at once, and no animation is started.
        if (target == Along(container.AnchoredPosition))
        {
            onCompleteAction?.Invoke();
            return;
        }
        var isForwards = _scrollDir is DynamicScrollerDirection.Right or DynamicScrollerDirection.Top;
        (IsHorizontal ? container.TweenAnchoredX(target, jumpDuration) : container.TweenAnchoredY(target, jumpDuration))
            .SetEase(isForwards ? Ease.InBack : Ease.OutBack)
            .OnComplete(() => onCompleteAction?.Invoke());
        _reloadData = true;
    }

    public void SetContainerAnchorPos(float value) => container.AnchoredPosition = IsHorizontal
        ? container.AnchoredPosition with { X = value }
        : container.AnchoredPosition with { Y = value };

    public void SetContainerLocalPos(float value) => container.LocalPosition = IsHorizontal
        ? container.LocalPosition with { X = value }
        : container.LocalPosition with { Y = value };

    public void BackToTop()
    {
        scroller.StopMovement();
        container.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>
    /// Y is counted from the opposite edge: on a screen 1080 high, 200 becomes 880. The anchored
    /// offset has its Y turned round to match.
    /// </summary>
    public static Rect RectTransformToScreenSpace(Transform transform) => new(
        new Vector2(transform.Position.X, Screen.Height - transform.Position.Y) + transform.AnchoredPosition * new Vector2(1, -1), transform.Size);

    /// <summary>Shows a cell behind those that are there.</summary>
    internal void Put(ScrollerCellView cell, int index)
    {
        cell.Owner.Name = _cellNames[index];
        cell.Owner.Active = true;
        cell.DataIndex = index;
        cell.Transform.MoveLast();
    }

    protected override void Created()
    {
        // The container comes first, as the padders are made inside it. It moves into the masked
        // viewport at the end and takes them along.
        SetUpContainer();
        scroller.Changed.Add(OnScrolled);
        // Needed when the container was made here and the scroll rect had no content.
        scroller.Content = container;
        _firstPadder = MakePadder("FirstPadder");
        _secondPadder = MakePadder("SecondPadder");
        if (Get<Image>() is { } background)
        {
            background.Alpha = 0;
        }
        if (IsAutoMask)
        {
            var viewport = new SceneObject("_Viewport", Owner);
            viewport.Transform.FillParent();
            viewport.Add<RectMask>().Margin = ScrollWidget.Shadows;
            container.SetParent(viewport.Transform, keepWorldPlace: false);
        }
        // Its data may have come while it was still asleep.
        Remeasure();
    }

    protected override void RectChanged() => Remeasure();

    protected override void ParentChanged() => Remeasure();

    /// <summary>After the scroll rect has moved.</summary>
    protected override void LateUpdate()
    {
        if (!_reloadData || Delegate == null)
        {
            return;
        }
        // Told before the flag is cleared: a reload asked for in this call is covered by the
        // arrangement that follows, while one asked for later waits for the next frame.
        Delegate.UpdateScroller(this);
        _reloadData = false;
        if (IsGrid)
        {
            ArrangeLines();
        }
        else
        {
            ArrangeCells();
        }
        // Taken out before it is called, so that the callback may itself call ReloadData with a
        // new one without losing it.
        var reloaded = _onReloaded;
        _onReloaded = null;
        reloaded?.Invoke();
    }

    private static T Take<T>(List<T> cells, int index)
        where T : ScrollerCellView
    {
        // What is found is also removed, so that one cell isn't given to two indices. Null means
        // that no cell shows the index.
        for (var i = 0; i < cells.Count; i++)
        {
            if (cells[i].DataIndex == index)
            {
                var found = cells[i];
                cells.RemoveAt(i);
                return found;
            }
        }
        return null;
    }

    private float Along(Vector2 size) => IsHorizontal ? size.X : size.Y;

    /// <summary>From one cell, or line, to the next.</summary>
    private float StepOf(int index) => Delegate.GetCellSize(this, index) + Spacing;

    private float StartOf(int dataIndex)
    {
        if (IsGrid)
        {
            return StepOf(0) * (dataIndex / CellPerLine);
        }
        var start = 0f;
        for (var i = 0; i < dataIndex; i++)
        {
            start += StepOf(i);
        }
        return start;
    }

    /// <summary>
    /// Passes the waiting callback on, as ReloadData would else replace it with null.
    /// </summary>
    private void Remeasure() => ReloadData(onReloaded: _onReloaded);

    private void SetUpContainer()
    {
        LineLayout line = IsHorizontal ? container.Owner.GetOrAdd<RowLayout>() : container.Owner.GetOrAdd<ColumnLayout>();
        (line.Spacing, line.Padding, line.ControlWidth, line.ControlHeight) = (Spacing, Padding, true, true);
        (line.ExpandWidth, line.ExpandHeight) = (!IsHorizontal, IsHorizontal);
        // A vertical list hangs from the upper edge over the full width, a horizontal one from the
        // left edge over the full height. An anchored position of zero is thus the start, which
        // ContainerPos and BackToTop count on.
        var end = IsHorizontal ? Vector2.Zero : Vector2.One;
        container.Pivot = end;
        container.SetAnchors(Vector2.UnitY * end, IsHorizontal ? Vector2.UnitY : Vector2.One);
        container.SizeDelta = container.AnchoredPosition = Vector2.Zero;
    }

    private LayoutElement MakePadder(string name)
    {
        var padder = new SceneObject(name, container.Owner).Add<LayoutElement>();
        padder.Transform.SizeDelta = Vector2.Zero;
        return padder;
    }

    private void OnScrolled(Vector2 position)
    {
        if (Delegate == null)
        {
            return;
        }
        Delegate.UpdateScroller(this);
        var speed = scroller.Velocity;
        // A speed of zero counts as Left or Bottom.
        _scrollDir = IsHorizontal
            ? speed.X > 0 ? DynamicScrollerDirection.Right : DynamicScrollerDirection.Left
            : speed.Y > 0 ? DynamicScrollerDirection.Top : DynamicScrollerDirection.Bottom;
        UpdateScrollOffset();
        // A reload that was already asked for stays, even if the first cell is the same.
        _reloadData |= FindFirst() != BeginIndex;
    }

    /// <summary>
    /// The first cell, or line, that ends behind the scroll position: with steps of 110 and a
    /// position of 230 the ends are 110, 220 and 330, so 2. A position beyond the last end gives 0.
    /// </summary>
    private int FindFirst()
    {
        var (count, end) = (IsGrid ? _totalLine : CellCount, 0f);
        for (var i = 0; i < count; i++)
        {
            end += StepOf(i);
            if (ContainerPos < end)
            {
                return i;
            }
        }
        return 0;
    }

    /// <summary>Backwards cells are needed a little earlier.</summary>
    private void UpdateScrollOffset()
    {
        var isForwards = _scrollDir is DynamicScrollerDirection.Right or DynamicScrollerDirection.Top;
        // Shifts the position at which the first cell is sought: by -50 for cells of 100, or in a
        // grid with 7 lines of 110 and a view of 500 by -135. An empty list gets 0, so that no
        // size is asked for cell 0.
        _offsetScroll = isForwards || CellCount == 0 ? 0
            : IsGrid ? (_linesKept * StepOf(0) - _viewPort) * -.5f
            : Delegate.GetCellSize(this, 0) * -.5f;
    }

    private void ArrangeCells()
    {
        var (count, start, shown) = (CellCount, 0f, 0f);
        var begin = 0;
        // Skips cells that end at or before the position. With steps of 110 and a position of 230,
        // two are skipped: begin is 2 and start is 220.
        while (begin < count && start + StepOf(begin) <= ContainerPos + _offsetScroll)
        {
            start += StepOf(begin++);
        }
        if (begin == count)
        {
            // The list got shorter and is on its way back to its cells.
            (begin, start) = (0, 0);
        }
        var end = begin;
        // Counts from the start of the first cell, not of the view: 500 takes 5 steps of 110. The
        // hidden part of the first cell is made up for by the additional cells below.
        while (end < count && shown <= _viewPort)
        {
            shown += StepOf(end++);
        }
        for (var i = 0; i < additionCell && end < count; i++)
        {
            shown += StepOf(end++);
        }
        (BeginIndex, EndIndex) = (begin, end);
        // Has to come before the delegate is asked, as it notes the cells that stay and frees the
        // others for GetCellView.
        KeepCells(begin, end);
        for (var i = begin; i < end; i++)
        {
            var cell = Delegate.GetCellView(this, i);
            SetLength(cell.LayoutElement, Delegate.GetCellSize(this, i));
            // Moving each cell to the end in turn leaves them in the order of their indices.
            Put(cell, i);
        }
        SetPadders(start, shown);
    }

    /// <summary>Switches cells off that are not needed any more, and notes the others.</summary>
    private void KeepCells(int begin, int end)
    {
        _reuseCells.Clear();
        foreach (var cell in ActiveCells)
        {
            if (cell.DataIndex < begin || cell.DataIndex >= end)
            {
                // The loop runs over a separate list, so switching cells off doesn't disturb it.
                cell.Owner.Active = false;
            }
            else
            {
                _reuseCells.Add(cell);
            }
        }
    }

    private void SetPadders(float before, float shown)
    {
        SetLength(_firstPadder, before);
        // The rest of the container: of 2200, with 220 before and 770 shown, 1210 remain. It is
        // held at 0 if the cells reach beyond the end.
        SetLength(_secondPadder, Math.Max(0, Along(container.Size) - shown - before));
        // Cells were just moved behind the second padder, so both have to go back to the ends.
        _firstPadder.Transform.MoveFirst();
        _secondPadder.Transform.MoveLast();
    }

    private void SetLength(LayoutElement element, float length)
    {
        // Minimum and preferred length are set alike, so that the layout neither shrinks the
        // element nor prefers another length; across, no minimum is asked for.
        if (IsHorizontal)
        {
            (element.MinHeight, element.MinWidth, element.PreferredWidth) = (0, length, length);
        }
        else
        {
            (element.MinWidth, element.MinHeight, element.PreferredHeight) = (0, length, length);
        }
    }
}
