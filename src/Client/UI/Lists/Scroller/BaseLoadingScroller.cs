/*
 * Stands between a DynamicScroller and a concrete list: it answers the scroller's questions about
 * count, cell size and view, and leaves the making of cells to subclasses. Created runs Init,
 * which makes this object the scroller's delegate and takes the cell size from the template.
 * SetData stores the count and hands the entries to OnFillData. On Update, MyUpdate compares the
 * present range with the furthest one so far and reports it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using QV.DynamicScroller;

namespace Mobu;

/// <summary>The base of long lists of players. It shows that their entries are being fetched.</summary>
public class BaseLoadingScroller : Component, IDynamicScrollerDelegate
{
    private const float UsualCellSize = 100;

    public DynamicScroller scroller;

    /// <summary>The entry that all others are copied from.</summary>
    public ScrollerCellView entryTemplate;

    /// <summary>Along the way of scrolling.</summary>
    [NotInTemplate] public float cellSize;
    [NotInTemplate] public int lastedReachedMaxIndex;
    [NotInTemplate] public int lastedReachedMinIndex;
    [NotInTemplate] public LoadingCircle loadingCircle;

    /// <summary>Told while the player sees the first or the last entry that he has seen so far.</summary>
    public Action<int, int> OnReachedIndexAction;

    public enum Mode
    {
        FixedData,
        Idle,
        Loading,
    }

    public int ItemCount { get; protected set; }

    public int MinIndex => scroller.BeginIndex * scroller.CellPerLine;

    /// <summary>
    /// One past the last cell, and in a grid possibly beyond ItemCount: 10 entries at 4 per line
    /// make 3 lines, which gives 12.
    /// </summary>
    public int MaxIndex => scroller.EndIndex * scroller.CellPerLine;

    public virtual void Reset()
    {
    }

    public virtual int GetCellCount(DynamicScroller scroller) => ItemCount;

    public virtual float GetCellSize(DynamicScroller scroller, int dataIndex) => cellSize;

    /// <summary>
    /// A plain list with entries needs an override that returns a cell, because ArrangeCells uses
    /// the result at once.
    /// </summary>
    public virtual ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex) => null;

    public virtual void UpdateScroller(DynamicScroller scroller)
    {
    }

    public virtual Vector2 GetViewportSize(DynamicScroller scroller) => scroller.Transform.Size;

    public void SetMode(Mode mode) => loadingCircle.SafeActive(mode == Mode.Loading);

    public void SetData<T>(List<T> list)
    {
        // Set before OnFillData, so that an override which reloads the scroller already gets the
        // new count from GetCellCount.
        ItemCount = list.Count;
        OnFillData(list);
    }

    public void ResetReachedIndex() => ResetReachedIndex(scroller.BeginIndex, scroller.BeginIndex);

    public void ResetReachedIndex(int min, int max) => (lastedReachedMinIndex, lastedReachedMaxIndex) = (min, max);

    protected virtual void Init()
    {
        entryTemplate.SafeActive(false);
        scroller.Delegate = this;
        var size = entryTemplate.Transform.Size;
        cellSize = scroller.ScrollerType == DynamicScrollerType.Vertical ? size.Y : size.X;
        if (cellSize <= 0)
        {
            cellSize = UsualCellSize;
        }
        loadingCircle = UIHelper.New<LoadingCircle>(UINames.Component.LoadingCircle, Transform);
        SetMode(Mode.FixedData);
    }

    protected virtual void MyUpdate()
    {
        var (min, max) = (MinIndex, MaxIndex);
        // Standing still at either end passes this test too, so the listener is called again on
        // each update there.
        if (max < lastedReachedMaxIndex && min > lastedReachedMinIndex)
        {
            return;
        }
        lastedReachedMaxIndex = Math.Max(max, lastedReachedMaxIndex);
        lastedReachedMinIndex = Math.Min(min, lastedReachedMinIndex);
        OnReachedIndexAction?.Invoke(lastedReachedMinIndex, lastedReachedMaxIndex);
    }

    /// <summary>The list takes its entries over.</summary>
    protected virtual void OnFillData<T>(List<T> list)
    {
    }

    protected override void Created() => Init();

    protected override void Update() => MyUpdate();
}
