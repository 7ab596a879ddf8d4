using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>What a player did of one mission in its present day or week.</summary>
sealed class MissionBook
{
    public long StartTime { get; set; }
    public int Point { get; set; }
    public Dictionary<string, int> Counts { get; set; } = [];

    /// <summary>The days on which the player came, by their first second.</summary>
    public HashSet<long> LoginDays { get; set; } = [];
    public HashSet<string> ClaimedQuests { get; set; } = [];
    public HashSet<int> ClaimedMilestones { get; set; } = [];
}

/// <summary>How often a product was bought in its present limit period.</summary>
sealed record Purchases(long PeriodStart, int Count);

sealed record CheckIn(long Day, long ClaimedAt, string Collection);

sealed record BlessingStack(int Stack, long ExpiredAt);

/// <summary>A starter's points for its upgrades, and which rewards were taken, by body stage and points.</summary>
sealed class UpgradeMilestones
{
    public int Points { get; set; }
    public HashSet<string> Claimed { get; set; } = [];
}

sealed class GauntletSession
{
    public required string ID { get; init; }
    public required string GauntletID { get; init; }
    public long StartTime { get; init; }
    public long EndTime { get; init; }
    public int TotalBattle { get; set; }
    public int TotalWin { get; set; }
    public int TotalLose { get; set; }
    public int TotalDraw { get; set; }
    public int CurrentWinStreak { get; set; }
    public int MaxWinStreak { get; set; }
}

/// <summary>A run through one level of the roguelike map.</summary>
sealed class RoguelikeRun
{
    public const int NoStage = -1;

    public int Level { get; init; }
    public int TeamID { get; init; }

    /// <summary>The last place won.</summary>
    public int Stage { get; set; } = NoStage;
}
