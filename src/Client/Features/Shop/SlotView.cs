/*
 * Lays out one slot of the shelf, a grid of two columns and two rows. Fill takes the rooms that
 * AssignToSlot gave out, creates one item for each product from the template of its size, then has
 * Relayout set the slot's width and pin each item to its corner.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu.Shopping;

/// <summary>Up to four products, each in its corner.</summary>
public class SlotView : Component
{
    [InTemplate] private ProductItem _refItem_1x1;
    [InTemplate] private ProductItem _refItem_2x1;
    [InTemplate] private ProductItem _refItem_1x2;
    [InTemplate] private ProductItem _refItem_2x2;

    /// <summary>By the room in which they begin.</summary>
    private readonly ProductItem[] _productItems = new ProductItem[4];

    /// <summary>
    /// Meant for a new slot: items of an earlier call would stay in _productItems.
    /// </summary>
    public List<ProductItem> Fill(ShopView.SlotData data)
    {
        for (var room = 0; room < data.rooms.Length; room++)
        {
            // A large product fills several rooms but is created only in its first. One in rooms 2
            // and 3 is found at index 2, so room 3 is skipped.
            if (data.rooms[room] is { } taken && Array.FindIndex(data.rooms, other => other?.Product == taken.Product) == room)
            {
                _productItems[room] = CreateItem(room, taken.Product, taken.Size);
            }
        }
        Relayout();
        return _productItems.Where(item => item != null).ToList();
    }

    private ProductItem CreateItem(int room, Product product, ShopView.ProductSize size)
    {
        var template = size switch
        {
            ShopView.ProductSize.Size_1x2 => _refItem_1x2,
            ShopView.ProductSize.Size_2x1 => _refItem_2x1,
            ShopView.ProductSize.Size_2x2 => _refItem_2x2,
            _ => _refItem_1x1,
        };
        var item = template.CreateInstance(Transform, worldPositionStays: false);
        item.Owner.Name = $"{room}-{product.id}";
        item.SetProduct(product);
        return item;
    }

    private void Relayout()
    {
        var sizes = _productItems.Select(item => item?.Transform.Size ?? default).ToArray();
        // Rooms without an item of their own count as 0. A wide item of 400 in room 0 above one of
        // 200 in room 1 gives max(200, 400 + 0) = 400.
        var width = Math.Max(sizes[1].X, sizes[0].X + sizes[2].X);
        Transform.SetSize(Transform.Size with { X = Math.Max(width, sizes[3].X) });
        for (var room = 0; room < sizes.Length; room++)
        {
            if (_productItems[room] is { } item)
            {
                // Room 0 gives (0, 1), the upper left, and room 3 gives (1, 0), the lower right.
                // As anchors and pivot are the same corner, a zero position puts the item flush
                // into it.
                Vector2 corner = new(room / 2, 1 - room % 2);
                item.Transform.SetAnchors(corner, corner);
                item.Transform.Pivot = corner;
                item.Transform.AnchoredPosition = Vector2.Zero;
            }
        }
    }
}
