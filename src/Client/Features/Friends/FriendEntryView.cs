/*
 * Draws one friend or pending request and keeps it up to date. SetInfo stores the entry, shows
 * what is known at once through SyncState, and fills in name, rank, address and picture when the
 * profile arrives. After Start, news about friends or their presence leads back to SetInfo or
 * SyncState. SyncState alone decides from friendship and presence which buttons, text and colour
 * are shown.
 */
using System;
using Engine;
using QV.DynamicScroller;

namespace Mobu;

/// <summary>A friend, or a player whom this one has asked: who it is, what he does, and what can be done with him.</summary>
public partial class FriendEntryView : ScrollerCellView
{
    public Button blockButton;
    public Button deleteButton;
    public Button challengeButton;
    public Button watchButton;
    public Button chatButton;
    public Button cancelRequestButton;
    public Button settingButton;
    public Graphic statusImg;
    public SceneObject imgSelected;
    public Label statusTxt;
    public Label nameText;
    public Label addressText;
    public Label rankTxt;
    public Label idTxt;
    public SceneObject addressObject;
    public SceneObject idCopied;
    public SceneObject addressCopied;
    public UserAvatarView avatarView;

    /// <summary>
    /// These go both into the colour tag of the status text and through Color.Parse for the status
    /// picture, so a value must be valid for both.
    /// </summary>
    public string colorCodePending = "#FFC701";
    public string colorCodeOffline = "#9B9B9B";
    public string colorCodeOnline = "#8CD430";
    public string colorCodePve = "#1AB3E3";
    public string colorCodePvp = "#41BAFE";

    /// <summary>Who is away sleeps: his paper and his picture show it, and his buttons are gone.</summary>
    public Face paper;
    public FaceStyle awakeStyle;
    public FaceStyle asleepStyle;
    public UIGrayScale sleeper;
    public SceneObject buttons;

    public Action<FriendEntryView> onSelect;
    [NotInTemplate] public FriendEntry friendEntry;

    /// <summary>
    /// Null while no presence list is there, or when it doesn't hold this friend.
    /// </summary>
    private static RemoteStateData PresenceOf(string friendId) => GameServerAPI.FriendOnlines?.Find(friendId);

    public void SetInfo(FriendEntry entry)
    {
        friendEntry = entry;
        var friendId = entry.friendId;
        idTxt.SafeText(friendId);
        // Hidden until a profile with an address that isn't empty arrives, so that a row filled
        // anew doesn't show the address of the one before.
        addressObject.SafeActive(false);
        deleteButton.SafeInteractable(true);
        SyncState();
        AddressBookStateCache.GetProfile(this, friendId, profile =>
        {
            // Read before OrUnknown puts in a substitute, so a player without a profile gets no
            // rank text.
            rankTxt.SafeText(profile?.rankTier2L());
            if (profile is ProfileData { kavriAddress: { Length: > 0 } address })
            {
                addressText.SafeText(address);
                addressObject.SafeActive(true);
            }
            profile = profile.OrUnknown(friendId);
            nameText.SafeText(profile.name);
            avatarView.OrNull()?.Setup(profile);
        });
    }

    public void SetSelected(bool selected) => imgSelected.SafeActive(selected);

    protected override void Start()
    {
        GameServerAPI.On<FriendOnlinesData>(this, (_, _) => SyncIfKnown());
        GameServerAPI.On<FriendsData>(this, OnFriendsChanged);
    }

    private void OnFriendsChanged(FriendsData old, FriendsData now)
    {
        // Only an entry that differs is filled in again, which spares the profile lookup when the
        // list comes unchanged. A friend who has left the list keeps his last entry here.
        if (friendEntry != null && now?.Find(friendEntry.friendId) is { } entry && !entry.Equals(friendEntry))
        {
            SetInfo(entry);
        }
    }

    private void SyncIfKnown()
    {
        // News can come before SetInfo has given this row an entry.
        if (friendEntry != null)
        {
            SyncState();
        }
    }

    /// <summary>Somebody of whom nothing was heard counts as present.</summary>
    private void SyncState()
    {
        // The entry in the shared state goes first, because the one given to this row may be
        // older.
        var entry = GameServerAPI.FriendsState?.Find(friendEntry.friendId) ?? friendEntry;
        var presence = PresenceOf(friendEntry.friendId) ?? new RemoteStateData { playerID = friendEntry.friendId };
        var isFriend = entry.friendStatus == FriendStatus.Accepted;
        // A friend gets challenge, watch, delete, chat and settings. A player whom this one asked
        // gets only cancel. One who asks gets block, cancel and settings.
        blockButton.SafeActive(!isFriend && !entry.isMyRequest);
        foreach (var part in new Component[] { challengeButton, watchButton, deleteButton, chatButton, rankTxt })
        {
            part.SafeActive(isFriend);
        }
        cancelRequestButton.SafeActive(!isFriend);
        settingButton.SafeActive(isFriend || !entry.isMyRequest);
        challengeButton.SafeInteractable(presence.isOnline && presence.state == RemoteStateType.idle);
        watchButton.SafeInteractable(isFriend && presence.isOnline && presence.isPvP());

        // The first case that fits wins. A pending request hides the presence altogether, and
        // offline is tested before the battles, so a state left over from a fight isn't shown for
        // someone who is gone. A friend who is online in neither kind of battle falls through to
        // plain online.
        var (text, color) = !isFriend ? (I2L.friend_status_pending_request, colorCodePending)
            : !presence.isOnline ? (I2L.friend_status_offline, colorCodeOffline)
            : presence.isPvE() ? (I2L.friend_status_pve, colorCodePve)
            : presence.isPvP() ? (I2L.friend_status_pvp, colorCodePvp)
            : (I2L.friend_status_online, colorCodeOnline);
        statusTxt.SafeText($"<color={color}>{text}</color>");
        statusImg.SafeColor(Color.Parse(color));
        // A pending request counts as awake even when the other is offline; otherwise its buttons
        // would be hidden and it couldn't be cancelled.
        ShowAwake(!isFriend || presence.isOnline);
    }

    private void ShowAwake(bool isAwake)
    {
        if (!paper.IsMissing())
        {
            paper.Style = isAwake ? awakeStyle : asleepStyle;
        }
        sleeper.OrNull()?.SetGrayscaleForce(!isAwake);
        buttons.SafeActive(isAwake);
    }
}
