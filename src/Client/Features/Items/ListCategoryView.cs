/*
 * Builds one tab for each configured category and tracks which is open. Init must run first; the
 * first call makes the tabs and opens the first active one, later calls only show hidden tabs
 * again. Clicks and the Select methods meet in OnToggleChanged, which sets the value and tells the
 * listeners. The name of a tab's object is its key throughout, so each configured category must be
 * the name of an ItemCategory, or parsing throws.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu;

namespace Home.HomePvE;

/// <summary>A pocket of the bag. Its object is named after the category.</summary>
public class CategoryToggle : Component
{
    public Toggle toggle;
    public Image image;
}

/// <summary>The pockets of the bag, one for each category of items. One of them is open.</summary>
public class ListCategoryView : Component
{
    public CategoryToggle templateTab;
    public float defaultAlpha = 1;
    public float inactiveAlpha = .6f;
    public List<CategorySprite> listCategorySprites = [];

    private readonly List<CategoryToggle> listToggles = [];
    /// <summary>
    /// Names of the tabs not hidden: Init refills it and HideCategories takes names out.
    /// </summary>
    private List<string> showingCategories = [];
    private CategoryToggle selectingToggle;
    private ItemCategory prevValue;
    /// <summary>
    /// Stays false until Init has opened the first tab, so that this opening sends no signal.
    /// </summary>
    private bool flagAnalytic;

    public sealed class CategorySprite
    {
        public string category;
        public Sprite iconSprite;
    }

    public ItemCategory value { get; private set; } = ItemCategory.Resource;

    /// <summary>With the name of the category that was opened.</summary>
    public Listeners<string> OnValueChanged { get; } = new();

    /// <summary>Makes the tabs. Later it brings back those that were hidden.</summary>
    public void Init()
    {
        showingCategories = listCategorySprites.ConvertAll(entry => entry.category);
        if (listToggles.Count > 0)
        {
            listToggles.ForEach(tab => tab.SafeActive(true));
            return;
        }
        Utils.ShowCachedViews(templateTab, listCategorySprites, listToggles, SetupTab);
        SelectFirstShowingCategory();
        flagAnalytic = true;
    }

    public void OnToggleChanged(CategoryToggle tab, bool isOn)
    {
        // Skips the tab that is being switched off and the one already open, so listeners hear
        // only real changes.
        if (!isOn || tab == selectingToggle)
        {
            return;
        }
        selectingToggle = tab;
        foreach (var other in listToggles)
        {
            other.image.SafeAlpha(other == tab ? defaultAlpha : inactiveAlpha);
        }
        // Set before the listeners are called, so they can already read the new value.
        value = Enum.Parse<ItemCategory>(tab.Owner.Name);
        OnValueChanged.Invoke(tab.Owner.Name);
        CheckAnalytic();
        ClearNews();
    }

    /// <summary>
    /// When no tab is active Find gives null, and Select then leaves everything as it is.
    /// </summary>
    public void SelectFirstShowingCategory() => Select(listToggles.Find(tab => tab.Owner.Active));

    public void SelectCurrentCategory() => Select(listToggles.Find(tab => tab.Owner.Name == value.ToString()));

    public bool IsShowingValidCategory() => showingCategories.Contains(value.ToString());

    public void HideCategories(List<string> names)
    {
        listToggles.Where(tab => names.Contains(tab.Owner.Name)).ToList().ForEach(tab => tab.SafeActive(false));
        showingCategories.RemoveAll(names.Contains);
    }

    /// <summary>What is new in the open pocket has been seen.</summary>
    public void UpdateNotification() => ClearNews();

    private void SetupTab(CategoryToggle tab, CategorySprite entry)
    {
        tab.Owner.Name = entry.category;
        tab.image.SafeSprite(entry.iconSprite);
        tab.image.SafeAlpha(defaultAlpha);
        tab.toggle.Changed.RemoveAll();
        tab.toggle.Changed.Add(isOn => OnToggleChanged(tab, isOn));
        tab.GetBelow<CategoryNewItemBadge>(inactive: true)?.SetCategory(entry.category);
        tab.GetBelow<ExpireItemBadge>(inactive: true)?.SetCategory(entry.category);
    }

    private void Select(CategoryToggle tab)
    {
        if (tab != null)
        {
            // The handler is called directly as well; should the toggle also report the change,
            // the second call ends at the check for the open tab.
            tab.toggle.SetQuietly(true);
            OnToggleChanged(tab, true);
            // It may have been open since the last time, with other things in it.
            ClearNews();
        }
    }

    private void ClearNews()
    {
        if (value == ItemCategory.Pack)
        {
            UserItemService.instance.RemoveNewItem(ItemType.Pack);
        }
    }

    private void CheckAnalytic()
    {
        if (!flagAnalytic || value == prevValue)
        {
            return;
        }
        // Stored for categories without a signal too, so going from Pack to Resource and back
        // reports "inventory_pack" again.
        prevValue = value;
        if (value is ItemCategory.Pack or ItemCategory.Material or ItemCategory.Special)
        {
            SignalHub.Emit(new ScreenChangeSignal("inventory_" + value.ToString().ToLowerInvariant(), "lobby_inventory"));
        }
    }
}
