/*
 * Describes the rows of the crafting tables: recipes, the weights for kind, class and rarity,
 * pity, utility slots and levels. The classes only carry data; drawing and checking are left to
 * their users. Weight rows also offer All, which pairs each weight with its outcome, so that a
 * draw can go through them in a loop. A text that a row leaves out is empty and a number is 0,
 * while a missing Reward is null.
 */
using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A recipe that always gives the same item.</summary>
internal sealed class ItemRecipeRow
{
    public string ItemID { get; init; } = "";
    public string MaterialRequired { get; init; } = "";
    public int CraftingLevel { get; init; }
    public long UnlockAt { get; init; }
}

/// <summary>A recipe for runes and charms, which are drawn by weights.</summary>
internal sealed class RecipeRow
{
    public string ID { get; init; } = "";
    public int CraftingLevel { get; init; }
    public string MaterialRequired { get; init; } = "";
    public long UnlockAt { get; init; }
    public long StartTime { get; init; }
    public long EndTime { get; init; }
    public List<string> AllowedUtilityItems { get; init; } = [];
}

internal sealed class ClassWeights
{
    public string ID { get; init; } = "";
    public float Plant { get; init; }
    public float Aquatic { get; init; }
    public float Beast { get; init; }
    public float Bird { get; init; }
    public float Bug { get; init; }
    public float Reptile { get; init; }
    public float Mech { get; init; }
    public float Dawn { get; init; }
    public float Dusk { get; init; }
    public float Neutral { get; init; }

    /// <summary>
    /// Neutral stands for MobuClass.None. A class missing from this list can't be drawn from it, so
    /// a new weight needs an entry here as well. The weights are given as they are: nothing scales
    /// them to a sum of 1 or drops zeros.
    /// </summary>
    public IEnumerable<(MobuClass, float)> All =>
    [
        (MobuClass.Plant, Plant), (MobuClass.Aquatic, Aquatic), (MobuClass.Beast, Beast), (MobuClass.Bird, Bird), (MobuClass.Bug, Bug),
        (MobuClass.Reptile, Reptile), (MobuClass.Mech, Mech), (MobuClass.Dawn, Dawn), (MobuClass.Dusk, Dusk), (MobuClass.None, Neutral),
    ];
}

/// <summary>
/// Shared by the rows for recipes, utility items and pity, so that code written for this class can
/// take any of them.
/// </summary>
internal abstract class RarityWeights
{
    public float Common { get; init; }
    public float Rare { get; init; }
    public float Epic { get; init; }
    public float Mystic { get; init; }

    public IEnumerable<(Rarity, float)> All =>
        [(Rarity.Common, Common), (Rarity.Rare, Rare), (Rarity.Epic, Epic), (Rarity.Mystic, Mystic)];
}

internal sealed class RecipeRarityRow : RarityWeights
{
    public string ID { get; init; } = "";
    public int PityID { get; init; }
}

internal sealed class UtilityRarityRow : RarityWeights
{
    public string ID { get; init; } = "";
}

internal sealed class KindWeights
{
    public string ID { get; init; } = "";
    public float Rune { get; init; }
    public float Charm { get; init; }

    /// <summary>
    /// With Rune 3 and Charm 1 this gives (true, 3) and (false, 1).
    /// </summary>
    public IEnumerable<(bool IsRune, float)> All => [(true, Rune), (false, Charm)];
}

/// <summary>Shifts a recipe's weights while the player's pity lies between two numbers of points.</summary>
internal sealed class PityRow : RarityWeights
{
    /// <summary>
    /// RecipeRarityRow has a number of this name too; besides the weights it is all that the two
    /// have in common.
    /// </summary>
    public int PityID { get; init; }
    public int PityPointFrom { get; init; }
    public int PityPointTo { get; init; }
    public Rarity ExpectedRarity { get; init; }
}

internal sealed class UtilitySlotRow
{
    public int ID { get; init; }
    public int MinLevel { get; init; }
    public long UnlockAt { get; init; }
}

internal sealed class CraftingLevelRow
{
    public int CraftingExp { get; init; }
    public int CraftingLevel { get; init; }
    public string? Reward { get; init; }
}
