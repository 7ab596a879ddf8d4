/*
 * Shows one item that a product gives, with its picture and quantity. WithInfos pairs each row
 * with its item's definition first, so that Setup gets both.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Shopping;

/// <summary>Something that a product gives.</summary>
public class ShopItemView : Component, IItemView
{
    [InTemplate] private MovingPicture _picture;
    [InTemplate] private Label _txtQuantity;
    [InTemplate] private Face _paper;

    [NotInTemplate] public ItemInfo Item { get; private set; }

    public void Setup(ItemInfo itemInfo, UserItem userItem)
    {
        Item = itemInfo;
        _txtQuantity.SafeText(userItem.quantity);
        // An item without sticker info passes a null prefab here, and only its image is left to go
        // by.
        _picture.Show(itemInfo.image, Locators.DataSystem.Get<StickerInfos>().Get(itemInfo.id)?.prefab);
        this.SetItemPaper(_paper);
    }
}

public static class ItemPairs
{
    /// <summary>Each item with its row; unknown ones are left out.</summary>
    public static List<(ItemInfo Info, UserItem Item)> WithInfos(this IEnumerable<UserItem> items) =>
        items.Select(item => (Locators.DataSystem.Get<ItemInfos>().Get(item.itemID), item)).Where(pair => pair.Item1 != null).ToList();
}
