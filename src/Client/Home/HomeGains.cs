/*
 * Turns one ItemsGained into jobs for HomeJobSystem, which runs each to its end before it takes
 * the next. The views for rewards and crafting levels therefore hold the queue until they close,
 * while a player level only sends a notice. Priority decides the order, not the calls in Queue:
 * rewards, level-ups, features, then the tutorial.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What opens at home when the player gained something. Each job waits in the queue until home runs it.</summary>
public static class HomeGains
{
    public static void Queue(ItemsGained gains)
    {
        if (gains.Rewards != null)
        {
            HomeJobSystem.AddJob(ShowRewards(gains.Rewards, gains.By), HomeJobPriority.ShowRewards);
        }
        if (gains.CraftingLevel > gains.OldCraftingLevel)
        {
            // Shares its priority with the player's level-up below; being added first, it is shown
            // first when both levels rise.
            HomeJobSystem.AddJob(ShowLevelUpCrafting(gains.OldCraftingLevel, gains.CraftingLevel, gains.CraftingRewards), HomeJobPriority.ShowLevelUp);
        }
        if (gains.Level > gains.OldLevel)
        {
            HomeJobSystem.AddJob(ShowLevelUp(gains.OldLevel, gains.Level, null), HomeJobPriority.ShowLevelUp);
        }
        HomeJobSystem.AddJob(ShowFeatureUnlock(gains.Items), HomeJobPriority.ShowFeatureUnlock);
        HomeJobSystem.AddJob(Tutorial.TutorialTrigger.JobCheckAndShow(0), HomeJobPriority.ShowTutorial);
    }

    public static IEnumerator ShowRewards(List<UserItem> rewardItems, FluxActions.Type actionType)
    {
        var features = Locators.DataSystem.Get<FeatureInfos>();
        // Items that stand for features are left out here; ShowFeatureUnlock deals with them. A
        // gain of nothing else leaves the list empty and opens no view.
        var items = rewardItems.Where(item => !features.Has(item.itemID)).ToList();
        // The shop and the ranking show by themselves what they gave.
        if (items.Count == 0 || actionType is FluxActions.Type.BuyProduct or FluxActions.Type.ClaimAllRankReward)
        {
            yield break;
        }
        var isFinished = false;
        BaseUIView view = null;
        // The reveal needs both a craft and the configured switch; otherwise a craft gets the
        // ordinary rewards view.
        var isReveal = actionType == FluxActions.Type.CraftRuneCharm && HttpConstants.Current.common.enableCraftingAnim;
        UIManager.Open(isReveal ? UINames.Home.CraftingRewardVFX : UINames.Home.Rewards, onShown: shown => view = shown, initData: isReveal
            ? new CraftingRewardsView.ViewData { items = items, onHide = Finish }
            : new RewardsView.ViewData { items = items, onHide = Finish });
        // Normally onHide ends the wait. The second test covers a view that is gone without having
        // called it, which would otherwise block the queue for good.
        while (!isFinished && !view.IsMissing())
        {
            yield return null;
        }

        void Finish()
        {
            isFinished = true;
            // A craft has held short notices back until its things were seen.
            Toast.Core.ToastManager.Unlock();
        }
    }

    /// <param name="rewards">None takes what the levels give.</param>
    public static IEnumerator ShowLevelUpCrafting(int oldLevel, int newLevel, List<UserItem> rewards)
    {
        if (oldLevel >= newLevel)
        {
            yield break;
        }
        BaseUIView view = null;
        // The old level's own rewards don't count again: from 3 to 5, the fallback asks for levels
        // 4 to 5.
        UIManager.Open(UINames.Home.CraftingLevelUp, onShown: shown => view = shown, initData: new CraftingLevelUpView.ViewData
        {
            oldLevel = oldLevel,
            newLevel = newLevel,
            rewards = rewards.IsNullOrEmpty() ? RewardsOfLevels(oldLevel + 1, newLevel) : rewards,
        });
        SignalHub.Emit(new CraftingLevelUpSignal { oldLevel = oldLevel, newLevel = newLevel });
        while (view is { IsOpen: true })
        {
            yield return null;
        }
        yield return null;
    }

    public static IEnumerator ShowLevelUp(int oldLevel, int newLevel, List<UserItem> rewards)
    {
        if (oldLevel >= newLevel)
        {
            yield break;
        }
        // One notice covers the whole jump: from 4 to 6, {x} becomes 6 and {w} becomes 4.
        PlayerNotices.Tell(I2L.level_up_title?.Replace("{x}", $"{newLevel}").Replace("{w}", $"{oldLevel}"));
        SignalHub.Emit(new UserLevelUpSignal { oldLevel = oldLevel, newLevel = newLevel });
        yield return null;
    }

    public static IEnumerator ShowFeatureUnlock(List<UserItem> rewardItems)
    {
        var features = Locators.DataSystem.Get<FeatureInfos>();
        var isFinished = false;
        // Get may find no feature for an ordinary item; comparing with true drops those as well as
        // features that want no notice.
        var unlocked = rewardItems.Select(item => features.Get(item.itemID)).Where(feature => feature?.unlockNotify == true);
        // The callback runs within this call, so isFinished is already true at the loop and the
        // job ends without waiting a frame.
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
        callback?.Invoke();
    }

    /// <summary>
    /// Both ends are included, and a first above last gives no rows. A level without an item pack
    /// adds nothing.
    /// </summary>
    public static List<UserItem> RewardsOfLevels(int first, int last) => Locators.DataSystem.Get<CraftingExpLevelInfos>()
        .Where(row => row.craftingLevel >= first && row.craftingLevel <= last)
        .OrderBy(row => row.craftingLevel)
        .SelectMany(row => row.ItemPack()?.GetDisplayableEntries().ToUserItems() ?? [])
        .Sum();
}
