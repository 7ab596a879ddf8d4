/*
 * Builds the Env objects that HttpConstants keeps as its built-in choices, a new one on each call.
 * Construction is layered: Connected creates the Env and fills what depends on the server family,
 * Public or Staging adds what its profiles share, and the outermost method overwrites members for
 * its own profile. The last assignment wins, so an override must follow the call that sets the
 * default. Addresses and keys come from ServiceSettings.Current, which must be ready before
 * HttpConstants is first touched: its static fields call these methods, and an exception there
 * leaves that type unusable for the rest of the process.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>The six environments that are built in. There are two families of servers, and content of its own for trying things out.</summary>
internal static class EnvPresets
{
    private static ServiceSettings Settings => ServiceSettings.Current;

    public static Env Dev()
    {
        var env = Staging("dev");
        // Staging has already chosen the staging bucket, so these three must come after it.
        // assetUrl is not among them and keeps the staging value.
        env.addressableUrl = Settings["content.development"] + "/addr";
        env.addressableV2Url = Settings["content.development"] + "/addr2";
        env.remoteUrl = Settings["content.development"] + "/remote";
        return env;
    }

    public static Env Test()
    {
        var env = Staging("test");
        // startTime stays 0, so GetActiveConfig can return this entry at any moment up to and
        // including endTime; it picks the first match in the list.
        env.unequipAllConfig.configs.Add(new()
        {
            id = "season_8.5",
            endTime = 1718164800,
            title = "rune_charm_unequipped_notice_title",
            content = "rune_charm_unequipped_notice",
            actionBtnPath = "Panel:ShopView:tovrens_minishop:mini_shop_rune_charm",
        });
        // repeatTime keeps its default of 604800 seconds, which is 7 × 24 × 3600, so weeks counted
        // from baseTime turn on Mondays at 03:00 UTC.
        env.bountyBoard = new()
        {
            enable = true,
            enableNoti = true,
            url = Settings["web.app"] + "/daily-bounty-board/",
            baseTime = new DateTime(2024, 6, 10, 3, 0, 0, DateTimeKind.Utc),
            contents =
            [
                new() { image = "bounty/bounty_step_1", text = "bounty_board_step_1" },
                new() { image = "bounty/bounty_step_2", imageScale = 1.5f, text = "bounty_board_step_2" },
                new() { image = "bounty/bounty_step_3", imageScale = 1.25f, text = "bounty_board_step_3" },
            ],
        };
        return env;
    }

    public static Env Production()
    {
        var env = Public("production");
        env.graphQLUrl = Settings["graphQL"] + "/graphql";
        env.battleLogsUrl = Settings["game.production"] + "/v1/users/me/battle-logs";
        // Replaces the productionFirst replays that Public chose, as the line above replaces its
        // gateway address for battle logs.
        UseReplays(env, "productionSecond");
        return env;
    }

    /// <summary>The public servers with content that is being tried out.</summary>
    public static Env ProductionTest()
    {
        var env = Public("production-test");
        env.graphQLUrl = Settings["graphQL"] + "/graphql";
        // Replaces all four production content addresses. addressableUrl then ends in
        // "/addr-prod-test", while assetUrl takes no suffix.
        UseContent(env, "staging", "-prod-test");
        return env;
    }

    /// <summary>The public servers under the rules of a store for phones.</summary>
    public static Env Store(string profile, string distribution)
    {
        var env = Public(profile);
        env.postFixEnv = "_store";
        env.buildDistribution = distribution;
        env.common.enableBlessings = false;
        env.common.accountDeletable = true;
        env.common.confirmDownload = true;
        env.appDotMobu.enable = false;
        env.store.enable = true;
        env.store.showGotoMarketInShop = false;
        env.store.android = "";
        env.store.tokens =
        [
            new() { tokenStandard = TokenStandard.ERC20, canShow = false },
            new() { tokenStandard = TokenStandard.ERC1155, canShow = false },
        ];
        // Leaves only the entries for Scrap.
        env.currencyStores.RemoveAll(store => store.itemId != ItemIds.Scrap);
        env.metamorph.mobuMarketplaceUrl = "";
        return env;
    }

    public static Env StoreIOS()
    {
        var env = Store("production-ios-store", "AppStore");
        env.common.showIDFAConsent = true;
        return env;
    }

    private static Env Public(string profile)
    {
        var env = Connected(profile, "production");
        env.battleLogsUrl = Settings["gateway.production"] + "/tovren/battle-history";
        UseReplays(env, "productionFirst");
        return env;
    }

    private static Env Staging(string profile)
    {
        var env = Connected(profile, "staging");
        env.graphQLUrl = Settings["graphQL"] + "/staging/graphql";
        env.battleLogsUrl = Settings["game.staging"] + "/v1/users/me/battle-logs";
        UseReplays(env, "staging");
        env.common.checkHubTokens = false;
        env.common.frcFetchTimeSpan = 0;
        env.common.consoleLogColor = new Color(.5f, 1, .5f);
        env.pushrelay = new()
        {
            subscribeKey = Settings["push.subscribeKeyPrefix"] + Settings["push.subscribeKey.staging"],
            serviceUrl = Settings["push.staging"] + "/communication/v1",
            publishKey = "",
            secretKey = "",
            logError = false,
            logException = false,
        };
        env.analytic.enableCrashTraceFixer = false;
        env.battle.chatEnable = true;
        // The string is not interpolated, so {id} stays in both addresses as a literal
        // placeholder.
        env.mxp.urlEvolveMobu = env.mxp.urlAscendMobu = Settings["web.developmentApp"] + "/profile/inventory/mobus/{id}/";
        env.loginCaptcha.host = Settings["gateway.staging"];
        env.loginCaptcha.appKey = Settings["captcha.appKey.staging"];
        return env;
    }

    /// <summary>
    /// The profile goes into the file name of the remote configuration and is what
    /// BuildEnvCondition compares, so renaming one affects both. The family selects the settings:
    /// "dev" and "test" both read keys such as "game.staging".
    /// </summary>
    private static Env Connected(string profile, string family)
    {
        var env = new Env
        {
            profile = profile,
            accountApi2 = Settings[$"account.{family}"] + "/v2",
            tovrenApi = Settings[$"game.{family}"] + "/v2",
            dataApi = Settings[$"gateway.{family}"],
            cmsUrl = Settings[$"news.{family}"] + "/v1",
            deeplinkUrl = Settings[$"content.{family}"] + "/tovren.html?",
            hmacAccessKey = Settings[$"game.signing.{family}.accessKey"],
            hmacNotSoSecretKey = Settings[$"game.signing.{family}.secretKey"],
        };
        env.analytic.postUrl = Settings[$"gateway.{family}"] + "/track";
        env.analytic.apiKey = Settings[$"analytics.apiKey.{family}"];
        env.mission.domainUrl = Settings[$"mission.{family}"];
        UseContent(env, family);
        return env;
    }

    private static void UseContent(Env env, string bucket, string suffix = "")
    {
        env.assetUrl = Settings[$"content.{bucket}"];
        env.addressableUrl = $"{env.assetUrl}/addr{suffix}";
        env.addressableV2Url = $"{env.assetUrl}/addr2{suffix}";
        env.remoteUrl = $"{env.assetUrl}/remote{suffix}";
    }

    /// <summary>
    /// Replay buckets have names of their own: production is split into "productionFirst" and
    /// "productionSecond", so a family name does not always fit here.
    /// </summary>
    private static void UseReplays(Env env, string bucket)
    {
        env.pvpBattleLogUrl = Settings[$"replays.{bucket}"] + "/pvp_battle_replay";
        env.pveBattleLogUrl = Settings[$"replays.{bucket}"] + "/pve_battle_replay";
    }
}
