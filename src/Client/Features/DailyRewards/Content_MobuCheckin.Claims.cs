using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Mobu;
using Mobu.Shopping;

namespace Home.Rewards;

/// <summary>Taking today's reward, making up for missed days, and what to do with the points.</summary>
public partial class Content_MobuCheckin
{
    /// <summary>Those of a season in which the shop has something for the points.</summary>
    private const int FirstEra = 1, LastEra = 4;

    private const string CodeOk = "CODE_OK", CodeCancel = "CODE_CANCEL";

    private static readonly List<string> _points = [ItemIds.CheckinPointBasic, ItemIds.CheckinPointElite];

    [InTemplate] private CurrencyViews _currencies;
    [InTemplate] private Button _btnReclaimAll;
    [InTemplate] private PriceItemViews _priceItemViews;
    [InTemplate] private Label _txtWarning;
    [InTemplate] private Button _btnGotoShop;

    /// <summary>Tells that the shop fills with the next season.</summary>
    [InTemplate] private SceneObject _unlockShop;

    private List<UserItem> _costs = [];

    private string MobuType => MobuTypeUtils.GetString(_mobuData.mobuType);

    public async void OnClick_ReclaimAll()
    {
        if (await Confirm(_costs))
        {
            Show((await AwaitedRequest.Until(Locators.GameAPIService.ReclaimAllMobuCheckin(_mobuData.id, MobuType, _collection, _eventId)))?._items.SelectMany(day => day.items));
        }
    }

    public void OnClick_GotoShop()
    {
        var common = HttpConstants.Current.common;
        CurrencyStores.GoTo($"{common.tovrensShop}:{common.shopCheckinTabId}");
    }

    /// <summary>Once in a run of the game, when there is little room left for points.</summary>
    public void ShowFirstMessage()
    {
        var almostFull = _points.Select(StockOf).Where(stock => IsNearlyFull(stock)).ToList();
        if (Checkins is not { IsLimitCheckpointShowed: false } || almostFull.Count == 0)
        {
            return;
        }
        Checkins.IsLimitCheckpointShowed = true;
        var isMax = almostFull[^1].quantity >= almostFull[^1].capacity;
        var key = isMax ? "checkin_point_reached_maximum" : "checkin_point_reached_warning";
        ResourceWarningPopup.CreateBuilder()
            .SetTitleBackground(isMax ? ResourceWarningPopup.Builder.TITLE_BG_ERROR : ResourceWarningPopup.Builder.TITLE_BG_WARNING)
            .SetTitle(I2L.SafeGet(key + "_title"))
            .AddContent(I2L.SafeGet(key + "_content_1"))
            .AddContent(almostFull)
            .AddContent(I2L.SafeGet(key + "_content_2"))
            .AddButtonAction(I2L.SafeGet("close"), "", null, true)
            .AddButtonAction(I2L.SafeGet("metamorph_go_to_shop"), "", _ => OnClick_GotoShop(), true)
            .SetButtonCloseVisible(false)
            .Show();
    }

    private static StockItem StockOf(string itemId) => new()
    {
        itemId = itemId,
        quantity = GameServerAPI.UserItems.GetQuantity(itemId),
        capacity = Locators.DataSystem.Get<ItemInfos>().Get(itemId)?.maxCopies ?? 0,
        QuantityToStringFunc2 = static stock => $"{stock.quantity}/{stock.capacity}",
    };

    private static bool IsNearlyFull(StockItem stock) =>
        stock.capacity >= 1 && HttpConstants.Current.common.checkinPointWarningPercent * stock.capacity <= stock.quantity;

    private static List<UserItem> Sum(IEnumerable<UserItem> items) =>
        items.Where(item => item != null).GroupBy(item => item.itemID).Select(same => new UserItem { itemID = same.Key, quantity = same.Sum(item => item.quantity) }).ToList();

    private static async Task<bool> Confirm(List<UserItem> costs) =>
        await ResourceWarningPopup.CreateBuilder()
            .SetTitle(I2L.SafeGet("reclaim_title"))
            .AddContent(I2L.SafeGet("reclaim_message"))
            .AddContent(I2L.SafeGet("you_will_use"))
            .AddContent(costs.ConvertAll(cost => new StockItem { itemId = cost.itemID, quantity = cost.quantity }))
            .AddButtonAction(I2L.cancel, CodeCancel, null, true)
            .AddButtonConfirm(I2L.ok, CodeOk, null, true)
            .SetButtonCloseVisible(false)
            .ShowAsync() == CodeOk;

    private async void Take(GameAPIService.MobuCheckinData day, DailyRewardState state)
    {
        var api = Locators.GameAPIService;
        if (state != DailyRewardState.Missed)
        {
            Show((await AwaitedRequest.Until(api.MobuCheckin(_mobuData.id, MobuType, _collection, _eventId)))?.items);
        }
        else if (await Confirm(Sum([CheckinReward.Of(_collection).Fee])))
        {
            Show((await AwaitedRequest.Until(api.ReclaimMobuCheckin(_mobuData.id, MobuType, _collection, _eventId, day.dateTimestamp)))?.items);
        }
    }

    /// <param name="gained">None after a failure, which the player has been told.</param>
    private void Show(IEnumerable<ItemQuantity> gained)
    {
        if (gained == null || this.IsMissing())
        {
            return;
        }
        ShowDays();
        CheckWarning();
        RewardsView.ShowPopup(new() { items = Sum(gained.Select(item => new UserItem { itemID = item.itemId, quantity = item.quantity })) });
    }

    private void ShowCosts(List<UserItem> costs)
    {
        _costs = costs;
        _btnReclaimAll.SafeInteractable(costs.TrueForAll(cost => GameServerAPI.UserItems.GetQuantity(cost.itemID) >= cost.quantity));
        _priceItemViews.SetPrices(costs, false);
        _currencies.ShowCurrencies(_points.Concat(costs.Select(cost => cost.itemID)));
    }

    private void CheckWarning()
    {
        var fullest = _points.Select(StockOf).FirstOrDefault(IsNearlyFull);
        _txtWarning.SafeActive(fullest != null);
        if (fullest != null)
        {
            _txtWarning.SafeText(I2L.SafeGet(fullest.quantity >= fullest.capacity ? "checkin_point_reached_maximum" : "checkin_point_reached_warning"));
        }
    }

    private void CheckShop()
    {
        _unlockShop.SafeActive(SeasonService.instance.GetCurrentEra() is < FirstEra or > LastEra);
        var shelf = ShopService.instance.shopsData.Items.SelectMany(shop => shop.tabs).FirstOrDefault(tab => tab.id == HttpConstants.Current.common.shopCheckinTabId);
        _btnGotoShop.SafeInteractable(shelf?.IsVisible() ?? false);
    }
}
