/*
 * Counts rewards that wait in check-in events, daily login events and missions. For both kinds of
 * event the mark over all events owns a static CountDays, and the mark for one event calls it with
 * its own id, so the two agree on what counts. New server data or mission signals lead to a
 * recount while the mark is running.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Home.Rewards;

namespace Mobu;

/// <summary>Check-ins that the player can make today, in all events.</summary>
public class MobuCheckinAllEventsBadge : NotificationBadge
{
    /// <summary>
    /// Days of one event whose status is claimable, judged against the reset time in the player's
    /// check-in record. Without the system or that record the result is 0.
    /// </summary>
    internal static int CountDays(int eventId) =>
        Locator<MobuCheckinSystem>.Instance is { } checkins && Locators.DataSystem.Get<MobuCheckinInfos>().Get(eventId) is { } info
            ? checkins.GetEventData(eventId).Count(day => MobuCheckinSystem.GetStatus(day, info.resetTime) == DailyRewardState.Claimable)
            : 0;

    protected override void Follow() => FollowState<MobuCheckinResponseData>();

    protected override void DoCheckNotify() => Count = Locator<MobuCheckinSystem>.Instance?.EventIds.Sum(CountDays) ?? 0;
}

public class MobuCheckinEventBadge : NotificationBadge
{
    /// <summary>
    /// Setting the id starts no recount; call CheckNotify after changing it on a mark that is
    /// already enabled.
    /// </summary>
    public int EventId { get; set; } = -1;

    protected override void Follow() => FollowState<MobuCheckinResponseData>();

    protected override void DoCheckNotify() => Count = MobuCheckinAllEventsBadge.CountDays(EventId);
}

/// <summary>Daily login rewards that can be taken, in all events that run.</summary>
public class DailyLoginAllEventsBadge : NotificationBadge
{
    /// <summary>
    /// Looks up the player's days for each given event and adds the claimable ones. An event
    /// without an entry adds 0, so events with 2, 0 and no entry give 2.
    /// </summary>
    internal static int CountDays(IEnumerable<DailyLoginInfoItem> events) => events.Sum(running =>
        GameServerAPI.DailyEventData?.userDailyEventDatas.GetValueOrDefault(running.eventID)?.items.Count(day => day.status == DailyRewardState.Claimable) ?? 0);

    protected override void Follow() => FollowState<UserDailyEventResponseData>();

    protected override void DoCheckNotify() => Count = CountDays(DailyEventService.GetListEventDailyDataAvailable());
}

public class DailyLoginEventBadge : NotificationBadge
{
    public string EventId { get; set; } = "";

    protected override void Follow() => FollowState<UserDailyEventResponseData>();

    /// <summary>
    /// An id that is not set matches no event, so the count is 0.
    /// </summary>
    protected override void DoCheckNotify() =>
        Count = DailyLoginAllEventsBadge.CountDays(DailyEventService.GetListEventDailyDataAvailable().Where(running => EventId.IsOk() && running.eventID == EventId));
}

/// <summary>Missions with a reward to take.</summary>
public class MissionBadge : NotificationBadge
{
    protected override void Follow()
    {
        SignalHub.BindIndirect<MissionDataUpdated>(OnMissionsUpdated);
        // The binding above is not given this component, so it has to be undone by hand when the
        // mark goes.
        WhenGone(() => SignalHub.UnBind<MissionDataUpdated>(OnMissionsUpdated));
        Locators.DataSystem?.OnChange.On<UserMissionData>(this, _ => CheckIfSeen());
    }

    protected override void DoCheckNotify() => Count = Locators.DataSystem.Get<UserMissionData>().Count(mission => mission.HasAnyClaimableRewards());

    private void OnMissionsUpdated(List<MissionDataUpdated> updates) => CheckIfSeen();
}
