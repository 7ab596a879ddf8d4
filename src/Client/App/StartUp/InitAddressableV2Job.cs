/*
 * Builds the asset database anew from two maps, the built-in one and a downloaded one, and
 * publishes it through the Locator. ExecuteAsync takes the AddressableSystem already in the
 * Locator or makes one, has it fetch the asset map, and adds both maps to a new AssetDB. Starting
 * the system and fetching the map each loop until they succeed, with ShowError asking the player
 * between attempts.
 */
using System;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>Makes the database of all assets anew: what comes with the program, and what the content service adds.</summary>
public class InitAddressableV2Job : AsyncJob
{
    private const int RetryMilliseconds = 500;

    public override float Weight => 10;

    protected override async Task ExecuteAsync()
    {
        // On a repeated start the old database goes first, while the AddressableSystem stays and
        // only has its map fetched again.
        Locators.AssetDB?.Destroy();
        var system = Locator<AddressableSystem>.Instance ?? await SafeInitSystem($"{HttpConstants.Current.addressableV2Url}/{Utils.GetPlatform()}");
        var remote = await SafeLoadAssetMap(system);
        var assets = new AssetDB();
        assets.Add(ContentAssets.MakeMap(), remote: false);
        assets.Add(remote, remote: true);
        Locator<AssetDB>.Set(assets);
        Locator<AddressableSystem>.Set(system);
    }

    private static async Task<AddressableSystem> SafeInitSystem(string baseUrl)
    {
        while (true)
        {
            try
            {
                var system = new AddressableSystem(baseUrl);
                await system.InitAsync();
                return system;
            }
            catch (Exception e)
            {
                Log.Exception(e);
                await ShowError();
            }
        }
    }

    private async Task<AssetMap> SafeLoadAssetMap(AddressableSystem system)
    {
        while (true)
        {
            try
            {
                // A null map counts as a failure just like an exception: both end at the question
                // below.
                if (await system.GetAssetMapAsync(progress => Progress = progress) is { } map)
                {
                    return map;
                }
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
            await ShowError();
        }
    }

    private static async Task ShowError()
    {
        Log.Debug("The asset map failed to download");
        await Prompt.RetryOrQuitAsync("Error", "Failed to load assets", "Retry");
        await Task.Delay(RetryMilliseconds);
    }
}
