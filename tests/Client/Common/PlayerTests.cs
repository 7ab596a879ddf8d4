/*
 * Checks texts and profiles that depend on a logged-in player, using real clients against one
 * server that the class fixture shares between the tests. Login and profile state are static, so
 * Ann's client is closed before Bob's starts.
 */
using System.Linq;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Common;

public class PlayerTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Texts_speak_of_the_player()
    {
        using var speech = new Speech(("Ranking/rank.name.Wolf", "Wolf"));
        using var client = new RunningClient(house.Server).LogIn("Ann");
        const string Text = "{{user_name}} ({{user_level}}) is {{user_rank_tier}}, not {{user_tier}}{{kavri_address}} or {{anybody}}";
        // The name itself looks like a placeholder. It must come out unchanged, which shows that
        // inserted values are not expanded again.
        var profile = GameServerAPI.ProfileState;
        (profile.name, profile.rank, profile.tier, profile.level) = ("{{user_id}}", SeasonRank.Wolf, 3, 25);
        // The unknown {{anybody}} stays as written, while {{kavri_address}} becomes empty here.
        Assert.Equal("{{user_id}} (25) is Wolf III, not III or {{anybody}}", Utils.FormatWithUserInfo(Text));
        Assert.Equal("1", Utils.FormatWithUserInfo("{{user_crafting_level}}"));
    }

    [Fact]
    public void Another_player_is_known_at_the_second_look()
    {
        string ann;
        using (new RunningClient(house.Server).LogIn("Ann"))
        {
            ann = GameServerAPI.LoginState.userID;
        }
        using var client = new RunningClient(house.Server).LogIn("Bob");
        // The first look finds nothing but sets off the request, whose answer fills the cache
        // during the following frames.
        Assert.Null(LiteProfileDataCache.GetProfile(ann));
        Frames.RunUntil(client.Host, () => Locators.DataSystem.Get<UserLiteProfileData>().profiles.Any());
        Assert.Equal("Ann", LiteProfileDataCache.GetProfile(ann).name);
    }
}
