/*
 * Sends a challenge to a friend and waits until the server's state shows how it ended. If the
 * given state is already challenging, the popup only waits; otherwise it sends the challenge
 * first. Wait then polls every two seconds: queued loads the battle, while idle closes the popup
 * with a notice. When the challenge is refused, LookForInvitation checks whether the friend has
 * challenged this player instead, and OnHided passes that invitation on.
 */
using System.Collections;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A friend was asked for a battle and hasn't answered yet.</summary>
public class ChallengingPopup : BaseUIView
{
    private const float Interval = 2;

    public UserAvatarView avatarView;
    public Button buttonCancel;
    public Label messageTxt;

    private ViewData viewData = new();
    private string friendName = "";
    private bool isCanceling;

    /// <summary>Both have asked at the same moment, so that one gets an invitation in place of an answer.</summary>
    private RemoteStateData invitation;

    public sealed class ViewData
    {
        public RemoteStateData remoteState;
        public string friendID;
    }

    public void OnCancel()
    {
        // Set before the request leaves: a polling answer may report idle before the cancel is
        // confirmed, and must not then tell the player that the friend didn't respond. A failed
        // cancel clears it.
        isCanceling = true;
        GameServerAPI.Dispatch(FluxActions.CancelChallenge(), action =>
        {
            isCanceling = action.IsSucceed;
            if (action.IsSucceed && IsOpen)
            {
                Hide();
            }
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        MatchMaker.Pause(this);
        viewData = initData as ViewData ?? new();
        (isCanceling, invitation) = (false, null);
        // There is nothing to cancel until the server has the challenge, so Wait enables the
        // button.
        buttonCancel.SafeInteractable(false);
    }

    protected override void OnShown()
    {
        AddressBookStateCache.GetProfile(viewData.friendID, profile =>
        {
            // Without a profile the friend appears as "Someone", still under the requested id.
            var friend = profile ?? new ProfileData { userID = viewData.friendID, name = "Someone" };
            friendName = TextTags.Escape(friend.name);
            messageTxt.SafeText(I2L.wait_for_friend_challenge_response.Replace("{name}", friendName));
            avatarView.OrNull()?.Setup(friend);
        });
        // The challenge already stands on the server, so it must not be sent a second time.
        if (viewData.remoteState?.state == RemoteStateType.challenging)
        {
            Run(Wait());
            return;
        }
        GameServerAPI.Dispatch(FluxActions.ChallengeFriend(ClientData.CommonData.GetActiveTeamId(), viewData.friendID), action =>
        {
            // The popup may have closed while the request was on its way.
            if (!IsOpen)
            {
                return;
            }
            if (action.IsSucceed)
            {
                Run(Wait());
            }
            else
            {
                LookForInvitation(action.error);
            }
        });
    }

    protected override void OnHided()
    {
        // While they were asked, friends could not be challenged. Now they can.
        HomeCentreView.RequestReloadFriendData();
        // Handed over only now, so that this popup is closed before the invitation is dealt with.
        if (invitation != null)
        {
            MatchMaker.OnGotRemoteState(invitation);
        }
    }

    private void LookForInvitation(ErrorMessage refusal) => GameServerAPI.Dispatch(FluxActions.GetMyState(), action =>
    {
        if (!IsOpen)
        {
            return;
        }
        // Only the state challenged explains the refusal as an invitation. In other cases, a
        // failed request included, the player sees the error of the first refusal.
        if (action.IsSucceed && Json.TryRead<RemoteStateData>(action.response) is { state: RemoteStateType.challenged } state)
        {
            invitation = state;
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.error, refusal.errorMessage2L);
        }
        Hide();
    });

    private IEnumerator Wait()
    {
        buttonCancel.SafeInteractable(true);
        // Shared by the loop and the callbacks of all its rounds.
        var isOver = false;
        while (!isOver)
        {
            GameServerAPI.Dispatch(FluxActions.GetMyState(), action =>
            {
                // Rounds don't wait for each other's answers, so a late one may come after the end
                // was seen. Dropping it prevents a second battle or notice.
                if (!IsOpen || !action.IsSucceed || isOver)
                {
                    return;
                }
                var state = Json.TryRead<RemoteStateData>(action.response);
                // Null stands for an unreadable answer, which ends the wait like idle does. A
                // state such as challenging keeps it going.
                isOver = state?.state is null or RemoteStateType.idle or RemoteStateType.queued;
                if (state?.state == RemoteStateType.queued)
                {
                    // The battle is coming, so it is too late to cancel.
                    buttonCancel.SafeInteractable(false);
                    MatchMaker.LoadBattleScene(state);
                }
                else if (isOver)
                {
                    if (!isCanceling)
                    {
                        UIManager.ShowMessagePopup(I2L.notice, I2L.challenge_unanswered.Replace("{name}", friendName));
                    }
                    Hide();
                }
            });
            yield return new WaitSeconds(Interval);
        }
    }
}
