using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Core.UIScrollView;
using Engine;
using Mobu;

namespace Core;

/// <summary>
/// A long list that only has cells for what is seen of it. A screen tells once how cells are chosen and filled; then it calls
/// <see cref="Show(IList, object)"/> whenever its data change.
/// </summary>
public class ScrollView : Component
{
    [InTemplate] private IContentLayout _contentLayout;
    [InTemplate] private List<ItemTemplate> _templates = [];

    private readonly Dictionary<string, ItemPool> _itemPools = [];
    private readonly Dictionary<int, ScrollViewItem> _activeItems = [];
    private ScrollRect _scrollRect;
    private Range _activeRange = Range.kInvalid;
    private Rect _viewportRect;
    private RebuildType _rebuildType;

    /// <summary>Only its length is read.</summary>
    [NotInTemplate]
    public IList DataSource { get; set; }

    /// <summary>Names the template for a place in the data.</summary>
    public Func<int, string> FuncItemType { get; set; }

    /// <summary>Else a cell is as large as its template.</summary>
    public Func<int, Vector2> FuncItemSize { get; set; }

    public Action<ScrollViewItem> ActionItemCreate { get; set; }

    public Action<ScrollViewItem> ActionItemSelection { get; set; }

    public Action<ScrollViewItem> ActionItemHide { get; set; }

    /// <summary>Fills a cell with what its index tells.</summary>
    public Action<ScrollViewItem> ActionItemDisplay { get; set; }

    public Action<RebuildType> OnRebuilt { get; set; }

    public ScrollRect ScrollRect => _scrollRect;

    public Rect ViewportRect => _viewportRect;

    public List<ScrollViewItem> ActiveItems => _activeItems.Values.ToList();

    private Transform Viewport => _scrollRect.Viewport.OrNull() ?? _scrollRect.Transform;

    /// <param name="subject">What the player has asked for, such as a tab and a word: see <see cref="ScrollRect.Subject"/>.</param>
    public void Show(IList things, object subject)
    {
        Get<ScrollRect>().Subject = subject;
        DataSource = things;
        Rebuild(RebuildType.All);
    }

    public void Show<T>(DataFilter<T> filter)
        where T : class =>
        Show(filter.FilteredItems, (filter, filter.Question));

    public void Rebuild(RebuildType rebuildType)
    {
        _rebuildType = rebuildType;
        Refresh();
    }

    /// <summary>Fills the cells that are seen anew.</summary>
    public void ReloadActiveItems()
    {
        foreach (var item in _activeItems.Values)
        {
            Display(item);
        }
    }

    public void Clear()
    {
        DataSource = null;
        RemoveActiveItems();
        // Nothing is left to scroll.
        _scrollRect?.Content.SetHeight(0);
        _scrollRect?.Subject = null;
    }

    public void FocusOnItem(int index, bool animation)
    {
        if (index >= 0 && index < (DataSource?.Count ?? 0))
        {
            // A list that has just appeared may not have its size yet.
            Layout.Update();
            Refresh();
            _contentLayout.FocusOnItem(index, animation);
        }
    }

    public Vector2 GetItemSize(int index) => FuncItemSize?.Invoke(index) ?? PoolOf(index).Template.RT.SizeDelta;

    /// <summary>Fails for a place whose kind has no template.</summary>
    public string GetTypeIdAndCheck(int index)
    {
        var id = FuncItemType(index);
        return _itemPools.ContainsKey(id) ? id : throw new Exception($"[ScrollView] No prefab template with TypeId [{id}] found!");
    }

    /// <summary>For templates that are put together in code.</summary>
    internal void AddTemplate(ItemTemplate template) => _templates.Add(template);

    internal void SetLayout(IContentLayout layout) => _contentLayout = layout;

    protected override void Created()
    {
        _scrollRect = Get<ScrollRect>();
        _scrollRect.Changed.Add(_ => _rebuildType |= RebuildType.ItemVisibility);
        foreach (var template in _templates)
        {
            template.view.Owner.Active = false;
            _itemPools[template.id] = new(template, CreateItem);
        }
        _contentLayout.Init(this);
    }

