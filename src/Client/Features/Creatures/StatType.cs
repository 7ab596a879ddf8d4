/*
 * Names the stats that GetBonusStat pairs with their gains.
 */
namespace Mobu;

public enum StatType
{
    Hp,
    Speed,
    Skill,
    Morale,
    Strength,
    Protection,
    Wisdom,
}
