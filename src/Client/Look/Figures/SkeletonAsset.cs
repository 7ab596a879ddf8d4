using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>A figure with what it is drawn with.</summary>
public sealed class SkeletonAsset(SkeletonDataAsset skeletonDataAsset, Material material)
{
    public SkeletonDataAsset skeletonData = skeletonDataAsset;

    /// <summary>Null leaves a graphic its own.</summary>
    public Material material = material;
}
