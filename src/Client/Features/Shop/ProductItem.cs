/*
 * Shows a product in a cell and reports clicks on it. SetProduct stores the product, calls the
 * hook OnSetProduct and then RefreshUI, which works out flag, timers, limit, price and picture
 * from Product. The setters for the tab refresh the head parts alone, and they read Product too,
 * so SetProduct has to come first. ProductItem_1x1 uses the hook to show the contents in a group
 * that fits their number.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Shopping;

/// <summary>A product on the shelf.</summary>
public class ProductItem : Component
{
    /// <summary>The paper and the words of the flags.</summary>
    private static readonly Dictionary<string, (string Paper, string Term)> _flags = new()
    {
        [Product.TAG__BEST_VALUE] = ("flag-good", "shop_best_value"),
        [Product.TAG__HOT] = ("flag-gold", "shop_hot"),
        [Product.TAG__NEW] = ("new", "shop_new"),
        [Product.TAG__EVENT] = ("flag-news", "shop_event"),
    };

    [InTemplate] private SceneObject _prices;
    [InTemplate] private PriceItemView _priceItem;
    [InTemplate] private SceneObject _limitReached;
    [InTemplate] private Label _txtBuyLimit;
    [InTemplate] private SceneObject _buyLimit;
    [InTemplate] private CountdownTimer_Text _expireTimer;
    [InTemplate] private CountdownTimer_Text _resetTimer;
    [InTemplate] private SceneObject _limited;
    [InTemplate] private Face _imgTag;
    [InTemplate] private UIGrayScale _grayscale;
    [InTemplate] private SceneObject _imgNotification;

    /// <summary>Only larger cells have a picture.</summary>
    [InTemplate] private Image _imgIcon;

    private readonly List<PriceItemView> _priceItemViews = [];
    private bool _tabShowExpireTime, _tabShowResetTime, _tabShowLimited;

    public Listeners<ProductItem> ClickedEvent { get; } = new();

    [NotInTemplate] public Product Product { get; private set; }

    public void SetProduct(Product product)
    {
        Product = product;
        OnSetProduct();
        RefreshUI();
    }

    public void RefreshUI()
    {
        var isSoldOut = Product.IsReachedLimit();
        ShowPrices();
        // Only the first tag is looked up, so a product with several shows one flag, and a tag
        // missing from _flags shows none.
        var hasFlag = _flags.TryGetValue(Product.tags.FirstOrDefault() ?? "", out var flag);
        if (hasFlag)
        {
            // Without a flag the old style and words stay in place, unseen, because _imgTag is
            // hidden below.
            _imgTag.Style = Theme.Current.Face(flag.Paper);
            _imgTag.Owner.GetAllBelow<Label>(inactive: true).ForEach(label => label.SafeText(I2L.SafeGet(flag.Term)));
        }
        _imgTag.SafeActive(hasFlag && !isSoldOut);
        ShowHeaderParts();
        _txtBuyLimit.SafeText(I2L.shop_left.Replace("{left}", $"{Product.remaining.Format()}/{Product.buyLimit.Format()}"));
        // A buyLimit of 0 means that there is no limit, so no count is shown. With 3 remaining of
        // 10 the text gets 3/10.
        _buyLimit.SafeActive(Product.buyLimit > 0 && !isSoldOut);
        _imgNotification.SafeActive(ShopUtility.HasNotification(Product));
        _prices.SafeActive(!isSoldOut);
        _limitReached.SafeActive(isSoldOut);
        if (!_imgIcon.IsMissing())
        {
            UIHelper.LoadSpriteAsync(_imgIcon, Product.image);
        }
        _grayscale.SetGrayscaleForce(isSoldOut);
    }

    public void SetTabShowExpireTime(bool isShown)
    {
        _tabShowExpireTime = isShown;
        ShowHeaderParts();
    }

    public void SetTabShowResetTime(bool isShown)
    {
        _tabShowResetTime = isShown;
        ShowHeaderParts();
    }

    public void SetTabShowLimted(bool isShown)
    {
        _tabShowLimited = isShown;
        ShowHeaderParts();
    }

    public void OnClick() => ClickedEvent.Invoke(this);

    /// <summary>
    /// Runs when Product is already set but before RefreshUI, so an override can read the product,
    /// while RefreshUI has the last word on the parts it writes.
    /// </summary>
    protected virtual void OnSetProduct()
    {
    }

    /// <summary>What the head of the screen says for all products is not said again.</summary>
    private void ShowHeaderParts()
    {
        Show(_expireTimer, Product.endTime, _tabShowExpireTime);
        Show(_resetTimer, Product.resetTime, _tabShowResetTime);
        _limited.SafeActive(!_tabShowLimited && Product.buyLimitType == Product.LIMIT_TYPE__ACCOUNT);

        static void Show(CountdownTimer_Text timer, DateTime time, bool isInHeader)
        {
            // A time whose year is not above MIN_YEAR counts as not set and hides its timer.
            timer.SafeActive(!isInHeader && time.Year > Product.MIN_YEAR);
            timer.DateTime = time;
        }
    }

    private void ShowPrices()
    {
        // A free product passes an empty list, and the template itself then carries the word for
        // free. Prices here are written without a look at the balance.
        Utils.ShowCachedViews(_priceItem, Product.IsFree() ? [] : Product.prices, _priceItemViews, (view, price) => view.SetUserItem(price.itemID, price.quantity, false));
        if (Product.IsFree())
        {
            _priceItem.SafeActive(true);
            _priceItem.SetTextOnly(I2L.free);
        }
    }
}

/// <summary>A small one: it shows what is inside.</summary>
public class ProductItem_1x1 : ProductItem
{
    [InTemplate] private Face _paper;

    /// <summary>For one thing, for two, and so on; the last one for all that are more.</summary>
    [InTemplate] private List<SceneObject> _groups = [];

    public void SetItems(List<(ItemInfo Info, UserItem Item)> items)
    {
        // With no items the index below would be -1.
        if (items.Count == 0)
        {
            return;
        }
        // With three groups, one item takes index 0, two take index 1, and five take Math.Min(3,
        // 5) - 1 = 2, the last.
        var group = _groups[Math.Min(_groups.Count, items.Count) - 1];
        _groups.ForEach(other => other.SafeActive(other == group));
        // Looked up after the group is switched on, as inactive views are not asked for here.
        // Items beyond the number of views are not shown, because Zip stops at the shorter list.
        var views = group.GetAllBelow<ShopItemView>();
        foreach (var (view, (info, item)) in views.Zip(items))
        {
            view.Setup(info, item);
        }
        // The paper of the cell goes to the view of the first item alone.
        views[0].SetItemPaper(_paper);
    }

    protected override void OnSetProduct() => SetItems(Product.items.WithInfos());
}
