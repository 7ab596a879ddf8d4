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

    public sealed class ViewData
    {
        public RemoteStateData remoteState;
        public string friendID;
    }

    public void OnCancel() => GameServerAPI.Dispatch(FluxActions.CancelChallenge(), action =>
    {
        if (action.IsSucceed && !this.IsMissing())
        {
            Hide();
        }
    });

    protected override void OnBeforeShow(object initData)
    {
        MatchMaker.Pause(this);
        viewData = initData as ViewData ?? new();
        buttonCancel.SafeInteractable(false);
    }

    protected override void OnShown()
    {
        AddressBookStateCache.GetProfile(viewData.friendID, profile =>
        {
            var friend = profile ?? new ProfileData { userID = viewData.friendID, name = "Someone" };
            messageTxt.SafeText(I2L.wait_for_friend_challenge_response.Replace("{name}", TextTags.Escape(friend.name)));
            avatarView.OrNull()?.Setup(friend);
        });
        if (viewData.remoteState?.state == RemoteStateType.challenging)
        {
            Run(Wait());
            return;
        }
        GameServerAPI.Dispatch(FluxActions.ChallengeFriend(ClientData.CommonData.GetActiveTeamId(), viewData.friendID), action =>
        {
            if (this.IsMissing())
            {
                return;
            }
            if (action.IsSucceed)
            {
                Run(Wait());
            }
            else
            {
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
                Hide();
            }
        });
    }

    private IEnumerator Wait()
    {
        buttonCancel.SafeInteractable(true);
        var isOver = false;
        while (!isOver)
        {
            GameServerAPI.Dispatch(FluxActions.GetMyState(), action =>
            {
                if (this.IsMissing() || !action.IsSucceed || isOver)
                {
                    return;
                }
                var state = Json.TryRead<RemoteStateData>(action.response);
                isOver = state?.state is null or RemoteStateType.idle or RemoteStateType.queued;
                if (state?.state == RemoteStateType.queued)
                {
                    buttonCancel.SafeInteractable(false);
                    MatchMaker.LoadBattleScene(state);
                }
                else if (isOver)
                {
                    Hide();
                }
            });
            yield return new WaitSeconds(Interval);
        }
    }
}
