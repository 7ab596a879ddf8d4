/*
 * Shows a check-in event, the creature picked for it and the event's days. Init fills the titles
 * through RewardTitleItem.Show, which calls SelectEvent for the first event; that sets _eventId,
 * _mobuData and _collection, on which the days, costs and requests all depend. ShowDays then
 * builds the cells and counts the missed days before ShowCosts prices them. Later answers from the
 * server redraw the days, and changes of the player's items renew only costs and warning.
 * Confirming and sending is done by the other half of the class.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu;

namespace Home.Rewards;

/// <summary>The roll call: one of the player's creatures answers each day and brings something home.</summary>
public partial class Content_MobuCheckin : Component
{
    [InTemplate] private RewardDayView _itemTemplate;
    [InTemplate] private PexilRenderer _figure;
    [InTemplate] private Label _txtMobuId;
    [InTemplate] private Label _txtMobuName;
    [InTemplate] private Label _txtTeamRank;
    [InTemplate] private SceneObject _teamRank;
    [InTemplate] private CollectableTags _collectableTags;
    [InTemplate] private MorphClassView _mobuClass;
    [InTemplate] private SceneObject _mobuInfo;
    [InTemplate] private SceneObject _emptyMobuInfo;
    [InTemplate] private RewardTitleItem _titleTemplate;
    [InTemplate] private Label _txtCaption;
    [InTemplate] private Label _txtEventTime;
    [InTemplate] private Label _txtDescription;
    [InTemplate] private ScrollRect _scroll;

    private readonly List<RewardTitleItem> _titleViews = [];
    private readonly List<RewardDayView> _itemViews = [];
    /// <summary>
    /// Null when no creature was picked; then the empty panel shows and no day can be taken.
    /// </summary>
    private MobuData _mobuData;
    /// <summary>
    /// Picked together with the creature. It decides the rewards and the fee, and goes with each
    /// request.
    /// </summary>
    private string _collection = "";
    private int _eventId;

    private static MobuCheckinSystem Checkins => Locator<MobuCheckinSystem>.Instance;

    public void Init(List<int> eventIds)
    {
        var rank = Locators.DataSystem.Get<UserRankData>().yourRank?.LRankTier();
        _txtTeamRank.SafeText(rank);
        _teamRank.SafeActive(!string.IsNullOrEmpty(rank));
        RewardTitleItem.Show(_titleTemplate, _titleViews, eventIds, id => InfoOf(id).titleBanner2L, SelectEvent);
        CheckWarning();
        CheckShop();
    }

    protected override void Created()
    {
        // Costs and room depend on what the player owns, but the state of the days doesn't, so
        // they aren't drawn again.
        GameServerAPI.On<UserItemsData>(this, (_, _) =>
        {
            ShowCosts();
            CheckWarning();
        });
        GameServerAPI.On<MobuCheckinResponseData>(this, (_, _) => ShowDays());
    }

    /// <summary>
    /// Makes up for the scroll that SelectEvent asks for while the list is still inactive.
    /// </summary>
    protected override void Enabled() => RewardDayView.ScrollToToday(_scroll, _itemViews);

    private static MobuCheckinInfo InfoOf(int eventId) => Locators.DataSystem.Get<MobuCheckinInfos>().Get(eventId);

    private void SelectEvent(int eventId)
    {
        // Event and creature must be set before ShowDays, which reads them from the fields.
        _eventId = eventId;
        var info = InfoOf(eventId);
        (_mobuData, _collection) = CheckinCreature.Pick(info.resetTime, GameServerAPI.MobusData.Items);
        _mobuInfo.SafeActive(_mobuData != null);
        _emptyMobuInfo.SafeActive(_mobuData == null);
        _figure.SafeActive(_mobuData != null);
        if (_mobuData != null)
        {
            FillMobu();
        }
        _txtCaption.SafeText(info.title2L);
        var period = EventTimes.Format(info.StartTime, info.EndTime);
        _txtEventTime.SafeText(period);
        // EventTimes gives an empty text for a period of more than 366 days, and the label is
        // hidden then.
        _txtEventTime.SafeActive(period.Length > 0);
        _txtDescription.SafeText(info.description2L);
        ShowDays();
        RewardDayView.ScrollToToday(_scroll, _itemViews);
    }

    private void FillMobu()
    {
        _figure.RenderAsync(_mobuData);
        _collectableTags.SetMobu(_mobuData);
        var (name, number) = (_mobuData.Name(), $"#{_mobuData.id}");
        _txtMobuName.SafeText(name);
        _txtMobuId.SafeText(number);
        // Who has no name of his own is called by his number.
        _txtMobuId.SafeActive(!name.EndsWith(number, StringComparison.Ordinal));
        _mobuClass.SetClass(_mobuData.morphOrTovrenClass).HideAllFrames().ShowFrameMorph(_mobuData.IsMorphed());
    }

    /// <summary>The days as the server has told them by now, and what all missed ones cost together.</summary>
    private void ShowDays()
    {
        var (info, reward) = (InfoOf(_eventId), CheckinReward.Of(_collection));
        var days = Checkins.GetEventData(_eventId).Where(day => IsInPeriod(day, info)).OrderBy(day => day.dateTimestamp).Select(day =>
        {
            // Without a creature no day is claimable or missed, so nothing can call Take with a
            // null _mobuData.
            var state = _mobuData == null ? DailyRewardState.UnClaimable : MobuCheckinSystem.GetStatus(day, info.resetTime);
            // A missed day may bring other items than one taken in time.
            var items = state == DailyRewardState.Missed ? reward.ReclaimItems : reward.ClaimItems;
            // Unlike in the login events, every missed day can be made up for. Each cell gets the
            // fee, but shows it only when reclaimable. Take gets the state of this drawing.
            return new RewardDay(EventTimes.Format(day.dateTimestamp), items, state, state == DailyRewardState.Missed, reward.Fee, () => Take(day, state)) { HasBonus = reward.HasBonus };
        }).ToList();
        Utils.ShowCachedViews(_itemTemplate, days, _itemViews, (view, day) => view.Show(day));
        // Must come before ShowCosts, which multiplies the fee by it.
        _missedDays = days.Count(day => day.IsReclaimable);
        _btnReclaimAll.SafeActive(_missedDays > 0);
        ShowCosts();
    }

    /// <summary>
    /// A day begins resetTime seconds after its date: with 3600, one dated midnight begins at 01:00
    /// and still belongs to an event that starts at 00:30. Both ends count as inside.
    /// </summary>
    private static bool IsInPeriod(GameAPIService.MobuCheckinData day, MobuCheckinInfo info) =>
        day.dateTimestamp.AddSeconds(info.resetTime) is var begins && begins >= info.StartTime && begins <= info.EndTime;
}
