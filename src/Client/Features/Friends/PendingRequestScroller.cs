/*
 * Fills each cell by passing its entry to FriendRequestEntry.SetInfo.
 */
namespace Mobu;

public class PendingRequestScroller : PlayerScroller<FriendEntry, FriendRequestEntry>
{
    protected override void Fill(FriendRequestEntry cell, FriendEntry entry) => cell.SetInfo(entry);
}
