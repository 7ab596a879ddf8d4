using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>What the player did and may still do in the modes of the game.</summary>
public class PlayerStats : ResponseData
{
    /// <summary>Unix seconds.</summary>
    public long lastClaimedAfk;
    public Stamina stamina = new();

    [JsonProperty("gauntletBattleStats")]
    public GauntletData gauntletData;
    public PveBattleStats pveBattleStats;
    public PveRunRecord pveRunRecord;
    public HauntedBattleStats hauntedBattleStats;
}

public class Stamina
{
    public int total;
    public int remaining;
    public long updated_at;
}

public class GauntletData
{
    [JsonProperty("sessionID")]
    public string sessionId;

    [JsonProperty("gaunletID")]
    public int gaunletId;
    public string state;
    public int totalBattle;
    public int totalWin;
    public int totalLose;
    public int totalDraw;
    public int currentWinStreak;
    public int maxWinStreak;
    public long startTime;
}

/// <summary>The run through the roguelike map that is going on.</summary>
public class PveBattleStats
{
    public int pveStage;
    public int level;
    public JoinedTeam joinedTeam;
    public List<Buff> buffs;
    public List<int> facedChimeraTeams;
}

/// <summary>What happened in that run, or else in the last one.</summary>
public class PveRunRecord
{
    public int turns;
    public int farthest;
    public int damageDealt;
    public int hardestHit;
    public int damageTaken;
}

public class HauntedBattleStats
{
    public int totalBattle;
    public int remainingBonusBattle;
    public long nextResetTime;
}

public class JoinedTeam
{
    public List<Fighter> fighters;
}

public class Fighter
{
    public int mobu_id;
    public string mobu_type;
    public string name;
    public string genes;
    public int position;
    public Stats stats;
    public int hp;
}

public class Buff
{
    public string status_code;
    public int duration;
    public int weight;
    public bool apply_on_fighter;
    public int mobu_id;
    public string mobu_type;
    public List<string> pools;
    public bool repeatable;
}

/// <summary>How high the player may climb on the roguelike map.</summary>
public class PvEProgression : ResponseData
{
    public int acensionLevel;
}
