/*
 * Names the parts of the game that are unlocked through items and holds their data. A feature has
 * no id apart from its item, so Id and ItemId are the same. The constants are for code that needs
 * a certain feature, and featureValues lists the ids that templates may use. These strings are
 * matched against the data, so a changed spelling here must be changed there too.
 */
using System.Collections.Generic;

namespace Mobu;

/// <summary>A part of the game that opens when the player gets its item.</summary>
public sealed class FeatureInfo : IItemRef, IIdentifiable
{
    public const string FeatureCharm = "feature_charm";
    public const string FeatureRune = "feature_rune";
    public const string FeatureSyncMobuTutorial = "feature_sync_mobu_tutorial";
    public const string FeatureMyMobu = "feature_my_mobu";
    public const string FeatureAFKReward = "feature_afk_reward";
    public const string FeaturePvpRanked = "feature_pvp_ranked";
    public const string FeatureCollection = "feature_collection";
    public const string FeatureCraftingTutorial = "feature_crafting_tutorial";
    public const string FeaturePvpPracticeTutorial = "feature_pvp_practice_tutorial";
    /// <summary>
    /// Unlike the other constants it lacks the "feature_" prefix and does not stand in
    /// featureValues, so a search of that list does not find it.
    /// </summary>
    public const string FeatureLunarTribute = "lunarTribute";
    public const string FeatureNews = "feature_news";
    public const string FeatureEvent = "feature_event";
    public const string FeaturePve = "feature_pve";
    public const string FeatureDailyReward = "feature_daily_rewards";
    public const string FeatureInventory = "feature_inventory";

    /// <summary>The features that a template may name.</summary>
    public static readonly IReadOnlyList<string> featureValues =
    [
        "feature_story_1",
        "feature_combat_tutorial",
        "feature_combat_tutorial2",
        "feature_combat_tutorial3",
        "feature_combat_tutorial4",
        "feature_battle_pause",
        "feature_setting",
        FeaturePve,
        "feature_pve_tutorial",
        "feature_mission",
        "feature_achievement",
        "feature_mailbox",
        FeatureMyMobu,
        FeatureSyncMobuTutorial,
        FeatureRune,
        "feature_rune_tutorial",
        FeatureInventory,
        FeatureCharm,
        "feature_charm_tutorial",
        FeatureCollection,
        "feature_my_team",
        "feature_my_team_tutorial",
        FeatureAFKReward,
        "feature_afk_reward_tutorial",
        "feature_crafting",
        FeatureCraftingTutorial,
        "feature_pvp_practice",
        FeaturePvpPracticeTutorial,
        FeatureNews,
        "feature_friend",
        FeaturePvpRanked,
        "feature_chat",
        FeatureEvent,
        "feature_tournament",
        FeatureDailyReward,
    ];

    public string itemId;
    /// <summary>
    /// False unless the data sets it.
    /// </summary>
    public bool unlockNotify;

    /// <summary>How to unlock it, where no localised text says so.</summary>
    public string unlockGuide;

    public string Id => itemId;

    public string ItemId => itemId;

    /// <summary>
    /// The item id ends the key, as in "FeatureInfo/featureinfo.unlockguide.feature_rune". The
    /// plain unlockGuide goes along as the fallback, so a feature without a translation can still
    /// explain itself.
    /// </summary>
    public string unlockGuide2L => I2L.SafeGet("FeatureInfo/featureinfo.unlockguide." + itemId, unlockGuide);
}

public sealed class FeatureInfos : DataDict<FeatureInfo>;
