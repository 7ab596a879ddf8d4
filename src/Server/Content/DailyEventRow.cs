using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A run of login rewards. When it is over it begins anew.</summary>
internal sealed class DailyEventRow
{
    public string ID { get; init; } = "";

    /// <summary>The player's day on which it begins for him.</summary>
    public int FirstDay { get; init; } = 1;

    /// <summary>It comes only once.</summary>
    public bool IsSingle { get; init; }

    public DailyEventImage? EventImage { get; init; }

    /// <summary>What making up for a missed day costs.</summary>
    public List<Item> Redemption { get; init; } = [];

    /// <summary>Each day's reward.</summary>
    public List<List<Item>> Days { get; init; } = [];
}

internal sealed record DailyEventImage(string Home, string Icon, string Background, string BackgroundItem);
