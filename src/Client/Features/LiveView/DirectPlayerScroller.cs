using System.Collections.Generic;
using System.Linq;
using QV.DynamicScroller;

namespace Mobu;

public class DirectPlayerScroller : BaseLoadingScroller
{
    private List<DirectPlayerData> suggestingList = [];

    public override ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex)
    {
        var cell = scroller.GetCellView<HomeDirectPlayerEntry>(entryTemplate, dataIndex);
        cell.SafeActive(true);
        cell.SetInfo(suggestingList[dataIndex]);
        return cell;
    }

    protected override void OnFillData<T>(List<T> list)
    {
        suggestingList = list.OfType<DirectPlayerData>().ToList();
        scroller.ReloadData();
    }
}
