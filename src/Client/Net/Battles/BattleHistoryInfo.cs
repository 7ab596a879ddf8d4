/*
 * Describes a past battle of the older form and offers it as IBattleGameInfo, like any other
 * battle. The JSON gives fighters without an owner, so PreprocessFighters copies the owner from
 * client_ids into each one, and packedId and the gene cache build on that. The summaries and team
 * lists run this step themselves, while CacheFighterGenes relies on it having been done.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using MobuMixer.Vessa.Helper;
using MobuMixerHelper;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tovren.State;

namespace Mobu;

public class FighterInHistory
{
    public string gene;
    public long mobu_id;

    /// <summary>A number or a name.</summary>
    public JToken mobu_type;

    /// <summary>Comes from the list that holds the fighter.</summary>
    public string user_id;

    /// <summary>
    /// Built anew on each read, so it follows a later change of user_id. Type 1, number 25 and
    /// owner "abc" give "1_25_abc".
    /// </summary>
    public string packedId => BaseMobuData.ToPackedId(mobu_type, mobu_id, user_id);

    public BigInteger geneBigInt => MixerCache.GetGenesBigInt(gene);
}

/// <summary>A battle of the past.</summary>
public class BattleHistoryInfo : IBattleGameInfo
{
    [JsonProperty("battle_uuid")]
    public string uuid { get; set; }

    // By seat.
    public List<string> client_ids = [];
    public List<int> top_ranks = [];
    public List<int> team_ids = [];

    // Unix seconds.
    public long created_at;
    public long started_time;
    public long ended_time;

    /// <summary>The winner's seat; any number but 0 and 1 is a draw.</summary>
    public int winner;

    [JsonProperty("battle_type_string")]
    public string battleType { get; set; }

    /// <summary>The fighters of a record that has one side only.</summary>
    public List<FighterInHistory> user_fighters = [];
    public List<FighterInHistory> first_client_fighters = [];
    public List<FighterInHistory> second_client_fighters = [];
    public List<string> chimeras = [];

    public string viewerId { get; set; }

    public BattleState battleState { get; set; }

    /// <summary>
    /// Null when the list is empty, whereas a missing team id reads as 0.
    /// </summary>
    public string firstClientId => client_ids.FirstOrDefault();

    public string secondClientId => client_ids.ElementAtOrDefault(1);

    public int firstTeamId => team_ids.FirstOrDefault();

    public int secondTeamId => team_ids.ElementAtOrDefault(1);

    public List<FighterInHistory> firstTeamFighters => TeamOr(first_client_fighters);

    public List<FighterInHistory> secondTeamFighters => TeamOr(second_client_fighters);

    /// <summary>
    /// Each read assigns the owners and builds a new array, so changes to a returned summary are
    /// lost. Callers that loop should keep the array, since GetFighterIndex and GetTotalFighter
    /// also rebuild it. Level, hp, position and teamIndex are not filled and stay 0.
    /// </summary>
    public IFighterInfo[] fighters
    {
        get
        {
            PreprocessFighters();
            return AllFighters.Select(fighter => new IFighterInfo
            {
                packedId = fighter.packedId,
                @class = (MobuClass)MixerCache.GetBodyStructure(fighter.gene).@class,
                alive = true,
            }).ToArray();
        }
    }

    /// <summary>
    /// This order fixes the index that GetFighterIndex takes: with no user_fighters and three on
    /// each side, index 3 is the first fighter of the second side.
    /// </summary>
    private IEnumerable<FighterInHistory> AllFighters => user_fighters.Concat(first_client_fighters).Concat(second_client_fighters);

    /// <summary>
    /// Can be repeated freely, as it only writes the same owners again. Fighters of a one-sided
    /// record go to the first client.
    /// </summary>
    public void PreprocessFighters()
    {
        first_client_fighters.ForEach(fighter => fighter.user_id = firstClientId);
        second_client_fighters.ForEach(fighter => fighter.user_id = secondClientId);
        user_fighters.ForEach(fighter => fighter.user_id = firstClientId);
    }

    /// <summary>So that the figures can be drawn without asking for them.</summary>
    public void CacheFighterGenes()
    {
        // Call PreprocessFighters first, because the key contains user_id.
        foreach (var fighter in AllFighters)
        {
            GeneStore.instance.Cache(fighter.packedId, fighter.geneBigInt);
        }
    }

    public IFighterInfo[] GetFighters() => fighters;

    /// <summary>
    /// Null for an index that is negative or too large.
    /// </summary>
    public IFighterInfo GetFighterIndex(int idx) => fighters.ElementAtOrDefault(idx);

    public int GetTotalFighter() => fighters.Length;

    /// <summary>
    /// An empty side falls back to user_fighters, so in a one-sided record both teams return the
    /// same list.
    /// </summary>
    private List<FighterInHistory> TeamOr(List<FighterInHistory> team)
    {
        PreprocessFighters();
        return team.Count > 0 ? team : user_fighters;
    }
}

/// <summary>A page of battles.</summary>
public class BattleHistoriesData : ResponseData
{
    public List<BattleHistoryInfo> battles = [];

    public BattleHistoryInfo Find(string battleId) => battles.Find(battle => battle.uuid == battleId);
}
