/*
 * Reads and makes a creature's daily check-ins, including missed days made up for one at a time or
 * all together. Each call sends its request and waits for the reply. The history replaces or fills
 * the days held by MobuCheckinSystem, while the three writing calls hand their changed days to
 * ApplyCheckins. That updates the days, adds the items they gave, announces the change and asks
 * the server for the items again.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Threading.Tasks;
using Core;
using Home.Rewards;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>The daily check-in of a creature.</summary>
public partial class GameAPIService
{
    /// <summary>A day of an event.</summary>
    public abstract class CheckinDay
    {
        public int claimedAt;
        public bool isClaimed;

        [JsonConverter(typeof(UTCDateTimeConverter))]
        public DateTime dateTimestamp;

        /// <summary>The day of the year.</summary>
        public int DataId => dateTimestamp.DayOfYear;

        public DateTime Date => dateTimestamp;
    }

    public class MobuCheckinData : CheckinDay
    {
        public int streak;
        public string collection;
    }

    public class MobuCheckinHistoryResponse
    {
        public string _etag;
        public List<MobuCheckinData> _items;
    }

    /// <summary>
    /// The reply is itself a day, so it goes to ApplyCheckins as it is, together with its items.
    /// </summary>
    public class MobuCheckinResponse : CheckinDay
    {
        public int mobuID;
        public string mobuType;
        public string collection;
        public bool _isNew;
        public List<ItemQuantity> items;
    }

    /// <summary>
    /// Here the days come as a list, and each has its own items.
    /// </summary>
    public class MobuCheckinAllResponse
    {
        public List<CheckinItem> _items;

        public class CheckinItem : CheckinDay
        {
            public int streak;
            public List<ItemQuantity> items;
        }
    }

    private const Belongings CheckInChanges = Belongings.CheckIns | Belongings.Items;

    /// <summary>
    /// Can be null while no system is registered, hence the null checks at its uses.
    /// </summary>
    private static MobuCheckinSystem Checkins => Locator<MobuCheckinSystem>.Instance;

    /// <returns>The last days of the event; null when the call failed.</returns>
    public async Task<MobuCheckinHistoryResponse> GetMobuCheckin(int eventId)
    {
        var request = Get("GetMobuCheckin", $"users/me/mobu-checkins/{eventId}").SetParam("offset", 0).SetParam("limit", 14).AuthBearer().Tells(Belongings.CheckIns);
        var reply = (await Send<MobuCheckinHistoryResponse>(request, showError: false)).parsedData;
        // After a failed call or a reply without a list, the days already held stay untouched and
        // nobody is notified.
        if (reply?._items != null)
        {
            Checkins?.SetMobuCheckinData(eventId, reply._items);
            // Must follow SetMobuCheckinData, so that listeners read the new days.
            GameServerAPI.DispatchStateChanged(Checkins?.MobuCheckinsData);
        }
        return reply;
    }

    public async Task<MobuCheckinResponse> MobuCheckin(long mobuId, string mobuType, string collection, int eventId)
    {
        // Sends no date, unlike ReclaimMobuCheckin; which day counts is left to the server.
        var request = Put("MobuCheckin", $"users/me/mobu-checkins/{eventId}").AuthBearer().Changes(CheckInChanges).SetBody(new { mobuID = mobuId, mobuType, collection });
        var reply = (await Send<MobuCheckinResponse>(request)).parsedData;
        // A failed call gives an empty list: no day changes, but ApplyCheckins still announces the
        // state and loads the items again.
        ApplyCheckins(eventId, reply == null ? [] : [(reply, reply.items)]);
        return reply;
    }

    /// <summary>Makes up for a missed day.</summary>
    public async Task<MobuCheckinResponse> ReclaimMobuCheckin(long mobuId, string mobuType, string collection, int eventId, DateTime reclaimDate)
    {
        // The date is sent as year, month and day in the invariant culture, so the calendar of the
        // device cannot alter it. The time of day is dropped and no time zone is converted.
        var request = Post("ReclaimMobuCheckin", "rpc/users/me/reclaim-mobu-checkin").AuthBearer().Changes(CheckInChanges).SetBody(new
        {
            mobuID = mobuId,
            mobuType,
            collection,
            eventID = eventId,
            reclaimDate = reclaimDate.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
        });
        var reply = (await Send<MobuCheckinResponse>(request)).parsedData;
        ApplyCheckins(eventId, reply == null ? [] : [(reply, reply.items)]);
        return reply;
    }

    public async Task<MobuCheckinAllResponse> ReclaimAllMobuCheckin(long mobuId, string mobuType, string collection, int eventId)
    {
        var request = Post("ReclaimAllMobuCheckin", "rpc/users/me/reclaim-all-mobu-checkins").AuthBearer().Changes(CheckInChanges)
            .SetBody(new { mobuID = mobuId, mobuType, collection, eventID = eventId });
        var reply = (await Send<MobuCheckinAllResponse>(request)).parsedData;
        // The cast is needed because a list of CheckinItem tuples is not a list of CheckinDay
        // tuples. A missing reply or list becomes an empty one.
        ApplyCheckins(eventId, reply?._items?.ConvertAll(day => ((CheckinDay)day, day.items)) ?? []);
        return reply;
    }

    /// <param name="days">The days that the server changed, with what each one gave.</param>
    private static void ApplyCheckins(int eventId, List<(CheckinDay day, List<ItemQuantity> items)> days)
    {
        foreach (var (day, items) in days)
        {
            // DataId is the day of the year, so 1 February is updated under 32.
            Checkins?.UpdateData(eventId, day.DataId, day.isClaimed);
            ChangeItems(() => invSystem.AddItems(items));
        }
        GameServerAPI.DispatchStateChanged(Checkins?.MobuCheckinsData);
        // Runs once after all days, so the items added above are followed by the server's own
        // list.
        GameServerAPI.Dispatch(FluxActions.GetUserItems());
    }
}
