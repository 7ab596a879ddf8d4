using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Shopping;

/// <summary>How products share the shelf: each slot has two rows and two columns of rooms.</summary>
public partial class ShopView
{
    /// <summary>The rooms that a product can take together, the preferred ones first. 0 and 1 are the left column, 2 and 3 the right one.</summary>
    private static readonly Dictionary<ProductSize, int[][]> _places = new()
    {
        [ProductSize.Size_1x1] = [[0], [1], [2], [3]],
        [ProductSize.Size_2x1] = [[0, 2], [1, 3]],
        [ProductSize.Size_1x2] = [[0, 1], [2, 3]],
        [ProductSize.Size_2x2] = [[0, 1, 2, 3]],
    };

    /// <summary>Columns by rows.</summary>
    public enum ProductSize
    {
        Size_1x1,
        Size_2x1,
        Size_1x2,
        Size_2x2,
    }

    /// <returns>False when the last slot has no room for it.</returns>
    public static bool AssignToSlot(Product product, List<SlotData> slotDatas)
    {
        var size = ShopUtility.GetProductSize(product.frameSize);
        var rooms = slotDatas.LastOrDefault()?.rooms;
        var place = rooms == null ? null : _places[size].FirstOrDefault(place => Array.TrueForAll(place, room => rooms[room] == null));
        // A row goes below another one, never below a gap.
        if (place == null || size == ProductSize.Size_2x1 && place[0] == 1 && rooms[2] == null)
        {
            return false;
        }
        Array.ForEach(place, room => rooms[room] = (product, size));
        return true;
    }

    public void FillItems(List<Product> products, TabContentView content)
    {
        var selling = products.Where(product => product.IsSelling()).ToList();
        List<SlotData> slots = [];
        foreach (var product in selling)
        {
            content.AddPriceTypes(product.prices);
            if (!AssignToSlot(product, slots))
            {
                slots.Add(new());
                AssignToSlot(product, slots);
            }
        }
        var end = DateTime.MinValue;
        var isSameReset = ShopUtility.IsSameResetTime(selling, out var reset);
        var isSameEnd = ShopUtility.IsSameExpireTime(selling, ref end);
        (content.ResetTime, content.ExpireTime, content.IsAllLimited) = (reset, end, ShopUtility.IsAllLimited(selling));
        foreach (var cell in slots.SelectMany(content.AddSlot))
        {
            cell.SetTabShowResetTime(isSameReset);
            cell.SetTabShowExpireTime(isSameEnd);
            cell.SetTabShowLimted(content.IsAllLimited);
            cell.ClickedEvent.Add(OnClickProduct);
        }
    }

    public class SlotData
    {
        public readonly (Product Product, ProductSize Size)?[] rooms = new (Product, ProductSize)?[4];
    }
}
