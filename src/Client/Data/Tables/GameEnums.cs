/*
 * Names the fixed kinds that the game data uses. The members have no explicit numbers, so they
 * count from 0 in the order written, and inserting one shifts those after it.
 */
namespace Mobu;

public enum MobuClass
{
    Beast,
    Bug,
    Bird,
    Plant,
    Aquatic,
    Reptile,
    Mech,
    Dawn,
    Dusk,
    None,
}

public enum PartType
{
    Eyes,
    Mouth,
    Ears,
    Horn,
    Back,
    Tail,
    None,
}

/// <summary>The metal in which a part's icon is shown.</summary>
public enum PartLevel
{
    None,
    Iron,
    Bronze,
    Silver,
    Golden,
}

public enum Rarity
{
    Common,
    Rare,
    Epic,
    Mystic,
}

/// <summary>
/// LRank puts the member's name into a text key, so renaming one needs a text under the new name.
/// </summary>
public enum SeasonRank
{
    Egg,
    Chick,
    Hare,
    Boar,
    Wolf,
    Bear,
    Tiger,
    Dragon,
    Challenger,
}

public enum AttackType
{
    Melee,
    Ranged,
    Any,
}

public enum AbilityType
{
    AttackMelee,
    AttackRanged,
    Skill,
    Secret,
    Tool,
    Power,
    Curse,
}
