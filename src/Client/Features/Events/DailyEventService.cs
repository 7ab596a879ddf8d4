using System.Collections;
using System.Collections.Generic;

namespace Mobu;

/// <summary>The login events that run now. Their screens are still to come, so none is offered.</summary>
public static class DailyEventService
{
    public static List<DailyLoginInfoItem> GetListEventDailyDataAvailable() => [];

    public static DailyLoginInfoItem GetDailyEventAvailable() => null;

    /// <summary>Asks how far the player is in each event.</summary>
    public static IEnumerator GetUserDataDaily()
    {
        yield break;
    }
}
