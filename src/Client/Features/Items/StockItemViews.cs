using System;
using System.Collections.Generic;
using Engine;
using Mobu;
using Mobu.Shopping;

namespace Mobu
{
    /// <summary>How many of an item the player has, and how many he can hold.</summary>
    public class StockItem
    {
        public string itemId;
        public int quantity;
        public int capacity;

        /// <summary>Another text in place of the number.</summary>
        public Func<string> QuantityToStringFunc;
        public Func<StockItem, string> QuantityToStringFunc2;

        public string ItemId => itemId;

        public string QuantityToString() => QuantityToStringFunc?.Invoke() ?? QuantityToStringFunc2?.Invoke(this) ?? $"{quantity}";
    }
}

/// <summary>A row of item stocks.</summary>
public class StockItemViews : Component
{
    [InTemplate] private PriceItemView _template;

    private readonly List<PriceItemView> _views = [];

    public void SetItems(List<StockItem> items) => Utils.ShowCachedViews(_template, items, _views, static (view, item) =>
    {
        view.SetIcon(item.ItemId);
        view.SetQuantityText(item.QuantityToString());
    });
}
