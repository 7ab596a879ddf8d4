/*
 * Decides what to show after the player's items have changed. ProcessChangeUserItems compares the
 * levels from before with those of now and adds a job for each thing to show. The jobs are
 * coroutines, and those that open a window go on until it is closed. Levels and quantities are
 * read from the current state, so the new items must be in it before the call, and the caller must
 * have noted the old levels earlier.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What opens at home when the player gained something. Each job waits in the queue until home runs it.</summary>
public sealed partial class UserDataReducer
{
    /// <param name="oldLevel">The player's level before.</param>
    public static void ProcessChangeUserItems(FluxAction action, int oldLevel, int oldCraftingLevel, List<UserItem> rewardItems, FluxActions.Type actionType)
    {
        var profile = GameServerAPI.ProfileState;
        // Brings the level up to date first, because the comparisons with oldLevel below rest on
        // it.
        profile.ReloadLevel();
        if (profile.level > oldLevel)
        {
            GameServerAPI.Store.SetState(ProfileStateReducer.StateName, profile, notify: true);
        }
        // Without items no job is added, even if the level rose; listeners to the profile have
        // been told by then.
        if (rewardItems.Count == 0)
        {
            return;
        }
        if (rewardItems.Exists(item => item.itemID == ItemIds.Exp))
        {
            // Takes the whole quantity now owned, not just what was gained.
            ProfileService.SetExp(GameServerAPI.UserItems.GetQuantity(ItemIds.Exp));
        }
        var changes = ReadChanges(action);
        if (changes != null && action.showRewards)
        {
            // After a craft only what it made is shown, since rewardItems may hold other changes
            // too. A call with showRewards off gets no window, but the level and feature jobs
            // below are still added.
            HomeJobSystem.AddJob(ShowRewards(changes.deltaCraftingItems.Count > 0 ? changes.deltaCraftingItems : rewardItems, actionType), HomeJobPriority.ShowRewards);
        }
        var craftingLevel = CraftingService.GetLevel();
        if (craftingLevel > oldCraftingLevel)
        {
            // The levels are fixed here, when the job is added, so a later gain doesn't change
            // what this job tells.
            HomeJobSystem.AddJob(ShowLevelUpCrafting(oldCraftingLevel, craftingLevel, changes?.deltaCraftingLevelUpItems), HomeJobPriority.ShowLevelUp);
        }
        if (profile.level > oldLevel)
        {
            HomeJobSystem.AddJob(ShowLevelUp(oldLevel, profile.level, null), HomeJobPriority.ShowLevelUp);
        }
        // Added even if no item opens a feature; the job then ends by itself.
        HomeJobSystem.AddJob(ShowFeatureUnlock(rewardItems), HomeJobPriority.ShowFeatureUnlock);
        HomeJobSystem.AddJob(Tutorial.TutorialTrigger.JobCheckAndShow(0), HomeJobPriority.ShowTutorial);
        // Loads once for each entry that is a creature, whatever its quantity.
        foreach (var _ in rewardItems.Where(item => item.Item()?.category == ItemCategory.Mobu))
        {
            MobusLoader.LoadStarterMobus();
        }
    }

    public static IEnumerator ShowRewards(List<UserItem> rewardItems, FluxActions.Type actionType)
    {
        var features = Locators.DataSystem.Get<FeatureInfos>();
        // Items that stand for features are left out here, as ShowFeatureUnlock takes care of
        // them.
        var items = rewardItems.Where(item => !features.Has(item.itemID)).ToList();
        // The shop and the ranking show by themselves what they gave.
        if (items.Count == 0 || actionType is FluxActions.Type.BuyProduct or FluxActions.Type.ClaimAllRankReward)
        {
            yield break;
        }
        var isFinished = false;
        BaseUIView view = null;
        Action<BaseUIView> onHidden = _ => isFinished = true;
        // The animated window is only for crafted charms and only while the server's settings
        // allow it; the rest get the plain one.
        if (actionType == FluxActions.Type.CraftRuneCharm && HttpConstants.Current.common.enableCraftingAnim)
        {
            UIManager.Show("Home/CraftingRewardVFX", LayerType.Panel, onShownCompleted: shown => view = shown, faderAlpha: 0, onHidden: onHidden, initData: new CraftingRewardsView.ViewData
            {
                items = items,
                onHide = () =>
                {
                    isFinished = true;
                    Toast.Core.ToastManager.Unlock();
                },
            });
        }
        else
        {
            UIManager.Show("Home/Rewards", onShownCompleted: shown => view = shown, onHidden: onHidden, initData: new RewardsView.ViewData
            {
                items = items,
                onHide = () => isFinished = true,
            });
        }
        // Either callback ends the wait, and so does a missing view, so that the job doesn't wait
        // for a window that can no longer call back.
        while (!isFinished && !view.IsMissing())
        {
            yield return null;
        }
    }

    /// <param name="rewards">None takes what the levels give.</param>
    public static IEnumerator ShowLevelUpCrafting(int oldLevel, int newLevel, List<UserItem> rewards)
    {
        // Also covers a job added with levels that didn't rise: it ends without a window or a
        // signal.
        if (oldLevel >= newLevel)
        {
            yield break;
        }
        BaseUIView view = null;
        // The old level has had its rewards already. From 3 to 5, those of levels 4 and 5 are
        // added up, unless the server has said what was given.
        UIManager.Show("Home/CraftingLevelUp", onShownCompleted: shown => view = shown, initData: new CraftingLevelUpView.ViewData
        {
            oldLevel = oldLevel,
            newLevel = newLevel,
            rewards = rewards.IsNullOrEmpty() ? RewardsOfLevels(oldLevel + 1, newLevel) : rewards,
        });
        // Sent right after the window is asked for, not once it is closed.
        SignalHub.Emit(new CraftingLevelUpSignal { oldLevel = oldLevel, newLevel = newLevel });
        while (!view.IsMissing() && view.Owner.ActiveInHierarchy)
        {
            yield return null;
        }
        yield return null;
    }

    /// <summary>
    /// Opens no window: it tells the level by a notice and a signal and ends a frame later.
    /// </summary>
    public static IEnumerator ShowLevelUp(int oldLevel, int newLevel, List<UserItem> rewards)
    {
        if (oldLevel >= newLevel)
        {
            yield break;
        }
        // For a rise from 4 to 5, "{x}" becomes 5 and "{w}" becomes 4.
        PlayerNotices.Tell(I2L.level_up_title?.Replace("{x}", $"{newLevel}").Replace("{w}", $"{oldLevel}"));
        SignalHub.Emit(new UserLevelUpSignal { oldLevel = oldLevel, newLevel = newLevel });
        yield return null;
    }

    public static IEnumerator ShowFeatureUnlock(List<UserItem> rewardItems)
    {
        var features = Locators.DataSystem.Get<FeatureInfos>();
        var isFinished = false;
        var unlocked = rewardItems.Select(item => features.Get(item.itemID)).Where(feature => feature?.unlockNotify == true);
        // The callback runs before this call returns, so the loop below finds isFinished set and
        // doesn't wait a frame.
        LoopShowFeatureUnlock(new(unlocked), () => isFinished = true);
        while (!isFinished)
        {
            yield return null;
        }
    }

    /// <summary>The features are open from now on; nothing more is shown for them.</summary>
    public static void LoopShowFeatureUnlock(Queue<FeatureInfo> pendings, Action callback)
    {
        pendings.Clear();
        // Must be called even with nothing to show, since ShowFeatureUnlock waits for it.
        callback?.Invoke();
    }

    /// <summary>
    /// Both ends count. If level 4 gives 10 of an item and level 5 gives 20, the result has one
    /// entry of 30. Levels without a pack add nothing.
    /// </summary>
    private static List<UserItem> RewardsOfLevels(int first, int last)
    {
        var rewards = Locators.DataSystem.Get<CraftingExpLevelInfos>()
            .Where(row => row.craftingLevel >= first && row.craftingLevel <= last)
            .OrderBy(row => row.craftingLevel)
            .SelectMany(row => row.ItemPack()?.GetDisplayableEntries().ToUserItems() ?? []);
        return rewards.GroupBy(item => item.itemID).Select(group => new UserItem { itemID = group.Key, quantity = group.Sum(item => item.quantity) }).ToList();
    }
}
