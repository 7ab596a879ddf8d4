#nullable enable
using System.Collections.Generic;
using System.Linq;
using Tovren.State;

namespace Mobu;

/// <summary>
/// What a player will have once all that was received is played. It follows a message as soon as that arrives, so that
/// the next card can be chosen at once; the state itself changes only when the message is played.
/// </summary>
public sealed class BattlePrediction(BattleController controller)
{
    public void Follow(IEnumerable<BattleAction> actions)
    {
        if (!controller.rules.Predicts)
        {
            return;
        }
        var records = actions.SelectMany(action => action.GetChildrenActions()).ToList();
        foreach (var loss in records.OfType<BattleAction.EnergyLoss>())
        {
            Player(loss.PlayerIndex).EnergyClient -= loss.EnergyAmount;
        }
        foreach (var gain in records.OfType<BattleAction.EnergyGain>())
        {
            Player(gain.PlayerIndex).EnergyClient += gain.EnergyAmount;
        }
        foreach (var transfer in records.OfType<BattleAction.EnergyTransfer>())
        {
            Player(transfer.FromPlayerIndex).EnergyClient -= transfer.EnergyAmount;
            Player(transfer.ToPlayerIndex).EnergyClient += transfer.EnergyAmount;
        }
        foreach (var keepable in records.OfType<BattleAction.UpdateKeepableCards>())
        {
            Player(keepable.PlayerIndex).keepableCardsClient = keepable.Value;
        }
    }

    /// <summary>Takes over what the state says, and what has arrived since.</summary>
    public void Reset()
    {
        foreach (var player in controller.battleState.Players)
        {
            player.ResetEnergyClient(player.Energy);
            player.keepableCardsClient = (int)player.KeepableCardsNumber;
        }
        Follow(controller.connection.pendingActions);
    }

    private PlayerState Player(uint index) => controller.battleState.Players[(int)index];
}
