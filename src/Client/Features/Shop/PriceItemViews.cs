/*
 * Gives each price a PriceItemView through Utils.ShowCachedViews; with balanceCheck, each number
 * is formatted by whether the player owns that much.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu.Shopping;

/// <summary>A row of prices.</summary>
public class PriceItemViews : Component
{
    [InTemplate] private PriceItemView _template;

    private readonly List<PriceItemView> _views = [];

    public void SetPrices(List<UserItem> prices, bool balanceCheck) =>
        Utils.ShowCachedViews(_template, prices, _views, (view, item) => view.SetUserItem(item.itemID, item.quantity, balanceCheck));
}
