using Engine;

namespace Mobu;

/// <summary>An item large, on the ground of its rarity.</summary>
public class ItemPortrait : ItemView
{
    public Image ground;

    public override void Setup(ItemInfo info)
    {
        base.Setup(info);
        ground.SetSpriteFromMasterAssetDB($"item/ground-{info?.rarity ?? Rarity.Common}".ToLowerInvariant());
    }
}
