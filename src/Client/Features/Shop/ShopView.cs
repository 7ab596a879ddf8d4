/*
 * Runs the screen of one shop: its tabs, their shelves and the header with timers and currencies.
 * Build makes a title and a content for each visible tab from ShopService's data, lets FillItems
 * put the products into slots, then calls Select, which shows one tab and fills the header.
 * Opening the screen builds from what is already loaded; when that is outdated, a load ends in
 * OnShopsDataChanged, which builds anew. _tuples and _selectedTabId tie these steps together.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Shopping;

/// <summary>One shop, a tab for each of its shelves.</summary>
public partial class ShopView : BaseUIView
{
    private const double CheckInterval = 5;
    private const string Music = "music/shop";

    [InTemplate] private Label _txtTitle;
    [InTemplate] private SceneObject _status;
    [InTemplate] private SceneObject _imgLimited;
    [InTemplate] private CountdownTimer_Text _timerReset;
    [InTemplate] private CountdownTimer_Text _timerExpired;
    [InTemplate] private TabTitleView _refTabTitle;
    [InTemplate] private TabContentView _refTabContent;
    [InTemplate] private CurrencyViews _currencies;
    [InTemplate] private SceneObject _comingSoon;

    /// <summary>
    /// One entry for each tab on screen, made anew by Build. Entries are value tuples, so a Find
    /// without a match returns one whose parts are all null; hence the null checks on Content and
    /// Tab.
    /// </summary>
    private readonly List<(ShopTab Tab, TabTitleView Title, TabContentView Content)> _tuples = [];
    private string _shopId, _selectedTabId;

    public override Opening Opening => Opening.Screen;

    private ScrollRect OpenShelf => _tuples.Find(entry => entry.Tab.id == _selectedTabId).Content?.Get<ScrollRect>();

    /// <summary>The detail popup calls it when it closes.</summary>
    public void OnBuy_Callback(string tabId, string productId) =>
        _tuples.Find(entry => entry.Tab.id == tabId).Content?.ProductItems.Find(cell => cell.Product.id == productId)?.RefreshUI();

    protected override void Created()
    {
        // Both are only templates that Build clones, so they stay hidden themselves.
        _refTabTitle.SafeActive(false);
        _refTabContent.SafeActive(false);
        _timerReset.ExpiredEvent.Add(this, () => _timerReset.SafeActive(false));
        ShopService.instance.onShopsDataChanged.Add(this, OnShopsDataChanged);
    }

    /// <param name="initData">The id of a shop, and behind a ":" that of a tab.</param>
    protected override void OnBeforeShow(object initData)
    {
        // "12:3" opens tab "3" of shop "12"; "12" alone leaves the tab null, and a null initData
        // leaves an empty shop id.
        var parts = (initData as string ?? "").Split(':', StringSplitOptions.TrimEntries);
        _shopId = parts[0];
        Build(parts.ElementAtOrDefault(1));
        if (ShopService.instance.IsOutdated)
        {
            ShopService.instance.Load(null);
        }
    }

    protected override void OnShown()
    {
        AudioManager.instance.PlayMusic(Music);
        Run(KeepFresh());
    }

    protected override void OnHided()
    {
        // A battle that called the player away has begun its own.
        if (AudioManager.instance.currentBGMName == Music)
        {
            AudioManager.instance.PlayMusic(Locators.DataSystem.Get<HomeBGMusicConfig>().music);
        }
    }

    /// <summary>
    /// Must run while the cells still exist, as RememberSeen asks each of them whether it was on
    /// screen.
    /// </summary>
    protected override void OnBeforeHide() => _tuples.ForEach(RememberSeen);

    private void OnShopsDataChanged(ShopsData shops)
    {
        if (IsOpen)
        {
            // Build destroys the open shelf along with its scroll position, so that is read before
            // and given to the new shelf after.
            var place = OpenShelf?.HorizontalPosition ?? 0;
            Build(_selectedTabId);
            OpenShelf?.HorizontalPosition = place;
        }
    }

    /// <summary>Midnight brings other offers, also to who stands before the shelves.</summary>
    private static IEnumerator KeepFresh()
    {
        while (true)
        {
            yield return new WaitSeconds(CheckInterval);
            if (ShopService.instance.IsOutdated)
            {
                ShopService.instance.Load(null);
            }
        }
    }

    /// <summary>
    /// Notes only the cells that have come into view. The ids join those of tabs in one list, where
    /// the "tab-product" form keeps them apart. The entry needs a Content, so don't pass the empty
    /// result of a failed Find.
    /// </summary>
    private static void RememberSeen((ShopTab Tab, TabTitleView Title, TabContentView Content) entry) =>
        ShopService.instance.AppendShowedProduct(entry.Content.ProductItems
            .Where(cell => cell.Get<VisibilityStatus>() is { Showed: true }).Select(cell => cell.Product.UniqueId()).ToList());

    private void Build(string requestedTab)
    {
        foreach (var (_, title, content) in _tuples)
        {
            title.Owner.Destroy();
            content.Owner.Destroy();
        }
        _tuples.Clear();
        // A shop that isn't loaded gives null here: no tabs are made, and the header gets no
        // content.
        var shop = ShopService.instance.shopsData.Find(_shopId);
        _txtTitle.SafeText(I2L.SafeGet(shop?.name, shop?.name));
        foreach (var tab in (shop?.tabs ?? []).Where(ShopExtensions.IsVisible).OrderBy(tab => tab.displayOrder))
        {
            var title = _refTabTitle.CreateInstance(_refTabTitle.Transform.Parent, worldPositionStays: false);
            title.Setup(tab);
            title.ClickedEvent.Add(OnClickTab);
            var content = _refTabContent.CreateInstance(_refTabContent.Transform.Parent, worldPositionStays: false);
            FillItems(tab.products, content);
            _tuples.Add((tab, title, content));
        }
        _refTabTitle.Transform.Parent.SafeActive(_tuples.Count > 0);
        // The requested tab wins, then the one saved last, then the first in display order. If "b"
        // is requested but hidden and "a" was saved and is visible, "a" opens.
        var chosen = new[] { requestedTab, ShopService.instance.GetSelectedTab() }.FirstOrDefault(id => _tuples.Exists(entry => entry.Tab.id == id));
        Select(chosen ?? _tuples.FirstOrDefault().Tab?.id);
    }

    private void OnClickTab(TabTitleView title)
    {
        // Before Select, which changes _selectedTabId and hides the shelf that is being left.
        RememberSeen(_tuples.Find(entry => entry.Tab.id == _selectedTabId));
        Select(title.Id);
        ShopService.instance.SetSelectedTab(title.Id);
    }

    private void Select(string tabId)
    {
        _selectedTabId = tabId;
        foreach (var (tab, title, content) in _tuples)
        {
            title.SetSelected(tab.id == tabId);
            content.SafeActive(tab.id == tabId);
        }
        var selected = _tuples.Find(entry => entry.Tab.id == tabId);
        if (selected.Tab != null)
        {
            // Clears the dot on the tab's title, unless a free product still waits there:
            // HasNotification checks this id.
            ShopService.instance.AppendShowedProduct(tabId);
        }
        FillHeader(selected.Content);
    }

    /// <summary>What all products of the tab share stands above them once.</summary>
    private void FillHeader(TabContentView content)
    {
        // FillItems adds slots only for products on sale, so a tab whose products have all ended
        // counts as empty too.
        var isEmpty = content == null || content.SlotViews.Count == 0;
        _comingSoon.SafeActive(isEmpty);
        _imgLimited.SafeActive(!isEmpty && content.IsAllLimited);
        var (reset, end) = isEmpty ? default : (content.ResetTime, content.ExpireTime);
        // Dates up to MIN_YEAR mean that the products share no such time. With two timers side by
        // side each takes the Normal mode, a single one the Full mode.
        var hasBoth = reset.Year > Product.MIN_YEAR && end.Year > Product.MIN_YEAR;
        foreach (var (timer, time) in new[] { (_timerReset, reset), (_timerExpired, end) })
        {
            timer.ContentShowMode = hasBoth ? CountdownTimer_Text.ShowMode.Normal : CountdownTimer_Text.ShowMode.Full;
            timer.SafeActive(time.Year > Product.MIN_YEAR);
            timer.DateTime = time;
        }
        // Has to follow the loop, since it reads which timers were just switched on.
        _status.SafeActive(_imgLimited.Active || _timerReset.Owner.Active || _timerExpired.Owner.Active);
        _currencies.ShowCurrencies(content?.PriceTypes ?? []);
    }

    private void OnClickProduct(ProductItem cell)
    {
        if (cell.Product.IsReachedLimit())
        {
            return;
        }
        // FillItems left out what had ended by then, but a product can end while the screen stays
        // open.
        if (cell.Product.IsExpired())
        {
            UIManager.ShowMessagePopup(I2L.notice, I2L.SafeGet("Shop/mini_shop_pkg_expired_warning"));
            return;
        }
        // The callback finds the cell again by its ids, so it still works when Build has replaced
        // the cells meanwhile.
        UIManager.Open(UINames.Home.ShopDetailView, new ShopDetailView.ViewData { product = cell.Product, callback = OnBuy_Callback });
    }
}
