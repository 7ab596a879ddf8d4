using System.Collections.Generic;
using MobuMixer.Vessa.Helper;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>The message with which a battle begins. A server may leave lists empty.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public class BattleStateData
{
    [JsonProperty("battle_type")]
    public string battleType;

    [JsonProperty("battle_uuid")]
    public string battleUuid;

    /// <summary>Each in the wire format.</summary>
    [JsonProperty("card_play_hints")]
    public List<List<byte>> cardPlayHints = [];

    [JsonProperty("client_ids")]
    public List<string> clientIds = [];

    [JsonProperty("top_ranks")]
    public List<int> topRanks = [];

    /// <summary>The last message whose changes the state holds already; -1 for none.</summary>
    [JsonProperty("current_index")]
    public int currentIndex;

    /// <summary>The battle's state in the wire format.</summary>
    public byte[] data;

    /// <summary>By the packed ids of the creatures.</summary>
    public Dictionary<string, string> genes = [];

    [JsonProperty("player_index")]
    public int playerIndex = -1;

    /// <summary>Unix milliseconds; 0 when the turns have no end.</summary>
    [JsonProperty("turn_ends_at")]
    public long turnEndsAt;

    [JsonProperty("team_ids")]
    public List<int> teamIds = [];

    /// <summary>Gives a battle with one side its second team, and keeps the genes for the figures.</summary>
    public void Preprocess()
    {
        if (teamIds.Count == 1)
        {
            teamIds.Add(-1);
        }
        foreach (var (packedId, gene) in genes)
        {
            GeneStore.instance.Cache(packedId, GeneStore.ParseGene(gene));
        }
    }
}
