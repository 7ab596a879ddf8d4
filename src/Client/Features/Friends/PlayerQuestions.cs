/*
 * Asks for confirmation before a player is unfriended, blocked or unblocked. The methods that get
 * only an id look up the profile first, since the popup shows the player and his name; all of them
 * end in Ask, which opens the popup and sends the prepared request only after a yes.
 */
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What is asked before the player changes how he stands to another one.</summary>
public static class PlayerQuestions
{
    /// <summary>An unknown player is called by his id.</summary>
    public static IProfileData OrUnknown(this IProfileData profile, string userId) => profile ?? new ProfileData { userID = userId, name = userId };

    public static void Unfriend(string friendId)
    {
        // Emitted before the question is asked, so it tells of the wish to remove and not of a
        // removal that was confirmed.
        SignalHub.Emit(new FriendRemoveSignal());
        AddressBookStateCache.GetProfile(friendId, profile => Ask(
            profile.OrUnknown(friendId), I2L.remove_friend, I2L.confirm_remove_friend, UserConfirmPopup.ButtonsLayout.YesNo, FluxActions.Unfriend(friendId)));
    }

    /// <summary>
    /// For callers that have only the id. The signal comes from the other overload, so it is
    /// emitted once, after the profile lookup.
    /// </summary>
    public static void Block(string userId, Action onDone = null) => AddressBookStateCache.GetProfile(userId, profile => Block(profile.OrUnknown(userId), onDone));

    public static void Block(IProfileData player, Action onDone = null)
    {
        SignalHub.Emit(new FriendBlockSignal());
        Ask(player, I2L.block_player, I2L.confirm_block_user, UserConfirmPopup.ButtonsLayout.YesNo, FluxActions.BlockUser(player.userID), onDone);
    }

    public static void Unblock(IProfileData player, Action onDone) =>
        Ask(player, I2L.unblock, I2L.confirm_unblock_user, UserConfirmPopup.ButtonsLayout.NoYes, FluxActions.UnblockUser(player.userID), onDone);

    /// <summary>
    /// The request is built by the caller but does nothing until it is confirmed. The layout also
    /// sets the focus: YesNo puts it on yes, while the NoYes of Unblock leaves focusYes false. The
    /// name is escaped so that markup in it isn't taken as part of the message.
    /// </summary>
    private static void Ask(IProfileData player, string title, string message, UserConfirmPopup.ButtonsLayout layout, FluxAction request, Action onDone = null) =>
        UIManager.Open(UINames.Dialog.UserConfirmPopup, new UserConfirmPopup.ViewData
        {
            profile = player,
            title = title,
            message = message.Replace("{name}", TextTags.Escape(player.name)),
            titleColor = PopupFrame.TitleColor.Warning,
            closable = true,
            focusYes = layout == UserConfirmPopup.ButtonsLayout.YesNo,
            buttonsLayout = layout,
            onConfirm = isConfirmed =>
            {
                if (isConfirmed)
                {
                    AwaitedRequest.Send(request, onDone);
                }
            },
        });
}
