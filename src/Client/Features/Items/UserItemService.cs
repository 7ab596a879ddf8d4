using MobuCore.Singleton;

namespace Mobu;

/// <summary>What screens ask about an item of the player.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public partial class UserItemService : VessaSingleton<UserItemService>
{
    /// <summary>The first load of the items marks nothing as new; every change after it does.</summary>
    public bool checkChange;

    public bool IsOwned(string itemId) => GameServerAPI.UserItems.HasItem(itemId);

    /// <summary>Runes and charms of a season that is over can't be used any more.</summary>
    public bool IsItemExpired(string itemId) => IsRuneExpired(itemId) || IsCharmExpired(itemId);

    public bool IsRuneExpired(string itemId) => IsOver(Locators.DataSystem.Get<RuneInfos>().Get(itemId));

    public bool IsCharmExpired(string itemId) => IsOver(Locators.DataSystem.Get<CharmInfos>().Get(itemId));

    /// <summary>Between two seasons the equipment of the last one still counts.</summary>
    private static bool IsOver(ISeasonRef equipment) =>
        equipment != null && !equipment.IsNonSeason() && equipment.Season()?.endDate < SeasonService.instance.GetRecentSeason()?.startDate;
}
