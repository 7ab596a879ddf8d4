/*
 * Shows name, times, limit mark and items of a product inside the sheet of ShopDetailView. That
 * view first reads SheetSize to fit the sheet, then calls SetProduct and SetItems;
 * ShopDetail_ContentComplex extends SetItems with creatures.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu.Shopping;

/// <summary>What is in a product, and until when.</summary>
public class ShopDetail_Content : Component
{
    [InTemplate] private CountdownTimer_Text _resetTime;
    [InTemplate] private CountdownTimer_Text _expireTime;
    [InTemplate] private Label _txtProductName;
    [InTemplate] private SceneObject _imgLimited;
    [InTemplate] private ShopItemView _refItemView;
    [InTemplate] private Vector2 _sheetSize;

    private readonly List<ShopItemView> _itemViews = [];

    public Vector2 SheetSize => _sheetSize;

    public void SetProduct(Product product)
    {
        // The name serves as the key of a text and, if there is none, as the text itself.
        _txtProductName.SafeText(I2L.SafeGet(product.name, product.name));
        (_expireTime.DateTime, _resetTime.DateTime) = (product.endTime, product.resetTime);
        _expireTime.SafeActive(product.endTime.Year > Product.MIN_YEAR);
        _resetTime.SafeActive(product.resetTime.Year > Product.MIN_YEAR);
        _imgLimited.SafeActive(product.buyLimitType == Product.LIMIT_TYPE__ACCOUNT);
    }

    /// <summary>
    /// The creatures are ignored here and matter only to the override.
    /// </summary>
    public virtual void SetItems(List<(ItemInfo Info, UserItem Item)> items, List<ItemInfo> creatures) =>
        Utils.ShowCachedViews(_refItemView, items, _itemViews, (view, pair) => view.Setup(pair.Info, pair.Item));
}
