using Engine;

namespace Mobu;

/// <summary>Says who has a lent creature, and for how long.</summary>
public static class DelegationUtils
{
    private const int IdLetters = 3;

    /// <summary>Null for an unknown creature, and for one that was never lent.</summary>
    public static Ownership GetMyMobuOwnership(string mobuId) => GameServerAPI.MobusData?.Find(mobuId)?.ownership;

    /// <summary>Until the name of a player is there, a part of his id stands for it.</summary>
    public static string GetPlayerName(string userId)
    {
        if (string.IsNullOrEmpty(userId))
        {
            return "";
        }
        return LiteProfileDataCache.GetProfile(userId)?.name is { Length: > 0 } name ? Label.WithoutTags(name)
            : userId.Length <= IdLetters ? userId
            : $"{userId[..IdLetters]}***{userId[^IdLetters..]}";
    }

    public static string GetDelegationMessage(BaseMobuData mobuData, bool coloringTime) =>
        Describe(mobuData, "text", $"{DateTimeExtension.FromUnixTimeS(mobuData.GetDelegationExpiredTime()):yyyy-M-d}", coloringTime);

    public static string GetDelegationTooltip(BaseMobuData mobuData) =>
        Describe(mobuData, "tooltip", ExtensionUtils.GetTimeLeft(DateTimeExtension.FromUnixTimeS(mobuData.GetDelegationExpiredTime())), true);

    private static string Describe(BaseMobuData mobu, string kind, string time, bool coloringTime)
    {
        if (mobu?.ownership is not { } ownership)
        {
            return "";
        }
        var other = mobu.GetDelegationOtherId();
        var way = ownership.delegatorID == mobu.userID ? "delegating_to" : "delegated_by";
        if (coloringTime)
        {
            time = TimestampUtils.TimeColoring(time, (DateTimeExtension.FromUnixTimeS(ownership.delegationExpireAt) - Time.UtcNow).TotalHours);
        }
        return I2L.SafeGet($"{kind}_{way}_{(other.Length > 0 ? "user" : "empty")}").Replace("{user}", GetPlayerName(other)).Replace("{time}", time);
    }
}
