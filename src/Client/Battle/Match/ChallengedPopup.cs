/*
 * Shows a friend's challenge and follows the player's state on the server until the matter is
 * settled. Once shown, the popup asks for that state every two seconds, and once more right after
 * an answer was sent. The state decides what happens, not the click: queued loads the battle, idle
 * closes the popup, and other states leave it open. hasAnswered lets one answer through at a time.
 */
using System.Collections;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A friend asks for a battle: the player takes it or leaves it, then the server's word is followed.</summary>
public class ChallengedPopup : BaseUIView
{
    private const float Interval = 2;

    public Label challengeTxt;
    public Label nameTxt;
    public UserAvatarView avatarView;

    [NotInTemplate] public ViewData viewData = new();

    /// <summary>A second click would be told that there is no challenge any more.</summary>
    private bool hasAnswered;

    public sealed class ViewData
    {
        public RemoteStateData challengerStateData = new();
    }

    public async void OnOKButtonClicked()
    {
        var matches = MatchMaker.instance;
        // The checks run in this order and stop at the first that objects, so the awaited one runs
        // only when no ban was found.
        if (matches.CheckBannedAccount() || matches.CheckBannedMobu() || await matches.CheckUsedExpireRuneCharm())
        {
            Refuse(I2L.invalid_team);
            return;
        }
        Answer(true);
    }

    public void OnCancelButtonClicked() => Answer(false);

    protected override void OnBeforeShow(object initData)
    {
        MatchMaker.Pause(this);
        // Missing or foreign data gives an empty challenge, for which OnShown loads no profile.
        viewData = initData as ViewData ?? new();
        hasAnswered = false;
    }

    protected override void OnShown()
    {
        if (ClientData.CommonData.GetActiveTeamId() <= 0)
        {
            Refuse(I2L.no_team_to_play);
            return;
        }
        if (viewData.challengerStateData?.data?.friendID is { Length: > 0 } challenger)
        {
            AddressBookStateCache.GetProfile(challenger, Show);
        }
        // Polling starts even without a known challenger, so that the popup still closes when the
        // server reports idle.
        Run(WaitForState());
    }

    /// <summary>The challenger was busy until now, and can be asked in turn.</summary>
    protected override void OnHided() => HomeCentreView.RequestReloadFriendData();

    private void Show(IProfileData challenger)
    {
        // The profile may arrive after the popup is gone.
        if (!this.IsMissing())
        {
            var name = TextTags.Escape(challenger?.name ?? "");
            challengeTxt.SafeText(I2L.friend_challenge_you_to_battle.Replace("{name}", name));
            nameTxt.SafeText(name);
            avatarView.OrNull()?.Setup(challenger);
        }
    }

    private void Answer(bool isAccept)
    {
        if (hasAnswered)
        {
            return;
        }
        // Set before sending, so that a second click during the request is dropped. A failed
        // request clears it again and the player can retry.
        hasAnswered = true;
        GameServerAPI.Dispatch(FluxActions.ConfirmChallenge(isAccept, ClientData.CommonData.currentTeam), action =>
        {
            hasAnswered = action.IsSucceed;
            if (!action.IsSucceed)
            {
                PlayerNotices.Tell(action.error.errorMessage2L);
            }
            // Asks at once instead of waiting up to two seconds for the next round. This also
            // happens after a failure, because the challenge may be over by then.
            GetMyState();
        });
    }

    private void Refuse(string reason)
    {
        UIManager.ShowMessagePopup(I2L.error, reason);
        Hide();
    }

    private IEnumerator WaitForState()
    {
        // Has no end of its own: GetMyState stops it when a battle is found.
        while (true)
        {
            GetMyState();
            yield return new WaitSeconds(Interval);
        }
    }

    private void GetMyState() => GameServerAPI.Dispatch(FluxActions.GetMyState(), action =>
    {
        // A failed request changes nothing, as the next round asks again.
        if (!IsOpen || !action.IsSucceed)
        {
            return;
        }
        var state = Json.TryRead<RemoteStateData>(action.response);
        if (state?.state == RemoteStateType.queued)
        {
            // Stopped first, so that no later round loads the same battle again.
            StopRoutines();
            MatchMaker.LoadBattleScene(state);
        }
        else if (state == null || state.state == RemoteStateType.idle)
        {
            // An unreadable state is treated like idle.
            Hide();
        }
    });
}
