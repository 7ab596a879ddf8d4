using System.Collections.Generic;
using System.Linq;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>The path through one level.</summary>
public class ChimeraMapData(int level, IEnumerable<ChimeraNodeInfo> nodes)
{
    private const int UsualId = 1;

    public int Level { get; } = level;

    /// <summary>In the order in which they are played.</summary>
    public List<ChimeraNodeInfo> Nodes { get; } = nodes.OrderBy(node => node.nodeId).ToList();

    public ChimeraNodeInfo FirstNode => Nodes.FirstOrDefault();

    public ChimeraNodeInfo LastNode => Nodes.LastOrDefault();

    public int FirstNodeId => FirstNode?.nodeId ?? UsualId;

    public int LastNodeId => LastNode?.nodeId ?? UsualId;
}
