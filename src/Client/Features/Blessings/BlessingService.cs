using System;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Lanterns that bring luck for a while.</summary>
public static class BlessingService
{
    /// <summary>One is lit, or could be.</summary>
    public static bool shouldShowButton => HttpConstants.Current.common.enableBlessings
        && (Locators.DataSystem.Get<UserBlessingData>().Count > 0 || Locators.DataSystem.Get<BlessingInfos>().Any(IsOffered));

    /// <returns>What the lit lanterns make of a gain.</returns>
    /// <param name="from">Where it comes from, as the blessings name it.</param>
    public static int Raise(string from, string itemId, int quantity)
    {
        var now = Time.UtcNow.ToUnixTimeS();
        var percent = Locators.DataSystem.Get<UserBlessingData>().Where(lit => lit.expiredAt > now)
            .SelectMany(lit => Locators.DataSystem.Get<BlessingInfos>().Get(lit.blessingID)?.stacks.Find(level => level.stack == lit.stack)?.items ?? [])
            .Where(gain => gain.condition == from && (gain.itemID == null || gain.itemID == itemId))
            .Sum(gain => gain.value);
        return (int)Math.Round(quantity * (100L + percent) / 100.0, MidpointRounding.AwayFromZero);
    }

    internal static bool IsOffered(BlessingInfo blessing) => blessing.metadata?.isDisplayOnInactive == true && blessing.IsValid();
}
