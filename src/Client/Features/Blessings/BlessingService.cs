using System.Linq;

namespace Mobu;

/// <summary>Lanterns that bring luck for a while.</summary>
public static class BlessingService
{
    /// <summary>One is lit, or could be.</summary>
    public static bool shouldShowButton => HttpConstants.Current.common.enableBlessings
        && (Locators.DataSystem.Get<UserBlessingData>().Count > 0 || Locators.DataSystem.Get<BlessingInfos>().Any(IsOffered));

    internal static bool IsOffered(BlessingInfo blessing) => blessing.metadata?.isDisplayOnInactive == true && blessing.IsValid();
}
