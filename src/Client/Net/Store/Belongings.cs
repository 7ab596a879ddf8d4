using System;

namespace Mobu;

/// <summary>What the server keeps of the player, by what is asked for as a whole.</summary>
[Flags]
public enum Belongings
{
    None = 0,
    Items = 1 << 0,
    Creatures = 1 << 1,
    Equipment = 1 << 2,
    Teams = 1 << 3,
    Crafting = 1 << 4,
    Mails = 1 << 5,
    Friends = 1 << 6,
    Blocked = 1 << 7,
    Profile = 1 << 8,
    Login = 1 << 9,
    Statistics = 1 << 10,
    LevelRewards = 1 << 11,
    RankRewards = 1 << 12,
    DailyRewards = 1 << 13,
    CheckIns = 1 << 14,
    Missions = 1 << 15,
    Blessings = 1 << 16,
}
