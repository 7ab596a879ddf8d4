namespace Mobu;

/// <summary>What runes and charms have in common.</summary>
public interface IEquipment : IItemRef, ISeasonRef, IIdentifiable
{
    /// <summary>None fits every class.</summary>
    MobuClass Class { get; }

    bool IsCraftable { get; }

    bool IsDisenchantable { get; }

    /// <summary>1 to 3, within its rarity.</summary>
    int Star { get; }

    /// <summary>The player's copies: all of them, those that nobody wears, and the others.</summary>
    (int owned, int free, int equipped) Copies { get; }
}
