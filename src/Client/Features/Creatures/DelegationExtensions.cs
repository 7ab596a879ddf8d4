using Engine;

namespace Mobu;

/// <summary>Who lent a creature to whom, as long as it lasts.</summary>
public static partial class DelegationExtensions
{
    /// <summary>The player has borrowed it.</summary>
    public static bool IsDelegated(this BaseMobuData mobu) =>
        Lasts(mobu) && mobu.ownership.delegateeID == mobu.userID;

    /// <summary>The player has lent it out.</summary>
    public static bool IsDelegating(this BaseMobuData mobu) =>
        Lasts(mobu) && mobu.ownership.delegatorID == mobu.userID;

    public static bool HasDelegation(this BaseMobuData mobu) => mobu.IsDelegated() || mobu.IsDelegating();

    private static bool Lasts(BaseMobuData mobu) =>
        mobu?.ownership != null && mobu.ownership.delegationExpireAt > Time.UtcNow.ToUnixTimeS();
}
