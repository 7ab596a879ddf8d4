using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Equipment of a single card.</summary>
public sealed class CharmInfo : IEquipment
{
    public string itemId;
    public int seasonId;

    /// <summary>The class of the cards that it fits; None fits every class.</summary>
    public MobuClass @class;

    /// <summary>How many of the creature's points it takes.</summary>
    public int potentialPoint;
    public bool craftable = true;
    public bool disenchantable = true;
    public int shield;
    public int shieldPct;
    public int damage;
    public int dmgPct;
    public int energy;
    public int heal;
    public int healPct;
    public int hp;
    public int hpPct;
    public int tier;
    public string starImg;

    /// <summary>By how many stages it raises its card.</summary>
    public int modifierStage;
    [JsonProperty]
    [CSVIgnore]
    public List<string> tags = [];

    public string Id => itemId;

    public string ItemId => itemId;

    public int SeasonId => seasonId;

    MobuClass IEquipment.Class => @class;

    bool IEquipment.IsCraftable => craftable;

    bool IEquipment.IsDisenchantable => disenchantable;

    int IEquipment.Tier => tier;
}

public sealed class CharmInfos : DataDict<CharmInfo>;

/// <summary>What a creature gets for having so many parts of one class.</summary>
public sealed class PotentialPointInfo
{
    public int bonus;
    public int pureness;
    public int total;
}

public sealed class PotentialPointInfos : DataList<PotentialPointInfo>
{
    public PotentialPointInfo GetFromPureness(int pureness) => Find(row => row.pureness == pureness);
}
