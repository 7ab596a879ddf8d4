using System.Collections.Generic;
using System.Linq;
using QV.DynamicScroller;

namespace Mobu;

/// <summary>A long list of players of one kind: each entry has a cell that can show it.</summary>
public abstract class PlayerScroller<TEntry, TCell> : BaseLoadingScroller
    where TCell : ScrollerCellView
{
    private List<TEntry> entries = [];

    public override ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex)
    {
        var cell = scroller.GetCellView<TCell>(entryTemplate, dataIndex);
        cell.SafeActive(true);
        Fill(cell, entries[dataIndex]);
        return cell;
    }

    protected override void OnFillData<T>(List<T> list)
    {
        entries = list.OfType<TEntry>().ToList();
        scroller.ReloadData();
    }

    protected abstract void Fill(TCell cell, TEntry entry);
}
