using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Shopping;

/// <summary>The products of a tab, in slots side by side.</summary>
public class TabContentView : Component
{
    [InTemplate] private SlotView _refSlot;

    public List<SlotView> SlotViews { get; } = [];

    public List<ProductItem> ProductItems { get; } = [];

    /// <summary>The currencies that it takes.</summary>
    public List<string> PriceTypes { get; } = [];

    /// <summary>This and the next are the earliest date unless all products share it.</summary>
    [NotInTemplate] public DateTime ResetTime { get; set; }

    [NotInTemplate] public DateTime ExpireTime { get; set; }

    [NotInTemplate] public bool IsAllLimited { get; set; }

    public void AddPriceTypes(List<UserItem> prices) => PriceTypes.AddRange(prices.Select(price => price.itemID).Distinct().Except(PriceTypes).ToList());

    /// <returns>Its new cells.</returns>
    public List<ProductItem> AddSlot(ShopView.SlotData data)
    {
        var slot = _refSlot.CreateInstance(_refSlot.Transform.Parent, worldPositionStays: false);
        SlotViews.Add(slot);
        var cells = slot.Fill(data);
        ProductItems.AddRange(cells);
        return cells;
    }

    protected override void Created() => _refSlot.SafeActive(false);
}
