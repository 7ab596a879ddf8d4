/*
 * Holds the rows that weigh a craft's possible classes, rarities and types, both for recipes and
 * for utility items. Tables need one column for each value, so the rows store separate fields and
 * offer them as maps. Recipe and utility rows use the same keys, which lets CraftWeights add one
 * map to another.
 */
using System.Collections.Generic;

namespace Mobu;

/// <summary>How much each class weighs in a craft, or what a utility item adds to it.</summary>
public abstract class ClassWeights : IIdentifiable
{
    public string id;
    public float plant;
    public float aquatic;
    public float beast;
    public float bird;
    public float bug;
    public float reptile;
    public float mech;
    public float dawn;
    public float dusk;
    /// <summary>
    /// Stored in the map under MobuClass.None.
    /// </summary>
    public float neutral;

    public string Id => id;

    /// <summary>
    /// Each call builds a new map, and CraftWeights.Add relies on that when it writes into the
    /// recipe's copy. All ten keys are present even when a weight is 0, so the sum never meets a
    /// missing key. A new class needs a field and an entry here.
    /// </summary>
    protected Dictionary<MobuClass, float> ToMap() => new()
    {
        [MobuClass.Plant] = plant,
        [MobuClass.Aquatic] = aquatic,
        [MobuClass.Beast] = beast,
        [MobuClass.Bird] = bird,
        [MobuClass.Bug] = bug,
        [MobuClass.Reptile] = reptile,
        [MobuClass.Mech] = mech,
        [MobuClass.Dawn] = dawn,
        [MobuClass.Dusk] = dusk,
        [MobuClass.None] = neutral,
    };
}

public sealed class RecipeClassInfo : ClassWeights
{
    public Dictionary<MobuClass, float> all => ToMap();
}

public sealed class RecipeClassInfos : DataDict<RecipeClassInfo>;

public sealed class CraftingItemClassInfo : ClassWeights
{
    public Dictionary<MobuClass, float> allClass => ToMap();
}

public sealed class CraftingItemClassInfos : DataDict<CraftingItemClassInfo>;

public class CraftingItemRarityInfo : IIdentifiable
{
    public string id;
    public float common;
    public float rare;
    public float epic;
    public float mystic;

    public string Id => id;

    public Dictionary<Rarity, float> allRarity => RarityWeights.ToMap(common, rare, epic, mystic);
}

public sealed class CraftingItemRarityInfos : DataDict<CraftingItemRarityInfo>;

/// <summary>
/// Inherits the rarity weights and adds the pityId, which CraftingPityInfo rows carry too.
/// </summary>
public sealed class RecipeRarityInfo : CraftingItemRarityInfo
{
    public int pityId;
}

public sealed class RecipeRarityInfos : DataDict<RecipeRarityInfo>;

/// <summary>What a player's bad luck adds to the better rarities.</summary>
public sealed class CraftingPityInfo
{
    public int pityId;
    public int pityPointFrom;
    public int pityPointTo;
    public int common;
    public int rare;
    public int epic;
    public int mystic;
    public Rarity expectedRarity;

    /// <summary>
    /// The whole numbers widen to float here, so the result has the same shape as the rarity
    /// weights.
    /// </summary>
    public Dictionary<Rarity, float> allRarity => RarityWeights.ToMap(common, rare, epic, mystic);
}

public sealed class CraftingPityInfos : DataList<CraftingPityInfo>;

public class CraftingItemTypeInfo : IIdentifiable
{
    public string id;
    public float rune;
    public float charm;

    public string Id => id;

    /// <summary>
    /// The keys are plain strings and case counts: "rune" would not be found. As with the classes,
    /// each read gives a new map.
    /// </summary>
    public Dictionary<string, float> all => new() { ["Rune"] = rune, ["Charm"] = charm };
}

public sealed class CraftingItemTypeInfos : DataDict<CraftingItemTypeInfo>;

/// <summary>
/// Adds nothing of its own, but the separate type gives recipes a table apart from that of the
/// utility items.
/// </summary>
public sealed class RecipeTypeInfo : CraftingItemTypeInfo;

public sealed class RecipeTypeInfos : DataDict<RecipeTypeInfo>;

/// <summary>
/// Shared by the item and pity rows, so that both list the same four rarities.
/// </summary>
internal static class RarityWeights
{
    public static Dictionary<Rarity, float> ToMap(float common, float rare, float epic, float mystic) => new()
    {
        [Rarity.Common] = common,
        [Rarity.Rare] = rare,
        [Rarity.Epic] = epic,
        [Rarity.Mystic] = mystic,
    };
}
