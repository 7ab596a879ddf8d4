/*
 * Shows how a purchase ended, as one of three contents: success, too little currency, or another
 * failure. OnBeforeShow picks it from ViewData and fills in the items received or the reason. For
 * a lack of currency, ShowLack keeps the currency in a field that OnClick_Store reads later to
 * open the matching store.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Shopping;

/// <summary>What came of a purchase.</summary>
public class ShopResultView : BaseUIView
{
    [InTemplate] private SceneObject _confetti;
    [InTemplate] private SceneObject _contentSucceed;
    [InTemplate] private SceneObject _contentFailed;
    [InTemplate] private SceneObject _contentInsufficient;
    [InTemplate] private Label _txtFailed;
    [InTemplate] private ShopItemView _refItemView;
    [InTemplate] private Label _txtInsufficientCaption;
    [InTemplate] private Label _txtInsufficientMessage;
    [InTemplate] private Label _txtInsufficientButton;
    [InTemplate] private CurrencyViews _currencies;
    [InTemplate] private Button _btnGotoMarket;

    private readonly List<ShopItemView> _items = [];
    private string _insufficientCurrency;

    public void OnClick_Support() => Platform.OpenAddress(HttpConstants.Current.helpCenterUrl);

    public void OnClick_Store()
    {
        HideAndDestroy();
        CurrencyStores.Open(_insufficientCurrency);
    }

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        // The three flags below exclude each other: a poor player gets the insufficient content
        // and not the failed one as well.
        var isTooPoor = !data.succeed && data.error?.errorStatus == ErrorMessage.ERR_INSUFFICIENT_BALANCE;
        _confetti.SafeActive(data.succeed);
        _contentSucceed.SafeActive(data.succeed);
        _contentInsufficient.SafeActive(isTooPoor);
        _contentFailed.SafeActive(!data.succeed && !isTooPoor);
        // The order matters. A null error also lands in the first case, as null != false holds;
        // BuyProduct sends one when it can't find the product. A null or empty errorStatus falls
        // through to the general text.
        _txtFailed.SafeText(data.error switch
        {
            // Nobody sells it any more.
            var error when error?.isNotFound() != false => I2L.SafeGet("Shop/mini_shop_pkg_expired_warning"),
            { errorStatus.Length: > 0 } => data.error.errorMessage2L,
            _ => I2L.SafeGet("buy_failed"),
        });
        if (data.succeed)
        {
            // WithInfos drops rows of unknown items, so fewer views than data.items can appear.
            Utils.ShowCachedViews(_refItemView, data.items.WithInfos(), _items, (view, pair) => view.Setup(pair.Info, pair.Item));
        }
        if (isTooPoor)
        {
            // Relies on the list's order: the first currency is the one named. An empty list gives
            // null.
            ShowLack(data.newCurrencies.FirstOrDefault()?.itemID);
        }
        _currencies.ShowCurrencies(data.newCurrencies.Select(item => item.itemID), isCounting: true);
    }

    private void ShowLack(string currency)
    {
        _insufficientCurrency = currency;
        var hasStore = HttpConstants.Current.store.showGotoMarketInShop && CurrencyStores.Find(currency).Length > 0;
        _txtInsufficientMessage.SafeActive(HttpConstants.Current.store.showGotoMarketInShop);
        _btnGotoMarket.SafeActive(hasStore);
        // The keys below contain the currency, so without one the three labels stay as they are.
        if (currency == null)
        {
            return;
        }
        Write(_txtInsufficientCaption, "description_1");
        Write(_txtInsufficientMessage, "description_2");
        Write(_txtInsufficientButton, "corvel_store_btn");

        void Write(Label label, string part)
        {
            // For a currency "gem" and "description_1" this is
            // "Shop/mini_shop_purchase_not_enough_gem_description_1".
            var key = $"Shop/mini_shop_purchase_not_enough_{currency}_{part}";
            label.SafeText(I2L.SafeGet(key, key));
        }
    }

    public class ViewData
    {
        public bool succeed;
        public ErrorMessage error;
        public List<UserItem> items = [];

        /// <summary>What would be left of each currency; the one that falls shortest comes first.</summary>
        public List<UserItem> newCurrencies = [];
    }
}
