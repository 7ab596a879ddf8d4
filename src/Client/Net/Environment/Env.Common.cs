/*
 * Gathers the general defaults that Env offers as its common member: feature switches, polling
 * intervals, quantity limits, colours and name patterns. It has no logic; a value here applies
 * until the configuration sets the field of the same name, so renaming a field cuts it off from
 * its setting. Switches without an initialiser are off by default. Some fields belong together and
 * must be changed together, such as the texts and values of the disenchant reduction.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

public sealed partial class Env
{
    /// <summary>General switches, limits and times.</summary>
    public sealed class Common
    {
        public bool showEsportMode = true;
        public bool accountDeletable;
        public bool checkHubTokens = true;

        /// <summary>This and all other times here are in seconds.</summary>
        public long cacheProfileTimeout = 300;
        public int loadFriendsInterval = 300;
        public int loadMailsInterval = 60;
        public int loadStateInterval = 10;
        public int loadConfigInterval = 30;
        /// <summary>
        /// Half of loadStateInterval: 5 seconds against 10, so a lower value here means more
        /// frequent requests while in a queue.
        /// </summary>
        public int loadStateInQueueInterval = 5;
        public bool enableQRCode = true;
        public bool enableProfileBadge = true;
        public float autoEndturnDuration = 5;
        public int autoEndturnActionMaxAncient = 8;
        public int craftRuneMaxQuantity = 10;
        /// <summary>
        /// Runs parallel to disenchantReductionValues: index 1 reads "90%" where the factor left is
        /// 0.1, and index 2 reads "95%" for 0.05. Keep both arrays equal in length and order, or
        /// the text no longer fits the factor.
        /// </summary>
        public string[] disenchantReductionTexts = ["0%", "90%", "95%"];

        /// <summary>By how many seasons the item is behind.</summary>
        public float[] disenchantReductionValues = [1.0f, 0.1f, 0.05f];
        public bool enableOpponentStickerToggle = true;
        public int stickerCooldownInSecond = 1;
        public int stickerFavoriteCap = 6;
        public string[] commaLanguageCodes = ["vi", "es", "pt"];
        public bool enableBlessings = true;
        public int loadBlessingsInterval = 60;
        public bool enableXPPotionUpgade;
        public int mobuFullTagLimit = 2;
        public bool enableTooltipBlur = true;
        public Color tooltipBlurBaseColor = new(0.35f, 0.35f, 0.35f);
        public bool enablePopupBlur = true;
        public Color popupBlurBaseColor = new(0.3f, 0.3f, 0.3f);

        /// <summary>By turn: how many cards the hand should hold.</summary>
        public Dictionary<int, int> turnCards = new() { [1] = 3, [2] = 4, [3] = 4, [4] = 4, [5] = 4, [6] = 5 };
        public Color consoleLogColor = new(1, 1, 1);
        public bool hideOpponentPiles;
        public int mobuMaxLoad = 500;
        public bool unlimitedMobus = true;
        public bool mobuMaxLoadSearchable;
        public bool enableCheatCommands;
        public bool skipTutorial;
        public bool skipStory;
        /// <summary>
        /// The ".+" wants at least one character before the name, so "home_transition_out" matches
        /// and a bare "transition_out" does not.
        /// </summary>
        public string[] disableTransitionRegexes = [".+transition_out"];
        /// <summary>
        /// The "$" ties each pattern to the end of the text. "rune_s8" matches the first, but
        /// "rune_s8_nft" does not, which is why the suffixes have patterns of their own.
        /// </summary>
        public string[] excludeEquipRuneRegexes = ["s8$", "s8_nft$", "s8_nondec$"];
        /// <summary>
        /// The same patterns as for runes but in a separate array, so a change meant for both has
        /// to be made twice.
        /// </summary>
        public string[] excludeEquipCharmRegexes = ["s8$", "s8_nft$", "s8_nondec$"];
        public bool enableCardSkin = true;
        public bool enableCraftingAnim = true;
        public bool enableUpgradeRCVfx = true;
        public bool pitySlider = true;
        public int bodyPotentialPoint = 3;
        /// <summary>
        /// Twelve hours: 12 * 3600 = 43200 seconds.
        /// </summary>
        public int frcFetchTimeSpan = 43200;
        public bool confirmDownload;
        public bool unlockAllFeatures = true;
        public bool enableTeamGuide = true;
        public bool lockRoguelike = true;
        public bool enableLevelProgression = true;
        public bool enableShop = true;
        public bool enableEvolutionNFT = true;
        public bool enableNewRewardLogic = true;
        public bool enableJugglingPolicy;
        public bool enableBattleHistoryV2 = true;
        public float searchFriendInterval = 0.5f;
        public bool tooltipStickToEdgeForPC;
        /// <summary>
        /// Empty rather than null, so it can be looped over when nothing is configured.
        /// </summary>
        public string[] preloadAssets = [];
        public bool enableMailClaimAll;
        public int maxOpenSelectionQuantity = 50;
        public int maxOpenRandomQuantity = 50;
        public float delayPerMaterialConversionRequest = 1;
        public string evolveMaterialConvertBoxId = "selection_class_material_01";
        public bool showIDFAConsent;
        public bool enableEvolutionMaterialConversion = true;
        public bool enableUpgradeButtonInRuneView = true;
        public bool enableUglyBGOverlayInRuneUpgrade = true;
        public int maxUpgradedRune = 20;
        public bool showMultipleAddressInProfile = true;
        public bool enableBuyMultipleItemsInShop = true;
        /// <summary>
        /// In effect no limit. Do not add to it in int arithmetic: one more wraps round to a
        /// negative number.
        /// </summary>
        public int maxItemPurchaseShop = int.MaxValue;
        /// <summary>
        /// A fraction in spite of the name: 0.9 is 90 percent.
        /// </summary>
        public float checkinPointWarningPercent = 0.9f;
        public bool enableMorphOption = true;
        public long morphPermissionFetchTime = 120;
        public string morphErrorNotAllowed = "ERR_MORPH_IS_NOT_ALLOWED";
        public string tovrensShop = "Panel:ShopView:tovrens_minishop";
        public string shopCheckinTabId = "mini_shop_check_in";
    }
}
