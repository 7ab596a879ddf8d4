using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>What the tables say about the gauntlet of these days.</summary>
public static class GauntletUtils
{
    /// <summary>The event that shows as open, some of them before they start. None between two events.</summary>
    public static GauntletConfigInfo FindOpen()
    {
        var now = Time.UtcNow.ToUnixTimeS();
        return Locators.DataSystem.Get<GauntletConfigInfos>().FirstOrDefault(row => TimestampUtils.InPeriod(row.preopenTime >= 1 ? row.preopenTime : row.startTime, row.endTime, now));
    }

    /// <summary>The statuses of all boons that a mode can offer.</summary>
    public static List<string> FindBoons(string mode)
    {
        var pools = mode == QueueModeType.gauntlet ? FindOpen()?.buffPools ?? [] : null;
        return Locators.DataSystem.Get<GauntletBuffInfos>()
            .Where(row => row.showWiki && (string.IsNullOrEmpty(mode) || row.gameModes.Contains(mode)))
            .Where(row => pools == null || row.pools.IsNullOrEmpty() || row.pools.Intersect(pools).Any())
            .Select(row => row.code)
            .ToList();
    }

    /// <summary>The number beside a boon's sign. As in battle, a single stack has none.</summary>
    public static string StacksOf(string statusId, string mode)
    {
        var boon = Locators.DataSystem.Get<GauntletBuffInfos>().FirstOrDefault(row => row.code == statusId && (string.IsNullOrEmpty(mode) || row.gameModes.Contains(mode)));
        return boon is { Stacks: > 1 } ? boon.Stacks.Format() : "";
    }
}
