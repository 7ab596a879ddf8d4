using Core;
using Home.RoguelikePVE;

namespace Mobu;

/// <summary>Short names of the services that everybody uses. Each is null until its start-up job has made it.</summary>
public static partial class Locators
{
    public static DataSystem DataSystem => Locator<DataSystem>.Instance;

    public static AssetDB AssetDB => Locator<AssetDB>.Instance;

    public static Mobu2dPexilGenerator Mobu2dPexilGenerator => Locator<Mobu2dPexilGenerator>.Instance;

    public static RoguelikeData RoguelikeData => Locator<RoguelikeData>.Instance;

    public static GameAPIService GameAPIService => Locator<GameAPIService>.Instance;
}

public static class LocatorsExtensions
{
    public static TooltipInfos GetTooltipInfos(this DataSystem dataSystem) => dataSystem.Get<TooltipInfos>();

    public static UserNewItemData GetUserNewItemData(this DataSystem dataSystem, string key = null) => dataSystem.Get<UserNewItemData>(key);
}
