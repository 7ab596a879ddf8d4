using System.Collections.Generic;

namespace Mobu.Server;

internal sealed class IdleRewardRow
{
    public string ItemID { get; init; } = "";
    public int MinStar { get; init; }
    public int MaxStar { get; init; }
    public double BaseValue { get; init; } = 1;

    /// <summary>Seconds for each step of the reward.</summary>
    public int Interval { get; init; }
}

/// <summary>A place on the roguelike map.</summary>
internal sealed class NodeRow
{
    public int ID { get; init; }
    public int NodeID { get; init; }
    public int Level { get; init; }
    public int ConsumeStamina { get; init; }
    public string? WinRewardPack { get; init; }
}

internal sealed class GauntletRow
{
    public string ID { get; init; } = "";
    public string GauntletID { get; init; } = "";
    public int RequiredMinVstar { get; init; }
    public int RequiredMinStamina { get; init; }
    public long SessionLifetime { get; init; }
    public long StartTime { get; init; }
    public long EndTime { get; init; }
    public int EntryFeeQuantity { get; init; }
    public string Currency { get; init; } = "";
    public int EntryStaminaCost { get; init; }

    /// <summary>A run ends with so many wins, or with as many points for battles that weren't won.</summary>
    public double WinPoint { get; init; } = 12;
    public double LosePoint { get; init; } = 3;
    public double LosePointPerLoseMatch { get; init; } = 1;
    public double LosePointPerDrawMatch { get; init; } = 0.5;
}

internal sealed class CheckInEventRow
{
    public int EventID { get; init; }
    public long StartTime { get; init; }
    public long EndTime { get; init; }

    /// <summary>Seconds from midnight UTC to the event's own change of day.</summary>
    public long ResetTime { get; init; }
}

internal sealed class CheckInCollectionRow
{
    public string MobuCollection { get; init; } = "";
    public int CollectionID { get; init; }
}

internal sealed class CheckInRewardRow
{
    public int CollectionID { get; init; }
    public string? BaseRewardPack { get; init; }
    public string? ReclaimRewardPack { get; init; }

    /// <summary>The item pack that a day made up for costs.</summary>
    public string? ReclaimFee { get; init; }
}

/// <summary>What a place in the adventure gives, to players with and without the stamina that it costs.</summary>
internal sealed class RoguelikeRewardRow
{
    public int Node { get; init; }
    public int Level { get; init; }
    public int MxpStamina { get; init; }
    public int TicketStamina { get; init; }
    public int HonorMedalStamina { get; init; }
    public int MxpNoStamina { get; init; }
    public int TicketNoStamina { get; init; }
    public int HonorMedalNoStamina { get; init; }
}

/// <summary>What a run through the gauntlet gives when it is over.</summary>
internal sealed class GauntletRewardRow
{
    public string GauntletID { get; init; } = "";
    public int BattleWinAmount { get; init; }
    public int RequiredWinStreak { get; init; }
    public int MinBattleLoseAmount { get; init; }
    public int MaxBattleLoseAmount { get; init; } = int.MaxValue;
    public string RewardPack { get; init; } = "";
}

internal sealed class BoonRow
{
    public string ID { get; init; } = "";

    /// <summary>The status that it gives.</summary>
    public string Code { get; init; } = "";

    public List<string> GameModes { get; init; } = [];

    /// <summary>Boons of one pool suit the same plan.</summary>
    public List<string> Pools { get; init; } = [];
}

/// <summary>How boons are offered in a mode.</summary>
internal sealed class BoonOfferRow
{
    public string GameMode { get; init; } = "";

    /// <summary>Seconds.</summary>
    public int ChooseBuffTime { get; init; }

    public string? RerollItemID { get; init; }
    public int RerollItemQuantity { get; init; }
    public int MaxRerollTime { get; init; }
}
