using System;
using System.Collections.Generic;
using System.Linq;
using QV.DynamicScroller;

namespace Mobu;

public class HomeFriendScroller : BaseLoadingScroller
{
    public Action<FriendEntryView> onSelect;

    private List<FriendEntry> friendEntries = [];
    private string selectedId;

    public override ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex)
    {
        var cell = scroller.GetCellView<FriendEntryView>(entryTemplate, dataIndex);
        cell.SafeActive(true);
        cell.SetInfo(friendEntries[dataIndex]);
        cell.SetSelected(friendEntries[dataIndex].friendId == selectedId);
        cell.onSelect = OnSelectCell;
        return cell;
    }

    protected override void OnFillData<T>(List<T> list)
    {
        friendEntries = list.OfType<FriendEntry>().ToList();
        scroller.ReloadData();
    }

    private void OnSelectCell(FriendEntryView cell)
    {
        selectedId = cell.friendEntry.friendId;
        scroller.ActiveCells.OfType<FriendEntryView>().ToList().ForEach(other => other.SetSelected(other == cell));
        onSelect?.Invoke(cell);
    }
}
