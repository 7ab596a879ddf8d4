/*
 * Gives each kind of action its number. The creators in FluxActions cast a value to int for the
 * FluxAction constructor, so the number travels with the action while the name serves the
 * configuration. One value can stand for several creators, and two values can stand for the same
 * request.
 */
namespace Mobu;

/// <summary>Makes every action that the store knows.</summary>
public static partial class FluxActions
{
    /// <summary>The names stand in the configuration too, which can switch a type off.</summary>
    public enum Type
    {
        /// <summary>
        /// The numbers follow from the order: Nothing is 0, PersistData 1, RemoveData 2. A value
        /// put in the middle shifts all later ones, so adding at the end keeps the existing
        /// numbers.
        /// </summary>
        Nothing, PersistData, RemoveData, RestoreData, List, GetRemoteConfig, PushRelayAuthorize, PushRelayRefreshToken,
        PushRelayPublishMessage, GetPlayerStats, GetClientData, SetClientData, GetMyPvPHistory, GetMyPvEHistory,
        /// <summary>
        /// GetUserPvPHistory and GetUserPvEHistory each cover the paged request and the one by
        /// offset.
        /// </summary>
        GetUserPvPHistory, GetUserPvEHistory, GetUserPvPHistoryBattle, GetLeaderboard, GetSeasonLeaderboard,
        GetCollectibleLeaderboard, GetSeasons, GetCurrentSeason, GetUserSeasons, GetUserSeasonRankRewards, ClaimAllRankReward,
        GetUserState, GetMyState, OnboardingItem, UnlockItemsForTest, UnlockAllItemsForTest, CheatUserLevel, GetUserNodes,
        GetUserChapters, UnlockAllNodesForTest, GetBlessings, GetUserBlessings, GetUserLevelRewards, ClaimUserLevelRewards,
        GetUserItems, ClaimAfkReward, ClaimMilestoneReward, ClaimSelectionPack, ClaimRandomPack, GetLastClaimAfk, ConvertItem,
        ConvertItemList, ConsumePotion, CraftItem, CraftRuneCharm, Disenchant, GetCraftingStats, SetPityPoints, GetQJProfile,
        RegisterByEmail, RegisterByEmailV2, LoginByEmail, LoginAnonymous, LoginBySocial, LogOut, OverrideTokens,
        AnonymousLinkEmail, LinkSocial, ChangePassword, RequestResetPassword, ResetPassword, RequestVerifyEmail, VerifyEmail,
        RefreshToken, VerifyAccessToken, Verify2FA, GetMyMobus, GetMyMobu, GetMobu, GetShops, GetMyProducts, BuyProduct,
        GetAccessoryConfigs, GetMyMobuConfigs, GetMyMobuConfig, UpsertMobuConfig, DeleteMobuConfig, ChangeCurrentMobuConfig,
        FirstStart, CreateTeam, UpdateTeam, DeleteTeam, CreateFakeTeam, UpdateFakeTeam, GetMyTeams, GetMyTeam, GetMails,
        ReadMails, DeleteMails, ClaimMails, CreateProfile, UpdateName, UpdateAvatar, GetMyProfile, GetProfile, GetProfileBadge,
        QueuePvE, QueueTutorialPvE, QueuePracticePvP, QueueRankedPvP, QueueTutorialPvP, QueueMode, StartGauntletSession,
        AbandonPvE, ChallengeFriend, ConfirmChallenge, CancelChallenge, SearchUser, GetFriends, GetFriendsWithState, GetFriend,
        /// <summary>
        /// Unfriend and RejectFriend mark the same DELETE request; merging them would lose the
        /// difference. Renaming a value breaks a configuration that holds the old name.
        /// </summary>
        AddFriend, AcceptFriend, Unfriend, RejectFriend, RejectAllFriendRequests, GetBlockedUsers, GetBlockedUser, BlockUser,
        UnblockUser, CheckServerAssetVersion, GetUserDailyReward, GetListDailyReward, ClaimDailyReward, ReclaimDailyReward,
        GetNews, UpgradePartMobu, AwakenMobu, GetMilestoneMobu, ClaimMilestoneMobu, LoginCaptchaCheck, LogincaptchaSubmit,
        GetPvEProgression,
    }
}
