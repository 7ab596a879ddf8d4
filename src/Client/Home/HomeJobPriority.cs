/*
 * Ranks the jobs of HomeJobSystem, which compares these values as numbers: where an entry stands
 * in the list decides its turn.
 */
namespace Mobu;

/// <summary>Higher ones come first.</summary>
public enum HomeJobPriority
{
    Last,
    RetryOrNextMatch,
    ShowUnequipRCFromDelegating,
    UnequipAll,
    ShowBlessings,
    ShowDailyReward,
    ShowLinkAccount,
    ShowTutorial,
    ShowFeatureUnlock,
    ShowLevelUp,
    ShowRewards,
    ShowStory,
    CheckRankReward,
    ShowLastViewInHome,
    ImproveTeam,
    ShowNextTutorial,
    FirstTutorial,
    System,
    ShowHomeCentre,
    First,
}
