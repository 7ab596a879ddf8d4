/*
 * Shows a row of plain items, and a cell in which the player steps an amount up or down.
 * ItemAmountView keeps the number in value. Clicks go through Change, which shows the new amount
 * and then tells OnChange, while Setup shows its first amount without telling anyone.
 */
using System;
using System.Collections.Generic;
using Engine;
using Mobu;

namespace Home.HomePvE;

/// <summary>A row of items.</summary>
public class ListItemView : Component
{
    public ItemView template;

    private readonly List<ItemView> itemViews = [];

    public void Setup(List<ItemInfo> items) => Utils.ShowCachedViews(template, items, itemViews, static (view, item) => view.Setup(item));
}

/// <summary>An item and how many of it the player takes.</summary>
public class ItemAmountView : Component
{
    public ItemView itemView;
    public Label tmpQuantity;

    /// <summary>Whoever knows the limit switches it off there.</summary>
    public bool increasable = true;
    [NotInTemplate] public Action<ItemAmountView> OnChange;

    /// <summary>
    /// A click can't take it below 0, but Setup takes its default unchecked. Upwards the only stop
    /// is increasable.
    /// </summary>
    public int value { get; private set; }

    public ItemInfo item { get; private set; }

    public void Setup(ItemInfo info, int defaultValue)
    {
        item = info;
        itemView.Setup(info);
        Show(defaultValue);
    }

    public void ClickAdd()
    {
        if (increasable)
        {
            Change(value + 1);
        }
    }

    public void ClickRemove()
    {
        if (value > 0)
        {
            Change(value - 1);
        }
    }

    /// <summary>
    /// The value is in place before OnChange runs, so a listener can read it and switch increasable
    /// off in time for the next click.
    /// </summary>
    private void Change(int amount)
    {
        Show(amount);
        OnChange?.Invoke(this);
    }

    private void Show(int amount)
    {
        value = amount;
        tmpQuantity.SafeText(amount);
    }
}
