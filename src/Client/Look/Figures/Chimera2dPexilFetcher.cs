using System;
using System.Threading.Tasks;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>Puts chimeras into graphics, by their id.</summary>
public static class Chimera2dPexilFetcher
{
    /// <param name="callback">Always called, without an asset when there is no such figure.</param>
    public static async void RenderAsync(SkeletonGraphic graphic, string chimeraId, Action<string, SkeletonAsset> callback = null)
    {
        var asset = await InitRender(graphic, chimeraId);
        callback?.Invoke(chimeraId, asset);
    }

    public static async Task<SkeletonAsset> InitRender(SkeletonGraphic graphic, string chimeraId)
    {
        var isAwaited = graphic.Await();
        var asset = await RequestAsync(chimeraId);
        if (isAwaited())
        {
            graphic.ShowStored(asset, flipX: false);
        }
        return asset;
    }

    /// <returns>Null for an unknown chimera, and for one whose figure is missing.</returns>
    public static Task<SkeletonAsset> RequestAsync(string packedId) =>
        StoredFigureFetcher.RequestAsync(Locators.DataSystem.Get<ChimeraInfos>().Get(GetChimeraId(packedId))?.asset);

    /// <summary>Several of a kind have a number behind the colon.</summary>
    public static string GetChimeraId(string packedId) =>
        packedId.IndexOf(':') is var colon and > 0 ? packedId[..colon] : packedId;
}
