using System.Collections.Generic;
using System.Linq;
using QV.DynamicScroller;

namespace Mobu;

public class PendingRequestScroller : BaseLoadingScroller
{
    private List<FriendEntry> pendingEntries = [];

    public override ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex)
    {
        var cell = scroller.GetCellView<FriendRequestEntry>(entryTemplate, dataIndex);
        cell.SafeActive(true);
        cell.SetInfo(pendingEntries[dataIndex]);
        return cell;
    }

    protected override void OnFillData<T>(List<T> list)
    {
        pendingEntries = list.OfType<FriendEntry>().ToList();
        scroller.ReloadData();
    }
}
