/*
 * Shows five figures from the player's run record and a picture of the creature at the front of
 * the team. The figures are drawn at once from the stats already held, and again when the
 * requested ones have come.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

public class StatisticsLineItem : Component
{
    public Label txtCaption;
    public Label txtValue;

    public void Show(string caption, int value)
    {
        txtCaption.SafeText(caption);
        txtValue.SafeText(value.Format());
    }
}

/// <summary>The run in numbers. Whoever leads the team looks over the edge.</summary>
public class RoguelikeStatistics : BaseUIView
{
    public StatisticsLineItem templateLine;
    public PexilRenderer leader;

    private readonly List<StatisticsLineItem> _items = [];

    protected override void OnBeforeShow(object initData)
    {
        ShowNumbers();
        // The team of the run goes first, and the active team is used if there is none. The lowest
        // position counts as the front; without a team no picture is requested.
        var team = RoguelikeData.RoguelikeTeamData ?? GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId());
        if (team?.fighters.MinBy(member => member.position) is { } first)
        {
            leader.RenderAsync(first);
        }
        GameServerAPI.Dispatch(FluxActions.GetPlayerStats(), _ =>
        {
            // The answer may come after the view is gone, and then there is nothing left to draw
            // on.
            if (!this.IsMissing())
            {
                ShowNumbers();
            }
        });
    }

    private void ShowNumbers()
    {
        // Before any stats have come, an empty record supplies the values, so the lines appear all
        // the same.
        var record = GameServerAPI.PlayerStats?.pveRunRecord ?? new();
        (string, int)[] lines =
        [
            ("roguelike_statistics_total_turn", record.turns),
            ("roguelike_statistics_highest_stage", record.farthest),
            ("roguelike_statistics_total_dmg", record.damageDealt),
            ("roguelike_statistics_dmg", record.hardestHit),
            ("roguelike_statistics_dmg_received", record.damageTaken),
        ];
        Utils.ShowCachedViews(templateLine, lines, _items, (view, line) => view.Show(I2L.SafeGet(line.Item1), line.Item2));
    }
}
