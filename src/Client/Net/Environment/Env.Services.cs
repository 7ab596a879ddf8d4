/*
 * Supplies defaults for what the client needs from outside services: the store, statistics, login
 * renewal, push messages, the captcha and places to buy currency, together with the lists of
 * hidden features and disabled requests. Addresses and keys come from ServiceSettings.Current when
 * an instance is created, so those settings must be loaded first. Apart from the two lookups in
 * FeatureSetting the classes only carry values, and the code that reads them has to act on them.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

public sealed partial class Env
{
    /// <summary>What the store that sells the game allows.</summary>
    public sealed class Store
    {
        public bool enable;
        /// <summary>
        /// All three platforms start with the same address; set them one by one where the stores
        /// differ.
        /// </summary>
        public string android = ServiceSettings.Current["web.launcherStore"];
        public string iOS = ServiceSettings.Current["web.launcherStore"];
        public string standalone = ServiceSettings.Current["web.launcherStore"];
        public bool showGotoMarketInShop = true;
        public List<ConfigToken> tokens = [];

        /// <summary>A kind of token of the chain; those that are not listed are allowed.</summary>
        public sealed class ConfigToken
        {
            public string tokenStandard;
            public bool canShow = true;
            /// <summary>
            /// False unless set. Listing a token with nothing but its tokenStandard therefore still
            /// shows it but stops it from being received, although an unlisted token may be.
            /// </summary>
            public bool canReceive;
        }
    }

    /// <summary>The collector of statistics; nothing is sent without its address and key.</summary>
    public sealed class Analytic
    {
        /// <summary>
        /// Has no default, nor has apiKey, so both stay null until the configuration brings them.
        /// </summary>
        public string postUrl;
        public string apiKey;
        public int requestInterval = 10;
        public int retryNumber = 3;
        public int eventPerRequest = 300;
        public int trackMouseInterval = 1;
        public int sendMouseInterval = 60;
        public int screenNormalizeScale = 1000;
        public bool logButtonClick = true;
        public bool hashAddress;
        public bool enableCrashTraceFixer = true;
        /// <summary>
        /// With 300 events to a request, a full store of 1500 empties in 1500 / 300 = 5 requests.
        /// </summary>
        public int maxLocalEventCount = 1500;
        public Dictionary<string, string> customFields = [];
        public bool trackApi = true;
        public bool trackApiError = true;
        /// <summary>
        /// Get is not among them, so plain reads are left out by default.
        /// </summary>
        public List<HttpMethod> trackApiMethods = [HttpMethod.Post, HttpMethod.Delete, HttpMethod.Patch, HttpMethod.Put];
        /// <summary>
        /// Production and staging roots stand side by side, so the same list serves both
        /// environments. A service with a new root has to be added here as well.
        /// </summary>
        public List<string> ignoreApiRoots =
        [
            ServiceSettings.Current["account.production"],
            ServiceSettings.Current["gateway.production"],
            ServiceSettings.Current["push.production"],
            ServiceSettings.Current["news.production"],
            ServiceSettings.Current["account.staging"],
            ServiceSettings.Current["gateway.staging"],
            ServiceSettings.Current["push.staging"],
            ServiceSettings.Current["news.staging"],
            ServiceSettings.Current["graphQL"],
        ];
        public bool trackWebsocket = true;
        public List<RequestMessageType> ignoreSocketEvents = [RequestMessageType.none, RequestMessageType.authenticate, RequestMessageType.ping, RequestMessageType.get_action_logs, RequestMessageType.get_battle_state, RequestMessageType.get_initiate_log, RequestMessageType.cheat_result];
    }

    /// <summary>When the login is renewed.</summary>
    public sealed class RefreshTokenConfig
    {
        public int interval = 10;
        public int beforeRefresh = 60;
        /// <summary>
        /// Holds a code as well as a message text, and the text appears again in errorMessages; a
        /// change of the wording concerns both lists.
        /// </summary>
        public List<string> errorStatuses = ["ERR_INVALID_BEARER_TOKEN", "Invalid bearer token"];
        public List<int> errorCodes = [401002, 401];
        public List<string> errorMessages = ["Invalid bearer token"];
        public List<Auth> auths = [Auth.token, Auth.signatureHmac];

        /// <summary>How many refreshes are allowed within how many seconds.</summary>
        public Dictionary<int, int> rateLimits = new() { [2] = 2, [4] = 10, [8] = 50, [16] = 250 };
    }

    public sealed class ErrorCode
    {
        public int require2FA = 400025;
    }

    /// <summary>The service that sends messages to a player at once.</summary>
    public sealed class PushRelay
    {
        /// <summary>
        /// Joined from two settings without a separator, so any separator must be part of the
        /// prefix.
        /// </summary>
        public string subscribeKey = ServiceSettings.Current["push.subscribeKeyPrefix"] + ServiceSettings.Current["push.subscribeKey.production"];
        public string publishKey;
        public string secretKey;
        public string serviceUrl = ServiceSettings.Current["push.production"] + "/communication/v1";
        public string platform = "tovren";
        public string provider = "pushrelay";
        public int beforeRefresh = 35;
        public bool subcribeAfterRefresh = true;
        public bool logAllCallback;
        public bool logToken;
        public bool logError = true;
        public bool logException = true;
    }

    /// <summary>The puzzle in front of a login.</summary>
    public sealed class LoginCaptcha
    {
        /// <summary>
        /// Both this key and the host below come from the production settings. A configuration for
        /// another environment has to change the two together.
        /// </summary>
        public string appKey = ServiceSettings.Current["captcha.appKey.production"];
        public bool enable = true;
        public string host = ServiceSettings.Current["gateway.production"];
        public int rotateStep = 30;
    }

    /// <summary>
    /// Both lists name what is blocked; anything absent from them is shown or sent. They are marked
    /// Replace so that a configuration can bring an entry back by leaving it out, whereas added
    /// entries could only make the lists longer.
    /// </summary>
    public sealed class FeatureSetting
    {
        /// <summary>Features and tutorials that are not shown.</summary>
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<string> hideTags =
        [
            "pvp_tutorial",
            "mobu_detail_tutorial",
            "crafting_tutorial",
            "my_team_tutorial",
            "feature_sync_mobu_tutorial",
            "feature_my_team_tutorial",
            "feature_crafting_tutorial",
            "feature_pvp_practice_tutorial",
            "feature_afk_reward_tutorial",
            "feature_charm_tutorial",
            "feature_rune_tutorial",
            "feature_pve_tutorial",
        ];

        /// <summary>Requests that are not sent.</summary>
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<FluxActions.Type> disableAPIs = [FluxActions.Type.GetUserChapters, FluxActions.Type.GetUserNodes];

        /// <summary>
        /// Compares whole names and minds the case: "pvp_tutorial" is hidden by default, but
        /// "feature_pvp_tutorial" is not.
        /// </summary>
        public bool IsHidden(string featureId) => hideTags.Contains(featureId);

        /// <summary>
        /// Only answers the question: the caller must ask before it sends. With the defaults
        /// GetUserChapters gives true.
        /// </summary>
        public bool IsDisabledAPI(FluxActions.Type type) => disableAPIs.Contains(type);
    }

    /// <summary>Where a currency can be bought: an address or a path within the game.</summary>
    public sealed class CurrencyStore
    {
        /// <summary>
        /// Ties the entry to a currency, such as "gem" or "scrap" in Env.currencyStores.
        /// </summary>
        public string itemId;
        /// <summary>
        /// The defaults show both forms: "gem" has a web address, and "scrap" a path that begins
        /// with "Panel:".
        /// </summary>
        public string uri;
    }
}
