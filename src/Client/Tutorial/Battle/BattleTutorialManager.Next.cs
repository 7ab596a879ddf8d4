using System.Collections;
using Core;
using Engine;

namespace Mobu.Tutorial;

/// <summary>What follows at home when the battle is over.</summary>
public partial class BattleTutorialManager
{
    public static NextTutorialData nextTutorialData { get; set; }

    private static IEnumerator GoOnAtHome(BattleProcessor battle)
    {
        if (battle.battleReward?.items is { Count: > 0 } items)
        {
            FluxActions.GetAllUserItems(showRewards: false).Watch();
            yield return HomeGains.ShowRewards(items, FluxActions.Type.Nothing);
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
