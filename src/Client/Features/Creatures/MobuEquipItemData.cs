using Mobu;

/// <summary>A creature that wears a certain item, by what it wears.</summary>
public class MobuEquipItemData
{
    public MobuConfig mobuConfig;
}
