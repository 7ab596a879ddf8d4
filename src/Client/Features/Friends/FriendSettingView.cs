/*
 * Offers to block or remove the player handed over in ViewData. OnBeforeShow takes the data and
 * picks the buttons; both ways end in Send, which closes the popup and then tells the opener
 * through its callback. Removing asks for confirmation first, blocking doesn't.
 */
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The ways to part from another player.</summary>
public class FriendSettingView : BaseUIView
{
    public Label titleTxt;
    public Button buttonBlock;
    public Button buttonRemove;

    private ViewData viewData = new();

    public class ViewData
    {
        public FriendEntry friendEntry;
        public Action onFriendRemoved;
        public Action onFriendBlocked;
    }

    public void OnBlockClicked()
    {
        SignalHub.Emit(new FriendBlockSignal());
        Send(FluxActions.BlockUser(viewData.friendEntry.friendId), viewData.onFriendBlocked);
    }

    public void OnClickRemoveFriend()
    {
        SignalHub.Emit(new FriendRemoveSignal());
        var friendId = viewData.friendEntry.friendId;
        AddressBookStateCache.GetProfile(friendId, profile =>
        {
            // The name is escaped because the player's own text would otherwise be read as markup
            // in the question.
            var question = I2L.confirm_remove_friend.Replace("{name}", TextTags.Escape(profile.OrUnknown(friendId).name));
            UIManager.ShowConfirmPopup(I2L.warning, question, false, I2L.remove, isConfirmed =>
            {
                if (isConfirmed)
                {
                    Send(FluxActions.Unfriend(friendId), viewData.onFriendRemoved);
                }
            });
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        // Without usable data an empty ViewData stands in. Both patterns below fail on its null
        // entry, so neither button shows.
        viewData = initData as ViewData ?? new();
        // Someone who asks can be blocked and an accepted friend can be removed. For a request of
        // the player's own, neither button is there.
        buttonBlock.SafeActive(viewData.friendEntry is { friendStatus: FriendStatus.Pending, isMyRequest: false });
        buttonRemove.SafeActive(viewData.friendEntry is { friendStatus: FriendStatus.Accepted });
        var friendId = viewData.friendEntry?.friendId;
        AddressBookStateCache.GetProfile(this, friendId, profile => titleTxt.SafeText(profile.OrUnknown(friendId).name));
    }

    /// <summary>
    /// The popup is hidden before the callback runs, so the opener acts with it already closing.
    /// </summary>
    private void Send(FluxAction request, Action onDone) => AwaitedRequest.Send(request, () =>
    {
        Hide();
        onDone?.Invoke();
    });
}
