/*
 * Shows one player in a scrolled list and turns clicks into requests. SetInfo has to come first,
 * since the click handlers and RefreshButtons read the profile it stores. Outcomes go to the three
 * callbacks, and a sent friend request is also announced through SignalHub.
 */
using System;
using Core;
using Engine;
using QV.DynamicScroller;

namespace Mobu;

/// <summary>Another player, who can be asked to be a friend.</summary>
public class UserView : ScrollerCellView
{
    public Button buttonAddFriend;
    public Label nameText;
    public Label addressText;
    public UserAvatarView avatarView;

    public Action<UserView> onBlocked;
    public Action<UserView> onUnblocked;
    public Action<UserView> onFriendRequested;
    [NotInTemplate] public IProfileData profile;

    public void SetInfo(IProfileData player)
    {
        profile = player;
        nameText.SafeText(player.name);
        addressText.SafeText(player.userID);
        avatarView.OrNull()?.Setup(player);
        RefreshButtons();
    }

    public void OnAddButtonClicked()
    {
        // Kept for the answer, because the cell may show somebody else by then. The signal still
        // names the player who was asked, and another player's cell isn't hidden.
        var player = profile;
        AwaitedRequest.Send(FluxActions.AddFriend(player.userID), () =>
        {
            SignalHub.Emit(new FriendAddSignal { userId = player.userID });
            PlayerNotices.Tell(I2L.SafeGet("friend_request_sent", "Request sent"));
            if (profile == player)
            {
                onFriendRequested?.Invoke(this);
                this.SafeActive(false);
            }
            RefreshButtons();
        });
    }

    public void OnBlockClicked() => PlayerQuestions.Block(profile, () => onBlocked?.Invoke(this));

    public void OnUnblockClick() => PlayerQuestions.Unblock(profile, () => onUnblocked?.Invoke(this));

    /// <summary>
    /// The button also shows while FriendsState is null, as the lookup then gives null too.
    /// </summary>
    private void RefreshButtons() => buttonAddFriend.SafeActive(GameServerAPI.FriendsState?.Find(profile.userID) == null);
}
