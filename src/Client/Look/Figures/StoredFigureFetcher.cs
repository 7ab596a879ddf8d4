using System.Threading.Tasks;
using Brelvane.MobuMixer.Vessa;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>What chimeras and summoned fighters have in common: no genes, but a figure at an address.</summary>
internal static class StoredFigureFetcher
{
    public static async Task<SkeletonAsset> RequestAsync(string address) =>
        !string.IsNullOrEmpty(address) && await Locators.AssetDB.GetAsync<SkeletonDataAsset>(MasterAssetDB.FormatAddress(address)) is { } asset
            ? new(asset, null)
            : null;

    /// <summary>In its plain pose; whoever asked decides what it does. Without a figure the graphic hides.</summary>
    public static void ShowStored(this SkeletonGraphic graphic, SkeletonAsset asset, bool flipX)
    {
        graphic.HideAccessories();
        graphic.Owner.Active = asset != null;
        if (asset != null)
        {
            graphic.InitialFlipX = flipX;
            graphic.Show(asset.skeletonData);
            graphic.Owner.GetOrAdd<AutoBlendAnimGraphicController>();
        }
    }
}
