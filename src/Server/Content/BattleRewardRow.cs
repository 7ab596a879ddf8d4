using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>What a battle of a mode gives. Modes without a row give nothing.</summary>
internal sealed record BattleRewardRow(BattleReward Win, BattleReward Draw, BattleReward Loss);

/// <param name="Mxp">Experience for each creature of the team.</param>
internal sealed record BattleReward(int Mxp, List<Item> Items);
