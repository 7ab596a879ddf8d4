/*
 * Supplies defaults for the home scene, its banners, missions, accessories, client-made mails, web
 * shortcuts, eras, experience and adjustable views. Most of it is plain data; the logic lies in
 * picking a mission's point sprite, checking a mail and building the shortcuts. Several
 * initialisers read ServiceSettings.Current while the object is created, so those settings must be
 * ready before an Env is made, and a later change to them does not reach an existing instance.
 */
using System;
using System.Collections.Generic;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

public sealed partial class Env
{
    /// <summary>The home scene, match history and replays.</summary>
    public sealed class Home
    {
        public bool checkAddressableAtHome = true;
        public bool featureReplayBattleUuid;
        public int replayFetchLimit = 20;
        public int historyPageSize = 20;
        public bool replayPvPWithZip = true;
        public bool replayPvEWithZip = true;
        public bool loadingVideo = true;
        /// <summary>
        /// Json.NET replaces an array as a whole, unlike a list, so a configured order has to name
        /// all the classes it wants.
        /// </summary>
        public MobuClass[] classesByOrder = [MobuClass.Aquatic, MobuClass.Beast, MobuClass.Bird, MobuClass.Bug, MobuClass.Dawn, MobuClass.Dusk, MobuClass.Mech, MobuClass.Plant, MobuClass.Reptile];
    }

    /// <summary>A picture on the home screen that leads somewhere.</summary>
    public sealed class HomeBanner
    {
        public string id;
        public bool enable;
        public int priority;
        public int showTime;
        /// <summary>
        /// Dates that are left out stay at DateTime.MinValue, as in Mission.bannerInfoV2, which
        /// sets neither.
        /// </summary>
        public DateTime startDate;
        public DateTime endDate;
        public string backgroundImage;
        public string mainImage;
        public string title1;
        public string title2;
        public SubtitleShowType subtitleShowType;
        public string subtitle;
        public string subtitleIcon;
        /// <summary>
        /// Left out, this is OpenLink, the first member of the enum; there is no member for doing
        /// nothing.
        /// </summary>
        public ActionType actionType;
        /// <summary>
        /// Kept as raw JSON because its shape may differ with actionType. For GotoPath the mission
        /// banner gives a plain string.
        /// </summary>
        public JToken actionData;
        public List<string> languages = [];

        /// <summary>
        /// None comes first and is therefore the default. A new member belongs at the end, since
        /// one in the middle shifts the numbers of those after it.
        /// </summary>
        public enum SubtitleShowType
        {
            None,
            TimeRemain,
            CustomText,
        }

        /// <summary>What a click does with <see cref="actionData"/>.</summary>
        public enum ActionType
        {
            OpenLink,
            GotoFeature,
            GotoPath,
            OpenLinks,
        }
    }

    /// <summary>How missions look.</summary>
    public sealed class Mission
    {
        public string domainUrl;
        public Color colorBonusBorder = new(1, 0.607f, 0);
        public bool enableMissionClaimAll = true;
        public bool enableMilestoneClaimAll = true;
        public bool useMinMaxQuantity = true;
        public bool useMissionTypeFromNotification = true;
        /// <summary>
        /// Json.NET by default reads a configured banner into this object, so one that sets only
        /// title1 keeps the images and the path given here.
        /// </summary>
        public HomeBanner bannerInfoV2 = new()
        {
            enable = true,
            showTime = 9999,
            id = "mission",
            backgroundImage = "general/banner-event",
            mainImage = "general/icon-mission",
            title1 = "Mission/mission",
            actionType = HomeBanner.ActionType.GotoPath,
            actionData = "Panel:Mission/MissionHubV2",
        };
        public string defaultSpritePointNames = "general/mission_point_red";
        public Dictionary<string, string> spritePointNames = new() { ["daily"] = "general/mission_point_green", ["weekly"] = "general/mission_point_blue" };
        /// <summary>
        /// Read as a pattern, ".*" fits any text and is the catch-all. It names the same sprite as
        /// fallbackActionSpriteName, so change the two together.
        /// </summary>
        public Dictionary<string, string> customActionSpriteNames = new() { ["battle"] = "general/mission_icon_battle", ["craft"] = "general/mission_icon_craft", [".*"] = "general/mission_icon_action" };
        public string fallbackActionSpriteName = "general/mission_icon_action";
        public string actionSprNameClaim = "general/mission_icon_gift";
        public string actionSprNameCompleted = "general/mission_icon_tick";

        /// <summary>
        /// The match is exact: "daily" gives the green point, while "Daily" or an unknown type
        /// gives the red default. A null type throws, as a dictionary takes no null key.
        /// </summary>
        public string GetSpritePointName(string missionType) => spritePointNames.GetValueOrDefault(missionType, defaultSpritePointNames);
    }

    /// <summary>What creatures wear.</summary>
    public sealed class Accessory
    {
        public bool enable = true;
        public bool showAtHome = true;
        public bool showAtMobuDetail = true;
        public bool showAtBattleGround = true;
        public bool showAtFighterDetail = true;
        public float ingameDefaultScale = 0.25f;
    }

    /// <summary>What every creature wears in some season.</summary>
    public sealed class CustomAccessory
    {
        public bool enable;
        public bool collectibleOnly;
        public string assetKey = "halloween-accessory";
        /// <summary>
        /// Json.NET by default merges dictionaries, so key 1 keeps its rate of 1 unless the
        /// configuration sets that key itself.
        /// </summary>
        public Dictionary<int, float> rates = new() { [1] = 1 };
    }

