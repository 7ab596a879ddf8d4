/*
 * Checks that the cache of other players' profiles keeps the newest in front and stays bounded.
 * The cache lives in the DataSystem behind the static locator, so the test installs a fresh one
 * and restores the previous one at the end.
 */
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class ProfileCacheTests
{
    [Fact]
    public void The_players_seen_last_are_kept()
    {
        using var host = new Host();
        var before = Locator<DataSystem>.Instance;
        Locator<DataSystem>.Set(new());
        try
        {
            for (var i = 0; i < 29; i++)
            {
                LiteProfileDataCache.AddProfile(LiteProfileData.Create(new ProfileData { userID = $"{i}", level = i }));
            }
            // Replaces the entry instead of merging it: the level drops from 5 to 0 and the count
            // stays at 29.
            LiteProfileDataCache.AddProfile(LiteProfileData.Create(new IProfileData { userID = "5", name = "again" }));
            LiteProfileDataCache.AddProfile(null);
            var kept = Locators.DataSystem.Get<UserLiteProfileData>();
            Assert.Equal((29, "again", 0), (kept.profiles.Count, LiteProfileDataCache.GetProfile("5").name, LiteProfileDataCache.GetProfile("5").level));
            // The thirtieth profile triggers a cut to 20: "last", "5" and the eighteen from "28"
            // down to "11".
            LiteProfileDataCache.AddProfile(new() { userID = "last" });
            Assert.Equal(["last", "5", "28", "27"], kept.profiles.Take(4).Select(profile => profile.userID));
            Assert.Equal((20, "11", true), (kept.profiles.Count, kept.profiles[^1].userID, kept.IsDirty));
        }
        finally
        {
            Locator<DataSystem>.Set(before);
        }
    }
}
