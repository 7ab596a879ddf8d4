using System;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>The content of the game as the service offers it. All of it comes with the program, so nothing is left to download.</summary>
public class AddressableSystem(string baseUrl)
{
    /// <summary>Where newer content would come from.</summary>
    public string BaseUrl { get; } = baseUrl;

    public bool HasUpdate { get; private set; }

    /// <returns>Bytes that still have to be downloaded.</returns>
    public Task<long> InitAsync() => Task.FromResult(0L);

    public Task<AssetMap> GetAssetMapAsync(Action<float> onProgress)
    {
        onProgress?.Invoke(1);
        return Task.FromResult(new AssetMap());
    }

    public Task<bool> CheckForUpdateAsync() => Task.FromResult(HasUpdate);

    public Task UpdateCatalogAsync()
    {
        HasUpdate = false;
        return Task.CompletedTask;
    }
}
