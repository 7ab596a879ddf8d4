/*
 * Sets one player's energy through BattleChanges, then checks the state itself and the exact bytes
 * of the first message that Take returns.
 */
using Mobu.Rules.Model;
using Xunit;

namespace Mobu.Tests.Rules;

public class BattleChangesTests
{
    [Fact]
    public void A_change_reaches_the_state_and_the_players()
    {
        var changes = new BattleChanges(new() { Players = [new(), new()] });
        changes.Set(changes.State.Players[1], PlayerState.EnergyField, (byte)4);
        Assert.Equal(4, changes.State.Players[1].Energy);
        Assert.Equal("00020A090002030301020A0104", System.Convert.ToHexString(Writer.Bytes(changes.Take()[0])));
    }
}
