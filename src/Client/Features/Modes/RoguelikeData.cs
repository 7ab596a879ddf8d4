/*
 * Keeps the map's nodes by level number in ascending order; Set replaces a level's whole list, and
 * the unlocked level begins at 1.
 */
using System.Collections.Generic;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>The levels and nodes of the roguelike map.</summary>
public partial class RoguelikeData
{
    private readonly SortedDictionary<int, List<ChimeraNodeInfo>> _levels = [];

    public IReadOnlyDictionary<int, List<ChimeraNodeInfo>> Levels => _levels;

    public int UnlockedLevel { get; set; } = 1;

    public void Set(int level, List<ChimeraNodeInfo> nodes) => _levels[level] = nodes;
}
