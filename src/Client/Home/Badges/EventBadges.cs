using System.Collections.Generic;
using System.Linq;
using Core;
using Home.Rewards;

namespace Mobu;

/// <summary>Check-ins that the player can make today, in all events.</summary>
public class MobuCheckinAllEventsBadge : NotificationBadge
{
    internal static int CountDays(int eventId) =>
        Locator<MobuCheckinSystem>.Instance is { } checkins && Locators.DataSystem.Get<MobuCheckinInfos>().Get(eventId) is { } info
            ? checkins.GetEventData(eventId).Count(day => MobuCheckinSystem.GetStatus(day, info.resetTime) == DailyRewardState.Claimable)
            : 0;

    protected override void Follow(bool isFollowing) => FollowState<MobuCheckinResponseData>(isFollowing);

    protected override void DoCheckNotify() => Count = Locator<MobuCheckinSystem>.Instance?.EventIds.Sum(CountDays) ?? 0;
}

public class MobuCheckinEventBadge : NotificationBadge
{
    public int EventId { get; set; } = -1;

    protected override void Follow(bool isFollowing) => FollowState<MobuCheckinResponseData>(isFollowing);

    protected override void DoCheckNotify() => Count = MobuCheckinAllEventsBadge.CountDays(EventId);
}

/// <summary>Daily login rewards that can be taken, in all events that run.</summary>
public class DailyLoginAllEventsBadge : NotificationBadge
{
    internal static int CountDays(IEnumerable<DailyLoginInfoItem> events) => events.Sum(running =>
        GameServerAPI.DailyEventData?.userDailyEventDatas.GetValueOrDefault(running.eventID)?.items.Count(day => day.status == DailyRewardState.Claimable) ?? 0);

    protected override void Follow(bool isFollowing) => FollowState<UserDailyEventResponseData>(isFollowing);

    protected override void DoCheckNotify() => Count = CountDays(DailyEventService.GetListEventDailyDataAvailable());
}

public class DailyLoginEventBadge : NotificationBadge
{
    public string EventId { get; set; } = "";

    protected override void Follow(bool isFollowing) => FollowState<UserDailyEventResponseData>(isFollowing);

    protected override void DoCheckNotify() =>
        Count = DailyLoginAllEventsBadge.CountDays(DailyEventService.GetListEventDailyDataAvailable().Where(running => EventId.IsOk() && running.eventID == EventId));
}

/// <summary>Missions with a reward to take.</summary>
public class MissionBadge : NotificationBadge
{
    protected override void Follow(bool isFollowing)
    {
        var onChange = Locators.DataSystem?.OnChange;
        if (isFollowing)
        {
            SignalHub.BindIndirect<MissionDataUpdated>(OnMissionsUpdated);
            onChange?.Connect<UserMissionData>(OnMissionsChanged);
        }
        else
        {
            SignalHub.UnBind<MissionDataUpdated>(OnMissionsUpdated);
            onChange?.Disconnect<UserMissionData>(OnMissionsChanged);
        }
    }

    protected override void DoCheckNotify() => Count = Locators.DataSystem.Get<UserMissionData>().Count(mission => mission.HasAnyClaimableRewards());

    private void OnMissionsUpdated(List<MissionDataUpdated> updates) => CheckNotify();

    private void OnMissionsChanged(UserMissionData missions) => CheckNotify();
}
