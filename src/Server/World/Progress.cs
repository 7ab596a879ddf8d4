using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>What a player did of one mission in its present day or week.</summary>
internal sealed class MissionBook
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
internal sealed record Purchases(long PeriodStart, int Count);

internal sealed record CheckIn(long Day, long ClaimedAt, string Collection);

internal sealed record BlessingStack(int Stack, long ExpiredAt);

/// <summary>A starter's points for its upgrades, and which rewards were taken, by body stage and points.</summary>
internal sealed class UpgradeMilestones
{
    public int Points { get; set; }
    public HashSet<string> Claimed { get; set; } = [];
}

/// <summary>How often a player was in the haunted house on a day, named by its first second.</summary>
internal sealed record HauntedNight(long Day, int Battles);

internal sealed class GauntletSession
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
internal sealed class RoguelikeRun
{
    public const int NoStage = -1;

    public int Level { get; init; }
    public int TeamID { get; init; }

    /// <summary>The last place won.</summary>
    public int Stage { get; set; } = NoStage;

    /// <summary>The team as it set out, with its wounds.</summary>
    public List<RunFighter> Fighters { get; set; } = [];

    public List<int> FacedTeams { get; set; } = [];

    /// <summary>The statuses that the last lanterns offered, the newest at the end.</summary>
    public List<string> OfferedBoons { get; set; } = [];
}

/// <summary>What happened in the run that is under way, or else in the last one.</summary>
internal sealed class RunRecord
{
    public int Turns { get; set; }
    public int Farthest { get; set; }
    public int DamageDealt { get; set; }
    public int HardestHit { get; set; }
    public int DamageTaken { get; set; }

    public void Count(Battle battle)
    {
        var (own, foes) = (battle.Sides[0], battle.Sides[1]);
        Turns += battle.Turn;
        DamageDealt += foes.DamageTaken;
        HardestHit = Math.Max(HardestHit, foes.HardestHitTaken);
        DamageTaken += own.DamageTaken;
    }
}

internal sealed class RunFighter
{
    public long ID { get; init; }
    public MobuType MobuType { get; init; }
    public int Position { get; init; }

    /// <summary>What is left of it: all where there is no number. At 0 the creature sleeps until a boon wakes it.</summary>
    public int? Health { get; set; }

    /// <summary>Ids of the boons that it carries for the rest of the run.</summary>
    public List<string> Boons { get; set; } = [];

    public static List<RunFighter> AllOf(Team team) =>
        [.. team.Fighters.OrderBy(member => member.Position).Select(member => new RunFighter { ID = member.ID, MobuType = member.MobuType, Position = member.Position })];
}
