using System.Collections;
using System.Collections.Generic;
using Engine;
using Mobu;
using Mobu.Shopping;

namespace Home.Rewards;

/// <summary>A day and its reward.</summary>
/// <param name="IsReclaimable">It was missed, and can be made up for.</param>
/// <param name="Fee">What that costs; none when it is free.</param>
/// <param name="Take">Takes the reward, today's or that of a missed day.</param>
public sealed record RewardDay(string Name, List<UserItem> Items, DailyRewardState State, bool IsReclaimable, UserItem Fee, Action Take)
{
    public bool HasBonus { get; init; }
}

/// <summary>The cell of a day: taken, to be taken, to come or missed.</summary>
public class RewardDayView : Component
{
    private const double Pause = .1;

    [InTemplate] private UIGrayScale _grayscale;
    [InTemplate] private Button _button;
    [InTemplate] private Label _txtDay;
    [InTemplate] private ShopItemView _itemView;

    /// <summary>Copied for days with several rewards.</summary>
    [InTemplate] private ShopItemView _itemViewMultiple;
    [InTemplate] private SceneObject _tapToClaim;
    [InTemplate] private SceneObject _claimed;
    [InTemplate] private SceneObject _claimableBG;
    [InTemplate] private SceneObject _redAlert;
    [InTemplate] private SceneObject _redemption;
    [InTemplate] private PriceItemView _redemtionItem;
    [InTemplate] private SceneObject _missed;
    [InTemplate] private SceneObject _txtBonus;

    private readonly List<ShopItemView> _itemViews = [];

    [NotInTemplate] public RewardDay Data { get; private set; }

    /// <summary>Brings the day that can be taken before the player's eyes.</summary>
    public static void ScrollToToday(ScrollRect scroll, List<RewardDayView> days)
    {
        if (scroll.Owner.ActiveInHierarchy)
        {
            scroll.StopRoutines();
            scroll.Run(Scroll());
        }

        IEnumerator Scroll()
        {
            yield return new WaitSeconds(Pause);
            if (days.Find(day => day.Owner.Active && day.Data.State == DailyRewardState.Claimable) is { } today)
            {
                scroll.SmoothScrollHorizontal(scroll.CalculateFocusedScrollPosition(today.Transform).X);
            }
        }
    }

    public void Show(RewardDay day)
    {
        Data = day;
        _txtDay.SafeText(day.Name);
        var (isClaimed, isClaimable) = (day.State == DailyRewardState.Claimed, day.State == DailyRewardState.Claimable);
        _button.Interactable = isClaimable || day.IsReclaimable;
        _claimed.SafeActive(isClaimed);
        _tapToClaim.SafeActive(isClaimable);
        _claimableBG.SafeActive(isClaimable);
        _redAlert.SafeActive(isClaimable);
        _txtBonus.SafeActive(day.HasBonus && day.State != DailyRewardState.Missed);
        var items = day.Items.WithInfos();
        _itemView.SafeActive(items.Count == 1);
        if (items.Count == 1)
        {
            _itemView.Setup(items[0].Info, items[0].Item);
        }
        Utils.ShowCachedViews(_itemViewMultiple, items.Count > 1 ? items : [], _itemViews, (view, item) => view.Setup(item.Info, item.Item));
        _redemption.SafeActive(day.IsReclaimable);
        _missed.SafeActive(day.State == DailyRewardState.Missed && !day.IsReclaimable);
        if (day.Fee == null)
        {
            _redemtionItem.SetTextOnly(I2L.free);
        }
        else
        {
            _redemtionItem.SetUserItem(day.Fee.itemID, day.Fee.quantity, false);
        }
        _grayscale.amount = isClaimed ? 1 : 0;
        _grayscale.Renew();
    }

    public void OnClickClaim() => Data.Take();
}
