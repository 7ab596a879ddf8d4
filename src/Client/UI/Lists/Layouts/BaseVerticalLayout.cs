/*
 * Keeps the places of a list's cells and finds which of them are in view. A subclass fills the
 * places in RebuildLayout: Reset, then Add for each cell in order, then SetContentHeight.
 * GetVisibleItems searches these places for the first and last cell in view, and SetItemLayout
 * moves a cell to the place of its index. Init must run before the rest, as the data, the view's
 * size and the content come from ScrollView. Heights count downwards as negative numbers.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Core.UIScrollView;

/// <summary>Cells that lie in rows from top to bottom.</summary>
public abstract class BaseVerticalLayout : Component, IContentLayout
{
    /// <summary>Where cells wait. They stay switched on, since switching costs more than being out of sight.</summary>
    private const float OutOfSight = 2147483648;

    /// <summary>Cells so far outside the view are there already.</summary>
    [InTemplate] private float _extendViewportTop;
    [InTemplate] private float _extendViewportBottom;

    private readonly List<ItemInfo> _itemInfos = [];
    private readonly SimplePool<ItemInfo> _itemInfoPool = new();

    /// <summary>
    /// The methods here read _itemInfos directly, so an override changes only what callers of this
    /// property see.
    /// </summary>
    public virtual IReadOnlyList<ItemInfo> ItemInfos => _itemInfos;

    protected ScrollView ScrollView { get; private set; }

    protected int Count => ScrollView.DataSource?.Count ?? 0;

    protected float ViewWidth => ScrollView.ViewportRect.Width;

    public virtual void FocusOnItem(int index, bool animation)
    {
        var height = ScrollView.ViewportRect.Height;
        var info = _itemInfos[index];
        // How far to scroll down so that the cell's middle meets the view's middle. With a view
        // 600 high and a cell 100 high at -900, that is 650. Cells within the first half view give
        // a negative number, which becomes 0, the top.
        var offset = Math.Max(-(height * .5f + info.Top - info.size.Y * .5f), 0);
        var scroll = ScrollView.ScrollRect;
        scroll.StopMovement();
        scroll.VerticalPosition = offset == 0 ? 1 : 1 - offset / (scroll.Content.Size.Y - height * .5f);
    }

    public virtual void Init(ScrollView scrollView) => ScrollView = scrollView;

    public virtual Range GetVisibleItems(Rect viewRect)
    {
        var (top, bottom) = (viewRect.YMax + _extendViewportTop, viewRect.YMin - _extendViewportBottom);
        // The search may land on any visible cell, so the loops widen from there. With cells 100
        // high without gaps and a view from -250 to -450, ten cells give 4 first, then 2 to 4.
        var first = FindAnyVisible(top, bottom);
        if (first < 0)
        {
            return Range.kInvalid;
        }
        var last = first;
        while (first > 0 && IsInsideViewport(first - 1, top, bottom))
        {
            first--;
        }
        while (last < _itemInfos.Count - 1 && IsInsideViewport(last + 1, top, bottom))
        {
            last++;
        }
        return Range.FromTo(first, last);
    }

    public abstract void RebuildLayout();

    public virtual void SetItemLayout(ScrollViewItem item)
    {
        if (HideIdle(item))
        {
            return;
        }
        var info = _itemInfos[item.Index];
        item.RT.SizeDelta = info.size;
        item.RT.AnchoredPosition = new(info.position.X + item.RT.Pivot.X * info.size.X, HeightOf(item, info));
    }

    /// <summary>
    /// Touching an edge counts as inside. FindAnyVisible makes the same two comparisons itself, so
    /// an override must still agree with it.
    /// </summary>
    protected virtual bool IsInsideViewport(int index, float viewportTop, float viewportBottom) =>
        GetBottom(index) <= viewportTop && _itemInfos[index].Top >= viewportBottom;

    /// <summary>The lower edge of the row, where cells of one row are not equally high.</summary>
    protected virtual float GetBottom(int index) => _itemInfos[index].Bottom;

    /// <summary>
    /// An index below 0 marks a cell without an item. True tells the caller to stop, since there is
    /// no place to look up.
    /// </summary>
    protected static bool HideIdle(ScrollViewItem item)
    {
        if (item.Index >= 0)
        {
            return false;
        }
        item.RT.AnchoredPosition = item.RT.AnchoredPosition with { Y = OutOfSight };
        return true;
    }

    /// <summary>
    /// Places hold the upper edge, but a cell is put by its pivot. At -200 with height 100, a pivot
    /// of 1 gives -200 and .5 gives -250.
    /// </summary>
    protected static float HeightOf(ScrollViewItem item, ItemInfo info) => info.position.Y + info.size.Y * (item.RT.Pivot.Y - 1);

    /// <summary>
    /// Infos go back to the pool and are filled again by Add, so don't hold on to one across a
    /// rebuild.
    /// </summary>
    protected void Reset()
    {
        foreach (var info in _itemInfos)
        {
            _itemInfoPool.Release(info);
        }
        _itemInfos.Clear();
    }

    /// <summary>
    /// The index is the count so far, so cells must be added in their order in the list.
    /// </summary>
    protected ItemInfo Add(Vector2 size, Vector2 position)
    {
        var info = _itemInfoPool.Get();
        (info.index, info.size, info.position) = (_itemInfos.Count, size, position);
        _itemInfos.Add(info);
        return info;
    }

    /// <summary>
    /// An empty grid can come out below zero, as its height subtracts a spacing that no row added.
    /// </summary>
    protected void SetContentHeight(float height) => ScrollView.ScrollRect.Content.SetHeight(Math.Max(0, height));

    /// <summary>Rows are ordered from top to bottom, so it takes few steps.</summary>
    private int FindAnyVisible(float top, float bottom)
    {
        var (low, high) = (0, _itemInfos.Count - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            if (_itemInfos[middle].Top < bottom)
            {
                high = middle - 1;
            }
            else if (GetBottom(middle) > top)
            {
                low = middle + 1;
            }
            else
            {
                return middle;
            }
        }
        return -1;
    }
}
