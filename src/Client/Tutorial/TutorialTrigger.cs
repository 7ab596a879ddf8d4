/*
 * Decides which tutorial is due at home and starts, offers or completes it. JobCheckAndShow is the
 * way in for the home jobs: it takes a candidate from Check, passes it to ShowConfirm and waits
 * until the question is answered and the tutorial is over. A tutorial without an item is played
 * unasked; others go through a popup that ends in Play or Decline. The two flags hold off a new
 * offer while a question is open or an onboarding item request is under way.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu.Tutorial;

/// <summary>Offers the tutorial that is due when the player stands at home.</summary>
public class TutorialTrigger : Component
{
    private const string ChainItem = "feature_sync_mobu_tutorial";

    private static TutorialTrigger s_instance;

    private List<TutorialInfo> _tutorialInfos = [];
    /// <summary>
    /// True from the opening of the question until its answer has been dealt with; JobCheckAndShow
    /// waits on it, so each way out of the popup must clear it.
    /// </summary>
    private bool _isConfirming;
    private bool _isUpdating;

    public static TutorialTrigger instance
    {
        get
        {
            // Looks again when the remembered one is gone, inactive objects included. The result
            // can still be null, which JobCheckAndShow allows for by its pattern.
            if (s_instance.IsMissing() && (s_instance = Scenes.Find<TutorialTrigger>(inactive: true)) == null)
            {
                Log.Error("Tutorial", "not found Tutorial Trigger instance");
            }
            return s_instance;
        }
    }

    /// <summary>Keeps what else opens at home waiting while a question or a tutorial is before the player.</summary>
    public static IEnumerator JobCheckAndShow(float delay)
    {
        if (instance is not { _isUpdating: false } trigger || trigger.Check() is not { } info)
        {
            yield break;
        }
        // The tutorial is completed as skipped, so it counts as done without ever being shown.
        if (HttpConstants.Current.common.skipTutorial)
        {
            TutorialManager.CompleteTutorial(info.id, isSkip: true, showRewards: true, null);
            yield break;
        }
        if (delay > 0)
        {
            yield return new WaitSeconds(delay);
        }
        if (Asks(info))
        {
            yield return HomeBoostrap.JobHearOfBattles();
        }
        trigger.ShowConfirm(info);
        // Passes at once for a tutorial that asks nothing, since ShowConfirm never sets the flag
        // for it.
        yield return new WaitUntil(() => !trigger._isConfirming);
        yield return null;
        if (TutorialManager.isPlaying)
        {
            // Where the last battle would have led matters no more.
            HomeJobSystem.Drop(HomeJobPriority.ImproveTeam);
            HomeJobSystem.Drop(HomeJobPriority.ShowLastViewInHome);
            yield return TutorialManager.UntilOver();
        }
    }

    /// <summary>
    /// Null means that nothing is to be offered now. A tutorial already begun comes before those
    /// whose items are due, and the first tutorial comes last, only while progression stands at 1.
    /// </summary>
    public virtual TutorialInfo Check()
    {
        if (TutorialManager.isPlaying || _isConfirming)
        {
            return null;
        }
        if (TutorialProgress.Current is { } current)
        {
            // After a battle its rewards come first.
            return BattleTutorialManager.nextTutorialData == null ? current : null;
        }
        return _tutorialInfos.FirstOrDefault(IsDue) ?? (ClientData.Progression?.tutorial == 1 ? TutorialManager.FirstTutorial() : null);
    }

    public virtual void ShowConfirm(TutorialInfo info)
    {
        if (_isConfirming)
        {
            return;
        }
        SignalHub.Emit(new TutorialShowSignal { info = info });
        if (!Asks(info))
        {
            Play(info);
            return;
        }
        _isConfirming = true;
        UIManager.ShowConfirmPopup(I2L.SafeGet("notice", "Notice"), Question(info.id), false, I2L.confirm_play, I2L.confirm_skip, isConfirmed =>
        {
            if (isConfirmed)
            {
                // Play comes before the flag is cleared, so that isPlaying is already set when the
                // waiting job goes on and looks at it.
                Play(info);
                _isConfirming = false;
            }
            else
            {
                Decline(info);
            }
        });
    }

    /// <summary>Whether to play it, or to play it again.</summary>
    public static string Question(string tutorialId) =>
        I2L.SafeGet($"Tutorial/{(Utils.GetTutorialQuantity(tutorialId) > 1 || TutorialProgress.IsDone(tutorialId) ? "replay" : "play")}_{tutorialId}");

    protected override void Created()
    {
        // A copy taken once; Check searches it in this order, so the earlier of two due tutorials
        // wins.
        _tutorialInfos = [.. Locators.DataSystem.Get<TutorialInfos>()];
        GameServerAPI.RegisterActionRequestEvent(OnActionRequest);
        GameServerAPI.RegisterActionResponsedEvent(OnActionResponsed);
        WhenGone(() =>
        {
            GameServerAPI.UnregisterActionRequestEvent(OnActionRequest);
            GameServerAPI.UnregisterActionResponsedEvent(OnActionResponsed);
        });
    }

    /// <summary>Only the first one begins by itself.</summary>
    private static bool Asks(TutorialInfo info) => !string.IsNullOrEmpty(info.itemId);

    /// <summary>
    /// The quantity must be exactly 1: at 0 the player lacks the item, and from 2 on the tutorial
    /// counts as a replay, as in Question. The done mark is checked as well, since the item alone
    /// doesn't tell. The chain item also needs an address in the login data.
    /// </summary>
    private static bool IsDue(TutorialInfo info) =>
        Asks(info)
        && !HttpConstants.Current.featureSetting.IsHidden(info.itemId)
        && GameServerAPI.UserItems.SafeFind(info.itemId).quantity == 1
        && !TutorialProgress.IsDone(info.id)
        && (info.itemId != ChainItem || !string.IsNullOrEmpty(GameServerAPI.LoginState?.payload?.kavriAddress))
        && HasWhatItNeeds(info);

    /// <summary>Wick speaks of the creatures at home. Some lessons show a wagon with finds, or have something put on that nobody wears yet.</summary>
    private static bool HasWhatItNeeds(TutorialInfo info) => ClientData.CommonData.GetActiveTeamId() > 0 && info.id switch
    {
        TutorialId.tutorialRune => Locators.DataSystem.Get<RuneInfos>().Any(IsForAnybody),
        TutorialId.tutorialCharm => Locators.DataSystem.Get<CharmInfos>().Any(IsForAnybody),
        TutorialId.tutorialAfkReward => AfkRewardsService.instance.GetRewardCount() > 0,
        _ => true,
    };

    /// <summary>The player may choose any of his creatures for it.</summary>
    private static bool IsForAnybody(IEquipment piece) =>
        piece.Class == MobuClass.None && piece.Copies().free > 0 && !UserItemService.instance.IsItemExpired(piece.ItemId);

    private static void Play(TutorialInfo info)
    {
        // All steps are played here, not just the required ones, and the play signal follows once
        // the manager has been set up.
        TutorialManager.instance.StartTutorial(info, onlyRequiredSteps: false);
        SignalHub.Emit(new TutorialPlaySignal { info = info, isPlay = true });
    }

    private void Decline(TutorialInfo info)
    {
        // Declining also sets the done mark, so IsDue won't offer this tutorial again.
        TutorialManager.CompleteTutorial(info.id, isSkip: true, showRewards: true, null);
        if (GuideReplayTutorial.IsShowReplayGuide(info.id))
        {
            // The flag stays set until this callback runs, which keeps the home job waiting behind
            // the guide.
            UIManager.Open(UINames.Home.GuideReplayTutorial, new GuideReplayTutorial.ViewData { tutorialId = info.id }, _ => _isConfirming = false);
        }
        else
        {
            _isConfirming = false;
        }
    }

    /// <summary>
    /// Only the onboarding item type changes the flag: a request of that type sets it, its response
    /// below clears it, and other actions leave it as it was.
    /// </summary>
    private void OnActionRequest(FluxAction action) => _isUpdating |= action.Type == FluxActions.Type.OnboardingItem;

    private void OnActionResponsed(FluxAction action) => _isUpdating &= action.Type != FluxActions.Type.OnboardingItem;
}
