using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;

namespace Home.Rewards;

/// <summary>The check-ins of creatures by event, as a state that others can follow.</summary>
public class MobuCheckinResponseData : ResponseData
{
    public List<int> eventIds = [];
    public Dictionary<int, List<GameAPIService.MobuCheckinData>> dict = [];
}

/// <summary>Remembers the last days of each event. Without events it is empty.</summary>
public class MobuCheckinSystem
{
    public MobuCheckinResponseData MobuCheckinsData { get; } = new();

    /// <summary>The player has been told in this run that there is little room left for points.</summary>
    public bool IsLimitCheckpointShowed { get; set; }

    public List<int> EventIds => MobuCheckinsData.eventIds;

    /// <param name="resetTimeOffset">How many seconds after midnight the event's day begins.</param>
    public static DailyRewardState GetStatus(GameAPIService.MobuCheckinData data, long resetTimeOffset)
    {
        var now = Time.UtcNow.AddSeconds(-resetTimeOffset);
        return data.isClaimed ? DailyRewardState.Claimed
            : data.dateTimestamp.Day == now.Day ? DailyRewardState.Claimable
            : data.dateTimestamp > now ? DailyRewardState.UnClaimable
            : DailyRewardState.Missed;
    }

    public void SetMobuCheckinData(int eventId, List<GameAPIService.MobuCheckinData> datas)
    {
        MobuCheckinsData.dict[eventId] = [.. datas];
        MobuCheckinsData.eventIds = MobuCheckinsData.dict.Keys.ToList();
    }

    /// <summary>Empty for an unknown event.</summary>
    public List<GameAPIService.MobuCheckinData> GetEventData(int eventId) => GetEventData(eventId, out var datas) ? datas : [];

    public bool GetEventData(int eventId, out List<GameAPIService.MobuCheckinData> datas) => MobuCheckinsData.dict.TryGetValue(eventId, out datas);

    /// <returns>The changed day; null when there is no such day.</returns>
    public GameAPIService.MobuCheckinData UpdateData(int eventId, int dataId, bool isClaimed)
    {
        var day = GetEventData(eventId).Find(data => data.DataId == dataId);
        if (day != null)
        {
            day.isClaimed = isClaimed;
        }
        return day;
    }
}