    protected override void RectChanged()
    {
        if (_scrollRect != null)
        {
            _viewportRect = Viewport.Rect;
            _rebuildType = RebuildType.All;
        }
    }

    /// <summary>After the scroll rect has moved, so that no frame shows a gap.</summary>
    protected override void LateUpdate() => Refresh();

    private void Refresh()
    {
        if (DataSource == null || _scrollRect.IsMissing() || !IsViewportKnown())
        {
            return;
        }
        if ((_rebuildType & RebuildType.DataSource) != 0)
        {
            RemoveActiveItems();
            _activeRange = Range.kInvalid;
            foreach (var pool in _itemPools.Values)
            {
                pool.Names.Prepare(DataSource.Count);
            }
            _contentLayout.RebuildLayout();
        }
        if ((_rebuildType & RebuildType.ItemVisibility) != 0)
        {
            UpdateVisibility();
        }
        if (_rebuildType != RebuildType.None)
        {
            OnRebuilt?.Invoke(_rebuildType);
        }
        _rebuildType = RebuildType.None;
    }

    private bool IsViewportKnown()
    {
        if (_viewportRect == default)
        {
            _viewportRect = Viewport.Rect;
        }
        return _viewportRect != default;
    }

    /// <summary>Only what came into view or left it is touched.</summary>
    private void UpdateVisibility()
    {
        var hidden = _scrollRect.Content.OffsetMax;
        _viewportRect = new(-_viewportRect.Width - hidden.X, -_viewportRect.Height - hidden.Y, _viewportRect.Width, _viewportRect.Height);
        var (before, now) = (_activeRange, _contentLayout.GetVisibleItems(_viewportRect));
        if (now == before)
        {
            return;
        }
        _activeRange = now;
        var (left, came) = (before.GetExclusive(now), now.GetExclusive(before));
        foreach (var index in left)
        {
            RemoveItem(index);
        }
        foreach (var index in came)
        {
            AddItem(index);
        }
        // Each cell lies over the shadow of the one before.
        for (var i = came.Count - 1; i >= 0; i--)
        {
            if (came[i] < before.from)
            {
                _activeItems[came[i]].RT.MoveFirst();
            }
        }
        ListPool<int>.Release(left);
        ListPool<int>.Release(came);
    }

    private void RemoveActiveItems()
    {
        for (var i = 0; i < _activeRange.count; i++)
        {
            RemoveItem(_activeRange.from + i);
        }
    }

    private void RemoveItem(int index)
    {
        if (!_activeItems.TryGetValue(index, out var item))
        {
            return;
        }
        ActionItemHide?.Invoke(item);
        var pool = _itemPools[item.TypeId];
        item.Index = -1;
        item.Owner.Name = pool.IdleName;
        _activeItems.Remove(index);
        pool.Release(item);
        _contentLayout.SetItemLayout(item);
    }

    private void AddItem(int index)
    {
        if (_activeItems.ContainsKey(index))
        {
            return;
        }
        var pool = PoolOf(index);
        var item = pool.Get();
        item.Index = index;
        item.Owner.Name = pool.Names[index];
        _activeItems[index] = item;
        item.RT.MoveLast();
        _contentLayout.SetItemLayout(item);
        Display(item);
    }

    /// <summary>A cell that fails to fill itself takes none of those behind it along.</summary>
    private void Display(ScrollViewItem item)
    {
        try
        {
            ActionItemDisplay?.Invoke(item);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"Cell {item.Owner.Name}");
        }
    }

    private ItemPool PoolOf(int index) => _itemPools[GetTypeIdAndCheck(index)];

    private ScrollViewItem CreateItem(ItemTemplate template)
    {
        var item = template.view.Owner.Copy(_scrollRect.Content.Owner).Get<ScrollViewItem>();
        item.Owner.Active = true;
        item.TypeId = template.id;
        item.OnClick = selected => ActionItemSelection?.Invoke(selected);
        ActionItemCreate?.Invoke(item);
        return item;
    }
}
