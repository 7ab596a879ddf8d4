/*
 * Shows the end of a turn and the lunar tribute, each by playing its lists and then passing the
 * outcome on.
 */
#nullable enable
using System.Linq;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>The server lets the next turn's time begin once the player has seen this one end.</summary>
public sealed class EndTurnProcessor : StateProcessor<BattleAction.EndTurn>
{
    private const float LongerAgainstMachine = 1.5f;

    public override async Task Play(BattleAction.EndTurn end)
    {
        // Against the machine 1.5 seconds are added to the configured wait.
        delayFinish = HttpConstants.Current.battleSpeed.endturnWait + (controller.rules.AgainstMachine ? LongerAgainstMachine : 0);
        try
        {
            await PlayLists(end.BeforeEndTurn, end.TheEndTurn, end.AfterEndTurn, end.FinalEndTurn);
        }
        finally
        {
            // Sent even when a list throws, since the server holds back the next turn's time until
            // it comes.
            controller.connection.RequestAnimateDone();
        }
    }
}

public sealed class LunarTributeProcessor : StateProcessor<BattleAction.LunarTribute>
{
    public override async Task Play(BattleAction.LunarTribute tribute)
    {
        await PlayLists(tribute.BeforeLunarTribute, tribute.TheLunarTribute, tribute.AfterLunarTribute);
        // Kept cards are saved only after the last list has played.
        controller.casting.SaveKeptCards(tribute.CardIds.ToArray());
    }
}
