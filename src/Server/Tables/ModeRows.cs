namespace Mobu.Server;

sealed class IdleRewardRow
{
    public string ItemID { get; init; } = "";
    public int MinStar { get; init; }
    public int MaxStar { get; init; }
    public double BaseValue { get; init; } = 1;

    /// <summary>Seconds for each step of the reward.</summary>
    public int Interval { get; init; }
}

/// <summary>A place on the roguelike map.</summary>
sealed class NodeRow
{
    public int ID { get; init; }
    public int NodeID { get; init; }
    public int Level { get; init; }
    public int ConsumeStamina { get; init; }
}

sealed class GauntletRow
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
}

sealed class CheckInEventRow
{
    public int EventID { get; init; }
    public long StartTime { get; init; }
    public long EndTime { get; init; }

    /// <summary>Seconds from midnight UTC to the event's own change of day.</summary>
    public long ResetTime { get; init; }
}

sealed class CheckInCollectionRow
{
    public string MobuCollection { get; init; } = "";
    public int CollectionID { get; init; }
}

sealed class CheckInRewardRow
{
    public int CollectionID { get; init; }
    public string? BaseRewardPack { get; init; }
    public string? ReclaimRewardPack { get; init; }

    /// <summary>The item pack that a day made up for costs.</summary>
    public string? ReclaimFee { get; init; }
}
