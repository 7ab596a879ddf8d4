/*
 * Fills the stores of creatures and of what they wear, then lets the delegation cache compare
 * itself with them. LoadAll empties the stores, asks for starters, kavris and configs side by
 * side, and waits for all three. Accessories come after that, since they are asked for by the
 * numbers of the creatures that have arrived. The separate loaders can also be called alone and
 * leave what is already there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>Loads the player's creatures with all that belongs to them.</summary>
public static class MobusLoader
{
    private const string LoadingTag = "load_mobu";
    private const int PageSize = 100;
    private const int AccessoryRequestsAtOnce = 10;

    /// <returns>Whether the creatures came. What they wear may be missing.</returns>
    public static async Task<bool> LoadAll(bool showLoading = false, Action<bool> onComplete = null)
    {
        if (showLoading)
        {
            SignalHub.Emit(new PlayerWaits(LoadingTag, IsOver: false));
        }
        // Both stores are emptied before the first request starts, so that no reply can be wiped.
        GameServerAPI.MobusData.Reset();
        GameServerAPI.MobuConfigs.Reset();
        var starters = LoadStarterMobus();
        var (kavris, configs) = (LoadAllKavriMobus(), LoadAllMobuConfigs());
        await Task.WhenAll(starters, kavris, configs);
        // Configs are left out on purpose: a creature can be shown without them, so their failure
        // doesn't fail the load.
        var isSuccess = starters.Result.IsSucceed && IsComplete(kavris.Result);
        if (isSuccess)
        {
            await LoadAccessoriesIfUsed();
        }
        if (showLoading)
        {
            SignalHub.Emit(new PlayerWaits(LoadingTag, IsOver: true));
        }
        // Called on failure too, with false, and before the check of borrowed creatures below.
        onComplete?.Invoke(isSuccess);
        // What didn't come would seem lost.
        if (isSuccess && IsComplete(configs.Result))
        {
            // Needs complete lists: it forgets creatures it can't find, and a config that didn't
            // come reads as 0, so a creature last seen with config 57 would get a false warning.
            ClientData.Delegation?.SyncAndCheckMobuGeneMorphs();
        }
        return isSuccess;
    }

    /// <summary>
    /// Asks for a single page, so for 100 starters at most.
    /// </summary>
    public static Task<FluxAction> LoadStarterMobus() => GameServerAPI.DispatchAsync(FluxActions.GetMyMobus(MobuType.starter, 0, PageSize));

    /// <summary>Each starter comes as an item; when the numbers differ, one is missing among the creatures.</summary>
    public static Task LoadMissingStarters() =>
        GameServerAPI.UserItems.Items.Count(item => item.itemID?.StartsWith("mobu", StringComparison.Ordinal) == true) == GameServerAPI.MobusData.Items.Count(mobu => mobu.IsStarter())
            ? Task.CompletedTask : LoadStarterMobus();

    public static async Task<Dictionary<int, FluxAction>> LoadAllKavriMobus()
    {
        var pages = await FluxActions.GetAll(PageSize, offset => FluxActions.GetMyMobus(MobuType.kavri, offset, PageSize));
        // Borrowed ones come without it, also when they were known before.
        await LoadMorphPermissions();
        return pages;
    }

    public static Task<Dictionary<int, FluxAction>> LoadAllMobuConfigs() => FluxActions.GetAll(PageSize, offset => FluxActions.GetMyMobuConfigs(offset, PageSize));

    /// <summary>
    /// Starters have no accessory record and are skipped. 250 other creatures make three requests,
    /// of 100, 100 and 50 numbers.
    /// </summary>
    public static Task LoadAccessories() => SideBySide.ForEach(
        GameServerAPI.MobusData.FindAll(mobu => !mobu.IsStarter()).Select(mobu => mobu.id).Chunk(PageSize),
        AccessoryRequestsAtOnce,
        ids => Locators.GameAPIService.GetMobuAccessories([.. ids]));

    /// <summary>
    /// A page without a reply counts as failed; no pages at all count as complete.
    /// </summary>
    private static bool IsComplete(Dictionary<int, FluxAction> pages) => pages.Values.All(page => page?.IsSucceed == true);

    private static Task LoadAccessoriesIfUsed() => HttpConstants.Current.accessory.enable ? LoadAccessories() : Task.CompletedTask;

    /// <summary>
    /// Reads the creatures from the store, so it must run after their pages have come. It asks for
    /// lent and borrowed ones alike.
    /// </summary>
    private static Task LoadMorphPermissions() => HttpConstants.Current.common.enableMorphOption
        ? Locators.GameAPIService.GetDelegateeMobuMorphPermission(GameServerAPI.MobusData.FindAll(mobu => mobu.HasDelegation()))
        : Task.CompletedTask;
}
