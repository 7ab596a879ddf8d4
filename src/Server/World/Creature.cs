/*
 * Holds the state of a creature and what goes with it: stats, experience, a ban, a loan and what
 * it wears. These types only carry data; ChainCreatures fills in stats, and CreaturePart reads the
 * parts out of the two gene texts. A loadout is not held by its creature but points to it by
 * number and type.
 */
using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>
/// ChainCreatures creates kavri, and CreaturePart counts their part stages one higher than the gene
/// does.
/// </summary>
internal enum MobuType { starter, kavri }

/// <summary>
/// The default is Beast, the zero value, and not None, so a Class left unset looks like a real one.
/// </summary>
internal enum MobuClass { Beast, Bug, Bird, Plant, Aquatic, Reptile, Mech, Dawn, Dusk, None }

/// <summary>
/// CreaturePart parses these names, ignoring case, from the part keys of the decoded genes, so
/// renaming one breaks that reading.
/// </summary>
internal enum PartType { Eyes, Mouth, Ears, Horn, Back, Tail, None }

/// <summary>A creature as the client reads it.</summary>
internal sealed class Creature
{
    public long ID { get; init; }
    public MobuType MobuType { get; init; }
    public required string UserID { get; set; }
    public MobuClass Class { get; set; }
    public string Name { get; set; } = "";
    public required string Genes { get; set; }
    /// <summary>
    /// Empty until the creature has other looks than at birth; CreaturePart.Of then falls back to
    /// Genes. Genes itself keeps the parts of birth, which stats and tags are read from.
    /// </summary>
    public string GenesMetamorph { get; set; } = "";
    public Ownership? Ownership { get; set; }

    /// <summary>The body stage of a creature of the chain; a starter has it in its genes.</summary>
    public int Stage { get; set; }

    public Stats Stats { get; set; } = new();
    public long PlayableAt { get; set; }
    public long GiftedAt { get; set; }
    public CreatureBan BannedInfo { get; set; } = new(false, 0);
    public CreatureExperience Xp { get; set; } = new();
}

internal sealed class Stats
{
    public int Hp { get; set; }
    public int Speed { get; set; }
    public int Skill { get; set; }
    public int Morale { get; set; }
    public int Strength { get; set; }
    public int Protection { get; set; }
    public int Wisdom { get; set; }
}

/// <summary>
/// Can't be changed in place; a ban is set or lifted by giving the creature a new record.
/// </summary>
internal sealed record CreatureBan(bool IsBanned, long BanUntil);

internal sealed class CreatureExperience
{
    public int CurrentXP { get; set; }
    public int CurrentLevel { get; set; } = 1;
    public int TodayGained { get; set; }

    /// <summary>When the day began on which it last learnt something.</summary>
    public long Today { get; set; }
    /// <summary>
    /// Worked out and without a setter, so the limit is the same for all creatures.
    /// </summary>
    public int TodayCap => 3000;
    public int TotalGained { get; set; }
    public bool Evolvable { get; set; }
    public bool Ascendable { get; set; }
}

/// <summary>Tells who lent a creature to whom, in Unix seconds.</summary>
internal sealed class Ownership
{
    public string DelegatorID { get; set; } = "";
    public string DelegateeID { get; set; } = "";
    public long DelegationExpireAt { get; set; }
    public long LastDelegateTime { get; set; }
    public long LastTransferTime { get; set; }
    public long UpdatedAt { get; set; }
    public bool AllowDelegateeMorph { get; set; }
}

/// <summary>What a creature wears.</summary>
internal sealed class Loadout
{
    public long ID { get; set; }
    public long MobuID { get; set; }
    /// <summary>
    /// Needed beside MobuID: ChainCreatures.Leave drops a loadout only when both match.
    /// </summary>
    public MobuType MobuType { get; set; }
    public string UserID { get; set; } = "";
    public bool IsCurrent { get; set; }
    public List<string> Runes { get; set; } = [];
    /// <summary>
    /// A part may be missing or be present with null, so readers must allow for both.
    /// </summary>
    public Dictionary<PartType, CharmPoint?> CharmPoints { get; set; } = [];
}

internal sealed class CharmPoint
{
    public string Charm { get; set; } = "";
    public Dictionary<MobuClass, int> Points { get; set; } = [];
}
