using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>The login events that run now.</summary>
public static class DailyEventService
{
    private static IEnumerable<DailyLoginInfoItem> All => Locators.DataSystem?.Get<DailyLoginInfo>() ?? [];

    /// <summary>Those in which the player may take part.</summary>
    public static List<DailyLoginInfoItem> GetListEventDailyDataAvailable()
    {
        var now = Time.UtcNow.ToUnixTimeS();
        return All.Where(entry => now >= entry.eventFrom && now <= entry.eventTo
            && (string.IsNullOrEmpty(entry.requiredItem) || GameServerAPI.UserItems.HasItem(entry.requiredItem))).ToList();
    }

    public static DailyLoginInfoItem GetConfigDailyDataByEventId(string eventId) => All.FirstOrDefault(entry => entry.eventID == eventId);

    /// <summary>The first event with a reward to take; null when there is none.</summary>
    public static UserDailyEventData GetDailyEventAvailable()
    {
        var running = GetListEventDailyDataAvailable();
        return GameServerAPI.DailyEventData?.userDailyEventDatas.Where(entry => running.Exists(login => login.eventID == entry.Key))
            .Select(entry => entry.Value).FirstOrDefault(progress => progress.items.Exists(day => day.status == DailyRewardState.Claimable));
    }

    /// <summary>Asks how far the player is in each event.</summary>
    public static IEnumerator GetUserDataDaily()
    {
        var running = GetListEventDailyDataAvailable();
        var waiting = running.Count;
        running.ForEach(entry => GameServerAPI.Dispatch(FluxActions.GetUserDailyReward(entry.eventID), _ => waiting--));
        yield return new WaitUntil(() => waiting == 0);
    }

    public static void ClaimDailyReward(string dayId, string eventId, Action onComplete = null) =>
        AwaitedRequest.Send(FluxActions.ClaimDailyReward(dayId, eventId), onComplete);

    /// <summary>Makes up for a missed day, at its price.</summary>
    public static void ReclaimDailyReward(long date, string eventId, Action onComplete = null) =>
        AwaitedRequest.Send(FluxActions.ReclaimDailyReward(date, eventId), onComplete);
}
