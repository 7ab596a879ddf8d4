using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>The two teams before their battle, as the server names them.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public class RpsStartedData
{
    [JsonProperty("client_ids")]
    public List<string> client_ids = [];

    /// <summary>In the same order.</summary>
    public List<string> names = [];

    /// <summary>By the packed ids of the creatures.</summary>
    public Dictionary<string, string> genes = [];

    [JsonProperty("genes_metamorph")]
    public Dictionary<string, string> genesMetamorph = [];

    [JsonIgnore]
    public string queueMode;

    public (TeamData First, TeamData Second) GetTeams() => TeamPushes.GetTeams(client_ids, names, genes, genesMetamorph);
}

/// <summary>The choice of boons that a battle offers.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public class GauntletChooseBuffData
{
    [JsonProperty("client_ids")]
    public List<string> client_ids = [];

    /// <summary>In the same order.</summary>
    public List<string> names = [];

    /// <summary>In the same order.</summary>
    public List<RankTier> ranks = [];

    public Dictionary<string, string> genes = [];
    public List<string> game_buff_candidates = [];
    public int reroll_chances;

    public (TeamData First, TeamData Second) GetTeams() => TeamPushes.GetTeams(client_ids, names, genes, [], ranks);
}

internal static class TeamPushes
{
    /// <returns>The own team first. The second is missing when only one side is told.</returns>
    public static (TeamData First, TeamData Second) GetTeams(List<string> clients, List<string> names, Dictionary<string, string> genes, Dictionary<string, string> morphed, List<RankTier> ranks = null)
    {
        if (genes.Count < 2)
        {
            return (GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId()), null);
        }
        var own = GameServerAPI.LoginState?.userID;
        var first = new TeamData { id = 1, name = "", owner = own };
        var other = clients.FindIndex(client => client != own);
        var second = new TeamData { id = 2, name = "", owner = clients.ElementAtOrDefault(other), ownerName = names.ElementAtOrDefault(other), ownerRank = ranks?.ElementAtOrDefault(other) };
        foreach (var (packedId, gene) in genes)
        {
            var (type, id, owner) = BaseMobuData.UnpackId(packedId);
            var members = (owner == own ? first : second).fighters;
            members.Add(new TeamMemberData
            {
                id = id,
                mobuType = type,
                genes = gene,
                genesMetamorph = morphed.GetValueOrDefault(packedId),
                position = members.Count + 1,
            });
        }
        return (first, second);
    }
}
