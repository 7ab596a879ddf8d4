using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Core.Asset
{
    /// <summary>An asset that is there already, or a Lazy&lt;object&gt; that makes it at its first use.</summary>
    public sealed record AssetInfo(string id, object asset);

    /// <summary>An asset that is fetched when somebody asks for it.</summary>
    public sealed record AssetRefInfo(string id, IAssetReference assetRef);

    public sealed record PreloadedAssetGroup(string Id, IReadOnlyList<AssetInfo> AssetInfos);

    public sealed record OnDemandAssetGroup(string Id, IReadOnlyList<AssetRefInfo> AssetRefInfos);

    /// <summary>Where an asset comes from, and the asset while it is loaded.</summary>
    public interface IAssetReference
    {
        object? Asset { get; }

        Task<object?> LoadAsync(Type type);

        /// <summary>Brings what the asset needs to this machine without loading it.</summary>
        Task DownloadAsync();

        void Release();
    }
}

namespace Core
{
    using Core.Asset;

    /// <summary>The assets of one source, by group.</summary>
    public sealed class AssetMap
    {
        public IReadOnlyList<PreloadedAssetGroup> PreloadGroups { get; init; } = [];

        public IReadOnlyList<OnDemandAssetGroup> OnDemandGroups { get; init; } = [];
    }
}
