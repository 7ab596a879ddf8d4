/*
 * Shows the list of friends and beside it a sheet for the chosen one. The list is drawn from the
 * shared state in GameServerAPI, never from a reply directly: Reload only asks for fresh data, and
 * the handlers set in Created redraw when it arrives. A tap in the scroller comes back through
 * onSelect to OnSelectFriend, which fills the sheet.
 */
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player's friends, those whom he asked, and the chosen one at large.</summary>
public class FriendsView : BaseUIView
{
    private const double SlideTime = .2;

    public HomeFriendScroller friendScrollSnap;
    public FriendEntryView friendDetailView;
    public SceneObject noFriendRect;

    /// <summary>Where the sheet of the chosen friend comes from, and where it stays.</summary>
    public float hidePosX = 461;
    public float showPosX;

    private double _loadedAt;

    public override Opening Opening => Opening.Screen;

    public void OnSelectFriend(FriendEntryView entryView)
    {
        friendDetailView.SetInfo(entryView.friendEntry);
        // The sheet slides in only when it was closed, from hidePosX to showPosX in a fifth of a
        // second. If it is already open, just its content changes.
        if (!friendDetailView.Owner.Active)
        {
            friendDetailView.SafeActive(true);
            var place = friendDetailView.Transform;
            place.AnchoredPosition = place.AnchoredPosition with { X = hidePosX };
            place.TweenAnchoredX(showPosX, SlideTime);
        }
    }

    public void OnAddFriendButtonClicked() => UIManager.Open(UINames.Home.AddFriend);

    protected override void Created()
    {
        friendScrollSnap.onSelect = OnSelectFriend;
        GameServerAPI.On<FriendsData>(this, OnFriendsChanged);
        GameServerAPI.On<FriendOnlinesData>(this, (_, _) => FillIfOpen());
    }

    /// <summary>
    /// Each time the screen is enabled it starts with nobody chosen. The sheet and the mark in the
    /// list are cleared together so that they agree.
    /// </summary>
    protected override void Enabled()
    {
        friendDetailView.SafeActive(false);
        friendScrollSnap.Mark(null);
        Reload();
    }

    /// <summary>Friends begin and end battles while the player looks at them.</summary>
    protected override void Update()
    {
        if (Time.RealNow - _loadedAt >= 10)
        {
            Reload();
        }
    }

    private void Reload()
    {
        // Set when asking, not when the answer comes. Otherwise Update would ask again on every
        // frame while a slow answer is on its way.
        _loadedAt = Time.RealNow;
        HomeCentreView.RequestReloadFriendData();
    }

    protected override void OnBeforeShow(object initData) => OnFillData();

    private void OnFriendsChanged(FriendsData old, FriendsData now)
    {
        FillIfOpen();
        // The sheet closes when its friend is no longer in the list, since its buttons would act
        // on someone who is gone.
        if (friendDetailView.Owner.Active && now?.Find(friendDetailView.friendEntry.friendId) == null)
        {
            friendDetailView.SafeActive(false);
        }
    }

    private void FillIfOpen()
    {
        if (IsOpen)
        {
            OnFillData();
        }
    }

    /// <summary>Who is there comes first, then who was there last. What others ask stands behind its own tab.</summary>
    private void OnFillData()
    {
        // Everyone online has 0 as the second key, so among them only the id decides. Of those
        // away, one last seen at 200 stands before one last seen at 100, and a friend without
        // known presence counts as 0 and comes after both. The id as last key keeps equal rows
        // from changing places between two refreshes.
        var friends = (GameServerAPI.FriendsState?.Items ?? [])
            .Where(entry => entry.friendStatus == FriendStatus.Accepted || entry.isMyRequest)
            .Select(entry => (entry, presence: GameServerAPI.FriendOnlines?.Find(entry.friendId)))
            .OrderByDescending(friend => friend.presence?.isOnline == true)
            .ThenByDescending(friend => friend.presence is { isOnline: false } away ? away.lastTimeOnline : 0)
            .ThenByDescending(friend => friend.entry.friendId, System.StringComparer.Ordinal)
            .Select(friend => friend.entry).ToList();
        noFriendRect.SafeActive(friends.Count == 0);
        friendScrollSnap.SetData(friends);
    }
}
