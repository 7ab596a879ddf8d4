using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Shopping;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The shops and what they offer, and what the player has seen of it today.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public class ShopService : VessaSingleton<ShopService>
{
    /// <summary>Nobody can tell yet whether something was bought.</summary>
    private const string Unknown = "PURCHASE_UNKNOWN";

    private static readonly TimeSpan AskAgain = TimeSpan.FromMinutes(1);

    private DateTime loadedAt;
    private bool hasGap;

    public delegate void ProductEvent(Product product);

    public Listeners<ShopsData> onShopsDataChanged { get; } = new();

    /// <summary>After each purchase that went well.</summary>
    public event ProductEvent onProductChanged;

    public ShopsData shopsData { get; private set; } = new();

    /// <summary>Limits have begun anew since it was loaded, or offers have ended; or not all was answered.</summary>
    public bool IsOutdated => hasGap || shopsData.count == 0 || shopsData.Items.SelectMany(shop => shop.tabs).SelectMany(tab => tab.products)
        .Any(product => HasComeSince(product.resetTime) || HasComeSince(product.endTime) || IsWaitingForReset(product));

    public UserShopData UserShopData => Locators.DataSystem.Get<UserShopData>();

    public void Load(Action onComplete) => Run(LoadAll(onComplete));

    public async void GetProducts(string shopId, string tabId, Action<List<Product>> onCompleted)
    {
        List<Product> products = null;
        try
        {
            products = (await Locators.GameAPIService.GetShopProducts(shopId, tabId))?.Where(product => product != null).ToList();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
        // Without an answer the shelf stays as it was.
        hasGap |= products == null;
        products ??= shopsData.Find(shopId)?.tabs.Find(tab => tab.id == tabId)?.products ?? [];
        products.ForEach(product => (product.shopID, product.tabID) = (shopId, tabId));
        onCompleted(products);
    }

    public void BuyProduct(string shopID, string tabID, string productID, int quantity, Action<bool, ErrorMessage> onComplete)
    {
        if (shopsData.Find(shopID)?.tabs.Find(tab => tab.id == tabID)?.products.Find(product => product.id == productID) is not { } bought)
        {
            onComplete(false, null);
            return;
        }
        var expected = After(bought, quantity);
        GameServerAPI.Dispatch(FluxActions.BuyProduct(shopID, tabID, productID, quantity), action =>
        {
            var error = action.error;
            if (action.IsSucceed)
            {
                bought.remaining = Json.TryRead<BuyProductResponse>(action.response)?.product?.remaining ?? Math.Max(0, bought.remaining - quantity);
                onProductChanged?.Invoke(bought);
            }
            else if (!error.isRefusal())
            {
                // Perhaps only the answer was lost. What the player has now tells whether the purchase was made.
                if (!BelongingsKeeper.instance.Knows(Belongings.Items))
                {
                    error.errorStatus = Unknown;
                }
                else if (expected.TrueForAll(item => GameServerAPI.UserItems.GetQuantity(item.itemID) == item.quantity))
                {
                    error = null;
                }
                Load(null);
            }
            onComplete(error == null, error);
        });
    }

    public bool IsShowed(string id) => UserShopData.viewItemIds.Contains(id);

    public void AppendShowedProduct(string id)
    {
        if (!IsShowed(id))
        {
            UserShopData.viewItemIds.Add(id);
            UserShopData.MarkDirty();
        }
    }

    public void AppendShowedProduct(List<string> ids) => ids.ForEach(AppendShowedProduct);

    public void SetSelectedTab(string tabId)
    {
        UserShopData.selectingTabId = tabId;
        UserShopData.MarkDirty();
    }

    public string GetSelectedTab() => UserShopData.selectingTabId;

    /// <summary>Each day the player can find something new in all that he has seen.</summary>
    public void ForgetYesterday()
    {
        var today = Time.UtcNow.DayOfYear;
        if (UserShopData.viewDay != today)
        {
            UserShopData.viewDay = today;
            UserShopData.viewItemIds.Clear();
            UserShopData.MarkDirty();
        }
    }

    protected override void Start() => ForgetYesterday();

    /// <returns>How many of its price the player has once he has bought it; for a gift, how many of what it brings.</returns>
    private static List<UserItem> After(Product bought, int quantity)
    {
        var prices = bought.prices.FindAll(price => price.quantity > 0);
        var (items, times) = prices.Count > 0 ? (prices, -quantity) : (bought.items, quantity);
        return items.ConvertAll(item => new UserItem { itemID = item.itemID, quantity = GameServerAPI.UserItems.GetQuantity(item.itemID) + item.quantity * times });
    }

    private bool HasComeSince(DateTime time) => time > loadedAt && time <= Time.UtcNow;

    /// <summary>The player's clock runs ahead: by the shop's own, the limits he was told of still have to begin anew.</summary>
    private bool IsWaitingForReset(Product product) =>
        product.resetTime.Year > Product.MIN_YEAR && product.resetTime <= loadedAt && Time.UtcNow - loadedAt > AskAgain;

    private IEnumerator LoadAll(Action onComplete)
    {
        loadedAt = Time.UtcNow;
        var load = LoadShops();
        yield return new WaitUntil(() => load.IsCompleted);
        hasGap = load.Result == null;
        if (load.Result is { } shops)
        {
            var waiting = 0;
            foreach (var (shop, tab) in shops.Items.SelectMany(shop => shop.tabs.Select(tab => (shop, tab))))
            {
                tab.shopID = shop.id;
                waiting++;
                GetProducts(shop.id, tab.id, products =>
                {
                    tab.products = products.OrderBy(product => product.IsReachedLimit()).ToList();
                    waiting--;
                });
            }
            yield return new WaitUntil(() => waiting == 0);
            // Not before, or nothing could be bought meanwhile.
            shopsData = shops;
        }
        onComplete?.Invoke();
        onShopsDataChanged.Invoke(shopsData);
    }

    /// <returns>Null when there was no answer.</returns>
    private static async Task<ShopsData> LoadShops()
    {
        try
        {
            var shops = (await Locators.GameAPIService.GetShopData()).parsedData;
            foreach (var shop in shops?.Items ?? [])
            {
                shop.tabs.RemoveAll(tab => tab == null);
            }
            return shops;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return null;
        }
    }

    public class BuyProductResponse
    {
        public Product product;
    }
}
