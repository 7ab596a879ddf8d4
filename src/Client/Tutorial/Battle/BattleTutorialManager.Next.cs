using System;
using System.Collections;
using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu.Tutorial;

/// <summary>What follows at home when the battle is over.</summary>
public partial class BattleTutorialManager
{
    public static NextTutorialData nextTutorialData { get; set; }

    /// <summary>Who closed the game after the battle, and before he came home, sees there what it gave and goes on.</summary>
    /// <returns>Whether the battle is over.</returns>
    public static bool GoOnAfter(int nodeId)
    {
        if (GetTutorialConfig(BattleType.tutorial_pve, nodeId) is not { info: { } info } config || GameServerAPI.UserItems.GetQuantity(info.itemId) <= 1)
        {
            return false;
        }
        GoOnAtHome(config, false, () => Locators.DataSystem.Get<ItemPackInfos>().Get(info.reward)?.GetGuaranteedEntries().ToUserItems());
        // The step that would have led into the battle.
        Runner.CallOnMainThread(TutorialView.Find().Finish);
        return true;
    }

    private static void GoOnAtHome(BattleTutorialConfig config, bool isReplay, Func<List<UserItem>> getGains)
    {
        nextTutorialData = config.nextTutorial == null ? null : new() { nextTutorial = config.nextTutorial, userId = GameServerAPI.LoginState.userID, isReplay = isReplay };
        HomeJobSystem.AddJob(ShowGainsAndNext(config, isReplay, getGains), HomeJobPriority.ShowNextTutorial);
    }

    private static IEnumerator ShowGainsAndNext(BattleTutorialConfig config, bool isReplay, Func<List<UserItem>> getGains)
    {
        if (getGains() is { Count: > 0 } items)
        {
            BelongingsKeeper.instance.Renew(Belongings.Items).Watch();
            yield return HomeGains.ShowRewards(items, FluxActions.Type.Nothing);
        }
        if (!isReplay)
        {
            // Until he has seen it, a new start leads the player here again.
            TutorialProgress.SetCurrent(config.nextTutorial?.tutorialId);
        }
        yield return CheckShowNextTutorial();
    }

    /// <summary>Holds what else opens at home for as long as the tutorial plays.</summary>
    private static IEnumerator CheckShowNextTutorial()
    {
        if (nextTutorialData is not { } next)
        {
            yield break;
        }
        if (next.userId != GameServerAPI.LoginState.userID)
        {
            nextTutorialData = null;
            yield break;
        }
        var info = Locators.DataSystem.Get<TutorialInfos>().Get(next.nextTutorial.tutorialId)
            ?? new TutorialInfo { id = next.nextTutorial.tutorialId, itemId = next.nextTutorial.unlockItemId };
        if (info.GetConfig() == null)
        {
            nextTutorialData = null;
            yield break;
        }
        if (!string.IsNullOrEmpty(info.itemId) && GameServerAPI.UserItems.GetQuantity(info.itemId) < 1)
        {
            yield break;
        }
        nextTutorialData = null;
        TutorialManager.instance.StartTutorial(info, onlyRequiredSteps: next.isReplay);
        SignalHub.Emit(new TutorialPlaySignal { info = info, isPlay = true });
        yield return TutorialManager.UntilOver();
    }

    /// <summary>It outlives the battle, but not the player.</summary>
    public class NextTutorialData
    {
        public NextTutorial nextTutorial;
        public string userId;
        public bool isReplay;
    }
}
