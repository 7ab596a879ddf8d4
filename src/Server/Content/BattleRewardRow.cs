using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>What a battle of a mode gives. Modes without a row give nothing.</summary>
internal sealed record BattleRewardRow(List<Item> Win, List<Item> Draw, List<Item> Loss);
