using System;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>Puts summoned fighters into graphics, by their code.</summary>
public static class Summoner2dFetcher
{
    /// <param name="callback">Always called, without an asset when there is no such figure.</param>
    public static async void RenderAsync(SkeletonGraphic graphic, string fighterCode, Action<string, SkeletonAsset> callback = null, bool flipX = false)
    {
        var isAwaited = graphic.Await();
        var asset = await StoredFigureFetcher.RequestAsync(Locators.DataSystem.Get<SummonerInfos>().Get(fighterCode)?.asset);
        if (isAwaited())
        {
            graphic.ShowStored(asset, flipX);
        }
        callback?.Invoke(fighterCode, asset);
    }
}
