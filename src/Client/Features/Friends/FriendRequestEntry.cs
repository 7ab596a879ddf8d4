/*
 * Shows one request for friendship and sends the player's answer to it. SetInfo keeps the entry
 * that the buttons act on, and Answer sends either reply, hides the cell and loads the friends
 * again.
 */
using Core;
using Engine;
using QV.DynamicScroller;

namespace Mobu;

/// <summary>A player who asks to be a friend.</summary>
public class FriendRequestEntry : ScrollerCellView
{
    private const int PageSize = 100;

    public Label nameText;
    public Label addressText;
    public UserAvatarView avatarView;

    /// <summary>Who asks.</summary>
    [NotInTemplate] public FriendEntry address;

    public void SetInfo(FriendEntry entry)
    {
        address = entry;
        addressText.SafeText(entry.friendId);
        AddressBookStateCache.GetProfile(this, entry.friendId, profile =>
        {
            profile = profile.OrUnknown(entry.friendId);
            nameText.SafeText(profile.name);
            avatarView.OrNull()?.Setup(profile);
        });
    }

    public void OnAcceptButtonClicked()
    {
        Answer(FluxActions.AccceptFriend(address.friendId));
        // Emitted as soon as the request is on its way, without waiting for its result.
        SignalHub.Emit(new FriendRequestAcceptSignal());
    }

    public void OnRemoveButtonClicked()
    {
        Answer(FluxActions.RejectFriend(address.friendId));
        SignalHub.Emit(new FriendRequestCancelSignal());
    }

    public void OnBlockClicked() => PlayerQuestions.Block(address.friendId);

    private void Answer(FluxAction answer)
    {
        // Cells are filled again through SetInfo, so by the time the reply comes this one may show
        // somebody else. It is hidden only if it still holds the entry that was answered.
        var answered = address;
        AwaitedRequest.Send(answer, () =>
        {
            if (address == answered)
            {
                this.SafeActive(false);
            }
            GameServerAPI.Dispatch(FluxActions.GetFriends(0, PageSize));
        });
    }
}
