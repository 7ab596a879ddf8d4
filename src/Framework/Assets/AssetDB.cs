/*
 * Keeps assets under addresses of the form group/id, in two tables: those that are loaded, and the
 * references from which others can be fetched. Add fills both from an AssetMap. Get reads only the
 * loaded table, while GetAsync goes through Load to the reference and stores the result there.
 * Calls for an address that is already on its way wait for the first load to end. A release takes
 * the asset out of the loaded table but keeps its reference, so it can be fetched again.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Threading.Tasks;
using Core.Asset;

namespace Core;

/// <summary>Every picture, sound and template by its address: the group, a slash, and the id. One address is loaded once.</summary>
public class AssetDB
{
    private static readonly LogChannel _log = Log.Get("AssetDB");

    /// <summary>
    /// A value is the asset itself or a Lazy&lt;object&gt; that makes it; Get unwraps the latter,
    /// so read values through Get.
    /// </summary>
    private readonly Dictionary<string, object> _loadedAssets = [];
    private readonly Dictionary<string, IAssetReference> _cacheAssetRefs = [];
    private readonly Dictionary<string, List<string>> _groupAddresses = [];
    /// <summary>
    /// Addresses whose load is still running; GetAsync looks here to avoid a second load.
    /// </summary>
    private readonly HashSet<string> _loadingAssets = [];
    private readonly List<AssetMap> _remoteMaps = [];

    public void Add(AssetMap assetMap, bool remote)
    {
        if (remote)
        {
            _remoteMaps.Add(assetMap);
        }
        foreach (var group in assetMap.PreloadGroups)
        {
            foreach (var info in group.AssetInfos)
            {
                var address = Enter(group.Id, info.id);
                _loadedAssets[address] = info.asset;
                // Or a release would bring back the older one.
                _cacheAssetRefs.Remove(address);
            }
        }
        foreach (var group in assetMap.OnDemandGroups)
        {
            foreach (var info in group.AssetRefInfos)
            {
                // Stores only the reference; nothing is fetched until GetAsync or a download asks
                // for it.
                _cacheAssetRefs[Enter(group.Id, info.id)] = info.assetRef;
            }
        }
    }

    /// <summary>
    /// True also for an asset that is known but not loaded, for which Get would still return null.
    /// </summary>
    public bool Exist(string address) => _loadedAssets.ContainsKey(address) || _cacheAssetRefs.ContainsKey(address);

    public bool IsLoaded(string? address) => _loadedAssets.ContainsKey(address ?? "");

    /// <summary>Only what is loaded already.</summary>
    public T? Get<T>(string? address)
        where T : class
    {
        if (_loadedAssets.TryGetValue(address ?? "", out var asset))
        {
            // The first Get of a late asset runs its factory here. An asset of another type than T
            // gives null, without the warning below.
            return (asset is Lazy<object> late ? late.Value : asset) as T;
        }
        _log.Warning($"Could not found asset [{address}] [{typeof(T).Name}]");
        return null;
    }

    public bool TryGet<T>(string address, [NotNullWhen(true)] out T? asset)
        where T : class
    {
        asset = Get<T>(address);
        return asset != null;
    }

    /// <summary>Loads it when needed; null after any failure.</summary>
    public async Task<T?> GetAsync<T>(string? address)
        where T : class
    {
        address ??= "";
        if (IsLoaded(address))
        {
            return Get<T>(address);
        }
        if (!_cacheAssetRefs.TryGetValue(address, out var reference))
        {
            _log.Warning($"Could not found asset [{address}] [{typeof(T).Name}]");
            return null;
        }
        T? asset = null;
        try
        {
            // Load enters the address before its first await, so a later call on the same thread
            // finds it and waits. Whatever either way throws, a failed cast included, is logged
            // below and ends as null.
            asset = _loadingAssets.Contains(address) ? await WaitForOther<T>(address, reference) : await Load<T>(address, reference);
        }
        catch (Exception e)
        {
            _log.Exception(e);
        }
        if (asset == null)
        {
            _log.Warning($"Could not load asset [{address}] [{typeof(T).Name}]");
        }
        return asset;
    }

    public IReadOnlyList<string>? GetAddresses(string groupId) => _groupAddresses.GetValueOrDefault(groupId);

    /// <summary>
    /// An unknown group has no addresses, so the task is complete at once.
    /// </summary>
    public Task PreloadGroup(string groupId) => PreloadAssets(GetAddresses(groupId));

    /// <summary>
    /// GetAsync catches failures of a load, so one bad asset doesn't keep the others from loading.
    /// The references are asked for typeof(object), as no narrower type is known here.
    /// </summary>
    public Task PreloadAssets(IEnumerable<string>? addresses) =>
        Task.WhenAll((addresses ?? []).Where(address => !IsLoaded(address)).Select(GetAsync<object>).ToList());

    public Task PreDownloadAsset(string address) => PreDownloadAssets([address]);

    /// <summary>So that loading them later needs no network.</summary>
    public Task PreDownloadAssets(IEnumerable<string> addresses) =>
        Task.WhenAll(addresses.Select(address => _cacheAssetRefs.GetValueOrDefault(address)).OfType<IAssetReference>().Where(reference => reference.Asset == null).Select(reference => reference.DownloadAsync()));

    public void ReleaseGroup(string groupId) => ReleaseAssets(GetAddresses(groupId));

    public void ReleaseAsset(string address) => ReleaseAssets([address]);

    public void ReleaseAssets(IEnumerable<string>? addresses)
    {
        foreach (var address in addresses ?? [])
        {
            // Needs both a reference and a loaded asset. Preloaded assets have no reference to
            // bring them back, so they stay; an address that isn't loaded is passed over.
            if (_cacheAssetRefs.TryGetValue(address, out var reference) && _loadedAssets.Remove(address))
            {
                reference.Release();
            }
        }
    }

    /// <summary>Lets go of all that was loaded. Start-up makes a new database then.</summary>
    public void Destroy()
    {
        _remoteMaps.Clear();
        // Goes by the references' own Asset, not by the loaded table.
        foreach (var reference in _cacheAssetRefs.Values.Where(reference => reference.Asset != null))
        {
            reference.Release();
        }
    }

    /// <summary>
    /// Builds the address, such as "ui/button" from "ui" and "button", and lists it under its group
    /// in order of entry.
    /// </summary>
    private string Enter(string groupId, string id)
    {
        var address = $"{groupId}/{id}";
        if (!_groupAddresses.TryGetValue(groupId, out var addresses))
        {
            _groupAddresses[groupId] = addresses = [];
        }
        addresses.Add(address);
        return address;
    }

    private async Task<T?> Load<T>(string address, IAssetReference reference)
        where T : class
    {
        _loadingAssets.Add(address);
        try
        {
            var asset = await reference.LoadAsync(typeof(T));
            // A null result isn't stored, so the next GetAsync tries again.
            if (asset != null)
            {
                _loadedAssets[address] = asset;
            }
            return (T?)asset;
        }
        finally
        {
            // Must run after a failure too, or WaitForOther would wait for ever.
            _loadingAssets.Remove(address);
        }
    }

    private async Task<T?> WaitForOther<T>(string address, IAssetReference reference)
        where T : class
    {
        while (_loadingAssets.Contains(address))
        {
            await Task.Yield();
        }
        // Null when the other load failed; GetAsync then logs that for this caller as well.
        return (T?)reference.Asset;
    }
}
