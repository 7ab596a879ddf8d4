/*
 * Reads creature ids as extensions on strings, leaving the unpacking to BaseMobuData.
 */
namespace Mobu;

/// <summary>The names of creatures: type, number and owner.</summary>
public static class PackedIds
{
    public static (MobuType type, long id, string userID) UnpackId(this string packedId) => BaseMobuData.UnpackId(packedId);

    /// <summary>
    /// Only counts the pieces: "a_5_b" passes, "a_5" doesn't, and neither type nor number is
    /// checked.
    /// </summary>
    public static bool IsMobuId(this string fighterId) => fighterId.Split('_').Length == 3;

    public static bool IsStarterMobuId(this string packedId) => MobuTypeUtils.IsStarter(packedId.UnpackId().type);

    public static bool IsBlockchainMobuId(this string packedId) => MobuTypeUtils.IsKavri(packedId.UnpackId().type);
}
