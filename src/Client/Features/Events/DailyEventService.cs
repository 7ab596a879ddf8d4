using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>The login events that run now.</summary>
public static class DailyEventService
{
    /// <summary>Those in which the player may take part.</summary>
    public static List<DailyLoginInfoItem> GetListEventDailyDataAvailable()
    {
        var now = Time.UtcNow.ToUnixTimeS();
        return (Locators.DataSystem?.Get<DailyLoginInfo>() ?? []).Where(entry => now >= entry.eventFrom && now <= entry.eventTo
            && (string.IsNullOrEmpty(entry.requiredItem) || GameServerAPI.UserItems.HasItem(entry.requiredItem))).ToList();
    }

    /// <summary>What home shows by itself. Its screen is still to come, so there is none.</summary>
    public static UserDailyEventData GetDailyEventAvailable() => null;

    /// <summary>Asks how far the player is in each event.</summary>
    public static IEnumerator GetUserDataDaily()
    {
        var running = GetListEventDailyDataAvailable();
        var waiting = running.Count;
        running.ForEach(entry => GameServerAPI.Dispatch(FluxActions.GetUserDailyReward(entry.eventID), _ => waiting--));
        yield return new WaitUntil(() => waiting == 0);
    }
}