    /// <summary>Mails that the client itself puts into the box.</summary>
    public sealed class InjectMail
    {
        public List<MailData> mails = [];
        public string keyConvertItemFrom = "FROM_ITEMS";
        public string keyEraTopRank = "ERA_TOP_RANK";

        /// <summary>Times are Unix seconds.</summary>
        public sealed class MailData
        {
            public long startAt;
            public long expiresAt;
            public string sender;
            public string title;
            public string content;

            /// <summary>
            /// Derived from the expiry, so 2000 gives -2000, and the minus keeps it apart from
            /// positive ids. Two mails with the same expiry share an id, and moving the expiry
            /// changes it.
            /// </summary>
            public long id => -expiresAt;

            public bool isValid()
            {
                // Read once, so that both limits are compared with the same moment.
                var now = Time.UtcNow.ToUnixTimeS();
                // The start is included and the end is not: with 100 and 200 the mail is valid
                // from 100 to 199. A startAt of 0, the default, counts as begun, while a negative
                // one switches the mail off. Sender, title and content must all be filled.
                return startAt >= 0
                    && startAt <= now
                    && now < expiresAt
                    && !string.IsNullOrEmpty(sender)
                    && !string.IsNullOrEmpty(title)
                    && !string.IsNullOrEmpty(content);
            }
        }
    }

    /// <summary>Ways to the web app.</summary>
    public sealed class AppDotMobu
    {
        public bool enable = true;
        /// <summary>
        /// Env fills this list with the four defaults. Replace makes a configured list take their
        /// place; otherwise two configured shortcuts would be added to make six.
        /// </summary>
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<Shortcut> shortcuts = [];
        /// <summary>
        /// The string is not interpolated, so "{address}" stays in it as text for the user of the
        /// address to fill in.
        /// </summary>
        public string badgesUrl = ServiceSettings.Current["web.app"] + "/profile/{address}/badges/";

        /// <summary>
        /// Builds new objects on each call, so a caller may change its list. A plain new
        /// AppDotMobu() does not call this and has no shortcuts.
        /// </summary>
        public static List<Shortcut> DefaultShortcuts() =>
        [
            new("zeral_blessings", "general/zeral_shrine.png", "/profile/dashboard/"),
            new("your_inventory", "general/inventory.png", "/profile/inventory/mobus/"),
            new("marketplace", "general/marketplace.png", "/marketplace/mobus/"),
            new("portal", "general/kavri.png", "/profile/tovren-portal/runes-charms/"),
        ];

        public sealed class Shortcut
        {
            public string title;
            public string desc;
            public string icon;
            public string button;
            public string url;

            /// <summary>
            /// Lets Json.NET create a shortcut and then set its fields by name. Without it the
            /// other constructor would be used, whose term and path are no fields of a shortcut.
            /// </summary>
            public Shortcut()
            {
            }

            /// <summary>
            /// One term gives three text keys: "portal" becomes "portal", "portal_desc" and
            /// "portal_button". The path is appended as it is, so it must begin with a slash.
            /// </summary>
            public Shortcut(string term, string icon, string path)
            {
                title = term;
                desc = term + "_desc";
                button = term + "_button";
                this.icon = icon;
                url = ServiceSettings.Current["web.app"] + path;
            }
        }
    }

    /// <summary>A season has eras, each with a ranking and rewards of its own.</summary>
    public sealed class Leaderboard
    {
        public bool enableCollectible = true;
        /// <summary>
        /// Runs parallel to seasonEraNameKeys: id 3 at index 2 goes with the mystic era. Keep both
        /// lists equal in length and order, and offSeasonEraId out of this one.
        /// </summary>
        public List<int> seasonEraIds = [1, 2, 3, 4];
        public List<string> seasonEraNameKeys =
        [
            "incremental_leaderboard_rare_era",
            "incremental_leaderboard_epic_era",
            "incremental_leaderboard_mystic_era",
            "incremental_leaderboard_final_era",
        ];
        public int offSeasonEraId = 5;
    }

    /// <summary>The experience of creatures.</summary>
    public sealed class Mxp
    {
        /// <summary>
        /// "{id}" stays in the text as a placeholder. Both addresses are equal by default, but can
        /// be set apart.
        /// </summary>
        public string urlEvolveMobu = ServiceSettings.Current["web.app"] + "/profile/inventory/mobus/{id}/";
        public string urlAscendMobu = ServiceSettings.Current["web.app"] + "/profile/inventory/mobus/{id}/";
        public bool gameOverMXP;
        public int maxUsingPotionPerTime = 50;
    }

    /// <summary>Changes to screens that need no new build.</summary>
    public sealed class DynamicUI
    {
        public bool enable = true;
        public List<View> views = [];

        /// <summary>What changes on one view: lists of object paths, and components by the path of their object.</summary>
        public sealed class View
        {
            public string root;
            public int delayFrames;
            public List<string> enables = [];
            public List<string> deletes = [];
            public List<string> disables = [];
            /// <summary>
            /// Keys are unique, so each of these dictionaries holds one value for an object path;
            /// when a path is repeated, the later entry wins.
            /// </summary>
            public Dictionary<string, string> addComponents = [];
            public Dictionary<string, string> removeComponents = [];
            public Dictionary<string, string> enableComponents = [];
            public Dictionary<string, string> disableComponents = [];
        }
    }
}
