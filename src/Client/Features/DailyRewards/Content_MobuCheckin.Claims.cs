/*
 * Sends the check-ins of the chosen creature and guards against points that don't fit. Take and
 * OnClick_ReclaimAll first await Confirm, which weighs the gifts against the free room and the
 * player's answer, then send the request and hand what was gained to Show. StockOf is the common
 * measure for the warnings and for RoomFor. ShowCosts and OnClick_ReclaimAll rely on _missedDays,
 * which ShowDays has to count first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Mobu;
using Mobu.Shopping;
using UIManagement;

namespace Home.Rewards;

/// <summary>Taking today's reward, making up for missed days, and what to do with the points.</summary>
public partial class Content_MobuCheckin
{
    /// <summary>Those of a season in which the shop has something for the points.</summary>
    private const int FirstEra = 1, LastEra = 4;

    /// <summary>
    /// Confirm goes on only for CodeOk; any other result of the popup counts as a no.
    /// </summary>
    private const string CodeOk = "CODE_OK", CodeCancel = "CODE_CANCEL";

    /// <summary>
    /// The order matters: CheckWarning takes the first that is nearly full, ShowFirstMessage the
    /// last.
    /// </summary>
    private static readonly List<string> _points = [ItemIds.CheckinPointBasic, ItemIds.CheckinPointElite];

    [InTemplate] private CurrencyViews _currencies;
    [InTemplate] private Button _btnReclaimAll;
    [InTemplate] private PriceItemViews _priceItemViews;
    [InTemplate] private Label _txtWarning;
    [InTemplate] private Button _btnGotoShop;

    /// <summary>Tells that the shop fills with the next season.</summary>
    [InTemplate] private SceneObject _unlockShop;

    /// <summary>
    /// Counted by ShowDays; 0 while no creature is chosen, which also hides the button for all
    /// missed days.
    /// </summary>
    private int _missedDays;

    /// <summary>
    /// Needs a creature. Without one ShowDays makes every day UnClaimable, so no button leads here.
    /// </summary>
    private string MobuType => MobuTypeUtils.GetString(_mobuData.mobuType);

    public async void OnClick_ReclaimAll()
    {
        if (await Confirm(_missedDays))
        {
            // The answer holds a list of days, each with its own items, and they are joined into
            // one. A missing answer stays null and makes Show return.
            Show((await AwaitedRequest.Until(Locators.GameAPIService.ReclaimAllMobuCheckin(_mobuData.id, MobuType, _collection, _eventId)))?._items?.SelectMany(day => day.items ?? []));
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
        // The flag is set only when the popup really opens, so a visit with enough room doesn't
        // use it up.
        if (Checkins is not { IsLimitCheckpointShowed: false } || almostFull.Count == 0)
        {
            return;
        }
        Checkins.IsLimitCheckpointShowed = true;
        // If both kinds are nearly full, the elite points decide whether this is an error or a
        // warning, though the popup lists both.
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

    /// <summary>
    /// Capacity is 0 for an unknown item. IsNearlyFull then says no, and RoomFor takes the room as
    /// unlimited.
    /// </summary>
    private static StockItem StockOf(string itemId) => new()
    {
        itemId = itemId,
        quantity = GameServerAPI.UserItems.GetQuantity(itemId),
        capacity = Locators.DataSystem.Get<ItemInfos>().Get(itemId)?.maxCopies ?? 0,
        QuantityToStringFunc2 = static stock => $"{stock.quantity}/{stock.capacity}",
    };

    /// <summary>
    /// The setting is used as a fraction, whatever its name says: at .9 and a capacity of 100, the
    /// warning starts with 90 points.
    /// </summary>
    private static bool IsNearlyFull(StockItem stock) =>
        stock.capacity >= 1 && HttpConstants.Current.common.checkinPointWarningPercent * stock.capacity <= stock.quantity;

    /// <summary>Nobody uses a day up, or pays for one, without knowing what his pockets can't take.</summary>
    /// <param name="missedDays">0 for today's gift, which costs nothing.</param>
    private async Task<bool> Confirm(int missedDays)
    {
        var reward = CheckinReward.Of(_collection);
        var gifts = missedDays == 0 ? reward.ClaimItems.Sum() : OfDays(reward.ReclaimItems, missedDays);
        // What is lost is the gift less the room: 50 points with 980 of 1000 in stock leave room
        // for 20, so 30 are lost. Unlimited items come out negative and drop out.
        var lost = gifts.ConvertAll(gift => new StockItem { itemId = gift.itemID, quantity = gift.quantity - RoomFor(gift.itemID) }).FindAll(gift => gift.quantity > 0);
        // Today's gift costs nothing, so it needs no question as long as all of it fits.
        if (lost.Count == 0 && missedDays == 0)
        {
            return true;
        }
        // Nothing at all would fit, so the player is told and the day is kept. The count check
        // keeps an empty gift, where both sums are 0, from ending here.
        if (lost.Count > 0 && lost.Sum(gift => gift.quantity) == gifts.Sum(gift => gift.quantity))
        {
            TellFull();
            return false;
        }
        var question = ResourceWarningPopup.CreateBuilder()
            .SetTitle(I2L.SafeGet("checkin_point_reached_maximum_title"))
            .AddButtonAction(I2L.cancel, CodeCancel, null, true)
            .AddButtonConfirm(I2L.ok, CodeOk, null, true)
            .SetButtonCloseVisible(false);
        // Replaces the title set above, which stays only for a gift of today that fits in part.
        if (missedDays > 0)
        {
            question.SetTitle(missedDays == 1 ? I2L.SafeGet("reclaim_title") : I2L.SafeGet("reclaim_all_title").Replace("{x}", $"{missedDays}"))
                .AddContent(I2L.SafeGet(missedDays == 1 ? "reclaim_message" : "reclaim_all_message"))
                .AddContent(I2L.SafeGet("you_will_use"))
                .AddContent(OfDays([reward.Fee], missedDays).ConvertAll(cost => new StockItem { itemId = cost.itemID, quantity = cost.quantity }));
        }
        if (lost.Count > 0)
        {
            question.SetTitleBackground(ResourceWarningPopup.Builder.TITLE_BG_WARNING).AddContent(I2L.SafeGet("reclaim_no_room")).AddContent(lost);
        }
        return await question.ShowAsync() == CodeOk;
    }

    private static void TellFull() => UIManager.ShowMessagePopup(I2L.SafeGet("checkin_point_reached_maximum_title"), I2L.SafeGet("checkin_point_reached_maximum"));

    /// <summary>
    /// No days give an empty list, which ShowCosts needs when nothing was missed; 3 days at 5 each
    /// make 15.
    /// </summary>
    private static List<UserItem> OfDays(IEnumerable<UserItem> items, int days) =>
        days == 0 ? [] : items.Sum().ConvertAll(item => new UserItem { itemID = item.itemID, quantity = item.quantity * days });

    /// <summary>
    /// A stock above its capacity counts as no room, not as negative room: with 105 of 100, a gift
    /// of 10 would otherwise seem to lose 15.
    /// </summary>
    private static int RoomFor(string itemId) => StockOf(itemId) is { capacity: > 0 } stock ? Math.Max(stock.capacity - stock.quantity, 0) : int.MaxValue;

    /// <summary>
    /// The state is the one the day was drawn with. Only a missed day sends its date along.
    /// </summary>
    private async void Take(GameAPIService.MobuCheckinData day, DailyRewardState state)
    {
        var (api, isMissed) = (Locators.GameAPIService, state == DailyRewardState.Missed);
        if (!await Confirm(isMissed ? 1 : 0))
        {
            return;
        }
        if (isMissed)
        {
            Show((await AwaitedRequest.Until(api.ReclaimMobuCheckin(_mobuData.id, MobuType, _collection, _eventId, day.dateTimestamp)))?.items);
        }
        else
        {
            Show((await AwaitedRequest.Until(api.MobuCheckin(_mobuData.id, MobuType, _collection, _eventId)))?.items);
        }
    }

    /// <param name="gained">None after a failure, which the player has been told.</param>
    private void Show(IEnumerable<ItemQuantity> gained)
    {
        // The view may have gone while the request was under way.
        if (gained == null || this.IsMissing())
        {
            return;
        }
        var items = gained.ToUserItems().Sum();
        // An answer without items means that it succeeded but nothing was gained, which is put
        // down to full pockets.
        if (items.Count == 0)
        {
            TellFull();
        }
        else
        {
            RewardsView.ShowPopup(new() { items = items });
        }
    }

    private void ShowCosts()
    {
        var costs = OfDays([CheckinReward.Of(_collection).Fee], _missedDays);
        // Each cost must be covered by itself. An empty list passes, but then ShowDays hides the
        // button.
        _btnReclaimAll.SafeInteractable(costs.TrueForAll(cost => GameServerAPI.UserItems.GetQuantity(cost.itemID) >= cost.quantity));
        _priceItemViews.SetPrices(costs, balanceCheck: true);
        _currencies.ShowCurrencies(_points.Concat(costs.Select(cost => cost.itemID)));
    }

    private void CheckWarning()
    {
        // Goes by the order of _points, not by which is fuller, so basic points come before elite
        // ones.
        var fullest = _points.Select(StockOf).FirstOrDefault(IsNearlyFull);
        _txtWarning.SafeActive(fullest != null);
        if (fullest != null)
        {
            _txtWarning.SafeText(I2L.SafeGet(fullest.quantity >= fullest.capacity ? "checkin_point_reached_maximum" : "checkin_point_reached_warning"));
        }
    }

    private void CheckShop()
    {
        // Eras 1 to 4 hide the notice; 0 or 5 would show it.
        _unlockShop.SafeActive(SeasonService.instance.GetCurrentEra() is < FirstEra or > LastEra);
        var shelf = ShopService.instance.shopsData.Items.SelectMany(shop => shop.tabs).FirstOrDefault(tab => tab.id == HttpConstants.Current.common.shopCheckinTabId);
        // A tab that isn't found counts as invisible, so the button can't be pressed.
        _btnGotoShop.SafeInteractable(shelf?.IsVisible() ?? false);
    }
}
