/*
 * Reads missions and blessings and claims mission rewards. The reads return what dataSystem holds
 * afterwards, not an APIResult. The claim methods differ only in tag, path and body; all go
 * through Claim, which replaces one mission in the stored data, then books and shows the items.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Missions and blessings.</summary>
public partial class GameAPIService
{
    public class SingleMissionResponse
    {
        public Mission mission;

        [JsonProperty("userItems")]
        public List<ItemQuantity> items;
    }

    public async Task<UserMissionData> GetMissions()
    {
        // When the call fails the stored missions are returned as they were and no error is shown,
        // so the result alone doesn't tell old data from new.
        if ((await Send<UserMissionData>(Get("GetMissions", "/users/me/missions").AuthBearer().Tells(Belongings.Missions), showError: false)).parsedData is { } missions)
        {
            // Sorted before Set, so that readers of dataSystem find the display order already in
            // place.
            missions.Sort((one, other) => one.displayOrder.CompareTo(other.displayOrder));
            missions.ForEach(mission => mission.SortQuestsAndMilestones());
            dataSystem.Set(missions);
        }
        return dataSystem.Get<UserMissionData>();
    }

    public Task<UserMissionData> ClaimMissionReward(string missionId, string questId) => Claim("ClaimMissionReward", missionId, "claim-quest-reward", new { questID = questId });

    public Task<UserMissionData> ClaimAllMissionReward(string missionId) => Claim("ClaimAllMissionReward", missionId, "claim-quest-reward");

    public Task<UserMissionData> ClaimMissionMilestoneReward(string missionId, int milestone) =>
        Claim("ClaimMissionMilestoneReward", missionId, "claim-milestone-reward", new { milestone });

    public Task<UserMissionData> ClaimAllMissionMilestoneReward(string missionId) => Claim("ClaimAllMissionMilestoneReward", missionId, "claim-milestone-reward");

    public Task<BlessingInfos> GetBlessingInfos() => ReadTable<BlessingInfos>("GetBlessingInfos", "/blessings");

    public Task<UserBlessingData> GetUserBlessingData() => ReadTable<UserBlessingData>("GetUserBlessingData", "/users/me/blessings");

    private async Task<UserMissionData> Claim(string tag, string missionId, string what, object body = null)
    {
        // The id must stay one segment of the path: "a/b" is sent as "a%2Fb". Missions and Items
        // are both declared, since the reply changes both.
        var request = Post(tag, $"/rpc/users/me/missions/{System.Uri.EscapeDataString(missionId)}/{what}").AuthBearer().Changes(Belongings.Missions | Belongings.Items);
        if (body != null)
        {
            request.SetBody(body);
        }
        if ((await Send<SingleMissionResponse>(request)).parsedData is { } reply)
        {
            dataSystem.Get<UserMissionData>().Replace(reply.mission);
            // These are new totals, not gains; SetAndShowRewards works out the difference.
            SetAndShowRewards(reply.items);
        }
        return dataSystem.Get<UserMissionData>();
    }

    private async Task<T> ReadTable<T>(string tag, string path)
        where T : Data, new()
    {
        // Asks for one page of at most 100 entries; no further page is read.
        var request = Get(tag, path).SetParam("offset", 0).SetParam("limit", 100).AuthBearer().Tells(Belongings.Blessings);
        dataSystem.Set((await Send<T>(request, showError: false)).parsedData);
        return dataSystem.Get<T>();
    }
}
