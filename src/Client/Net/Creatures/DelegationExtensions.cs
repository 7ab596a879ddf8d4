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

    /// <summary>The other player; empty when there is none.</summary>
    public static string GetDelegationOtherId(this BaseMobuData mobu) =>
        (mobu?.ownership is not { } ownership ? null
            : mobu.userID == ownership.delegateeID ? ownership.delegatorID
            : mobu.userID == ownership.delegatorID ? ownership.delegateeID
            : null) ?? "";

    public static bool IsDelegationExpired(this BaseMobuData mobu) => !Lasts(mobu);

    /// <summary>Unix seconds; 0 for a creature that was never lent.</summary>
    public static long GetDelegationExpiredTime(this BaseMobuData mobu) => mobu?.ownership?.delegationExpireAt ?? 0;

    /// <summary>What a borrowed creature wears has changed since the player looked at it.</summary>
    public static bool ShouldShowRCWarning(this MobuData mobu) => ClientData.Delegation?.HasWarning(mobu) == true;

    private static bool Lasts(BaseMobuData mobu) =>
        mobu?.ownership != null && mobu.ownership.delegationExpireAt > Time.UtcNow.ToUnixTimeS();
}
