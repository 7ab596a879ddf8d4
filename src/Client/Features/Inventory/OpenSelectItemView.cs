/*
 * Lets the player spread his packs over the items on offer. The list of choices is the state
 * behind the sheet: the selector edits the amount of the highlighted cell, the remove button drops
 * a choice, and both end in ShowChoices. That adds up the amounts, redraws the chosen cells and
 * highlights the current cell again, because the room left for it may have changed.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;

/// <summary>The player chooses what his packs give him.</summary>
public class OpenSelectItemView : OpenPackView
{
    public PackItemView selectItemTemplate;
    public PackItemSelectedView selectedItemTemplate;
    public Label descriptionItemTxt;

    private readonly List<PackItemView> listSelectItems = [];
    private readonly List<PackItemSelectedView> listSelectedItems = [];

    /// <summary>In the order in which they were chosen first.</summary>
    private readonly List<ItemAmountData> listItemAmountData = [];
    private ItemView currentSelectItem;

    private sealed class ItemAmountData
    {
        public ItemInfo item;
        public int amount;
    }

    /// <summary>With the amount of each item.</summary>
    public Listeners<Dictionary<string, int>> onOpenPackEvent { get; } = new();

    /// <summary>
    /// ToDictionary throws on a repeated key, so there must be one choice for each item id;
    /// OnChangeSelectedQuantity looks for an existing choice before it adds one.
    /// </summary>
    public void OnClickOpenSelectedItems() => onOpenPackEvent.Invoke(listItemAmountData.ToDictionary(choice => choice.item.id, choice => choice.amount));

    public void OnClickSelectItem(ItemView cell)
    {
        if (currentSelectItem != cell)
        {
            OnClickUnSelectedItem();
        }
        currentSelectItem = cell;
        cell.SetActive(true);
        var amount = Find(cell.item.id)?.amount ?? 0;
        // The item's own amount counts as free again. With a maximum of 10, 6 chosen in all and 2
        // of them here, the selector runs from 0 to 10 - 6 + 2 = 6.
        quantitySelector.Setup(amount, 0, currentMaxQuantity - currentQuantity + amount);
        quantitySelector.SafeActive(true);
        descriptionItemTxt.SafeText($"<b>{cell.item.LName()}</b>: {cell.item.LDesc()}");
    }

    public void OnClickUnSelectedItem()
    {
        currentSelectItem?.SetActive(false);
        currentSelectItem = null;
        quantitySelector.SafeActive(false);
        descriptionItemTxt.SafeText("");
    }

    public void OnClickRemoveSelectedItem(string itemId)
    {
        if (Find(itemId) is { } choice)
        {
            listItemAmountData.Remove(choice);
            ShowChoices();
        }
    }

    protected override void Created() => quantitySelector.ValueChangedEvent.Add(() => OnChangeSelectedQuantity(quantitySelector.Value));

    protected override void ShowContent()
    {
        // Highlight and choices belong to the pack shown before, so both go before ShowChoices
        // counts again from 0.
        OnClickUnSelectedItem();
        listItemAmountData.Clear();
        Utils.ShowCachedViews(selectItemTemplate, currentItemPack.entries.OfferedNow(), listSelectItems, (cell, entry) =>
        {
            cell.Setup(entry.Item());
            cell.SetQuantity(entry.minQuantity);
            // Cells are reused between packs; without this a click would run the handler once for
            // each showing.
            cell.OnClicked.RemoveAll();
            cell.OnClicked.Add(OnClickSelectItem);
        });
        ShowChoices();
    }

    private void OnChangeSelectedQuantity(int quantity)
    {
        if (currentSelectItem == null)
        {
            return;
        }
        var item = currentSelectItem.item;
        var choice = Find(item.id);
        if (quantity == 0)
        {
            // At 0 there may be no choice yet; removing null from the list then changes nothing.
            listItemAmountData.Remove(choice);
        }
        else if (choice == null)
        {
            listItemAmountData.Add(new() { item = item, amount = quantity });
        }
        else
        {
            choice.amount = quantity;
        }
        ShowChoices();
    }

    private ItemAmountData Find(string itemId) => listItemAmountData.Find(choice => choice.item.id == itemId);

    private void ShowChoices()
    {
        // Must come first, since it stores the new total from which OnClickSelectItem works out
        // the selector's range below.
        ShowQuantity(listItemAmountData.Sum(choice => choice.amount));
        Utils.ShowCachedViews(selectedItemTemplate, listItemAmountData, listSelectedItems, (cell, choice) =>
        {
            cell.Setup(choice.item);
            cell.SetQuantity(currentItemPack.entries.Find(entry => entry.itemId == choice.item.id).minQuantity);
            cell.SetSelectedQuantity(choice.amount);
            cell.OnRemoveItem = OnClickRemoveSelectedItem;
        });
        listSelectItems.ForEach(cell => cell.SetSelected(Find(cell.item?.id) != null));
        if (currentSelectItem != null)
        {
            OnClickSelectItem(currentSelectItem);
        }
    }
}
