/*
 * Asks the player to confirm watching a battle, after fetching the state of the one who plays it.
 * OnBeforeShow takes the user id from the opening data, and Init sends the request while OK is
 * disabled. A state that belongs to somebody else or is not in a game closes the view with a
 * message; otherwise OK becomes clickable and passes the stored state to MatchMaker. Cancel sends
 * its own request before hiding.
 */
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Before a battle that somebody has sent a link to: whether it goes on, and whether the player wants to see it.</summary>
public class LiveViewLobbyView : BaseUIView
{
    public Label messageText;
    public Label okText;
    public Button okButton;
    public Button cancelButton;

    private RemoteStateData remoteState;
    private string streamerId;

    public void OnClickOk()
    {
        MatchMaker.WatchFriend(remoteState);
        Hide();
    }

    public void OnClickCancel()
    {
        BattleConnector.instance.SendRequest(RequestJsons.CancelLiveView());
        Hide();
    }

    protected override void OnBeforeShow(object initData)
    {
        // The view can be opened again, so the state from the earlier opening is dropped before a
        // new one is requested.
        remoteState = null;
        Init((initData as ViewDataString)?.Value);
    }

    private void Init(string userId)
    {
        streamerId = userId;
        messageText.SafeText(I2L.watch_live_view_confirm);
        okText.SafeText(I2L.ok);
        okButton.SafeInteractable(false);
        UIManager.ShowLoading(UINames.Home.LiveViewLobby);
        GameServerAPI.Dispatch(FluxActions.GetUserState(userId), action =>
        {
            // Hidden before the checks, so that the early returns below do not leave the loading
            // screen up.
            UIManager.HideLoading(UINames.Home.LiveViewLobby);
            // While the request ran, the view may have gone or been opened for another id; the
            // late answer is then ignored.
            if (this.IsMissing() || streamerId != userId)
            {
                return;
            }
            if (!action.IsSucceed)
            {
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
                return;
            }
            remoteState = Json.TryRead<RemoteStateData>(action.response);
            if (remoteState?.playerID != userId)
            {
                Refuse(I2L.not_found);
            }
            else if (!remoteState.isInGame())
            {
                Refuse(I2L.invalid_friend_state);
            }
            okButton.SafeInteractable(remoteState.isInGame());
        });
    }

    private void Refuse(string reason)
    {
        UIManager.ShowMessagePopup(I2L.error, reason);
        Hide();
    }
}
