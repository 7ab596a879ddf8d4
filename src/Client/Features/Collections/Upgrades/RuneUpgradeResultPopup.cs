using System.Collections.Generic;
using Core;
using Core.UIScrollView;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The better runes that came out of an upgrade.</summary>
public class RuneUpgradeResultPopup : BaseUIView
{
    public Button close;
    public ScrollView runes;

    protected override void Created()
    {
        close.AddClickListener(HideAndDestroy);
        runes.FuncItemType = _ => "cell";
    }

    protected override void OnBeforeShow(object initData)
    {
        var upgraded = ((ViewData)initData).upgradedRuneInfos;
        runes.ActionItemDisplay = cell =>
        {
            var card = cell.Get<SimpleRuneView>();
            card.Setup(upgraded[cell.Index].rune);
            card.Linker.Get<Label>("TxtQuantity").SafeText($"x{upgraded[cell.Index].count}");
        };
        runes.DataSource = upgraded;
        runes.Rebuild(RebuildType.All);
    }

    public class ViewData
    {
        public List<(RuneInfo rune, int count)> upgradedRuneInfos = [];
    }
}
