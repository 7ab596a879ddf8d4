/*
 * A table of rewards with a tab for each level and a line for each node of the chosen level.
 * OnBeforeShow builds the tabs from the levels found in the data, ties each to SelectLevel and
 * opens the first one. Tabs and lines are kept in lists and used again.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>A lantern and what it pays, with and without stamina.</summary>
public class RewardLine : Component
{
    public List<Label> Cells = [];
    public SceneObject band;

    public void Show(RoguelikeRewardInfo row, bool hasBand)
    {
        // The order must match that of Cells, since Zip pairs them by position. It stops at the
        // shorter list, so a surplus cell keeps its old text.
        int[] amounts = [row.node, row.mxpStamina, row.ticketStamina, row.honorMedalStamina, row.mxpNoStamina, row.ticketNoStamina, row.honorMedalNoStamina];
        foreach (var (cell, amount) in Cells.Zip(amounts))
        {
            cell.SafeText(amount.ToString(CultureInfo.InvariantCulture));
        }
        band.SafeActive(hasBand);
    }
}

/// <summary>What every lantern of every level pays.</summary>
public class RoguelikeRewardDetail : BaseUIView
{
    public Toggle levelItem;
    public RewardLine line;

    private readonly List<Toggle> _levelItems = [];
    private readonly List<RewardLine> _lines = [];

    private static RoguelikeRewardInfos Rewards => Locators.DataSystem.Get<RoguelikeRewardInfos>();

    protected override void OnBeforeShow(object initData)
    {
        var levels = Rewards.Select(row => row.level).Distinct().ToList();
        Utils.ShowCachedViews(levelItem, levels, _levelItems, (tab, level) =>
        {
            tab.GetBelow<Label>().Text = I2L.level_param.Replace("{x}", level.ToString(CultureInfo.InvariantCulture));
            // Tabs are used again at the next opening; a listener left on them would still select
            // its former level.
            tab.Changed.RemoveAll();
            tab.Changed.Add(isOn =>
            {
                if (isOn)
                {
                    SelectLevel(level);
                }
            });
        });
        if (levels.Count > 0)
        {
            _levelItems[0].IsOn = true;
            // Called directly, so the first level is drawn whether or not setting IsOn raises
            // Changed.
            SelectLevel(levels[0]);
        }
    }

    public void SelectLevel(int level)
    {
        var rows = Rewards.Where(row => row.level == level).OrderBy(row => row.node).ToList();
        Utils.ShowCachedViews(line, rows, _lines, (view, row) => view.Show(row, rows.IndexOf(row) % 2 == 0));
    }
}
