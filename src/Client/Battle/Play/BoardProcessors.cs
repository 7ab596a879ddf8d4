/*
 * Shows the actions that change the board: piles, secrets, summoned and swapped fighters, target
 * hints and states set by hand. BattlePlayback picks a class by the action type in its base class
 * and makes a new instance for each action, so no field carries over to the next. PlayLists
 * applies the changes nested in an action, and where a picture stands between those calls decides
 * which state it sees.
 */
#nullable enable
using System.Threading.Tasks;

namespace Mobu;

public sealed class PileMoveProcessor : StateProcessor<BattleAction.PileMove>
{
    private const int Trails = 4;

    public override Task Play(BattleAction.PileMove move)
    {
        // The surrounding action keeps the largest such delay of its children and waits for it at
        // its end, so two moves of .5 cost .5 and not 1.
        delayFinishParent = HttpConstants.Current.battleSpeed.pileMove;
        var player = move.SourcePile.PlayerIndex;
        // A trail needs both piles to be the viewing player's and to have a place on the block.
        // Otherwise only the changes below are played.
        if (player == move.TargetPile.PlayerIndex && player == controller.mainViewTeam
            && controller.views.BlockOf((int)player) is { } block
            && block.PlaceOf(move.SourcePile.PileType.PileType) is { } from
            && block.PlaceOf(move.TargetPile.PileType.PileType) is { } to)
        {
            TrailManager.UnsafeInstance?.ShowTrail(from, to, Trails);
        }
        return PlayLists(move.Move);
    }
}

public sealed class StatusRevealProcessor : StateProcessor<BattleAction.StatusReveal>
{
    public override async Task Play(BattleAction.StatusReveal reveal)
    {
        TellHistory(CardEffectType.Secret);
        await PlayLists(reveal.Reveal);
        // The card is looked up after the reveal has been played, so what those changes tell about
        // it is already known.
        if (reveal.CardId.IsSome && battleState.GetCard(reveal.CardId.ValueOrDefault) is { } card)
        {
            controller.casting.ActiveSecretCard(card);
        }
    }
}

public sealed class SummoningProcessor : StateProcessor<BattleAction.Summoning>
{
    private const double LongestLook = 10;

    public override async Task Play(BattleAction.Summoning summoning)
    {
        TellHistory(CardEffectType.Summon);
        await PlayLists(summoning.BeforeSummoning, summoning.TheSummoning);
        if (summoning.FighterIndex.IsSome)
        {
            var arrival = controller.views.Summon(summoning.FighterIndex.ValueOrDefault);
            // The arrival is polled and not awaited: a failed one also counts as completed, and
            // one that hangs is given up after LongestLook. Either way AfterSummoning is played.
            await clock.Until(() => arrival.IsCompleted, LongestLook, "a summoned fighter");
        }
        await PlayLists(summoning.AfterSummoning);
    }
}

public sealed class SwapFighterProcessor : StateProcessor<BattleAction.SwapFighter>
{
    private const double Pause = .2;

    public override async Task Play(BattleAction.SwapFighter swap)
    {
        if (swap.IsBlocked)
        {
            // Nobody moves, but what held the fighter may have changed.
            await PlayLists(swap.BeforeSwapFighter, swap.TheSwapFighter, swap.AfterSwapFighter);
            return;
        }
        // The changes may move the fighter, but its figure still stands at the old place.
        var (fighter, from, to) = ((int)swap.FighterIndex, (int)battleState.Fighters[(int)swap.FighterIndex].Position, (int)swap.DestinationIndex);
        await PlayLists(swap.BeforeSwapFighter);
        controller.views.PlayAtPlace(fighter, from, "buff_apply");
        await clock.Wait(Pause);
        await PlayLists(swap.TheSwapFighter);
        // The figure moves only after the state has changed, with the places noted before any list
        // was played.
        controller.views.SwapFighter(fighter, from, to);
        await PlayLists(swap.AfterSwapFighter);
        controller.views.PlayAtPlace(fighter, to, "summon_on_cast");
    }
}

public sealed class TargetHintProcessor : StateProcessor<BattleAction.TargetHint>
{
    public override async Task Play(BattleAction.TargetHint hint)
    {
        await PlayLists(hint.UpdateTargetHint);
        // The check comes after the list, so that it works with the new hints.
        controller.casting.TargetCard_Check();
    }
}

/// <summary>The state was changed by hand: what was predicted counts no more.</summary>
public sealed class UpdateBattleStateProcessor : StateProcessor<BattleAction.UpdateBattleState>
{
    public override async Task Play(BattleAction.UpdateBattleState update)
    {
        await PlayLists(update.Change);
        controller.prediction.Reset();
        clock.NextFrame(controller.listeners.ApplyFighterStatuses);
    }
}
