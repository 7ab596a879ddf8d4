using System.Collections.Generic;
using Engine;

namespace Mobu.Shopping;

/// <summary>What the player has of several currencies.</summary>
public class CurrencyViews : Component
{
    [InTemplate] private CurrencyItemView _refCurrencyItem;

    private readonly List<CurrencyItemView> _currencyItems = [];

    /// <param name="isCounting">The numbers count to what the player has now.</param>
    public void ShowCurrencies(IEnumerable<string> currencyIds, bool isCounting = false)
    {
        var ids = new List<string>(currencyIds).SortAscBy(CurrencyStores.OrderOf);
        Utils.ShowCachedViews(_refCurrencyItem, ids, _currencyItems, (view, id) =>
        {
            (view.itemId, view.Animated) = (id, isCounting);
            view.Owner.Name = $"{_refCurrencyItem.Owner.Name}-{id}";
            view.Load();
        });
        this.RebuildLayout_ForChildren(Transform);
    }
}
