using System;
using Engine;

namespace Mobu;

// The pictures that belong to rows of the game data.

public static partial class ItemInfoExt
{
    public static Sprite GetRaritySprite(this ItemInfo item) =>
        MasterAssetDB.GetSprite($"rarity/{item.rarity}.png") ?? MasterAssetDB.GetSprite("rarity/Common.png");
}

public static partial class SeasonInfoExt
{
    /// <summary>What lies behind the items of a season.</summary>
    public static Sprite GetSeasonalBGSprite(this ISeasonRef reference) =>
        MasterAssetDB.GetSprite($"item-bg/season-{Math.Max(0, reference.SeasonId)}") ?? MasterAssetDB.GetSprite("item-bg/season-0");
}
