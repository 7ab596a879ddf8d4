/*
 * Checks the built-in environment, the way remote JSON is laid over a copy of it, and the
 * conditions on version and maintenance time. Overlay is the path shared by the overlay checks: it
 * clones the built-in values, fills them from JSON and returns the result.
 */
using System;
using System.Linq;
using Core;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Tables;

public class EnvironmentTests
{
    /// <summary>
    /// Fills a clone, so that one overlay cannot leak into the next.
    /// </summary>
    private static Env Overlay(string env)
    {
        var config = new RemoteConfigData { env = HttpConstants.CloneBuiltin() };
        Json.Shared.Fill($$"""{"env":{{env}}}""", config);
        return config.env;
    }

    [Fact]
    public void The_built_in_environment_is_that_of_the_store_and_its_copy_is_exact_and_free()
    {
        var env = HttpConstants.Current;
        Assert.Equal(("production-android-store", null, "GooglePlay", "scrap"), (env.profile, env.graphQLUrl, env.GetInstallSource(), env.currencyStores.Single().itemId));
        Assert.Equal(ServiceSettings.Current["game.production"] + "/v2", env.tovrenApi);
        Assert.StartsWith("http://127.0.0.1:", env.tovrenApi);

        var copy = HttpConstants.CloneBuiltin();
        // Comparing as JSON covers nested members without naming them.
        Assert.True(JToken.DeepEquals(JToken.FromObject(env, Json.Plain), JToken.FromObject(copy, Json.Plain)));
        // Changes a list and a nested value in the copy; the original must keep its 4 statuses and
        // its color, which a shallow copy would not ensure.
        copy.battle.blitzStatuses.Add("new");
        copy.common.popupBlurBaseColor = default;
        Assert.Equal(4, env.battle.blitzStatuses.Count);
        Assert.Equal(.3f, env.common.popupBlurBaseColor.R);
    }

    [Fact]
    public void An_overlay_follows_the_rules_of_its_members()
    {
        var env = Overlay(
            """
            { "tovrenApi": "elsewhere", "cmsUrl": null,
              "common": { "disenchantReductionValues": [1], "popupBlurBaseColor": "#FF0000FF" },
              "featureSetting": { "hideTags": [] }, "analytic": { "trackApiMethods": [] }, "leaderboard": { "seasonEraIds": [9] },
              "gameModeDictV2": { "blitz": { "stateMode": "blitz" }, "race": { "stateMode": "race" } },
              "homeBanners": [ { "id": "fair", "startDate": "2026-05-01T00:00:00Z", "actionData": ["a", "b"] } ] }
            """);
        // A null in the overlay leaves the built-in address in place.
        Assert.Equal(("elsewhere", HttpConstants.Builtin.cmsUrl, 1f), (env.tovrenApi, env.cmsUrl, env.common.popupBlurBaseColor.R));
        Assert.Equal([1f], env.common.disenchantReductionValues);
        // An empty list means different things by member: hideTags is replaced and ends up empty,
        // while trackApiMethods is added to and keeps its 4.
        Assert.Equal((0, 4), (env.featureSetting.hideTags.Count, env.analytic.trackApiMethods.Count));
        // This list grows as well: 9 joins the built-in 1 to 4.
        Assert.Equal([1, 2, 3, 4, 9], env.leaderboard.seasonEraIds);
        // Modes are merged by key, and the new "race" comes last.
        Assert.Equal((12, "race", 10, 0), (env.gameModeDictV2.Count, env.gameModeDictV2.Keys.Last(), env.gameModeDictV2["blitz"].alertBelow, env.gameModeDictV2["blitz"].battleTypes.Count));
        Assert.Equal((new DateTime(2026, 5, 1), JTokenType.Array), (env.homeBanners[0].startDate, env.homeBanners[0].actionData.Type));
        // An empty overlay made afterwards has 4 eras again, so the 9 stayed in its own clone.
        Assert.Equal(4, Overlay("{}").leaderboard.seasonEraIds.Count);
    }

    [Fact]
    public void The_configuration_is_looked_for_in_the_next_folder()
    {
        // The tag is trimmed before it joins the file name.
        HttpConstants.ProfileTag = " -mine ";
        HttpConstants.RemoteConfigUrlIndex = 5;
        Assert.StartsWith(ServiceSettings.Current["content.production"] + "/config/production-android-store-mine.json?v=", HttpConstants.GetRemoteConfigUrl());
        // Both settings are static and would otherwise reach other tests.
        HttpConstants.ProfileTag = "";
        HttpConstants.RemoteConfigUrlIndex = 0;
    }

    /// <summary>
    /// The comparisons list the allowed outcomes of app version against condition version: -1 for
    /// lower, 0 for equal, 1 for higher. Against 99.0 the app is lower, so only -1 lets it pass. A
    /// version that cannot be read fails even when all three are allowed.
    /// </summary>
    [Theory]
    [InlineData("0.1", new[] { 0, 1 }, true)]
    [InlineData("99.0", new[] { 0, 1 }, false)]
    [InlineData("99.0", new[] { -1 }, true)]
    [InlineData("odd", new[] { -1, 0, 1 }, false)]
    public void A_condition_on_the_version(string version, int[] comparisons, bool expected) =>
        Assert.Equal(expected, new AppVersionCondition { version = version, comparisons = [.. comparisons] }.IsValid());

    [Fact]
    public void Maintenance_lasts_from_its_start_to_its_end()
    {
        // Times are whole seconds. The minute on each side keeps the first case true while the
        // clock moves on.
        var now = DateTime.UtcNow.ToUnixTimeS();
        Assert.True(new MaintenanceData { from = now - 60, to = now + 60 }.isInMaintenance);
        Assert.False(new MaintenanceData { from = now - 60, to = now - 1 }.isInMaintenance);
    }
}
