/*
 * Lists friends and remembers the chosen one by id rather than by cell, because cells are filled
 * again with other entries. Mark updates the visible cells, and Fill restores the mark on a cell
 * that is filled later.
 */
using System;
using System.Linq;

namespace Mobu;

public class HomeFriendScroller : PlayerScroller<FriendEntry, FriendEntryView>
{
    public Action<FriendEntryView> onSelect;

    private string selectedId;

    /// <param name="cell">None of them when it is null.</param>
    public void Mark(FriendEntryView cell)
    {
        selectedId = cell?.friendEntry.friendId;
        scroller.ActiveCells.OfType<FriendEntryView>().ToList().ForEach(other => other.SetSelected(other == cell));
    }

    protected override void Fill(FriendEntryView cell, FriendEntry entry)
    {
        cell.SetInfo(entry);
        cell.SetSelected(entry.friendId == selectedId);
        cell.onSelect = OnSelectCell;
    }

    private void OnSelectCell(FriendEntryView cell)
    {
        Mark(cell);
        onSelect?.Invoke(cell);
    }
}
