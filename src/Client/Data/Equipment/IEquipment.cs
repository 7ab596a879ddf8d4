namespace Mobu;

/// <summary>What runes and charms have in common.</summary>
public interface IEquipment : IItemRef, ISeasonRef, IIdentifiable
{
    /// <summary>None fits every class.</summary>
    MobuClass Class { get; }

    bool IsCraftable { get; }

    bool IsDisenchantable { get; }

    /// <summary>Counts on from rarity to rarity.</summary>
    int Tier { get; }
}
