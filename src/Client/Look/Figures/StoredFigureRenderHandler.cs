/*
 * Draws starters and chimeras, whose figures are stored at an address instead of being built from
 * genes. The base class loads the asset in Prepare, and in Render it takes the loaded asset,
 * brings it to canvas scale, keeps it and shows it. The subclasses turn a record into its address,
 * where null makes CanHandle decline, and the one for starters also plays their layers.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Brelvane.MobuMixer.Vessa;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>Figures that the game data names by their address.</summary>
public abstract class StoredFigureRenderHandler : IPexilRenderHandler
{
    /// <summary>In the scale of the canvas.</summary>
    private readonly Dictionary<string, SkeletonDataAsset> _cacheAssets = [];

    public bool CanHandle(PexilRenderer renderer) => AddressOf(renderer.Data) != null;

    public Task Prepare(PexilRenderer renderer) => Locators.AssetDB.GetAsync<SkeletonDataAsset>(MasterAssetDB.FormatAddress(AddressOf(renderer.Data)));

    /// <summary>
    /// Relies on Prepare having finished for the same record, because it takes the asset without
    /// waiting. An address that isn't loaded is logged and leaves the slot without a figure.
    /// </summary>
    public virtual void Render(PexilRenderer renderer)
    {
        var address = AddressOf(renderer.Data);
        if (!_cacheAssets.TryGetValue(address, out var asset))
        {
            if (!Locators.AssetDB.IsLoaded(MasterAssetDB.FormatAddress(address)))
            {
                Log.Error($"{Kind} assets [{address}] is not loaded, fallback to async function");
                // Whoever stood there before is somebody else.
                renderer.Pexil.SkeletonDataAsset = null;
                return;
            }
            // Kept by address, so an asset is rescaled once and all slots that show it share the
            // result for as long as the handler lives.
            _cacheAssets[address] = asset = MasterAssetDB.Get<SkeletonDataAsset>(address).WithScale(1);
        }
        renderer.Pexil.Show(new Mobu2dBuilderResult { skeletonDataAsset = asset });
    }

    public void Cleanup(PexilRenderer renderer)
    {
    }

    /// <summary>For messages.</summary>
    protected abstract string Kind { get; }

    /// <summary>Null for what somebody else draws.</summary>
    protected abstract string AddressOf(object data);
}

public sealed class StarterMobuRenderHandler : StoredFigureRenderHandler
{
    protected override string Kind => "Starter";

    public override void Render(PexilRenderer renderer)
    {
        // The figure has to be in the graphic before its layers can play on it.
        base.Render(renderer);
        renderer.Pexil.PlayStarterLayers(StageOf(renderer.Data));
    }

    protected override string AddressOf(object data) => StageOf(data)?.asset;

    /// <summary>
    /// Null also for a starter without a stage, which KavriMobuRenderHandler then builds if it has
    /// genes.
    /// </summary>
    private static StarterMobusStageInfo StageOf(object data) => data is MobuData mobu && mobu.IsStarter() ? mobu.GetStarterStageInfo() : null;
}

public sealed class ChimeraRenderHandler : StoredFigureRenderHandler
{
    protected override string Kind => "Chimera";

    /// <summary>
    /// A record of another kind fails the cast and gives null, so this handler passes it by.
    /// </summary>
    protected override string AddressOf(object data) => (data as ChimeraInfo)?.asset;
}
