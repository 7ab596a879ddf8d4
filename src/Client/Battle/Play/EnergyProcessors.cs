/*
 * Shows energy gained and energy passed between players, with a pause or a number set before the
 * lists that make the change.
 */
#nullable enable
using System.Threading.Tasks;
using Engine;

namespace Mobu;

/// <summary>Energy that comes by itself waits until the card before it has been seen.</summary>
public sealed class EnergyGainProcessor : StateProcessor<BattleAction.EnergyGain>
{
    public override async Task Play(BattleAction.EnergyGain gain)
    {
        if (gain.isRoot)
        {
            // Waits only for what is left: if the setting were 1 second and the last card was
            // played .4 seconds ago, .6 remain. Gains nested in another action skip this.
            await clock.Wait(HttpConstants.Current.battleSpeed.enegyGain - (Time.Now - controller.playback.LastCardPlayed));
        }
        await PlayLists(gain.BeforeGain, gain.Gain, gain.AfterGain);
    }
}

public sealed class EnergyTransferProcessor : StateProcessor<BattleAction.EnergyTransfer>
{
    public override async Task Play(BattleAction.EnergyTransfer transfer)
    {
        await PlayLists(transfer.BeforeTransfer);
        // The number needs an unblocked, nonzero transfer and a place on the receiver's block; the
        // lists play without it.
        if (!transfer.IsBlocked && transfer.EnergyAmount != 0 && controller.views.BlockOf((int)transfer.ToPlayerIndex)?.EnergyPlace is { } place)
        {
            BattleTextManager.UnsafeInstance?.SpawnText($"{transfer.EnergyAmount}", BattleTextKind.Energy, place, stack: false);
        }
        await PlayLists(transfer.Transfer, transfer.AfterTransfer);
    }
}
