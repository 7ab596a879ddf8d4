/*
 * Shows a product in a popup and buys the chosen quantity of it. OnBeforeShow stores the product,
 * sets the bounds of the quantity, then fills price, currencies and contents; later changes of the
 * quantity run UpdatePrice. OnClick_Buy sends the purchase to ShopService and opens ShopResultView
 * with the outcome. When the popup hides, the opener's callback gets the tab and the product.
 */
using System;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Shopping;

/// <summary>All about a product, and how many of it the player takes.</summary>
public class ShopDetailView : BaseUIView
{
    [InTemplate] private PriceItemView _priceItemView;
    [InTemplate] private ShopDetail_Content _contentItem;
    [InTemplate] private ShopDetail_ContentComplex _contentComplex;
    [InTemplate] private QuantityUpDown _quantityUpdown;
    [InTemplate] private CurrencyViews _currencies;
    [InTemplate] private Face _buyPaper;
    [InTemplate] private Label _txtBuy;

    /// <summary>As large as what is in it.</summary>
    [InTemplate] private Transform _sheet;

    /// <summary>Looks over the smaller sheet.</summary>
    [InTemplate] private SceneObject _keeper;

    private ViewData _viewData;
    private Product _product;

    public void OnClick_Buy()
    {
        var quantity = _quantityUpdown.Value;
        var newCurrencies = _product.prices.Select(price => new UserItem { itemID = price.itemID, quantity = Owned(price) - price.quantity }).ToList()
            .SortAscBy(item => item.quantity);
        UIManager.ShowLoading();
        ShopService.instance.BuyProduct(_product.shopID, _product.tabID, _product.id, quantity, (succeeded, error) =>
        {
            UIManager.HideLoading();
            // A failed purchase leaves this popup open beneath the result, which opens in both
            // cases.
            if (succeeded)
            {
                Hide();
            }
            // The contents are multiplied by the quantity: 50 of an item, bought 3 times, are
            // listed as 150.
            UIManager.Open(UINames.Home.ShopResultView, new ShopResultView.ViewData
            {
                succeed = succeeded,
                error = error,
                items = _product.items.ConvertAll(item => new UserItem { itemID = item.itemID, quantity = item.quantity * quantity }),
                newCurrencies = newCurrencies,
            });
        });
    }

    public void UpdateQuantityMinMax()
    {
        var max = _product.buyLimit > 0 ? _product.remaining : int.MaxValue;
        // Without a price the purse sets no bound.
        if (_product.prices.FirstOrDefault() is { quantity: > 0 } price)
        {
            // With 5 remaining, 250 owned and a price of 100, this gives Math.Min(5, 2) = 2. The
            // pattern above lets only prices over 0 through, so there is no division by zero.
            max = Math.Min(max, Owned(price) / price.quantity);
        }
        _quantityUpdown.Setup(1, 1, Math.Min(max, HttpConstants.Current.common.maxItemPurchaseShop));
    }

    public void UpdatePrice()
    {
        // One price the player can't pay is enough. The cast makes the product a long: 30,000
        // times 100,000 is 3,000,000,000, which as an int would turn negative and look affordable.
        var isTooPoor = _product.prices.Exists(price => Owned(price) < (long)price.quantity * _quantityUpdown.Value);
        _buyPaper.Style = Theme.Current.Face(isTooPoor ? "lacking" : "main");
        // An empty list of prices counts as free, so the first price can be read below without
        // another check.
        var isFree = _product.IsFree() || _product.prices.Count == 0;
        _txtBuy.SafeActive(!isFree);
        if (isFree)
        {
            _priceItemView.SetTextOnly(I2L.free);
        }
        else
        {
            _priceItemView.SetUserItem(_product.prices[0].itemID, _product.prices[0].quantity * _quantityUpdown.Value, false);
        }
    }

    protected override void Created() => _quantityUpdown.ValueChangedEvent.Add(this, UpdatePrice);

    protected override void OnBeforeShow(object initData)
    {
        // The opener must pass a ViewData with a product: another type fails at this cast, null at
        // the next line.
        _viewData = (ViewData)initData;
        _product = _viewData.product;
        _quantityUpdown.SafeActive(HttpConstants.Current.common.enableBuyMultipleItemsInShop);
        // Comes before UpdatePrice, which multiplies by the quantity that is set up here.
        UpdateQuantityMinMax();
        UpdatePrice();
        _currencies.ShowCurrencies(_product.prices.Select(price => price.itemID));
        ShowContent();
    }

    protected override void OnBeforeHide() => _viewData?.callback?.Invoke(_product.tabID, _product.id);

    private static int Owned(UserItem price) => GameServerAPI.UserItems.GetQuantity(price.itemID);

    private void ShowContent()
    {
        // A lookup answers a missing key with an empty group, so both halves can be read even if
        // the product has only creatures or none.
        var things = _product.items.WithInfos().ToLookup(pair => pair.Info.itemType == ItemType.Mobu);
        // A single creature is enough for the complex content; the other items are then shown
        // there as well.
        var content = things[true].Any() ? _contentComplex : _contentItem;
        _contentItem.SafeActive(content == _contentItem);
        _keeper.SafeActive(content == _contentItem);
        _contentComplex.SafeActive(content == _contentComplex);
        _sheet.SetSize(content.SheetSize);
        content.SetProduct(_product);
        content.SetItems([.. things[false]], things[true].Select(pair => pair.Info).ToList());
    }

    public class ViewData
    {
        /// <summary>Told the tab and the product when the popup closes.</summary>
        public Action<string, string> callback;
        public Product product;
    }
}
