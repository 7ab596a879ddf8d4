/*
 * Lists the requests that others have sent to this player and lets him reject them all after a
 * confirmation. The list is filled on showing and again whenever friends or presence change,
 * always from the shared friends state.
 */
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Players who want to be friends.</summary>
public class PendingFriendsView : BaseUIView
{
    public PendingRequestScroller pendingScroller;
    public Button buttonRejectAll;
    public OpacityGroup canvasGroupButtonRejectAll;
    public SceneObject objectNoRequests;
    public Action onCloseAction;

    public override Opening Opening => Opening.Screen;

    public void RejectAllFriendRequests() => UIManager.ShowConfirmPopup(I2L.warning, I2L.reject_all_friend_requests_message, false, isConfirmed =>
    {
        if (isConfirmed)
        {
            // Nothing is redrawn here; the list empties when changed friends data arrives and
            // OnFillData runs.
            AwaitedRequest.Send(FluxActions.RejectAllFriendRequests());
        }
    });

    protected override void Start()
    {
        GameServerAPI.On<FriendsData>(this, (_, _) => OnFillData());
        GameServerAPI.On<FriendOnlinesData>(this, (_, _) => OnFillData());
    }

    protected override void OnShown() => OnFillData();

    protected override void OnHided()
    {
        base.OnHided();
        // Runs at every hiding, however the screen was closed.
        onCloseAction?.Invoke();
    }

    private void OnFillData()
    {
        // Only requests from others are kept. The player's own pending ones stand among the
        // friends in FriendsView.
        var requests = (GameServerAPI.FriendsState?.Items ?? []).Where(entry => entry.friendStatus == FriendStatus.Pending && !entry.isMyRequest).ToList();
        pendingScroller.SetData(requests);
        buttonRejectAll.SafeInteractable(requests.Count > 0);
        canvasGroupButtonRejectAll.Alpha = requests.Count > 0 ? 1 : .5f;
        objectNoRequests.SafeActive(requests.Count == 0);
    }
}
