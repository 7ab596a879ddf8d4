/*
 * Shows one running login event with its days, and a row of titles to change between events that
 * run together. Init passes the events to RewardTitleItem.Show, which calls Select for the first
 * of them; Select keeps the event in _infoItem, fills the header and draws the days. ShowDays
 * joins the event's days with the player's progress from GameServerAPI. A tapped day goes to
 * DailyEventService, and whenever a UserDailyEventResponseData arrives, Renew draws the days again
 * or moves on to the events that run by then.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;
using Mobu.Shopping;

namespace Home.Rewards;

/// <summary>The events that reward a daily login: one at a time, with all its days.</summary>
public class Content_LoginReward : Component
{
    /// <summary>So many days fit without scrolling.</summary>
    private const int Week = 7;
    private const float AlmostAtEnd = .9f;

    [InTemplate] private Image _background;
    [InTemplate] private Label _txtCaption;
    [InTemplate] private Label _txtEventTime;
    [InTemplate] private Label _txtDescription;
    [InTemplate] private RewardTitleItem _titleTemplate;
    [InTemplate] private RewardDayView _template;
    [InTemplate] private ScrollRect _scroll;
    [InTemplate] private CurrencyViews _currencies;
    [InTemplate] private SceneObject _lastDay;
    [InTemplate] private Label _txtTotalDay;
    [InTemplate] private Image _imgTotalDay;

    private readonly List<RewardTitleItem> _titleViews = [];
    private readonly List<RewardDayView> _itemViews = [];
    /// <summary>
    /// Null until Select has run once, so what may run earlier has to check it.
    /// </summary>
    private DailyLoginInfoItem _infoItem;

    public void Init(List<DailyLoginInfoItem> events) =>
        RewardTitleItem.Show(_titleTemplate, _titleViews, events, entry => entry.titleBanner2L, Select);

    protected override void Created()
    {
        _scroll.Changed.Add(this, _ => ShowLastDay());
        GameServerAPI.On<UserDailyEventResponseData>(this, (_, _) =>
        {
            if (_infoItem != null)
            {
                Renew();
            }
        });
    }

    /// <summary>
    /// ScrollToToday does nothing while the list is inactive, so a Select made while hidden is made
    /// up for here.
    /// </summary>
    protected override void Enabled() => RewardDayView.ScrollToToday(_scroll, _itemViews);

    private void Select(DailyLoginInfoItem infoItem)
    {
        _infoItem = infoItem;
        UIHelper.LoadSpriteAsync(_background, infoItem.eventImage?.background);
        _txtCaption.SafeText(infoItem.title2L);
        _txtDescription.SafeText(infoItem.description2L);
        _txtEventTime.SafeText(EventTimes.Format(DateTimeExtension.FromUnixTimeS(infoItem.eventFrom), DateTimeExtension.FromUnixTimeS(infoItem.eventTo)));
        _txtTotalDay.SafeText(I2L.day_x.Replace("{x}", $"{infoItem.items.Count}"));
        UIHelper.LoadSpriteAsync(_imgTotalDay, infoItem.items.LastOrDefault()?.items.WithInfos().FirstOrDefault().Info?.image);
        ShowDays();
        ShowLastDay();
        RewardDayView.ScrollToToday(_scroll, _itemViews);
    }

    /// <summary>Midnight may have ended what is shown, and begun something else.</summary>
    private void Renew()
    {
        var running = DailyEventService.GetListEventDailyDataAvailable();
        // An event is the same only if its start matches too, so a repeat under the same id is set
        // up anew. When nothing runs any more, the old event stays on view.
        if (running.Count == 0 || running.Exists(entry => entry.eventID == _infoItem.eventID && entry.eventFrom == _infoItem.eventFrom))
        {
            ShowDays();
        }
        else
        {
            Init(running);
        }
    }

    /// <summary>Of the missed days only the first can be made up for.</summary>
    private void ShowDays()
    {
        // Without progress every day becomes UnClaimable and none can be made up for.
        var progress = GameServerAPI.DailyEventData?.userDailyEventDatas.GetValueOrDefault(_infoItem.eventID)?.items ?? [];
        var reclaimable = progress.Find(day => day.status == DailyRewardState.Missed);
        var number = 0;
        var days = _infoItem.items.ConvertAll(day =>
        {
            // Number and state are written into the event's own day, and Take reads that state
            // only when the button is pressed.
            day.day = ++number;
            day.state = progress.Find(done => done.id == day.id)?.status ?? DailyRewardState.UnClaimable;
            return new RewardDay(I2L.day_x.Replace("{x}", $"{day.day}"), day.items, day.state, reclaimable?.id == day.id, day.redemptionItems.FirstOrDefault(), () => Take(day));
        });
        Utils.ShowCachedViews(_template, days, _itemViews, (view, day) => view.Show(day));
        _currencies.ShowCurrencies(days.Where(day => day.Fee != null).Select(day => day.Fee.itemID).Distinct());
    }

    private void Take(DailyEventDataDetail day)
    {
        // A missed day is asked for by its date, any other by its id.
        if (day.state == DailyRewardState.Missed)
        {
            DailyEventService.ReclaimDailyReward(day.date, _infoItem.eventID);
        }
        else
        {
            DailyEventService.ClaimDailyReward(day.id, _infoItem.eventID);
        }
    }

    /// <summary>
    /// With 7 days or no event it stays hidden; with 8 it shows until the scroll position reaches
    /// .9.
    /// </summary>
    private void ShowLastDay() => _lastDay.SafeActive(_infoItem?.items.Count > Week && _scroll.HorizontalPosition < AlmostAtEnd);
}
