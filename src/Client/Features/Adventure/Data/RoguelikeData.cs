using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>The map of every level, and what the client itself remembers of the player's run. The run belongs to the server.</summary>
public partial class RoguelikeData
{
    /// <summary>The record of new things that tells of a new level.</summary>
    public const string NOTIFICATION_TYPE = "roguelike_data";
    public const string NOTIFICATION_UNLOCKED_LEVEL = "unlock_map_level";

    /// <summary>No node: there is no run.</summary>
    public const int UNVALID_NODE_ID = -1;

    private readonly Dictionary<int, ChimeraMapData> _maps = [];

    /// <summary>The highest one that the player may start.</summary>
    public int UnlockedLevel { get; set; } = 1;

    /// <summary>All that have nodes, the lowest first.</summary>
    public List<int> Levels { get; } = [];

    /// <summary>The team that was copied for the run; 0 for none.</summary>
    public static int RoguelikeTeamId => ClientData.CommonData.roguelikeTeamId;

    public static TeamData RoguelikeTeamData => GameServerAPI.TeamsState.Find(RoguelikeTeamId.ToString(CultureInfo.InvariantCulture));

    /// <summary>The node that the player entered last.</summary>
    public static int LastPlayedUniqueId => ClientData.CommonData.roguelikeLastPlayedUniqueId;

    /// <summary>The level that the player set out for, also before his first battle there.</summary>
    public static int LastPlayedLevel => Locators.DataSystem.Get<ChimeraNodeInfos>().FirstOrDefault(node => node.id == LastPlayedUniqueId)?.level ?? 1;

    public static void SetLastPlayedUniqueId(int uniqueId)
    {
        ClientData.CommonData.roguelikeLastPlayedUniqueId = uniqueId;
        ClientData.Save(null);
    }

    /// <summary>Whether the run can go on: the player still has all of its creatures.</summary>
    public static bool IsValidBattleStats(PveBattleStats stats) =>
        RoguelikeUtils.GetFighters(stats) is { Count: > 0 } fighters
        && fighters.TrueForAll(fighter => GameServerAPI.MobusData.Items.Any(mobu => mobu.id == fighter.mobu_id));

    public void Set(int level, List<ChimeraNodeInfo> nodes)
    {
        _maps[level] = new ChimeraMapData(level, nodes);
        if (!Levels.Contains(level))
        {
            Levels.Add(level);
            Levels.Sort();
        }
    }

    /// <summary>Null for a level without nodes.</summary>
    public ChimeraMapData GetMapData(int level) => _maps.GetValueOrDefault(level);

    public bool TryGetMapData(int level, out ChimeraMapData mapData) => _maps.TryGetValue(level, out mapData);
}
