using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using Core;
using Core.Asset;
using Engine;

namespace Mobu;

/// <summary>
/// Pictures, sounds, templates and tables that are newer than the program. A content store lists them in a catalogue. The
/// catalogue in use is always one whose asset map could be loaded, so that the game also starts without the store.
/// </summary>
public class AddressableSystem(string baseUrl)
{
    /// <summary>Its dependencies are the assets that have to be there when the game starts; all others come on demand.</summary>
    public const string kAssetMap = "AssetMap";

    public const string kCatalogName = "catalog_1.0";

    /// <summary>Seconds until a silent store counts as none.</summary>
    private const int Patience = 5;

    private const int DownloadsAtOnce = 8;

    private readonly string _baseUrl = baseUrl;
    private AssetCatalogue _catalogue;
    private AssetCatalogue _newer;

    public bool HasUpdate { get; private set; }

    /// <returns>Bytes that still have to be downloaded.</returns>
    public async Task<long> InitAsync()
    {
        _catalogue = DeliveredFiles.ReadCatalogue();
        try
        {
            var offered = await FetchCatalogue();
            _newer = offered.version == _catalogue?.version ? null : offered;
        }
        catch (Exception e) when (_catalogue != null)
        {
            Log.Warning($"The game starts with the assets that are here: {e.Message}");
        }
        return AtOnce(_newer ?? _catalogue).Where(asset => !DeliveredFiles.IsHere(asset.Value)).Sum(asset => asset.Value.size);
    }

    public async Task<AssetMap> GetAssetMapAsync(Action<float> onProgress)
    {
        if (_newer != null)
        {
            try
            {
                var map = await LoadMap(_newer, onProgress, needsAll: true);
                await UpdateCatalogAsync();
                return map;
            }
            catch (Exception e) when (_catalogue != null)
            {
                Log.Warning($"The game starts with its older assets: {e.Message}");
            }
        }
        return await LoadMap(_catalogue, onProgress, needsAll: false);
    }

    /// <summary>An update counts as found when all is here that a start with it needs.</summary>
    public async Task<bool> CheckForUpdateAsync()
    {
        try
        {
            var offered = await FetchCatalogue();
            if (offered.version != _catalogue.version)
            {
                await SideBySide.ForEach(AtOnce(offered), DownloadsAtOnce, asset => Reference(asset).DownloadAsync());
                (_newer, HasUpdate) = (offered, true);
            }
        }
        catch
        {
            // Home asks again later.
        }
        return HasUpdate;
    }

    /// <summary>The next asset map is that of the newer catalogue.</summary>
    public Task UpdateCatalogAsync()
    {
        if (_newer != null)
        {
            DeliveredFiles.Keep(_newer);
            (_catalogue, _newer, HasUpdate) = (_newer, null, false);
        }
        return Task.CompletedTask;
    }

    private static IEnumerable<KeyValuePair<string, AssetCatalogue.Location>> AtOnce(AssetCatalogue catalogue) =>
        catalogue.assets.Where(asset => asset.Key != kAssetMap && catalogue.assets[kAssetMap].dependencies.Contains(asset.Key));

    private string IdTransform(string location) => location.Replace(AssetCatalogue.Store, _baseUrl);

    private DeliveredAsset Reference(KeyValuePair<string, AssetCatalogue.Location> asset) => new(asset.Key, asset.Value, IdTransform(asset.Value.file));

    private async Task<AssetCatalogue> FetchCatalogue() =>
        AssetCatalogue.Read(Encoding.UTF8.GetString(await DeliveredFiles.Download($"{_baseUrl}/{kCatalogName}.json".NoCache(), Patience)));

    /// <param name="needsAll">Whether an asset that can't be had spoils the map; else the game's own stands in for it.</param>
    private async Task<AssetMap> LoadMap(AssetCatalogue catalogue, Action<float> onProgress, bool needsAll)
    {
        var atOnce = AtOnce(catalogue).ToDictionary();
        var loaded = new Dictionary<string, object>();
        var done = 0f;
        await SideBySide.ForEach(atOnce, DownloadsAtOnce, async asset =>
        {
            try
            {
                loaded[asset.Key] = await Reference(asset).ReadAsync(typeof(Sprite));
            }
            catch (Exception e) when (!needsAll)
            {
                Log.Warning($"\"{asset.Key}\" is shown as it came with the game: {e.Message}");
            }
            onProgress?.Invoke(++done / atOnce.Count);
        });
        onProgress?.Invoke(1);
        string IdOf(KeyValuePair<string, AssetCatalogue.Location> asset) => asset.Key[(asset.Value.group.Length + 1)..];
        return new()
        {
            PreloadGroups = [.. atOnce.Where(asset => loaded.ContainsKey(asset.Key)).GroupBy(asset => asset.Value.group)
                .Select(group => new PreloadedAssetGroup(group.Key, [.. group.Select(asset => new AssetInfo(IdOf(asset), loaded[asset.Key]))]))],
            OnDemandGroups = [.. catalogue.assets.Where(asset => asset.Key != kAssetMap && !atOnce.ContainsKey(asset.Key)).GroupBy(asset => asset.Value.group)
                .Select(group => new OnDemandAssetGroup(group.Key, [.. group.Select(asset => new AssetRefInfo(IdOf(asset), Reference(asset)))]))],
        };
    }
}
