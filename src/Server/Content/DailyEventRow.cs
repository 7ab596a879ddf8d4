using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A run of login rewards, which begins anew when it is over.</summary>
sealed class DailyEventRow
{
    public string ID { get; init; } = "";
    public DailyEventImage? EventImage { get; init; }

    /// <summary>What making up for a missed day costs.</summary>
    public List<Item> Redemption { get; init; } = [];

    /// <summary>Each day's reward.</summary>
    public List<List<Item>> Days { get; init; } = [];
}

sealed record DailyEventImage(string Home, string Icon, string Background, string BackgroundItem);
