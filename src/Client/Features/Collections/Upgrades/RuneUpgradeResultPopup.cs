/*
 * Lists the runes that came out of an upgrade, each card with its count, and tells how many
 * upgrades failed. Created wires the close button and the cell type once; each showing then fills
 * the title, the failure line and the list from the ViewData that the opener passes in.
 */
using System.Collections.Generic;
using System.Globalization;
using Core;
using Core.UIScrollView;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The better runes that came out of an upgrade.</summary>
public class RuneUpgradeResultPopup : BaseUIView
{
    public Button close;
    public Label title;
    public Label failures;
    public ScrollView runes;

    protected override void Created()
    {
        close.AddClickListener(HideAndDestroy);
        runes.FuncItemType = _ => "cell";
    }

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        var upgraded = data.upgradedRuneInfos;
        title.SafeText(I2L.SafeGet(upgraded.Count > 0 ? "upgrade_done" : "upgrade_failed"));
        failures.SafeActive(data.failed > 0);
        failures.SafeText(I2L.SafeGet("upgrades_failed_number").Replace("{number}", data.failed.ToString(CultureInfo.InvariantCulture)));
        runes.ActionItemDisplay = cell =>
        {
            var card = cell.Get<SimpleRuneView>();
            card.Setup(upgraded[cell.Index].rune);
            card.Linker.Get<Label>("TxtQuantity").SafeText($"x{upgraded[cell.Index].count}");
        };
        // The display callback holds on to this showing's list, so it has to be set before Show
        // draws the cells.
        runes.Show(upgraded, data);
    }

    public class ViewData
    {
        public List<(RuneInfo rune, int count)> upgradedRuneInfos = [];
        public int failed;
    }
}
