using System.Collections.Generic;
using Core;
using Engine;
using Mobu;

/// <summary>What is shown of another player beside his id.</summary>
public class LiteProfileData : IUserData
{
    public string userID;
    public string name;
    public int level;
    public string avatar;
    public SeasonRank rank;
    public int tier;

    /// <summary>When it was kept, in Unix seconds.</summary>
    public long lastUpdate;

    public string Id => userID;

    public static LiteProfileData Create(IProfileData profile) => profile == null ? null : new()
    {
        userID = profile.userID,
        name = profile.name,
        level = (profile as ProfileData)?.level ?? 0,
        avatar = profile.avatar,
        rank = profile.rank,
        tier = profile.tier,
    };
}

public class UserLiteProfileData : PersistentData
{
    /// <summary>The newest one first.</summary>
    public List<LiteProfileData> profiles = [];
}

/// <summary>Answers at once with what is known of a player, and asks for news for the next time.</summary>
public static class LiteProfileDataCache
{
    public const int LIMIT_PROFILE = 30;
    public const int LIMIT_CLEANUP = 20;

    private static UserLiteProfileData Kept => Locators.DataSystem.Get<UserLiteProfileData>();

    private static long Now => Time.UtcNow.ToUnixTimeS();

    /// <summary>Null as long as nobody knows the player.</summary>
    public static LiteProfileData GetProfile(string userId)
    {
        if (userId.IsNotOk())
        {
            return null;
        }
        var profile = Kept.profiles.Find(profile => profile.userID == userId);
        if (profile != null)
        {
            CheckOutUpdate(profile);
            return profile;
        }
        profile = LiteProfileData.Create(GameServerAPI.AddressBookState?.GetProfile(userId));
        if (profile == null)
        {
            FetchProfile(userId);
        }
        AddProfile(profile);
        return profile;
    }

    public static void AddProfile(LiteProfileData profile)
    {
        if (profile == null)
        {
            return;
        }
        profile.lastUpdate = Now;
        var profiles = Kept.profiles;
        profiles.RemoveAll(other => other.userID == profile.userID);
        profiles.Insert(0, profile);
        if (profiles.Count >= LIMIT_PROFILE)
        {
            profiles.RemoveRange(LIMIT_CLEANUP, profiles.Count - LIMIT_CLEANUP);
        }
        Kept.MarkDirty();
    }

    public static void FetchProfile(string userId) =>
        AddressBookStateCache.GetProfile(userId, profile => AddProfile(LiteProfileData.Create(profile)));

    /// <summary>Asks for news when the profile is old.</summary>
    public static void CheckOutUpdate(LiteProfileData profile)
    {
        if (Now - profile.lastUpdate > HttpConstants.Current.common.cacheProfileTimeout)
        {
            FetchProfile(profile.userID);
        }
    }
}
