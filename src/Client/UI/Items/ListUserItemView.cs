/*
 * Fills cells with the player's items and keeps track of which one is chosen. The filter setters
 * only store category, ids and text and raise isChanged; the cells react once RefreshIfChanged is
 * called, so several filters can be set for one pass. Clicks on selectable cells arrive in
 * OnItemChange, which marks the cell, tells OnItemChanged and finds double clicks. Setup must come
 * first, since it drops the filters and binds the cells to the list.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Items of the player as cells that can be chosen, filtered and searched.</summary>
public class ListUserItemView : Component
{
    private const double DoubleClickTime = .35;

    public ItemView template;
    public bool isIgnoreSelectSameItem;

    private readonly List<ItemView> itemViews = [];
    private ItemCategory category;
    private List<string> itemIds;
    private string searchTxt = "";
    private bool isChanged;
    private List<UserItem> userItems = [];
    private ItemView currentView;
    /// <summary>
    /// Minus infinity makes the first click endlessly late, so it can't count as the second of a
    /// pair.
    /// </summary>
    private double clickedAt = double.NegativeInfinity;

    public Listeners<ItemView> OnItemChanged { get; } = new();

    public Listeners OnDoubleClicked { get; } = new();

    public void Setup(List<UserItem> items, bool selectable)
    {
        ClearFilter();
        // ClearFilter may have raised the flag, but the cells are filled anew below, so no refresh
        // is due.
        isChanged = false;
        userItems = items;
        Utils.ShowCachedViews(template, items, itemViews, (view, item) =>
        {
            view.Setup(item);
            // Cells are reused from one Setup to the next. Without this, old handlers would stay
            // on them, even when the new list isn't selectable.
            view.OnClicked.RemoveAll();
            if (selectable)
            {
                view.OnClicked.Add(OnItemChange);
            }
        });
        SetTooltip(false);
    }

    public void SetTooltip(bool isDynamic)
    {
        foreach (var view in itemViews.Where(view => isDynamic && !view.tooltipSource.IsMissing()))
        {
            view.tooltipSource.side = TooltipSide.Auto;
        }
    }

    public void ClearFilter()
    {
        SetCategory(ItemCategory.None);
        SetIds(null);
        SetSearchText("");
    }

    /// <summary>None shows all.</summary>
    public void SetCategory(ItemCategory value)
    {
        isChanged |= category != value;
        category = value;
    }

    /// <summary>Null shows all.</summary>
    public void SetIds(List<string> ids)
    {
        // The null test comes first, so SequenceEqual never gets a null list. Order counts: "a, b"
        // after "b, a" is a change. The list is kept by reference, so changing it in place goes
        // unnoticed here; pass a new one.
        isChanged |= (ids == null) != (itemIds == null) || ids?.SequenceEqual(itemIds) == false;
        itemIds = ids;
    }

    public void SetSearchText(string text)
    {
        text = text?.ToLowerInvariant() ?? "";
        isChanged |= searchTxt != text;
        searchTxt = text;
    }

    public void RefreshIfChanged()
    {
        if (!isChanged)
        {
            return;
        }
        isChanged = false;
        for (var i = 0; i < itemViews.Count; i++)
        {
            // There can be more cells than items after a shorter list, and the index test keeps
            // those spare ones hidden, whatever item they last held.
            itemViews[i].SafeActive(i < userItems.Count && Matches(itemViews[i].item));
        }
    }

    public void OnItemChange(ItemView view)
    {
        var isNew = currentView != view;
        OnItemChangeWithoutNoti(view);
        if (isNew || !isIgnoreSelectSameItem)
        {
            OnItemChanged.Invoke(view);
        }
        // Two clicks on one cell less than .35 seconds apart make a double click. With
        // isIgnoreSelectSameItem the second raises only OnDoubleClicked, without it OnItemChanged
        // comes first. A quick click on another cell just selects that one.
        var isQuick = Time.RealNow - clickedAt < DoubleClickTime;
        clickedAt = Time.RealNow;
        if (isQuick && !isNew)
        {
            OnDoubleClicked.Invoke();
        }
    }

    public void OnItemChangeWithoutNoti(ItemView view)
    {
        currentView = view;
        itemViews.ForEach(cell => cell.SetActive(cell == view));
    }

    /// <returns>Null when none is shown.</returns>
    public ItemView SelectFirstItem()
    {
        var first = FindShown();
        if (first == null)
        {
            OnItemChange(null);
        }
        else
        {
            first.OnPointerClick(null);
        }
        return first;
    }

    /// <returns>The first cell in sight, or the one of that item. Null when there is none.</returns>
    public ItemView FindShown(string itemId = null) =>
        itemViews.Find(view => view.Owner.Active && (itemId == null || view.userItem?.itemID == itemId));

    /// <summary>
    /// The very same object must be in the list; an equal copy doesn't count. Its cell must also be
    /// switched on, so filters matter only after RefreshIfChanged.
    /// </summary>
    public bool IsShowing(UserItem userItem) =>
        userItems.Exists(item => ReferenceEquals(item, userItem))
        && FindShown(userItem.itemID) != null;

    /// <summary>
    /// All filters must agree. Null ids let each item pass, while an empty list lets none.
    /// </summary>
    private bool Matches(ItemInfo item) =>
        item != null
        && (category == ItemCategory.None || category == item.category)
        && itemIds?.Contains(item.id) != false
        && (searchTxt.Length == 0 || MatchesSearch(item));

    private bool MatchesSearch(ItemInfo item) =>
        new[] { item.id, item.LName(), item.LDesc() }.Any(text => text.WithoutRichText()?.ToLowerInvariant().Contains(searchTxt, StringComparison.Ordinal) == true);
}
