/*
 * Shows the player's items, or those another screen supplies, by category and search text, with
 * one of them chosen. Reload rebuilds all of it: it finds the items, sets up the tabs, filters and
 * selects a cell, whose sheet ShowDetail fills. Typing and changing tabs repeat only the filtering
 * and selecting. New item data leads to a reload too, unless the player is choosing from a pack
 * and nothing has changed. The initialized flag keeps such events from acting while the view is
 * closed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Home.HomePvE;
using UIManagement;

namespace Mobu;

/// <summary>The player's bag. Other screens open it with things of their choice, or to let him pick one.</summary>
public partial class InventoryView : BaseUIView
{
    public ListCategoryView listCategory;
    public ListUserItemView listUserItemView;
    public InputField tmpSearchField;
    public Label titleText;
    public SceneObject emptyBag;
    public Label txtEmptyInventory;

    /// <summary>
    /// Null means the player's own bag with its category tabs; otherwise the tabs are hidden and no
    /// category is applied.
    /// </summary>
    private ViewData viewData;
    private bool initialized;
    private List<UserItem> userItems = [];
    /// <summary>
    /// Ids and quantities as of the last Reload, to tell whether new data differs from what is
    /// shown.
    /// </summary>
    private List<(string Item, int Quantity)> amounts = [];
    private ItemView currentView;

    public override Opening Opening => Opening.Screen;

    /// <summary>In a picker a click on the button chooses the item, and so does a double click on its cell.</summary>
    private bool IsPicker => viewData?.onSelect != null;

    public class ViewData
    {
        /// <summary>In place of all that the player has.</summary>
        public Func<List<UserItem>> items;
        /// <summary>
        /// Setting this makes the view a picker.
        /// </summary>
        public Action<UserItem> onSelect;
        public string buttonText;
        public string title;
    }

    public void Reload()
    {
        userItems = FindItems();
        amounts = userItems.ConvertAll(AmountOf);
        titleText.SafeText(string.IsNullOrEmpty(viewData?.title) ? I2L.inventory : viewData.title);
        listUserItemView.Setup(userItems, selectable: true);
        listUserItemView.SetTooltip(isDynamic: true);
        initialized = true;
        // The old cell is dropped, but itemDetail keeps its item, by which SelectFirstValidItem
        // finds it again.
        currentView = null;
        tmpSearchField.SetQuietly("");
        listCategory.Init();
        // Tabs are hidden before one is selected, and one is selected before Filter reads its
        // value; the cell comes last, from what the filter leaves.
        HideCategoryTabWithNoItem();
        SelectFirstValidCategory();
        Filter();
        SelectFirstValidItem();
    }

    public void OnCategoryChange(string category)
    {
        // A search doesn't carry over to another category.
        tmpSearchField.SetQuietly("");
        OnSearchChanged();
    }

    public void OnSearchChanged()
    {
        // Changes that come before the first Reload or after hiding are ignored.
        if (initialized)
        {
            Filter();
            SelectFirstValidItem();
            BringChosenIntoSight();
        }
    }

    protected override void Created()
    {
        listCategory.OnValueChanged.Add(OnCategoryChange);
        listUserItemView.OnItemChanged.Add(ShowDetail);
        listUserItemView.OnDoubleClicked.Add(() =>
        {
            // A locked item disables the button, and so a double click can't pick it either.
            if (IsPicker && buttonUseItem.Interactable)
            {
                Pick();
            }
        });
        tmpSearchField.Changed.Add(_ => OnSearchChanged());
        openRandomItemView.onOpenPackEvent.Add(OnClickUseRandomPack);
        openSelectItemView.onOpenPackEvent.Add(OnClickUseSelectionPack);
        GameServerAPI.On<UserItemsData>(this, (_, _) => ReloadIfOpen());
    }

    protected override void OnBeforeShow(object initData)
    {
        // Off until Reload has the new items, so events in between don't filter the old ones.
        initialized = false;
        viewData = initData as ViewData;
        CloseAllExtraViews();
        Reload();
        BringChosenIntoSight();
    }

    protected override void OnShown() => this.RunEachSecond(() =>
    {
        UpdateTimerBlessing();
        ShowExpiry();
    });

    protected override void OnHided() => initialized = false;

    private void ReloadIfOpen()
    {
        // After a failure all comes again as it was, and whoever chooses from a pack goes on with it.
        var goesOn = currentOpenItemView?.Owner.Active == true && FindItems().Select(AmountOf).SequenceEqual(amounts);
        if (initialized && !goesOn)
        {
            // The list is scrolled only if the choice has changed; otherwise the player keeps his
            // place.
            var seen = itemDetail.item;
            Reload();
            if (itemDetail.item != seen)
            {
                BringChosenIntoSight();
            }
        }
    }

    private static (string Item, int Quantity) AmountOf(UserItem item) => (item.itemID, item.quantity);

    private List<UserItem> FindItems()
    {
        // Without a supplier, or if it returns null, the player's own items are taken, and only
        // those meant for display.
        IEnumerable<UserItem> items = viewData?.items?.Invoke();
        items ??= GameServerAPI.UserItems.Items.Where(item => item.Item()?.inventoryDisplay == true);
        var data = Locators.DataSystem;
        // Avatars and borders that are unlocked in the tables belong to everybody, so they aren't
        // listed as possessions, not even in a supplied list.
        var everybodys = data.Get<AvatarInfos>().Where(avatar => avatar.unlocked).Select(avatar => avatar.ItemId)
            .Concat(data.Get<BorderInfos>().Where(border => border.unlocked).Select(border => border.ItemId)).ToHashSet();
        // Unknown items come first, and equal display orders are settled by id. ReloadIfOpen
        // compares amounts in sequence, so the order has to be the same for the same items.
        return
        [
            .. items.Where(item => item.quantity > 0 && !everybodys.Contains(item.itemID))
                .OrderBy(item => item.Item()?.displayOrder ?? int.MinValue)
                .ThenBy(item => item.itemID, StringComparer.Ordinal),
        ];
    }

    private void HideCategoryTabWithNoItem()
    {
        var filled = userItems.Select(item => item.Item()?.category.ToString()).ToHashSet();
        listCategory.HideCategories([.. listCategory.listCategorySprites.Select(tab => tab.category).Where(category => !filled.Contains(category))]);
        listCategory.SafeActive(viewData == null);
    }

    private void SelectFirstValidCategory()
    {
        // The tab chosen before stays, unless it has just been hidden for lack of items.
        if (listCategory.IsShowingValidCategory())
        {
            listCategory.SelectCurrentCategory();
        }
        else
        {
            listCategory.SelectFirstShowingCategory();
        }
    }

    private void Filter()
    {
        // The old filter is cleared first, then category and search narrow the list together, and
        // the refresh comes last.
        listUserItemView.ClearFilter();
        if (viewData == null)
        {
            listUserItemView.SetCategory(listCategory.value);
        }
        if (!string.IsNullOrWhiteSpace(tmpSearchField.Text))
        {
            listUserItemView.SetSearchText(tmpSearchField.Text);
            SignalHub.Emit(new InventorySearchSignal());
        }
        listUserItemView.RefreshIfChanged();
    }

    /// <summary>What was looked at stays so, as long as it is there.</summary>
    private void SelectFirstValidItem()
    {
        // If the former item is gone or filtered out, the first shown cell takes its place; with
        // no cells, null clears the sheet.
        var cell = listUserItemView.FindShown(itemDetail.item?.id) ?? listUserItemView.FindShown();
        listUserItemView.OnItemChangeWithoutNoti(cell);
        ShowDetail(cell);
        emptyBag.SafeActive(cell == null);
        // Tells an empty bag from a search or category that matches nothing.
        txtEmptyInventory.SafeText(userItems.Count == 0 ? I2L.empty_inventory_label : I2L.SafeGet("no_looks_found"));
    }

    /// <summary>Other things begin at their top, unless what is looked at lies further down.</summary>
    private void BringChosenIntoSight()
    {
        var things = listUserItemView.Owner.GetBelow<ScrollRect>();
        // Back to the top first, so that a list without a chosen cell also begins there.
        things.VerticalPosition = 1;
        if (currentView != null)
        {
            things.BringIntoView(currentView.Transform);
        }
    }
}
