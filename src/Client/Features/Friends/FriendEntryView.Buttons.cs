/*
 * Handles the taps on a friend's row, all of which act on the current friendEntry. Challenge and
 * watch go to MatchMaker, parting goes through PlayerQuestions or the settings popup, and the
 * friends are loaded again after a change made through Leave or a cancelled request.
 */
using UIManagement;

namespace Mobu;

/// <summary>What its buttons do.</summary>
public partial class FriendEntryView
{
    private const int PageSize = 100;

    public void OnSelectButtonClicked() => onSelect?.Invoke(this);

    public void OnChallengeButtonClicked() => MatchMaker.ChallengeFriend(friendEntry.friendId);

    public void OnWatchButtonClicked() => MatchMaker.WatchFriend(PresenceOf(friendEntry.friendId));

    public void OnChatButtonClicked() => UIManager.ShowMessagePopup(I2L.notice, I2L.coming_soon);

    /// <summary>
    /// The row vanishes before the server has answered. If the request fails it comes back with the
    /// error; if it succeeds the friends are loaded again.
    /// </summary>
    public void OnClickCancelRequestClicked()
    {
        this.SafeActive(false);
        GameServerAPI.Dispatch(FluxActions.RejectFriend(friendEntry.friendId), action =>
        {
            if (!action.IsSucceed)
            {
                this.SafeActive(true);
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
                return;
            }
            GameServerAPI.Dispatch(FluxActions.GetFriends(0, PageSize));
        });
    }

    public void OnSettingButtonClick() => UIManager.Open(UINames.Dialog.FriendSettingPopup, new FriendSettingView.ViewData
    {
        friendEntry = friendEntry,
        onFriendRemoved = Leave,
        onFriendBlocked = Leave,
    });

    public void OnCopyAddressClicked() => UserProfilePopup.Copy(addressText.Text, addressCopied);

    public void OnCopyIdClicked() => UserProfilePopup.Copy(friendEntry.friendId, idCopied);

    public void OnUnfriendClicked() => PlayerQuestions.Unfriend(friendEntry.friendId);

    public void OnBlockClicked() => PlayerQuestions.Block(friendEntry.friendId);

    /// <summary>
    /// Handed to the settings popup for both removing and blocking, since either way the player no
    /// longer belongs in this row.
    /// </summary>
    private void Leave()
    {
        this.SafeActive(false);
        GameServerAPI.Dispatch(FluxActions.GetFriends(0, PageSize));
    }
}
