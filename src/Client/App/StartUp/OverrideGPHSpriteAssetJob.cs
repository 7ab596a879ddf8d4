using Core;
using Engine;

namespace Mobu;

/// <summary>The little pictures that stand in texts.</summary>
public class OverrideGPHSpriteAssetJob : Job
{
    public override float Weight => 0;

    protected override void Execute() => SpriteAssetManager.instance.GetAsync("main", sheet => SpriteSheet.Default = sheet);
}
