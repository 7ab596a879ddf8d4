/*
 * Groups the ChimeraNodeInfos by level and stores each group, sorted by nodeId, in a new
 * RoguelikeData; the tables must be in the data system before.
 */
using System.Linq;
using Core;
using Home.RoguelikePVE;

namespace Mobu;

/// <summary>The nodes of the roguelike map, by level.</summary>
public class InitRoguelikeJob : Job
{
    public override float Weight => 0;

    protected override void Execute()
    {
        var data = new RoguelikeData();
        Locator<RoguelikeData>.Set(data);
        foreach (var level in Locators.DataSystem.Get<ChimeraNodeInfos>().Items.GroupBy(node => node.level))
        {
            data.Set(level.Key, level.OrderBy(node => node.nodeId).ToList());
        }
    }
}
